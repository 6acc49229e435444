#pragma once
#include "engine/audio/SoundName.h"
#include "engine/scene/Scene.h"
#include "game/core/items/ItemData.h"

class Bar;
class Element;

/// How well the player has hit.
enum class BarHit
{
    Perfect,
    Good,
    Bad
};

/// How hard fish of one place fight.
struct FishingBarDifficulty
{
    ItemRarity fishRarity{};
    float greenZoneArea = 0, yellowZoneArea = 0;  // percent of the bar; the green lies in the middle of the yellow
    float pointerSpeedMult = 1;                   // how many times as fast as usual
    float goodPoint = 0, perfectPoint = 0, badPoint = 0;  // percent of the way to the basket

    void Describe(Description& description);

    BarHit Judge(float distance) const;  // from the middle of the zone, as a share of the bar
    float PointsFor(BarHit hit) const;
};

/// The fight with a fish. A pointer runs to and fro, and each press in the coloured zone brings the fish nearer.
/// Whenever the pointer turns, the fish gets back a little of the way.
class FishingBar : public Component
{
public:
    void Describe(Description& description) override;

    void InitializeBar(ItemRarity rarity);
    void StopPointer();      // judges it where it is; then it starts over
    float GetCatch() const;  // 0 the fish is free, 1 it is the player's

protected:
    void OnFrame() override;

private:
    void PlaceZones();
    void RestartPointer();
    void AddToCatch(float percent);

    Ref<Element> pointer, saveZone, yellowZone, greenZone;
    Ref<Bar> fishBarFill;
    float minPos = 0, maxPos = 0;  // of the pointer; 0 lies in the middle
    float zoneSpread = 0.4f;       // how far from there the zone may be, as a share of the way to an end
    float baseSpeed = 400;         // units a second
    std::vector<FishingBarDifficulty> difficulty;
    SoundName perfectSound, goodSound, badSound;

    const FishingBarDifficulty* currentDifficulty = nullptr;
    float way = 1;  // 1 to the right, -1 to the left; a press does not change it
};
