#pragma once
#include "engine/models/ModelView.h"
#include "engine/people/PersonView.h"
#include "engine/render/Camera.h"
#include "engine/render/FrameList.h"
#include "engine/render/Line.h"
#include "engine/render/PaintRows.h"
#include "engine/render/Particles.h"

#include <optional>

/// Gathers what the running components of all scenes show. What stands still costs next to nothing.
class Collector
{
public:
    explicit Collector(PaintRows& paints) : paints(paints) {}

    /// What that camera sees. Good until the next call.
    /// Who cannot wait does not see yet what has come a moment ago and is still being made.
    FrameList& Collect(const Camera& camera, bool canWait);

private:
    /// What is known of a component since the last frame.
    struct ShownModel
    {
        std::uint32_t id = 0;
        unsigned changes = 0, moves = 0;
        PaintRow row;
        std::optional<FrameList::Thing> thing;
        std::optional<FrameList::Contact> below;  // if it rolls or has toppled over
    };
    struct ShownPerson
    {
        std::uint32_t id = 0;
        unsigned changes = 0;
        PaintRow row, heldRow;
    };
    /// A model in one paint, for all who have nothing else to choose.
    struct Painted
    {
        Prop prop;
        PaintRow row;
    };

    void OrderNew();
    void AddModel(ModelView& view, ShownModel& shown, const ViewPoint& eye);
    std::optional<glm::ivec2> FindLevels(const LODGroup& group, glm::vec3 place, float ownHeight,
                                         const ViewPoint& eye) const;
    void AddProp(const Prop& prop, FrameList::Thing thing);
    void AddLamps(const FrameList::Thing& thing);
    void AddPerson(PersonView& view, ShownPerson& shown, const ViewPoint& eye);
    void AddParticles(const Particles& particles, const ViewPoint& eye);
    void AddLine(const Line& line);
    const Painted& GetPainted(const std::string& model, const std::string& paint);

    PaintRows& paints;
    std::vector<ShownModel> models;
    std::vector<ShownPerson> people;
    std::map<std::pair<std::string, std::string>, Painted> painted;
    FrameList frame;
    const SceneObject* viewer = nullptr;  // whom the camera belongs to
    bool canWait = true;
    bool isImage = false;  // not the window's picture
    float signScale = 0;   // 0: not a map
};
