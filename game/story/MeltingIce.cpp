/*
 * Shows ice that dwindles by quest progress and by time. OnFrame picks the model from `looks`, and
 * Drip shrinks it and plays the drops. Once IsLastDropGone has set `isStick`, the last look stays,
 * at full scale and without drops.
 */
#include "game/story/MeltingIce.h"

#include "engine/audio/Audio.h"
#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

DESCRIBE(MeltingIce) { FIELDS(questID, looks, lastTaster); }

void MeltingIce::OnFrame()
{
    const QuestData* const quest = QuestManager::Instance()->GetQuestData(questID);
    const int eaten = quest ? quest->CurrentProgress : 0;
    // With four looks, a progress of 0 to 2 shows the look of that index, and the stick is index
    // 3. `looks` must not be empty, or the size minus one would wrap round.
    const std::size_t look = IsLastDropGone(eaten) ? looks.size() - 1 : eaten;
    // The model is set only when it differs, not in each frame.
    if (const std::string& model = looks[std::min(look, looks.size() - 1)];
        object->GetComponent<ModelView>()->GetModel() != model)
        object->GetComponent<ModelView>()->SetModel(model);
    Drip();
}

/// She sees him, and he sees it coming.
bool MeltingIce::IsLastDropGone(int eaten)
{
    constexpr float near = 3;  // metres
    // With four looks that is a progress of 2. The scene is searched by name just in this stage,
    // and no longer once the stick is there.
    const bool isLastBar = eaten == static_cast<int>(looks.size()) - 2;
    const SceneObject* const taster = isLastBar && !isStick ? World::FindObject(lastTaster) : nullptr;
    if (taster && taster->IsActive() && glm::distance(taster->GetPosition(), object->GetPosition()) < near)
    {
        isStick = true;
        Audio::Play("KappaSpawnItem");
    }
    return isStick;
}

void MeltingIce::Drip()
{
    constexpr float haste = 1.1f, secondsToShrink = 45, least = 0.6f, volume = 0.3f;
    seconds += Time::Delta();
    secondsToDrop -= Time::Delta();
    // After 9 s this is 0.8, and from 18 s on it stays at 0.6.
    const float left = isStick ? 1 : std::max(1 - seconds / secondsToShrink, least);
    object->SetLocalScale({1, left, 1});
    // The countdown begins at 0, so the first drop falls at once and the next ones 1.1 s apart.
    if (secondsToDrop > 0 || isStick)
        return;
    secondsToDrop = haste;
    Audio::Play("KappaSpawnItem", volume);
}
