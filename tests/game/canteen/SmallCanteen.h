/*
 * Builds the smallest canteen in which customers can come, queue and leave, for tests to derive
 * from. The constructor sets up the scene, a still player, a floor and the gate. Open then adds a
 * stand, Send lets a customer start at the gate towards it, and PlayUntil runs frames until he
 * reaches a state.
 */
#pragma once
#include "engine/physics/BoxCollider.h"
#include "game/canteen/ChairManager.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

/// A floor, one stand and a place where people come from. Nothing is explained to the player any more.
class SmallCanteen : public PlayedGame
{
protected:
    SmallCanteen()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        World::Destroy(World::FindObject("BrellinePassiveManager"));  // it has nothing to do while she is here
        World::AddObject("Floor")->AddComponent<BoxCollider>()->SetSize({12, 1, 12}, {0, -0.5f, 0});
        World::AddObject("Chairs")->AddComponent<ChairManager>();
        gate = World::AddObject("Gate");
        gate->SetPosition({4, 0, 4});
        PlayFrame();
        // Marks the pop-ups up to Respect as shown already; a type added behind it in the enum
        // would need this bound moved.
        for (int type = 0; type <= static_cast<int>(OneTimePopUpType::Respect); ++type)
            OfflineDataManager::Instance()->oneTimePopUpShown.push_back(type);
    }

    /// As a new player has it.
    StandScript& Open(const std::string& name)
    {
        SceneObject* const business = World::AddObject("Business");
        StandScript& stand = *World::Instantiate(*World::GetTemplate("canteen/stands/" + name), {.parent = business})
                                  ->GetComponent<StandScript>();
        // The stand already hangs under the same object, and the night place is set before Load
        // runs with an empty save.
        business->AddComponent<StandManager>()->staffNightPos = gate;
        StandManager::Instance()->Load({});
        PlayFrame();
        return stand;
    }

    CustomerScript& Send(StandScript& stand, int amount)
    {
        const SceneObject& pupil = *World::GetTemplate("customers/SD");
        auto& customer = *World::Instantiate(pupil, {.position = gate->GetPosition()})->GetComponent<CustomerScript>();
        customer.Spawned(stand, gate->GetPosition());
        // Written after Spawned, so that this amount is the one that stays.
        customer.requestedStockAmount = amount;
        return customer;
    }

    /// Until the customer gets that far, but not for ever.
    void PlayUntil(const Ref<CustomerScript>& customer, CustomerState state)
    {
        // Ends early if the customer disappears. A state he has already left is not noticed: the
        // loop then runs its 3000 frames or until he is gone, and the check fails. That failure
        // leaves this method, but the calling test goes on.
        for (int frame = 0; frame < 3000 && customer && customer->state != state; ++frame)
            PlayFrame();
        ASSERT_TRUE(customer && customer->state == state);
    }

    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }

    // Customers start and end their way here, and Open also gives it to the staff as their place
    // for the night.
    SceneObject* gate;
};
