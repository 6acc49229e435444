#include "game/story/BeforeHerEyes.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(BeforeHerEyes) {}

void BeforeHerEyes::OnFrame()
{
    constexpr float away = 0.6f;  // so that her eyes are outside of it
    object->SetPosition(PlayerScript::Instance()->playerCamera->object->ToWorld({0, 0, away}));
}
