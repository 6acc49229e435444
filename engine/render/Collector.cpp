/*
 * Gathers what a camera shows into one FrameList: people, models, particles and lines, with their
 * lamps and contacts. Collect stores what the camera and the caller ask for in members that the
 * Add methods read, orders what is new, then visits the running components on the camera's layers.
 * Paint rows and the things of models are kept between calls and worked out again when a
 * component's counters differ. The FrameList is the same object each time, so the next call
 * overwrites it.
 */
#include "engine/render/Collector.h"

#include "engine/render/Cutaway.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <span>

using namespace glm;

static constexpr int HandLayer = 6;  // what the player holds
static constexpr int MapLayer = 13;  // signs that only maps show

/// They are as large as their scale says where 48 m are seen from top to bottom.
static constexpr float UsualMap = 24;

/// Calls `add` for each running component on those layers, with what is known of it.
template <class T, class Shown, class Add>
static void Visit(std::vector<Shown>& known, LayerMask layers, const Add& add)
{
    const std::vector<T*>& running = T::GetRunning();
    // Entries go by index, in step with the running components. When another component stands at
    // an index, the ids no longer match and the entry starts afresh.
    known.resize(running.size());
    for (std::size_t i = 0; i < running.size(); ++i)
    {
        T* component = running[i];
        if (!component || !layers.Has(component->object->layer))
            continue;
        if (known[i].id != component->id)
            known[i] = {component->id};
        add(*component, known[i]);
    }
}

/// What is new is made side by side, while the rest is gathered.
void Collector::OrderNew()
{
    const auto visitNew = [](const auto& running, auto& known, const auto& order)
    {
        // The new id is not noted here: Visit would then take the row and place of the former
        // component for those of the new one.
        known.resize(running.size());
        for (std::size_t i = 0; i < running.size(); ++i)
            if (running[i] && running[i]->id != known[i].id)
                order(*running[i]);
    };
    visitNew(PersonView::GetRunning(), people, [](const PersonView& view) { view.Prepare(); });
    visitNew(ModelView::GetRunning(), models, [](ModelView& view) { view.Prepare(); });
}

static const SceneObject* OwnerOf(const SceneObject* object)
{
    while (object->GetParent())
        object = object->GetParent();
    return object;
}

FrameList& Collector::Collect(const Camera& camera, bool canWaitNow)
{
    const LayerMask layers = camera.layers;
    const ViewPoint eye = camera.GetViewPoint();
    viewer = OwnerOf(camera.object);
    canWait = canWaitNow;
    isImage = camera.HasImage();
    // An orthographicSize of 48 doubles the signs, so that they look as large as at 24. A size of
    // 0 gives 0, and AddModel then treats signs like other models.
    signScale = eye.orthographicSize / UsualMap * camera.signScale;
    frame.things.clear();
    frame.contacts.clear();
    frame.lamps.clear();
    frame.discs.clear();
    frame.boards.clear();

    OrderNew();
    Visit<PersonView>(people, layers, [&](PersonView& view, ShownPerson& shown) { AddPerson(view, shown, eye); });
    Visit<ModelView>(models, layers, [&](ModelView& view, ShownModel& shown) { AddModel(view, shown, eye); });
    for (const Particles* particles : Particles::GetRunning())
        if (particles && layers.Has(particles->object->layer))
            AddParticles(*particles, eye);
    for (const Line* line : Line::GetRunning())
        if (line && layers.Has(line->object->layer))
            AddLine(*line);
    return frame;
}

/// What rolls or has toppled over stands on another side than its model knows.
static std::optional<FrameList::Contact> ShadowIfTilted(const FrameList::Thing& thing)
{
    const std::vector<Vertex>& vertices = thing.model->solid.back().vertices;
    // An up axis with y above 0.98 leans less than about 11 degrees and counts as upright.
    if (normalize(vec3(thing.place[1])).y > 0.98f || thing.model->contacts.empty() || vertices.empty())
        return {};
    vec3 low(1e9f), high(-1e9f);
    for (const Vertex& vertex : vertices)
    {
        const vec3 corner = thing.place * vec4(vertex.position, 1);
        low = min(low, corner);
        high = max(high, corner);
    }
    const vec3 half = (high - low) * 0.3f;
    const vec3 below{(low.x + high.x) / 2, low.y, (low.z + high.z) / 2};
    return FrameList::Contact{{vec2(0), {half.x, half.z}, std::min(half.x, half.z), 0.1f, 0.5f},
                              translate(mat4(1), below)};
}

/// Upright, before all else, and as large on each map.
static FrameList::Thing AsMapSign(const FrameList::Thing& sign, const ViewPoint& eye, float signScale)
{
    const float away = dot(sign.middle - eye.eye, eye.Ahead());
    // Only the distance ahead shrinks, to a twentieth: signs 100 and 80 m ahead come to 5 and 4 m,
    // still in that order.
    const vec3 position = sign.middle - eye.Ahead() * away * 0.95f;  // the lower ones stay behind the others
    const quat turn = eye.rotation * angleAxis(pi<float>(), vec3(0, 1, 0));
    const vec3 size = vec3(length(vec3(sign.place[0])) * signScale);
    const mat4 place = scale(translate(mat4(1), position) * mat4_cast(turn), size);
    // The model's middle goes to the origin first, so that the sign turns and grows about that
    // point.
    return {*sign.model, translate(place, -sign.model->middle), sign.paintRow};
}

