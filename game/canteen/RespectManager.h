/*
 * Keeps two scores, one for students and one for teachers, both starting at 0, and picks between
 * them by the type that a caller passes. It takes part in reading and writing the save.
 */
#pragma once
#include "engine/scene/Managers.h"
#include "game/core/EventTypes.h"
#include "game/save/SaveParts.h"

enum class RespectType
{
    Student,
    Teacher
};

/// Knows what pupils and teachers think of the canteen, from 0 to 100.
class RespectManager : public SingletonSceneSpecific<RespectManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    // Whatever is not Student reads the teachers' score, so a third type would quietly get theirs.
    float GetRespect(RespectType type) const { return type == RespectType::Student ? studentRespect : teacherRespect; }
    void SetRespect(RespectType type, float respect);
    void AddRespect(RespectType type, float amount);  // gains count threefold
    bool IsHighRespect(RespectType type) const;

    FloatEvent OnStudentRespectChanged, OnTeacherRespectChanged;

    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnSingletonReady() override;

private:
    float studentRespect = 0, teacherRespect = 0;
};
