/*
 * Paints the waiting screen from back to front: wall and sun, counter, dishes, then the awning
 * over the top. Heights hang on the counter line, which PaintCounter and Paint share. The hops
 * keep no state: GetHop works each one out from the real clock and the number of the dish.
 */
#include "game/ui/popups/LoaderPicture.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/ScreenPieces.h"
#include "engine/ui/pieces/Label.h"

#include <cmath>

using Rect = ScreenPainter::Rect;

DESCRIBE(LoaderPicture)
{
    Element::Describe(description);
    FIELDS(dishes, tips, tip);
}

void LoaderPicture::OnEnabled() { tip->SetText("<text=" + Chance::OneOf(tips) + ">"); }

/// The wall with the sun behind it, and the counter with its striped front.
static void PaintCounter(ScreenPieces& painter, Rect rect, float counter)
{
    const float middle = rect.Middle().x;
    painter.Box(rect, 0, ColorOf(0xF8E7C3));
    // The radius is half the side, so both boxes are circles, and both have their centre 30 above
    // the counter line.
    painter.Box({middle - 460, counter - 490, 920, 920}, 460, ScreenColors::Mango, 0.24f);
    painter.Box({middle - 340, counter - 370, 680, 680}, 340, ScreenColors::Mango, 0.24f);

    painter.Box({rect.x, counter + 60, rect.width, rect.height}, 0, ColorOf(0x6FB39B));
    for (float x = 0; x < rect.width; x += 120)
        painter.Box({rect.x + x, counter + 60, 60, rect.height}, 0, ColorOf(0x93CDB4));
    painter.Fade({rect.x, counter + 60, rect.width, 70}, ScreenColors::Shadow, 0.24f, 0);
    painter.Box({rect.x, counter - 40, rect.width, 100}, 0, ColorOf(0xD9A271));
    painter.Box({rect.x, counter + 14, rect.width, 48}, 0, ScreenColors::Teak);
    painter.Box({rect.x, counter + 54, rect.width, 8}, 0, ScreenColors::DarkTeak);
}

/// They hop one after the other, like a wave, and rest a little.
static float GetHop(int dish)
{
    constexpr double seconds = 0.9, later = 0.12, round = 2.2;
    // Each dish starts 0.12 s after the one before, so dish 2 is 0.24 s behind dish 0. Adding a
    // round keeps the dividend from going negative just after the start, since fmod would keep the
    // sign.
    const double time = std::fmod(Time::RealNow() + round - dish * later, round) / seconds;
    // A parabola that peaks at 112 halfway, after 0.45 s, and is back at 0 after 0.9 s; the other
    // 1.3 s of the round are rest.
    return time < 1 ? static_cast<float>(112 * 4 * time * (1 - time)) : 0;
}

void LoaderPicture::Paint(ScreenPieces& painter, Rect rect)
{
    const float counter = rect.y + rect.height * 0.59f;
    PaintCounter(painter, rect, counter);
    const int count = static_cast<int>(dishes.size());
    for (int i = 0; i < count; ++i)
    {
        // Centres the row for whatever count: three dishes stand at -234, 0 and 234 from the
        // middle. The shadow shrinks from 150 to about 105 at the top of a hop.
        const float x = rect.Middle().x + (i - (count - 1) / 2.0f) * 234, hop = GetHop(i), shadow = 150 - hop * 0.4f;
        painter.Box({x - shadow / 2, counter - 26, shadow, 22}, 11, ScreenColors::Shadow, 0.3f, 8);
        painter.Picture(dishes[i], {x, counter - 98 - hop}, 206);
    }
    painter.Awning({rect.x - 20, rect.y + 32, rect.width + 40, 132}, 21);
}
