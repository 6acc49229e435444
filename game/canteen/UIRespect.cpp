#include "game/canteen/UIRespect.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Bar.h"

DESCRIBE(UIRespect) { FIELDS(type, ratingBar); }

void UIRespect::OnStarted()
{
    if (!RespectManager::HasInstance())
        return;
    RespectManager& respect = *RespectManager::Instance();
    RefreshBar(respect.GetRespect(type));
    const bool isStudents = type == RespectType::Student;
    (isStudents ? respect.OnStudentRespectChanged : respect.OnTeacherRespectChanged).Add(this, &UIRespect::RefreshBar);
}

void UIRespect::RefreshBar(float respect) { ratingBar->SetShare(respect / 100); }
