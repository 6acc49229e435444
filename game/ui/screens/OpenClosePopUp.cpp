/*
 * Opening switches the panel and its animated parts on before the animations start; closing starts
 * them all and switches everything off in the end. CloseUI leaves the closing to the screen
 * manager where there is one.
 */
#include "game/ui/screens/OpenClosePopUp.h"

#include "engine/scene/Describe.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "game/ui/tween/AnimationOpenClose.h"

DESCRIBE(OpenClosePopUp)
{
    FIELDS(anims);
    OPERATION(OpenMenu);
    OPERATION(CloseMenu);
    OPERATION(CloseUI);
}

void OpenClosePopUp::OpenMenu()
{
    SetPartsActive(true);
    for (const Ref<AnimationOpenClose>& anim : anims)
        anim->AnimationOpen();
}

void OpenClosePopUp::CloseMenu()
{
    // The first animation alone carries the call that switches off, so the longest one belongs in
    // front.
    for (const Ref<AnimationOpenClose>& anim : anims)
        if (anim == anims.front())
            anim->AnimationClose({this, [this] { SetPartsActive(false); }});
        else
            anim->AnimationClose();
}

void OpenClosePopUp::CloseUI()
{
    if (GameUIScreensManager::HasInstance())
        GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    else
        CloseMenu();
}

void OpenClosePopUp::SetPartsActive(bool isActive)
{
    object->SetActive(isActive);
    for (const Ref<AnimationOpenClose>& anim : anims)
        anim->object->SetActive(isActive);
}
