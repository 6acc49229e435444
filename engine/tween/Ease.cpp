/*
 * Maps a share of time to a share of the way through a table of curve functions, indexed by the
 * number of the EaseType. Most families are written once as a slow start, and the Out and InOut
 * templates mirror them. Time has to lie between 0 and 1, since some roots and powers here have no
 * value outside.
 */
#include "engine/tween/Ease.h"

#include <array>
#include <cmath>
#include <numbers>

namespace
{
constexpr float Pi = std::numbers::pi_v<float>;

using Curve = float (*)(float time);

template <int power> float In(float t)
{
    float result = t;
    for (int i = 1; i < power; ++i)
        result *= t;
    return result;
}
float InSine(float t) { return 1 - std::cos(t * Pi / 2); }
// The power alone would give about 0.001 at 0, so the start is set to exactly 0.
float InExpo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
float InCirc(float t) { return 1 - std::sqrt(1 - t * t); }
float InBack(float t) { return t * t * (2.70158f * t - 1.70158f); }
float InElastic(float t)
{
    return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
}
// Four arcs of one parabola, each touching 1 where it meets the next. For 0.5 the second applies:
// 7.5625 * 0.0455² + 0.75, about 0.766.
float OutBounce(float t)
{
    constexpr float strength = 7.5625f;
    for (const auto& [end, middle, height] :
         {std::array{1.0f, 0.0f, 0.0f}, {2.0f, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}})
        if (t < end / 2.75f)
            return strength * (t - middle / 2.75f) * (t - middle / 2.75f) + height;
    return strength * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f;
}
float InBounce(float t) { return 1 - OutBounce(1 - t); }

template <Curve in> float Out(float t) { return 1 - in(1 - t); }
// With In<2>, 0.25 gives 0.125 and 0.75 gives 0.875.
template <Curve in> float InOut(float t) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; }

float Linear(float t) { return t; }
float Spring(float t)
{
    const float swing = std::sin(t * Pi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t;
    return swing * (1 + 1.2f * (1 - t));
}
float Shake(float t) { return std::sin(t * 12 * Pi) * (1 - t); }
float Punch(float t) { return t >= 1 ? 0 : std::exp2(-10 * t) * std::sin(t * 2 * Pi / 0.3f); }
float PingPong(float t) { return 1 - std::abs(1 - 2 * t); }

// The order must follow EaseType, because data stores the numbers.
constexpr Curve Curves[] = {Linear,         Linear,           Out<In<2>>, In<2>,       InOut<In<2>>,  In<3>,
                            Out<In<3>>,     InOut<In<3>>,     In<4>,      Out<In<4>>,  InOut<In<4>>,  In<5>,
                            Out<In<5>>,     InOut<In<5>>,     InSine,     Out<InSine>, InOut<InSine>, InExpo,
                            Out<InExpo>,    InOut<InExpo>,    InCirc,     Out<InCirc>, InOut<InCirc>, InBounce,
                            OutBounce,      InOut<InBounce>,  InBack,     Out<InBack>, InOut<InBack>, InElastic,
                            Out<InElastic>, InOut<InElastic>, Spring,     Shake,       Punch,         Linear,
                            Linear,         PingPong,         Linear};
}  // namespace

float Ease(EaseType type, float time)
{
    const auto number = static_cast<std::size_t>(type);
    // Unknown numbers fall back to Linear; negative ones become huge when cast and do so too.
    return Curves[number < std::size(Curves) ? number : 1](time);
}
