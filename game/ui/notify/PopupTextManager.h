#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Managers.h"
#include "game/ui/notify/MovePopupTextItem.h"
#include "game/ui/notify/ObtainNotifierScript.h"
#include "game/ui/notify/TopPopupNotifier.h"

/// Tells the player things in passing: nobody has to press anything.
class PopupTextManager : public Singleton<PopupTextManager>
{
public:
    void Describe(Description& description) override;

    Ref<TopPopupNotifier> topPopup;       // refusals and what happens
    Ref<ObtainNotifierScript> leftPopup;  // gains

    // The usual notice, and the usual gain.
    void ShowTopPopUp(const std::string& stringID) { topPopup->AddNotify({.textID = stringID}); }
    void ShowLeftPopUp(const std::string& stringID) { leftPopup->AddNotify({.textID = stringID}); }

    void Refuse(const std::string& stringID);  // the usual notice, with a sound: she cannot do that now

    /// For news that have nothing to do with what she does: after a talk, a film, a game or a fight, or else at once.
    void WhenPlayerHasTime(const Callback<>& tell);

    /// A text that waits until the plate of that name is free, or the first one if none has it.
    void AddTextToQueue(const PopupTextData& data, const std::string& popupName = "");

    void SetActivePopUp(bool isActive);  // all of it goes on unseen
    void ClearAllActivePopUp();          // but not the texts that wait for their turn

protected:
    void OnSingletonReady() override;

private:
    void BeginScene(const std::string& newScene);
};
