#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Managers.h"
#include "engine/scene/Routine.h"

/// How the player hears that there is no internet.
enum class NoInternetNotice
{
    None,
    PopUpText,
    Window
};

/// Finds out whether the player is online, for what works only then.
class InternetCheck : public Singleton<InternetCheck>
{
public:
    struct Settings
    {
        NoInternetNotice mode = NoInternetNotice::None;  // only with a notice does she have to wait
        std::string messageId;
        Callback<> onConnected, onNoConnection;
    };

    void Describe(Description& description) override;

    void CheckForInternet(const Settings& question) { StartRoutine(Ask(question)); }

private:
    Routine Ask(Settings question);

    std::string address;  // of a server that always answers
};
