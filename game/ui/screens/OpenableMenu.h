#pragma once

/// A full screen, as GameUIScreensManager opens and closes it.
class OpenableMenu
{
public:
    virtual ~OpenableMenu() = default;
    virtual void OpenMenu() = 0;
    virtual void CloseMenu() = 0;
};
