#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ScreenPieces.h"

#include <memory>

/// An element as it was last shown. Pointers and the focus go by what the player saw.
struct ShownElement
{
    Ref<Element> element;
    ScreenPainter::Rect rect;  // on its layer
    int layer;
    int end;  // behind the last of those below it
    bool catchesPointer;
};

/// The root of a screen: all elements below it are painted together, in one draw call.
///
/// On the screen it shows at least 1920 x 1080 units, on phones at least 960 in height; the positions of the objects
/// below it are pixels, (0, 0) at the bottom left. In the world it is a board as large as its size and scale say, which
/// is read along the object's z axis.
class Canvas : public Element
{
public:
    void Describe(Description& description) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    bool isInWorld = false;
    bool facesCamera = false;  // in the world; close by it gets no larger any more
    bool isInFront = false;    // if it faces the camera: of all that is farther away than a quarter of the way
    float readableUpTo = 0;    // metres from the camera; farther away it stays as large as it is seen there
    float seenUpTo = 0;        // metres, then it is gone; 0 = twice as far
    int order = 0;             // higher ones cover lower ones
    bool takesFocus = true;    // not for what is shown while the player walks about

    bool IsScreen() const override { return true; }

    /// Its opacity from where the camera is. Twice as far away as it is readable nothing is left of it.
    float GetVisibility() const;

    /// Notes where all elements are, and how they will be painted.
    void Arrange();
    const ScreenPieces& Paint();

    glm::mat4 GetBoardPlace() const;  // in the world, from the top left, y pointing down

    ScreenPieces& GetPainter();  // also to measure texts
    const std::vector<ShownElement>& GetShown() const { return shown; }

    // Places on the canvas are counted from the top left, y pointing down.
    SceneObject* FindAt(glm::vec2 place) const;  // what would catch a pointer there
    ScreenPainter::Rect GetPlace(const ShownElement& element) const;
    glm::vec2 GetVisibleMiddle(const ShownElement& element) const;  // or the spot next to it, if that is cut off

private:
    /// What an element finds around it.
    struct Surroundings
    {
        glm::vec2 size, pivot;
        glm::vec2 pivotPlace;
        int layer;
        bool isInteractive, ignoresPointer;
    };
    void FitToScreen();
    void ShowChildren(const SceneObject& object, const Surroundings& around);
    void Show(Element& element, const Surroundings& around);
    int AddLayer(const Element& element, glm::vec2 pivotPlace, int below);
    void Paint(int from, int end);

    std::unique_ptr<ScreenPieces> painter;
    std::vector<ShownElement> shown;
    std::vector<ScreenPainter::Layer> layers;
};