static bool IsIndoors(vec3 place)
{
    const auto covers = [&](const Cutaway* roof)
    {
        if (!roof || roof->hasOpenSide)
            return false;
        const vec3 away = place - roof->object->GetPosition();
        // Height has no lower limit, so what is under the floor counts as indoors too.
        return abs(away.x) < roof->size.x / 2 && abs(away.z) < roof->size.z / 2 && away.y < roof->size.y / 2;
    };
    return std::ranges::any_of(Cutaway::GetRunning(), covers);
}

/// The finest and the coarsest level in which that is drawn; none if it is too small to be seen.
std::optional<ivec2> Collector::FindLevels(const LODGroup& group, vec3 place, float ownHeight,
                                           const ViewPoint& eye) const
{
    constexpr int coarsest = Model::Levels - 1;
    if (isImage)
        return ivec2(0, coarsest);  // maps and previews show everything
    const float share = eye.GetShare(place, group.height > 0 ? group.height : ownHeight);
    if (share < group.cull)
        return {};
    // Without a level1 both stay false and all levels are allowed. With a level1 of 0.1, a share
    // of 0.05 leaves only the coarsest, and one of 0.3 leaves all but that.
    const bool isFar = group.level1 && share < *group.level1, isNear = group.level1 && !isFar;
    return ivec2(isFar ? coarsest : 0, isNear ? coarsest - 1 : coarsest);
}

void Collector::AddModel(ModelView& view, ShownModel& shown, const ViewPoint& eye)
{
    const bool isInHand = view.object->layer == HandLayer;
    if (isInHand && OwnerOf(view.object) != viewer)
        return;  // it floats before the eyes of one person, and others would see that
    const bool isOther = !shown.row || shown.changes != view.GetChanges();
    // What is not ready is left out this time. Since shown is unchanged, the next call tries
    // again.
    if (isOther && !canWait && !view.Prepare())
        return;
    const Prop& prop = view.GetProp();
    if (!prop.model)
        return;
    if (isOther)
        shown.row = paints.RowFor(prop.paints);
    bool isFalling = false;
    if (isOther || shown.moves != view.object->GetMoves())
    {
        // More than 4 mm up or down since the last call counts as falling, and the contact with
        // the floor is dropped. A model that is new or has changed is not compared, for its middle
        // may lie elsewhere.
        const float before = shown.thing ? shown.thing->middle.y : 0;
        shown.thing.emplace(*prop.model, view.object->GetPlace(), *shown.row);
        isFalling = !isOther && std::abs(shown.thing->middle.y - before) > 0.004f;
        shown.below = ShadowIfTilted(*shown.thing);
        // Looked up only after a move or a change, as it goes through the roofs.
        shown.thing->isInBreeze = !isInHand && !IsIndoors(shown.thing->middle);
    }
    shown.changes = view.GetChanges();
    shown.moves = view.object->GetMoves();

    const bool isMapSign = view.object->layer == MapLayer && signScale > 0;
    // A copy, so that what depends on this camera does not get into the kept thing.
    FrameList::Thing thing = isMapSign ? AsMapSign(*shown.thing, eye, signScale) : *shown.thing;
    const std::optional<ivec2> levels = FindLevels(view.lodGroup, thing.middle, 2 * thing.radius, eye);
    if (!levels)
        return AddLamps(thing);  // light is seen from afar
    thing.levels = *levels;
    thing.isSheer = view.GetOpacity() < 1;
    thing.isInHand = isInHand;
    thing.castsShadow = view.throwsShadow && !thing.isSheer && !isInHand;
    const bool isOnFloor = view.isOnFloor && !thing.isSheer && !isInHand && !isFalling;
    thing.isOnFloor = isOnFloor && !shown.below;
    if (isOnFloor && shown.below)
        frame.contacts.push_back(*shown.below);
    AddProp(prop, thing);
}

void Collector::AddProp(const Prop& prop, FrameList::Thing thing)
{
    // Only a pointer: the view's prop must last as long as the frame is used.
    thing.texts = &prop.texts;
    frame.things.push_back(thing);
    AddLamps(thing);
}

void Collector::AddLamps(const FrameList::Thing& thing)
{
    for (LampSpot lamp : thing.model->lamps)
    {
        // The sway depends on the height within the model, so it must be read before the next line
        // turns the position into one in the world.
        lamp.sway = {thing.isInBreeze ? lamp.sway.At(lamp.position.y) : 0};
        lamp.position = vec3(thing.place * vec4(lamp.position, 1));
        frame.lamps.push_back(lamp);
    }
}

