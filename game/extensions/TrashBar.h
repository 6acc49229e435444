#pragma once
#include "engine/scene/Scene.h"

class Bar;

/// Shows how much litter lies in the canteen.
class TrashBar : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void ShowTrash(int count);

    Ref<Bar> ratingBar;
};
