#pragma once
#include "engine/base/Callback.h"
#include "engine/tween/Ease.h"

#include <glm/vec3.hpp>

class Description;
class SceneObject;

enum class AnimationType
{
    None,
    LocalMovement,  // of an element its anchored position
    LocalRotate,    // its angles in the world
    Scale,
    Alpha  // of an element, in x
};

enum class AnimationValueSource
{
    Object,  // what the object has now
    Custom
};

/// A movement that data describes, such as that of a screen that opens.
struct TweenAnimationData
{
    void Describe(Description& description);

    AnimationType AnimationTypeEnum = AnimationType::None;

    AnimationValueSource ValueFromUsedEnum = AnimationValueSource::Object;
    glm::vec3 ValueFrom{0};  // taken on at once, before the delay
    AnimationValueSource ValueToUsedEnum = AnimationValueSource::Object;
    glm::vec3 ValueTo{0};
    bool IsAddValueFrom = false;         // the end is that far away from where the object was
    bool ChangeBackToOrigValue = false;  // soon after the end

    float StartDelay = 0;  // seconds
    float Duration = 0;
    bool IgnoreTimeScale = false;  // goes on while the game stands still
    EaseType Easing = EaseType::linear;
};

namespace TweenAnimationPlayer
{
/// The call at its end falls away when the target's tweens are cancelled.
void Play(SceneObject* target, const TweenAnimationData& data, const Callback<>& onDone = {});

/// What the target has now of that kind.
glm::vec3 ReadCurrentValue(const SceneObject& target, AnimationType type);
void SetValue(SceneObject& target, AnimationType type, glm::vec3 value);
}  // namespace TweenAnimationPlayer
