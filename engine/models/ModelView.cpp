/*
 * Keeps the looks of one object and turns them into a Prop when somebody asks. The setters store
 * their value and call Change; the next GetProp has the shop mix the paints again, then lays tint
 * and opacity over them. Looks holds the one paint book and the one shop, each read at its first
 * use and never destroyed. Models asks for Paints on the way, so the shop gets a book that is
 * already read.
 */
#include "engine/models/ModelView.h"

#include "engine/base/Background.h"
#include "engine/data/DataNode.h"
#include "engine/scene/Describe.h"

#include <algorithm>
#include <deque>
#include <filesystem>
#include <iterator>

DESCRIBE(ModelView)
{
    FIELDS(model, slots, isOnFloor, throwsShadow);
    if (const std::string fault = model.empty() ? "" : Looks::Models().FindFault(model, slots); !fault.empty())
        description.ReportFault(fault);
    OPERATION(SetModel);
    OPERATION(SetOpacity);
}

const PaintBook& Looks::Paints()
{
    static const PaintBook& paints = []() -> const PaintBook&
    {
        PaintBook& read = *new PaintBook;  // models may still be built while the program ends
        read.Read(DataNode::FromFile("data/look/paints.json"));
        return read;
    }();
    return paints;
}

/// Side by side, for they are many.
static std::vector<DataNode> ReadRecipes()
{
    std::deque<DataNode> files;  // none of them moves when another one comes
    std::vector<std::shared_future<void>> reading;
    for (const auto& file : std::filesystem::directory_iterator("data/look/recipes"))
        reading.push_back(Background::Run([&node = files.emplace_back(), path = file.path().string()]
                                          { node = DataNode::FromFile(path); }));
    // Each job writes into its own node, so all of them must end before the nodes are moved out.
    for (const std::shared_future<void>& file : reading)
        file.wait();
    return {std::make_move_iterator(files.begin()), std::make_move_iterator(files.end())};
}

ModelShop& Looks::Models()
{
    static ModelShop& shop = []() -> ModelShop&
    {
        ModelShop& read = *new ModelShop;  // models are drawn until the very end
        read.Read(ReadRecipes(), Paints());
        return read;
    }();
    return shop;
}

Slots ModelView::GetChoices() const
{
    Slots choices = ownSlots;
    choices.insert(slots.begin(), slots.end());  // keeps what is there
    return choices;
}

const Prop& ModelView::GetProp()
{
    // Set before the work, so even an unknown recipe is looked up just once until the next Change.
    if (!std::exchange(isMade, true))
    {
        prop = Looks::Models().Make(model, GetChoices());
        const glm::vec3 cover{tint.r, tint.g, tint.b};
        for (Paint& paint : prop.paints)
        {
            // Alpha 0 leaves the paint as it is, alpha 1 replaces its colour by the tint.
            paint.color = glm::mix(paint.color, cover, tint.a);
            paint.opacity *= opacity;
            paint.isFresh = isFreshPaint;
        }
        for (SignText& text : prop.texts)
            text.color = glm::mix(text.color, cover, tint.a);
        if (opacity < 0.5f)
            prop.texts.clear();  // writing cannot be seen through
    }
    return prop;
}

std::string ModelView::FindMaterial(int triangle) const
{
    const Prop touched = Looks::Models().Make(model, GetChoices(), ModelUse::Touched);
    const Model* const shape = touched.model;
    if (!shape || shape->solid[1].triangles.empty())
        return "";
    // Triangles count through the solid mesh first and then through the glass. With 10 solid ones,
    // number 12 is glass triangle 2, whose corners start at index 6. A negative number becomes 0.
    const int solids = static_cast<int>(shape->solid[1].TriangleCount());
    const Mesh& mesh = triangle < solids ? shape->solid[1] : shape->glass;
    const int index = 3 * std::max(0, triangle < solids ? triangle : triangle - solids);
    return touched.paints[mesh.vertices[mesh.triangles[index]].paint].material;
}

ModelView::Box ModelView::GetBox()
{
    const glm::mat4& place = object->GetPlace();
    const Model* const shape = GetProp().model;
    if (!shape)
        return {place[3], glm::vec3(0)};
    // Half the size of the upright box around the turned model: a half of (2, 1, 0.5) turned a
    // quarter about y gives (0.5, 1, 2).
    glm::vec3 half(0);
    for (int axis = 0; axis < 3; ++axis)
        half += glm::abs(glm::vec3(place[axis])) * shape->half[axis];
    return {place * glm::vec4(shape->middle, 1), half};
}

void ModelView::Change()
{
    isMade = false;
    ++changes;
}

void ModelView::SetModel(const std::string& recipe)
{
    model = recipe;
    Change();
}

void ModelView::SetSlot(const std::string& slot, const std::string& value)
{
    // Without a value of its own, the slot falls back to slots and then to the usual choice of the
    // shop.
    if (value.empty())
        ownSlots.erase(slot);
    else
        ownSlots[slot] = value;
    Change();
}

void ModelView::SetTint(const Color& newTint)
{
    tint = newTint;
    Change();
}

void ModelView::SetOpacity(float newOpacity)
{
    opacity = glm::clamp(newOpacity, 0.0f, 1.0f);
    Change();
}

void ModelView::CoverWithFreshPaint(const ModelView& old, const std::string& slot, const std::string& paint)
{
    model = old.model;
    slots = old.slots;
    ownSlots = old.ownSlots;
    isFreshPaint = true;
    throwsShadow = isOnFloor = false;
    SetOpacity(0.999f);  // drawn over all that is solid
    // Comes after ownSlots is copied, or the copy would wipe out the new paint.
    SetSlot(slot, paint);
}
