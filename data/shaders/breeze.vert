// Before every other vertex shader: how the breeze moves what is light.
const float SwayUnit = 0.0002;            // metres
uniform float uSeconds;

// From side to side by about `reach`. Waves run over the town, and now and then a gust. Only the place counts, so that
// what touches moves together.
vec4 Sway(vec4 pos, float reach)
{
    if (reach == 0.0)
        return pos;
    float along = 0.8 * pos.x + 0.6 * pos.z;
    float gust = 0.5 + 0.5 * sin(0.37 * uSeconds - 0.09 * along) * sin(0.23 * uSeconds + 0.05 * pos.x);
    gust *= gust;
    float wave = 0.4 * gust + 0.5 * sin(1.7 * uSeconds - 0.6 * along - pos.y)
                 + 0.2 * sin(3.9 * uSeconds - 1.1 * pos.x + pos.z - 2.0 * pos.y);
    float aside = 0.3 * sin(1.3 * uSeconds + 0.7 * pos.x - 0.8 * pos.z);
    pos.xz += reach * (0.5 + 0.6 * gust) * (wave * vec2(0.8, 0.6) + aside * vec2(-0.6, 0.8));
    return pos;
}
