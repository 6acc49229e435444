/*
 * Asks on another thread whether a server answers, and reports through one of two callbacks. The
 * routine waits for the answer across frames, and covers the screen with a loader only if the
 * question has a notice.
 */
#include "game/services/InternetCheck.h"

#include "engine/base/Future.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(InternetCheck)
{
    Singleton::Describe(description);
    FIELDS(address);
}

static void TellNoConnection(NoInternetNotice mode, const std::string& messageId)
{
    if (mode == NoInternetNotice::PopUpText)
        PopupTextManager::Instance()->TellThought({messageId});
    else if (mode == NoInternetNotice::Window)
        UIUtilityManager::Instance()->ShowPopUpWindow({.contents = {{.contentStringID = {messageId}}}});
}

// The question is taken by value, because the routine goes on after CheckForInternet has returned
// and its reference may have ended.
Routine InternetCheck::Ask(Settings question)
{
    const bool isPlayerWaiting = question.mode != NoInternetNotice::None;
    if (isPlayerWaiting)
        UIUtilityManager::Instance()->StartLoaderScreen({.duration = -1});

    const auto answer = std::async(std::launch::async, Platform::isServerThere, address).share();
    const auto isThere = [&answer] { return IsDone(answer); };
    co_await Until(isThere);

    if (isPlayerWaiting)
        UIUtilityManager::Instance()->DoneLoaderScreen();
    // Until has seen the answer arrive, so get() does not block here.
    if (answer.get())
        question.onConnected();
    else
    {
        question.onNoConnection();
        TellNoConnection(question.mode, question.messageId);
    }
}
