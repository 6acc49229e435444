#pragma once
#include "engine/scene/Scene.h"

/// Something that happens now and then, such as that somebody comes by. The EventManager of its scene says when.
class EventBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    std::string eventID;
    bool isThereAlready = false;  // whoever comes has come before the player did

    const std::string& GetVisitor() const;  // who comes; several events may bring the same person
    virtual bool IsComplete() const { return !NPCTemplates.empty(); }  // its data has all that it needs
    virtual bool CanExecuteEvent() const { return true; }
    virtual bool NeedsPlayer() const { return false; }  // and would leave when the canteen closes
    virtual void Initialize() {}                        // begins, or goes on as loadedEventData says
    virtual void FinishEvent() {}                       // its time is over: whoever came leaves
    virtual void EventCleared();                        // nobody is left

    /// Nobody vanishes before her eyes, unless he is out. She may have built a wall before the way there.
    static bool MayVanish(const SceneObject& visitor, const SceneObject& wayOut);

    /// What has to be known to go on after a visit to another scene, in one line: its id and values, with | between
    /// them. Without a line it does not go on.
    virtual std::string SaveEventPropertyData() const { return ""; }
    bool IsThisActiveEvent(const std::string& line) const;
    void LoadEventPropertyData(const std::string& line)
    {
        loadedEventData = line;
        isThereAlready = line != eventID;
    }
    virtual bool OwesPresent(const std::string& /*line*/) const { return false; }  // and so waits at any time
    virtual void Miss(const std::string& /*line*/) {}  // she comes back when their time is over
    virtual bool IsExpected() const { return false; }  // and comes before others, as soon as it is their time again

protected:
    const SceneObject& GetRandomNPCTemplate() const;
    SceneObject& Bring(const SceneObject& original, const SceneObject& to);  // gone with the event

    std::vector<const SceneObject*> NPCTemplates;
    std::string loadedEventData;
};
