#pragma once
#include "game/interaction/buffs/PlayerBuffBaseClass.h"

/// Holds all that can help the player for a while, and counts its time.
class PlayerBuffManager : public Component
{
public:
    void Describe(Description& description) override;

    void ActivateBuff(PlayerBuffType type, float duration = 0);  // 0: as long as usual

    /// The first one of that type and class; null if there is none.
    template <class T = PlayerBuffBaseClass> T* GetBuffScript(PlayerBuffType type) const
    {
        for (const auto& buff : buffsList)
            if (auto* const found = dynamic_cast<T*>(buff.Get()); found && found->type == type)
                return found;
        return nullptr;
    }

protected:
    void OnFrame() override;

private:
    std::vector<Ref<PlayerBuffBaseClass>> buffsList;
};
