/*
 * Runs the fight as a bar that fills or empties. InitializeBar picks the difficulty and must come
 * first; from then on each frame moves the pointer, and StopPointer turns its distance from the
 * zone into points. Both change the same fill, which GetCatch hands out to whoever decides how the
 * fight ends.
 */
#include "game/minigames/fishing/FishingBar.h"

#include "engine/audio/Audio.h"
#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Bar.h"

#include <algorithm>

DESCRIBE(FishingBarDifficulty)
{
    FIELDS(fishRarity, greenZoneArea, yellowZoneArea, pointerSpeedMult, goodPoint, perfectPoint, badPoint);
}
DESCRIBE(FishingBar)
{
    FIELDS(pointer, saveZone, yellowZone, greenZone, fishBarFill, minPos, maxPos, zoneSpread, baseSpeed, difficulty,
           perfectSound, goodSound, badSound);
    if (difficulty.empty())
        description.ReportFault("has no difficulty");
}

BarHit FishingBarDifficulty::Judge(float distance) const
{
    // The zones are given as full widths but the distance runs from the middle, hence the
    // doubling. A distance of 0.05 to either side becomes 10, which is perfect if the green zone
    // covers at least 10 percent.
    const float area = std::abs(distance) * 2 * 100;
    return area <= greenZoneArea ? BarHit::Perfect : area <= yellowZoneArea ? BarHit::Good : BarHit::Bad;
}

float FishingBarDifficulty::PointsFor(BarHit hit) const
{
    return hit == BarHit::Perfect ? perfectPoint : hit == BarHit::Good ? goodPoint : badPoint;
}

void FishingBar::InitializeBar(ItemRarity rarity)
{
    const auto found = std::ranges::find(difficulty, rarity, &FishingBarDifficulty::fishRarity);
    // A rarity without an entry gets the first one, so the list must not be empty.
    currentDifficulty = found != difficulty.end() ? &*found : &difficulty.front();
    fishBarFill->SetShare(0.5f);
    RestartPointer();
}

float FishingBar::GetCatch() const { return fishBarFill->share; }

void FishingBar::AddToCatch(float percent)
{
    // Percent may be negative. The clamp lets the fill reach exactly 0 or 1, on which the end of
    // the fight depends.
    fishBarFill->SetShare(std::clamp(fishBarFill->share + percent / 100, 0.0f, 1.0f));
}

void FishingBar::RestartPointer()
{
    PlaceZones();
    pointer->SetAnchoredPosition({minPos, 0});
}

void FishingBar::PlaceZones()
{
    // With ends at -200 and 200 and a spread of 0.4, the middle of the zone lies between -80 and
    // 80.
    const float width = maxPos - minPos, reach = zoneSpread * width / 2;
    saveZone->SetAnchoredPosition({Chance::Number(-reach, reach), 0});
    const auto widen = [width](Element& zone, float percent) {
        zone.SetSize({width * percent / 100, zone.GetSize().y});
    };
    widen(*yellowZone, currentDifficulty->yellowZoneArea);
    widen(*greenZone, currentDifficulty->greenZoneArea);
}

void FishingBar::OnFrame()
{
    if (!currentDifficulty)
        return;
    const float speed = baseSpeed * currentDifficulty->pointerSpeedMult;
    const float place = pointer->GetAnchoredPosition().x + way * speed * Time::Delta();
    pointer->SetAnchoredPosition({std::clamp(place, minPos, maxPos), 0});
    // The unclamped place tells whether an end was reached; only then does the pointer turn and
    // the fish win back one percent.
    if (way > 0 ? place < maxPos : place > minPos)
        return;
    way = -way;
    AddToCatch(-1);
}

void FishingBar::StopPointer()
{
    const float distance = pointer->GetAnchoredPosition().x - saveZone->GetAnchoredPosition().x;
    // Dividing by the length of the bar gives the share that Judge expects: 20 units off on a bar
    // of 400 is 0.05.
    const BarHit hit = currentDifficulty->Judge(distance / (maxPos - minPos));
    AddToCatch(currentDifficulty->PointsFor(hit));
    Audio::Play(hit == BarHit::Perfect ? perfectSound : hit == BarHit::Good ? goodSound : badSound);
    RestartPointer();
}
