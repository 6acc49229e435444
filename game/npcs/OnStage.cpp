/*
 * While a person of a story is enabled, the same person elsewhere in town is hidden, and shown
 * again afterwards. OnEnabled collects the doubles, OnFrame hides those that are active, and
 * OnDisabled brings back what was hidden. Find uses the same list to tell who stands in for whom.
 */
#include "game/npcs/OnStage.h"

#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"
#include "game/core/SwitchObjects.h"
#include "game/npcs/NPCMiniQuest.h"
#include "game/quests/BaseStorySceneInstance.h"

#include <algorithm>

DESCRIBE(OnStage) {}

std::vector<SceneObject*> OnStage::FindDoubles(const SceneObject& person)
{
    const std::string& name = person.GetComponent<PersonView>()->GetKnownName();
    const auto isDouble = [&](const PersonView& other)
    { return other.GetKnownName() == name || other.object->name == person.name; };  // perhaps in other clothes
    std::vector<SceneObject*> doubles;
    // Includes inactive people, as they may be switched on later. People below a story are left
    // out, so stories do not hide each other's cast.
    for (const PersonView* other : World::FindAll<PersonView>(/*alsoInactive*/ true))
        if (!name.empty() && isDouble(*other) && !other->object->GetComponentInParents<BaseStorySceneInstance>())
            doubles.push_back(other->object);
    return doubles;
}

void OnStage::OnEnabled()
{
    const std::vector<SceneObject*> found = FindDoubles(*object);
    doubles.assign(found.begin(), found.end());
}

const SceneObject* OnStage::Find(const SceneObject& person)
{
    if (person.IsActiveSelf())
        return &person;
    for (const OnStage* other : World::FindAll<OnStage>())
        if (std::ranges::any_of(other->hidden, [&](const auto& away) { return away.Get() == &person; }))
            return other->object;
    return nullptr;
}

/// Others switch them, too, as at the end of a school day.
void OnStage::OnFrame()
{
    for (const Ref<SceneObject>& other : doubles)
        if (other && other->IsActiveSelf())
        {
            other->SetActive(false);
            // Only those hidden here are noted, so OnDisabled does not bring back somebody who was
            // away anyway.
            hidden.push_back(other);
        }
    if (GameInputManager::IsPlaying())
        for (const Ref<SceneObject>& other : doubles)
            if (auto* const errands = other ? other->GetComponent<NPCMiniQuest>() : nullptr)
                errands->MeetPlayer(*object);
}

void OnStage::OnDisabled()
{
    SwitchObjects(hidden, true);
    hidden.clear();
}
