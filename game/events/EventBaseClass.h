#pragma once
#include "engine/scene/Scene.h"

/// Something that happens now and then, such as that somebody comes by. The EventManager of its scene says when.
class EventBaseClass : public Component
{
public:
    void Describe(Description& description) override;

    std::string eventID;
    bool eventActive = false;    // it goes on, and would when she comes back
    bool eventStart = false;     // she has something to do with it
    bool eventComplete = false;  // whoever came is leaving

    const std::string& GetVisitor() const;  // who comes; several events may bring the same person
    virtual bool IsComplete() const { return !NPCTemplates.empty(); }  // its data has all that it needs
    virtual bool CanExecuteEvent() const { return true; }
    virtual bool NeedsPlayer() const { return false; }  // and would leave when the canteen closes
    virtual void Initialize();                          // begins, or goes on as loadedEventData says
    virtual void FinishEvent() {}                       // its time is over: whoever came leaves
    virtual void EventCleared();                        // nobody is left

    /// What has to be known to go on after a visit to another scene, in one line: its id and values, with | between
    /// them. Without a line it does not go on.
    virtual std::string SaveEventPropertyData() const { return ""; }
    bool IsThisActiveEvent(const std::string& line) const;
    void LoadEventPropertyData(const std::string& line) { loadedEventData = line; }

protected:
    const SceneObject* GetRandomNPCTemplate() const;

    std::vector<const SceneObject*> NPCTemplates;
    std::string loadedEventData;
};
