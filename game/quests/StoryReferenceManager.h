#pragma once
#include "engine/scene/Managers.h"
#include "game/quests/BaseStorySceneInstance.h"

#include <typeinfo>

class StoryCards;

/// Finds the directors of the stories in its scene, the first one in the order of the scene, and what its quests lead
/// to.
class StoryReferenceManager : public SceneInstance<StoryReferenceManager>
{
public:
    void Describe(Description& description) override;

    BaseStorySceneInstance* GetStoryInstance(const std::string& storyID) const;  // null: there is none here
    template <class T> T* GetStoryInstance() const;                              // of exactly that class
    void SetStoryInitialize(const std::string& storyID, const std::string& questID) const;

    const SceneObject* GetMarkablePos(const std::string& targetID) const;  // null: it is not there now
    void SetObjectDuringTimeline(bool isActive);
    void ShowPartCompleteImage();

private:
    std::vector<Ref<SceneObject>> objectsToDeactivateDuringTimeline;
    Ref<StoryCards> partCompleteScreen;
};

template <class T> T* StoryReferenceManager::GetStoryInstance() const
{
    for (T* story : World::FindAll<T>(/*alsoInactive*/ true))
        if (typeid(*story) == typeid(T))
            return story;
    return nullptr;
}
