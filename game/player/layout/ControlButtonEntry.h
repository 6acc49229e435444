#pragma once
#include "engine/scene/Scene.h"
#include "game/save/SavedRecords.h"

class Element;

/// Marks a touch control that the player can move and resize. The save knows it by its id.
class ControlButtonEntry : public Component
{
public:
    void Describe(Description& description) override;

    static constexpr float Smallest = 0.5f, Largest = 1.5f;  // scales

    std::string ControlID;

    Element& GetRT() const;
    ControlButtonSaveData GetControlButtonEntryData() const;
    void LoadButtonData(const ControlButtonSaveData& data);  // it stays on the screen, whatever that asks for
    void Reset() { LoadButtonData(original); }

protected:
    void OnCreated() override { original = GetControlButtonEntryData(); }

private:
    ControlButtonSaveData original;
};
