#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Managers.h"
#include "game/ui/notify/ObtainNotifierScript.h"
#include "game/ui/notify/PopupTextData.h"
#include "game/ui/notify/TopPopupNotifier.h"

class MovePopupTextItem;

/// Tells the player things in passing: nobody has to press anything.
class PopupTextManager : public Singleton<PopupTextManager>
{
public:
    void Describe(Description& description) override;

    void Refuse(const std::string& textID, const NotifyData& more = {});  // she cannot do that now, and a duck quacks
    void Tell(const std::string& textID, const NotifyData& more = {});    // something happens
    void TellItem(const std::string& nameID, const std::string& icon);    // that she gets
    void TellGain(const std::string& textID, const ObtainNotifyData& more = {});  // of anything else
    void TellStep(const PopupTextData& step);                                     // of a quest or an errand
    void TellThought(const PopupTextData& thought);                               // that goes through her head

    // For data.
    void ShowTopPopUp(const std::string& textID) { Tell(textID); }
    void ShowLeftPopUp(const std::string& textID) { TellGain(textID); }

    /// For news that have nothing to do with what she does: after a talk, a film, a game, a fight or what a window
    /// asks, or else at once.
    void WhenPlayerHasTime(const Callback<>& tell);

    void SetActivePopUp(bool isActive);  // all of it goes on unseen
    void SetShown(bool isShown);         // the same, but gains wait
    void ClearNotices();                 // what was told, or refused, is over
    void ClearAllActivePopUp();          // the gains, too, but neither steps nor thoughts

protected:
    void OnSingletonReady() override;

private:
    void BeginScene(const std::string& newScene);

    Ref<TopPopupNotifier> topPopup;
    Ref<ObtainNotifierScript> leftPopup;
    Ref<MovePopupTextItem> steps, thoughts;
};