void Collector::AddPerson(PersonView& view, ShownPerson& shown, const ViewPoint& eye)
{
    if (!canWait && !shown.row && !view.Prepare())
        return;
    const Prop& held = view.GetHeldThing();
    if (!shown.row || shown.changes != view.GetChanges())
    {
        shown.row = paints.RowFor(view.GetPerson().paints);
        shown.heldRow = paints.RowFor(held.paints);
        shown.changes = view.GetChanges();
    }
    const mat4& place = view.object->GetPlace();
    const vec3 away = vec3(place[3]) - eye.eye;
    const bool isBehindEye = dot(away, eye.Ahead()) < 0;  // which sees a shadow at most
    view.seenFrom = length(away) * (isBehindEye ? 2 : 1);
    const std::optional<ivec2> levels = FindLevels(view.lodGroup, vec3(place[3]), LODGroup::Person, eye);
    if (!levels)
        return;
    // An index, since adding may move the vector's memory. What is added from here on, the held
    // thing included, gets the person's levels at the end.
    const size_t first = frame.things.size();
    frame.Add(view.GetPerson(), Looks::Clothes(), view.GetSkeleton(), place, *shown.row, view.GetFace());
    if (held.model)
    {
        FrameList::Thing thing(*held.model, place * view.GetHeldPlace(), *shown.heldRow);
        thing.castsShadow = false;  // that of the hands hides it
        AddProp(held, thing);
    }
    for (FrameList::Thing& thing : std::span(frame.things).subspan(first))
        thing.levels = *levels;
}

const Collector::Painted& Collector::GetPainted(const std::string& model, const std::string& paint)
{
    Painted& found = painted[{model, paint}];
    // Made once for each pair of model and paint. The row is set even if there is no model, so a
    // missing one is not asked for again.
    if (!found.row)
    {
        found.prop = Looks::Models().Make(model, {{"main", paint}});
        found.row = paints.RowFor(found.prop.paints);
    }
    return found;
}

/// Things pop up quickly and shrink away at the end of their life.
static float GrownShare(float age) { return std::min(age / 0.12f, 1.0f) * (1 - smoothstep(0.55f, 1.0f, age)); }

void Collector::AddParticles(const Particles& particles, const ViewPoint& eye)
{
    const mat4 place = particles.IsInWorld() ? mat4(1) : particles.object->GetPlace();
    for (const Particles::Particle& particle : particles.GetParticles())
    {
        const ParticleSort& sort = *particle.sort;
        const std::string paint = sort.paints.empty() ? "white" : sort.paints[particle.paint];
        const vec3 position = place * vec4(particle.position, 1);
        const float age = particle.age / particle.life;
        if (sort.model.empty())
        {
            // Rises during the first tenth of life and fades over the whole of it: at an age of
            // 0.05 it is 0.95 * 0.5 = 0.475 of the sort's opacity.
            const float opacity = sort.opacity * (1 - age) * std::min(age / 0.1f, 1.0f);
            const vec3 color = Looks::Paints().Mix(paint).color;
            // The colour is already multiplied by the opacity, so blending must not do it again.
            frame.discs.push_back({position, particle.size * (0.4f + 0.6f * age), vec4(color * opacity, opacity)});
            continue;
        }
        const Painted& painted = GetPainted(sort.model, paint);
        if (!painted.prop.model)
            continue;
        const float angle = particle.spin * particle.age;
        // The half turn sets the model against the eye's direction; the spin then goes around its
        // own z axis, so that it keeps facing the eye.
        const quat turn = sort.facesEye
                              ? eye.rotation * angleAxis(pi<float>(), vec3(0, 1, 0)) * angleAxis(angle, vec3(0, 0, 1))
                              : angleAxis(angle, particle.axis);
        // Half the full size at an age of 0.06, full from 0.12 to 0.55, nothing at 1.
        const mat4 own = scale(translate(mat4(1), position) * mat4_cast(turn), vec3(particle.size * GrownShare(age)));
        frame.things.emplace_back(*painted.prop.model, own, *painted.row).castsShadow = false;
    }
}

void Collector::AddLine(const Line& line)
{
    const Painted& cord = GetPainted("cord", line.paint);
    for (std::size_t i = 1; i < line.points.size(); ++i)
    {
        const vec3 along = line.points[i] - line.points[i - 1];
        // Two points in one place have no direction; normalize would divide by zero.
        if (length(along) < 0.0001f)
            continue;
        // aside must not run along the cord, or the cross product would vanish; for a steep piece
        // x serves instead of y.
        const vec3 up = normalize(along), aside = abs(up.y) < 0.9f ? vec3(0, 1, 0) : vec3(1, 0, 0);
        const vec3 right = normalize(cross(aside, up));
        // The second column is the whole piece, so a model one unit high, centred on its middle,
        // reaches from one point to the other.
        const mat4 place{vec4(right * line.thickness, 0), vec4(along, 0), vec4(cross(right, up) * line.thickness, 0),
                         vec4((line.points[i] + line.points[i - 1]) * 0.5f, 1)};
        frame.things.emplace_back(*cord.prop.model, place, *cord.row);
    }
}
