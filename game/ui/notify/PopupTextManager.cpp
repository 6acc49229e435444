#include "game/ui/notify/PopupTextManager.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Canvas.h"
#include "game/core/GameInputManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/menu/MainMenuManager.h"
#include "game/ui/notify/MovePopupTextItem.h"
#include "game/ui/popups/PopUpWindow.h"

DESCRIBE(PopupTextManager)
{
    Singleton::Describe(description);
    FIELDS(topPopup, leftPopup, steps, thoughts);
    OPERATION(ShowTopPopUp);
    OPERATION(ShowLeftPopUp);
}

void PopupTextManager::Refuse(const std::string& textID, const NotifyData& more)
{
    Tell(textID, more);
    AudioManager::Instance()->PlaySFX("duck");
}

void PopupTextManager::Tell(const std::string& textID, const NotifyData& more) { topPopup->AddNotify(textID, more); }

void PopupTextManager::TellItem(const std::string& nameID, const std::string& icon)
{
    TellGain("popup-obtain-item",
             {.kind = NotifyKind::Item, .icon = icon, .substituteText = {{"{item}", "<text=" + nameID + ">"}}});
}

void PopupTextManager::TellGain(const std::string& textID, const ObtainNotifyData& more)
{
    leftPopup->AddNotify(textID, more);
}

void PopupTextManager::TellStep(const PopupTextData& step) { steps->AddTextToQueue(step); }

void PopupTextManager::TellThought(const PopupTextData& thought)
{
    thoughts->AddTextToQueue(thought);
    AudioManager::Instance()->PlaySFX("Notification");  // also while another one is shown
}

/// Whoever has pressed her way through a talk may press once more, and would close a lesson unread.
static Routine TellInTime(PopupTextManager&, Callback<> tell)
{
    const auto hasTime = []
    { return GameInputManager::IsPlaying() && !PopUpWindow::IsAnyLocking() && !GameInputManager::IsContending(); };
    constexpr float untilHandsRest = 1;
    while (!hasTime())
    {
        co_await Until(hasTime);
        co_await RealSeconds(untilHandsRest);
    }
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
    if (MainMenuManager::HasInstance())  // whoever has stopped playing has nothing left to do
        for (const auto& texts : {steps, thoughts})
            texts->ClearQueue();
}

void PopupTextManager::SetActivePopUp(bool isActive) { object->GetComponent<Canvas>()->opacity = isActive ? 1 : 0; }

void PopupTextManager::SetShown(bool isShown)
{
    SetActivePopUp(isShown);
    leftPopup->SetShown(isShown);
}

void PopupTextManager::ClearNotices() { topPopup->ClearAllPopup(); }

void PopupTextManager::ClearAllActivePopUp()
{
    ClearNotices();
    leftPopup->ClearAllNotify();
}
