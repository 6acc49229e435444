#include "game/ui/notify/PopupTextManager.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Canvas.h"
#include "game/core/GameInputManager.h"
#include "game/core/HiddenButtons.h"
#include "game/core/Undisturbed.h"
#include "game/core/audio/AudioManager.h"

#include <algorithm>

DESCRIBE(PopupTextManager)
{
    Singleton::Describe(description);
    FIELDS(topPopup, leftPopup);
    OPERATION(ShowTopPopUp);
    OPERATION(ShowLeftPopUp);
}

void PopupTextManager::Refuse(const std::string& stringID)
{
    ShowTopPopUp(stringID);
    AudioManager::Instance()->PlaySFX("duck");
}

static Routine TellInTime(PopupTextManager&, Callback<> tell)
{
    const auto hasTime = []
    { return GameInputManager::IsPlaying() && !HiddenButtons::IsAnyOn() && !Undisturbed::IsAnyOn(); };
    co_await Until(hasTime);
    tell();
}

void PopupTextManager::WhenPlayerHasTime(const Callback<>& tell) { StartRoutine(TellInTime(*this, tell)); }

void PopupTextManager::OnSingletonReady() { World::sceneLoaded.Add(this, &PopupTextManager::BeginScene); }

/// The last scene may have been left in the middle of a cutscene, but one that is only added belongs to it.
void PopupTextManager::BeginScene(const std::string& newScene)
{
    ClearAllActivePopUp();
    if (newScene == World::GetSceneName())
        SetActivePopUp(true);
}

void PopupTextManager::AddTextToQueue(const PopupTextData& data, const std::string& popupName)
{
    const auto items = object->GetComponentsInChildren<MovePopupTextItem>(/*alsoInactive*/ true);
    const auto isMeant = [&](const MovePopupTextItem* item) { return item->object->name == popupName; };
    const auto found = std::ranges::find_if(items, isMeant);
    (found != items.end() ? *found : items.front())->AddText(data);
    if (popupName == "Left Popup Text")
        AudioManager::Instance()->PlaySFX("Notification");
}

void PopupTextManager::SetActivePopUp(bool isActive) { object->GetComponent<Canvas>()->opacity = isActive ? 1 : 0; }

void PopupTextManager::ClearAllActivePopUp()
{
    topPopup->ClearAllPopup();
    leftPopup->ClearAllNotify();
}
