/*
 * Counts a timer up for each cooldown until it reaches its duration, and carries the timers over
 * through the save. Starting one sets its timer to zero; a single routine moves on those that are
 * not done, and the queries only compare. Time passes in steps of cooldownUpdateDelay, so the
 * answers are no finer than that.
 */
#include "game/core/CooldownManager.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedRecords.h"

#include <algorithm>

DESCRIBE(CooldownData) { FIELDS(cooldownID, cooldownDur, timer); }

DESCRIBE(CooldownManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(cooldownUpdateDelay, cooldowns);
    OPERATION(StartCooldown);
}

void CooldownManager::OnSingletonReady()
{
    // Before the ticking begins, since loading overwrites all timers.
    ReadSaveIfLate(*this);
    StartRoutine(TickCooldowns());
}

CooldownData* CooldownManager::FindCooldown(const std::string& id)
{
    // The result points into the list and is good only while that does not change its size. Of two
    // with the same id, the first is found.
    const auto found = std::ranges::find(cooldowns, id, &CooldownData::cooldownID);
    return found != cooldowns.end() ? &*found : nullptr;
}

bool CooldownManager::IsCooldownDone(const std::string& id)
{
    const CooldownData* const cooldown = FindCooldown(id);
    return cooldown && cooldown->IsDone();
}

void CooldownManager::StartCooldown(const std::string& id)
{
    if (CooldownData* const cooldown = FindCooldown(id))
        cooldown->timer = 0;
}

float CooldownManager::GetRemainingCooldown(const std::string& id)
{
    const CooldownData* const cooldown = FindCooldown(id);
    // A finished one can be a little below zero, as the last step may go too far: 1.2 seconds in
    // steps of 0.5 end at 1.5, which leaves -0.3.
    return cooldown ? cooldown->cooldownDur - cooldown->timer : -1;
}

void CooldownManager::ReadSave(OfflineDataManager& save) { LoadCooldowns(save.cooldownsList); }

void CooldownManager::WriteSave(OfflineDataManager& save) const
{
    // Merged by id instead of replacing the list, so that records of cooldowns that this manager
    // does not have stay in the save.
    for (const CooldownSaveData& cooldown : SaveCooldowns())
        FindOrAdd<&CooldownSaveData::cooldownID>(save.cooldownsList, cooldown.cooldownID) = cooldown;
}

void CooldownManager::LoadCooldowns(const std::vector<CooldownSaveData>& saved)
{
    // All count as done at first, so one without a record is ready at once. Records with an
    // unknown id are passed over, and a negative timer becomes 0.
    for (CooldownData& cooldown : cooldowns)
        cooldown.timer = cooldown.cooldownDur;
    for (const CooldownSaveData& record : saved)
        if (CooldownData* const cooldown = FindCooldown(record.cooldownID))
            cooldown->timer = std::max(record.timer, 0.0f);
}

std::vector<CooldownSaveData> CooldownManager::SaveCooldowns() const
{
    std::vector<CooldownSaveData> saved;
    for (const CooldownData& cooldown : cooldowns)
        saved.push_back({cooldown.cooldownID, cooldown.timer});
    return saved;
}

Routine CooldownManager::TickCooldowns()
{
    while (true)
    {
        // Time spent loading a scene does not count.
        for (CooldownData& cooldown : cooldowns)
            if (!cooldown.IsDone() && !SceneLoadManager::IsInLoading())
                cooldown.timer += cooldownUpdateDelay;
        co_await Seconds(cooldownUpdateDelay);
    }
}
