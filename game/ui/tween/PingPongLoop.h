#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

#include <glm/vec4.hpp>

enum class PingPongAnimationType
{
    LocalMovement,  // of an element its anchored position
    LocalScale,
    Color  // of a picture, an area or a text
};

enum class PingPongValueSource
{
    Object,  // what the object has
    CustomValue
};

enum class PingPongValueSlot
{
    ValueFrom,
    ValueTo,
    ValueFinal
};

/// Lets its object go there and back while it is active: a marker bobs, a light pulses.
class PingPongLoop : public Component
{
public:
    void Describe(Description& description) override;

    void StopLoop();        // where finalValueUsedType says
    void AnimateToFinal();  // goes to valueFinal and stays there

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { Tweens::Cancel(tween); }

private:
    glm::vec4 GetValue() const;
    void SetValue(const glm::vec4& value);
    void Go(const glm::vec4& from, const glm::vec4& to, const TweenCourse& course);

    PingPongAnimationType animationType = PingPongAnimationType::LocalMovement;
    PingPongValueSource valueFromValueType = PingPongValueSource::Object;  // as it is in the beginning
    PingPongValueSource valueToValueType = PingPongValueSource::CustomValue;
    bool isValueToAddition = true;  // valueTo is the way from valueFrom, whatever valueToValueType says
    PingPongValueSlot finalValueUsedType = PingPongValueSlot::ValueTo;
    glm::vec4 valueFrom{0}, valueTo{0}, valueFinal{0};  // x, y, z or red, green, blue, opacity

    float duration = 1;  // seconds for one way
    EaseType easingType = EaseType::easeOutSine;
    int loopTimes = -1;  // there and back; -1 = for ever
    Event<> onAnimateToFinalComplete;

    TweenId tween = 0;
};
