#include "engine/models/ModelView.h"

#include "engine/data/DataNode.h"
#include "engine/scene/Describe.h"

DESCRIBE(ModelView) { FIELDS(model, slots, isOnFloor, throwsShadow); }

const PaintBook& Looks::Paints()
{
    static const PaintBook paints = []
    {
        PaintBook read;
        read.Read(DataNode::FromFile("data/look/paints.json"));
        return read;
    }();
    return paints;
}

ModelShop& Looks::Models()
{
    static ModelShop& shop = []() -> ModelShop&
    {
        std::vector<DataNode> files;
        for (const char* name : {"furniture", "food", "decoration", "places"})
            files.push_back(DataNode::FromFile("data/look/" + std::string(name) + ".json"));
        ModelShop& read = *new ModelShop;  // models are drawn until the very end
        read.Read(files, Paints());
        return read;
    }();
    return shop;
}

const Prop& ModelView::GetProp()
{
    if (!std::exchange(isMade, true))
    {
        Slots choices = ownSlots;
        choices.insert(slots.begin(), slots.end());  // keeps what is there
        prop = Looks::Models().Make(model, choices);
    }
    return prop;
}

void ModelView::SetModel(const std::string& recipe)
{
    model = recipe;
    isMade = false;
    ++changes;
}

void ModelView::SetSlot(const std::string& slot, const std::string& value)
{
    if (value.empty())
        ownSlots.erase(slot);
    else
        ownSlots[slot] = value;
    isMade = false;
    ++changes;
}
