#pragma once
#include "engine/scene/Event.h"
#include "game/events/EventBaseClass.h"
#include "game/ui/localisation/TextID.h"

#include <glm/vec2.hpp>

/// A pig spirit stands somewhere and holds its breath, until the player punches it.
class EventBabiNgepet : public EventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsComplete() const override { return EventBaseClass::IsComplete() && !spawnPos.empty(); }
    void Initialize() override;
    void Punched();

private:
    std::vector<Ref<SceneObject>> spawnPos;
    glm::vec2 getMoneyRandom{0};  // Lp, both may come
    std::vector<TextID> achievements;
    Ref<SceneObject> poofParticle;  // is put where it was
    Event<> OnPunched;

    Ref<SceneObject> pig;
};
