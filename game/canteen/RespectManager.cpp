/*
 * Holds the respect of students and of teachers, each kept within 0 to 100. Loading and AddRespect
 * both go through SetRespect, which clamps the value and tells the listeners of that group.
 */
#include "game/canteen/RespectManager.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(RespectManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(OnStudentRespectChanged, OnTeacherRespectChanged);
}

void RespectManager::OnSingletonReady() { ReadSaveIfLate(*this); }

void RespectManager::ReadSave(OfflineDataManager& save)
{
    SetRespect(RespectType::Student, save.studentRespect);
    SetRespect(RespectType::Teacher, save.teacherRespect);
}

void RespectManager::WriteSave(OfflineDataManager& save) const
{
    save.studentRespect = studentRespect;
    save.teacherRespect = teacherRespect;
}

void RespectManager::SetRespect(RespectType type, float respect)
{
    const bool isStudents = type == RespectType::Student;
    // A reference, so the clamped value lands in the right field: 98 with a gain of 2 would come
    // to 104 and ends as 100.
    float& changed = isStudents ? studentRespect : teacherRespect;
    changed = std::clamp(respect, 0.0f, 100.0f);
    (isStudents ? OnStudentRespectChanged : OnTeacherRespectChanged).Raise(changed);
}

void RespectManager::AddRespect(RespectType type, float amount)
{
    constexpr float gainFactor = 3;
    // Gains count three times, losses once: 2 adds 6, while -2 takes 2.
    SetRespect(type, GetRespect(type) + (amount > 0 ? gainFactor * amount : amount));
}

// Exactly 60 is not high yet.
bool RespectManager::IsHighRespect(RespectType type) const { return GetRespect(type) > 60; }
