#pragma once
#include "engine/render/ScreenPainter.h"
#include "engine/scene/Scene.h"

#include <optional>

class Canvas;
class Control;
class ScreenPieces;

/// The usual ways to tie a rectangle to that of its parent. A corner, an edge or the middle also takes the pivot there.
enum class Anchor
{
    AsSaid,  // by anchorMin, anchorMax and pivot
    TopLeft,
    Top,
    TopRight,
    Left,
    Middle,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
    TopEdge,  // as wide as the parent
    BottomEdge,
    LeftEdge,  // as high as the parent
    RightEdge,
    Everywhere
};

/// Where the pivot is then, as a share of the rectangle.
glm::vec2 PivotOf(Anchor anchor);

/// A rectangle of a screen, and the base of all its pieces. Their tree is that of their objects; the first child is
/// painted first. y points up.
///
/// The place, turn and scale of the object are those of the pivot, so what moves objects moves elements too. Data says
/// "position" here: the way from the anchor to the pivot.
class Element : public Component
{
public:
    void Describe(Description& description) override;
    void OnCreated() override { FollowAnchor(); }
    void OnParentChanged() override { FollowAnchor(); }

    glm::vec2 anchorMin{0.5f}, anchorMax{0.5f};  // shares of the parent's rectangle
    glm::vec2 pivot{0.5f};                       // share of the own one
    glm::vec2 size{100};                         // beyond what lies between the anchors

    // For it and all below it.
    float opacity = 1;
    bool isInteractive = true;    // or its pieces look disabled, and are
    bool ignoresPointer = false;  // it goes through to what lies behind
    bool isLeaving = false;       // its pieces look as before, but have done their work

    void AnchorTo(Anchor anchor);
    glm::vec2 GetAnchoredPosition() const { return glm::vec2(object->GetLocalPosition()) - anchorPoint; }
    void SetAnchoredPosition(glm::vec2 position);
    glm::vec2 GetSize() const;
    void SetSize(glm::vec2 newSize);  // keeps the anchors

    Element* GetParentElement() const;
    Canvas* GetCanvas() const;

    /// The rectangle is where the painter paints: from the top left, y pointing down.
    virtual void Paint(ScreenPieces&, ScreenPainter::Rect) {}

    /// How much room its own text or picture takes, at most that wide.
    virtual glm::vec2 GetContentSize(ScreenPieces&, float /*width*/) { return glm::vec2(0); }

    /// Does a click on it end there? What cannot be seen lets it through.
    virtual bool CatchesPointer() const { return false; }

    /// If it has one, what lies on it is seen only through that.
    virtual std::optional<ScreenPainter::Rect> GetOpening(ScreenPainter::Rect) const { return {}; }

    virtual bool IsScreen() const { return false; }  // of its own, even below another one
    virtual float GetSink() const { return 0; }      // how far what lies on it goes down with it
    virtual Control* AsControl() { return nullptr; }

protected:
    // As it was last shown.
    ScreenPainter::Rect shownRect{};  // as Paint gets it
    bool isAllowed = true;            // no group forbids its use

private:
    friend class Canvas;

    void FollowAnchor();
    void FollowAnchor(glm::vec2 parentSize, glm::vec2 parentPivot);
    void PlaceAt(glm::vec2 position);

    glm::vec2 anchorPoint{0};  // as far as the object's place takes it into account, from the parent's pivot
};
