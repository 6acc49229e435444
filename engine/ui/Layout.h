#pragma once
#include "engine/scene/Listed.h"
#include "engine/ui/Element.h"

enum class LayoutFlow
{
    Row,
    Column
};

/// Puts the children of its element one after another, and can make the element as large as they are.
/// Inactive children and those that await destruction do not count.
class Layout : public Listed<Layout>
{
public:
    void Describe(Description& description) override;

    LayoutFlow flow = LayoutFlow::Row;
    int perLine = 0;           // how many until the next line begins; 0 = all in one
    glm::vec2 cell{0};         // the size that each gets; 0 = its own
    bool fillsAcross = false;  // each is as high as the room in a row, or as wide as that in a column
    glm::vec2 gap{0};
    glm::vec2 margin{0};                         // left and right, top and bottom
    Anchor alignment = Anchor::TopLeft;          // of all in the element, and of each in its line
    bool fitsWidth = false, fitsHeight = false;  // the element to its content

    static void ArrangeAll();  // for each frame

private:
    struct Line
    {
        std::size_t from, end;  // children
        glm::vec2 size{0};
    };

    /// These return whether something has changed.
    bool Arrange();
    bool SizeChildren(const std::vector<Element*>& children, glm::vec2 room) const;
    bool FitElement(Element& element, glm::vec2 content) const;
    bool PlaceChildren(const std::vector<Element*>& children, const std::vector<Line>& lines, glm::vec2 content,
                       glm::vec2 room) const;

    std::vector<Element*> FindChildren() const;
    std::vector<Line> FindLines(const std::vector<Element*>& children) const;
    int Along() const { return flow == LayoutFlow::Row ? 0 : 1; }
};
