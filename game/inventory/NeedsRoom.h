#pragma once
#include "engine/scene/Scene.h"

/// Somebody or something that comes to stand where the player may have left furniture: that moves aside then.
class NeedsRoom : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override { hasRoom = false; }
    void OnFrame() override;

private:
    bool MakeRoom() const;  // false as long as a guest sits there

    glm::vec3 place{0};
    float secondsThere = 0;
    bool hasRoom = false;
};
