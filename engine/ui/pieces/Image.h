#pragma once
#include "engine/render/Camera.h"
#include "engine/ui/Element.h"

/// An emoji, as large as fits into its rectangle, or what a camera sees, which fills it.
class Image : public Element
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

    void SetPicture(const std::string& emoji) { picture = emoji; }

    std::string picture;
    Ref<Camera> camera;
    float radius = 0;  // of the corners of both

    Color color;                // black makes a silhouette
    float share = 1;            // that is shown, from the left
    bool fillsUpwards = false;  // or from the bottom
};
