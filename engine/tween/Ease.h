#pragma once

/// The courses that a change can take. Data holds the numbers.
enum class EaseType
{
    notUsed,
    linear,
    easeOutQuad,
    easeInQuad,
    easeInOutQuad,
    easeInCubic,
    easeOutCubic,
    easeInOutCubic,
    easeInQuart,
    easeOutQuart,
    easeInOutQuart,
    easeInQuint,
    easeOutQuint,
    easeInOutQuint,
    easeInSine,
    easeOutSine,
    easeInOutSine,
    easeInExpo,
    easeOutExpo,
    easeInOutExpo,
    easeInCirc,
    easeOutCirc,
    easeInOutCirc,
    easeInBounce,
    easeOutBounce,
    easeInOutBounce,
    easeInBack,
    easeOutBack,
    easeInOutBack,
    easeInElastic,
    easeOutElastic,
    easeInOutElastic,
    easeSpring,
    easeShake,
    punch,
    once,
    clamp,
    pingPong,
    animationCurve
};

/// The share of the way that is done when that share of the time is over. Some go beyond 1 for a while;
/// shaking and punching end where they began.
float Ease(EaseType type, float time);
