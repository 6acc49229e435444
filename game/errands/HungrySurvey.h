#pragma once
#include "game/errands/FollowsErrand.h"

class AudioSource;
class CustomerScript;

struct EmptyBelly
{
    float pitch = 1;
    TextID says;

    void Describe(Description& description);
};

/// As long as somebody counts them, customers have bellies that rumble when it is their turn, from a mouse to a bear.
class HungrySurvey : public FollowsErrand
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;

private:
    void Rumble(CustomerScript* customer);

    std::vector<EmptyBelly> bellies;
    AudioSource* voice = nullptr;
};
