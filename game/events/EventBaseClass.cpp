/*
 * Picks and places whoever comes, tells by a saved line whether it belongs to this event, and
 * clears what was loaded before it reports the end to the EventManager.
 */
#include "game/events/EventBaseClass.h"

#include "engine/base/Chance.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "game/events/EventManager.h"

#include <glm/glm.hpp>

DESCRIBE(EventBaseClass) { FIELDS(eventID, NPCTemplates); }

void EventBaseClass::EventCleared()
{
    loadedEventData.clear();
    isThereAlready = false;
    EventManager::Instance()->EventCleared(*this);
}

bool EventBaseClass::IsThisActiveEvent(const std::string& line) const
{
    // Without a | the whole line is the id. "cat|2" belongs to "cat", "cat2|1" does not.
    return !line.empty() && line.substr(0, line.find('|')) == eventID;
}

const std::string& EventBaseClass::GetVisitor() const
{
    // The first template stands for the event, whichever of them is drawn.
    return NPCTemplates.empty() ? eventID : NPCTemplates.front()->name;
}

const SceneObject& EventBaseClass::GetRandomNPCTemplate() const { return *Chance::OneOf(NPCTemplates); }

SceneObject& EventBaseClass::Bring(const SceneObject& original, const SceneObject& to)
{
    return *World::Instantiate(original,
                               {.parent = object, .position = to.GetPosition(), .rotation = to.GetRotation()});
}

bool EventBaseClass::MayVanish(const SceneObject& visitor, const SceneObject& wayOut)
{
    constexpr float near = 1.5f;
    // Within 1.5 of the way out even somebody in view may go.
    return glm::distance(visitor.GetPosition(), wayOut.GetPosition()) < near
           || !Camera::IsInView(visitor.GetPosition());
}
