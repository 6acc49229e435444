#pragma once
#include "engine/audio/SoundName.h"
#include "game/events/obstacles/ObstacleKid.h"

class AudioSource;
class Particles;
class Routine;
class RunningRoutine;
class StandScript;

/// A thief who brings his own music: one hears and sees a note with each of his steps. After each round of the tune he
/// looks for whoever is playing. He stuffs food under his shirt and runs.
class BocilPencuri : public ObstacleKid
{
public:
    void Describe(Description& description) override;
    void SneakTo(StandScript& stand);
    void GiveUp();  // unless he is running already
    bool IsAtIt() const override { return static_cast<bool>(stolenStock.stand); }

protected:
    void OnCreated() override;
    void OnCaught() override;

private:
    enum class Act  // as data/animators/thief.json knows them
    {
        Sneak,
        Run,
        Steal,
        LookRound
    };
    void Show(Act act, float way);
    void OnMoment(const std::string& moment);

    Routine Rob(StandScript* stand);
    int GetLoot(int stock) const;
    void StealStock(StandScript& stand);
    void ReturnStock();
    void RunAway();

    float sneakSpeed = 0.8f, runSpeed = 2.6f;
    float runSpeedMult = 1;       // each time that he takes fright
    float listeningDuration = 2;  // seconds
    float stealingDuration = 1;
    bool usePercentage = false;  // of what the stand has; else between the two amounts, but not the larger one
    float percentage = 0;
    int minAmount = 1, maxAmount = 2;
    std::vector<SoundName> tune;
    Ref<Particles> tuneToSee;      // a note for each that is heard
    Ref<SceneObject> loot;         // to be seen while he has some
    Ref<SceneObject> scaredPanel;  // when he has been caught with it

    struct StealedStock
    {
        Ref<StandScript> stand;  // none if he has nothing
        int amount = 0;
    } stolenStock;
    std::size_t note = 0;  // comes next
    bool isTuneOver = false;
    Ref<RunningRoutine> robbery;
    AudioSource* voice = nullptr;
};
