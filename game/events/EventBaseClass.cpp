#include "game/events/EventBaseClass.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/events/EventManager.h"

DESCRIBE(EventBaseClass) { FIELDS(eventID, NPCTemplates); }

void EventBaseClass::Initialize()
{
    eventActive = true;
    eventStart = eventComplete = false;
}

void EventBaseClass::EventCleared()
{
    loadedEventData.clear();
    eventStart = false;
    EventManager::Instance()->EventCleared(*this);
}

bool EventBaseClass::IsThisActiveEvent(const std::string& line) const
{
    return !line.empty() && line.substr(0, line.find('|')) == eventID;
}

const std::string& EventBaseClass::GetVisitor() const
{
    return NPCTemplates.empty() ? eventID : NPCTemplates.front()->name;
}

const SceneObject* EventBaseClass::GetRandomNPCTemplate() const { return Chance::OneOf(NPCTemplates); }
