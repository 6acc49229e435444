#pragma once
#include "game/errands/FollowsErrand.h"

class PersonView;

/// Somebody holds a cake for the player, who is away for a long time. Whenever she comes past, there is less of it.
class WaitingCake : public FollowsErrand
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void ShowShareDone(float share) override;

private:
    std::vector<std::string> plates;  // from the whole cake to the crumbs
    PersonView* holder = nullptr;
};
