#pragma once
#include "engine/base/Color.h"
#include "engine/models/LODGroup.h"
#include "engine/models/ModelShop.h"
#include "engine/scene/Listed.h"
#include "engine/scene/Preparing.h"

/// The paints and models of the game, read from data/look/ when they are first needed.
namespace Looks
{
const PaintBook& Paints();
ModelShop& Models();
}  // namespace Looks

/// What an object looks like: a recipe of data/look/, in colours and words of its own.
class ModelView : public Listed<ModelView>, public Preparing
{
public:
    void Describe(Description& description) override;
    bool Prepare() override { return Looks::Models().Order(model); }

    /// Null in the prop if there is no such recipe. It is made when it is first asked for.
    const Prop& GetProp();
    const std::string& GetModel() const { return model; }

    /// Of a triangle, as ModelCollider counts them; below 0 the first one. Empty if that cannot be said.
    std::string FindMaterial(int triangle) const;

    void SetModel(const std::string& recipe);

    /// "main", "red"; an empty value = as authored. Parts in the paint "none" are not there.
    void SetSlot(const std::string& slot, const std::string& value);

    /// Over all its paints, as strongly as alpha says: the green or red of something to be placed.
    void SetTint(const Color& newTint);
    void SetOpacity(float newOpacity);  // 0 to 1
    float GetOpacity() const { return opacity; }

    /// A coat of new paint over another one, which is seen wherever this one has not come yet.
    void CoverWithFreshPaint(const ModelView& old, const std::string& slot, const std::string& paint);

    bool isOnFloor = true;     // what hangs or stands on a table has no floor below it
    bool throwsShadow = true;  // into the sun's shadow map
    LODGroup lodGroup;
    unsigned GetChanges() const { return changes; }  // counts up when its looks change

private:
    void Change();
    Slots GetChoices() const;

    std::string model;
    Slots slots;
    Slots ownSlots;  // set while the game runs; these win
    Color tint{1, 1, 1, 0};
    float opacity = 1;
    bool isFreshPaint = false;
    Prop prop;
    bool isMade = false;
    unsigned changes = 0;
};
