#pragma once
#include "engine/models/ModelShop.h"
#include "engine/scene/Scene.h"

/// The paints and models of the game, read from data/look/ when they are first needed.
namespace Looks
{
const PaintBook& Paints();
ModelShop& Models();
}  // namespace Looks

/// What an object looks like: a recipe of data/look/, in colours and words of its own.
class ModelView : public Component
{
public:
    void Describe(Description& description) override;

    /// Null in the prop if there is no such recipe. It is made when it is first asked for.
    const Prop& GetProp();
    const std::string& GetModel() const { return model; }
    void SetModel(const std::string& recipe);
    void SetSlot(const std::string& slot, const std::string& value);  // "main", "red"; an empty value = as authored

    bool isOnFloor = true;                           // what hangs or stands on a table has no floor below it
    bool throwsShadow = true;                        // into the sun's shadow map
    unsigned GetChanges() const { return changes; }  // counts up when its looks change

private:
    std::string model;
    Slots slots;
    Slots ownSlots;  // set while the game runs; these win
    Prop prop;
    bool isMade = false;
    unsigned changes = 0;
};
