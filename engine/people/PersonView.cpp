/*
 * Turns a look, a held thing and a seat height into what is drawn. What has been made of them is
 * kept in `shown`: changing a setting clears what depends on it, and the const getters make it
 * again when they are asked. The animators add the pose and sometimes a face, and the skeleton is
 * worked out anew when they have moved, though less often for people far away.
 */
#include "engine/people/PersonView.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/data/DataNode.h"
#include "engine/data/Faults.h"
#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>

Wardrobe& Looks::Clothes()
{
    static Wardrobe& wardrobe = []() -> Wardrobe&
    {
        Wardrobe& read = *new Wardrobe;  // people are drawn until the very end
        read.Read(DataNode::FromFile("data/look/wardrobe.json"), Paints());
        return read;
    }();
    return wardrobe;
}

const Crowd& Looks::People()
{
    static const Crowd crowd = []
    {
        Crowd read;
        read.Read(DataNode::FromFile("data/look/crowd.json"));
        return read;
    }();
    return crowd;
}

DESCRIBE(PersonView)
{
    FIELDS(person, group, seed, held, grip, seatHeight);
    if (!person.empty() && !Looks::People().Find(person))
        description.ReportFault("finds nobody called \"" + person + '"');
    if (!group.empty() && !Looks::People().HasGroup(group))
        description.ReportFault("finds no group \"" + group + '"');
    OPERATION(Wear);
    OPERATION(BecomeSomebodyElse);
    OPERATION(LookLike);
    OPERATION(Take);
}

void PersonView::OnCreated()
{
    // People with a name need a seed too: it sets the rhythm of their blinking and their turn to
    // move.
    if (seed == 0)
        seed = Chance::Whole(1, 1'000'000);
    const PersonLook* const known = Looks::People().Find(person);
    if (look.wear.empty())  // else somebody has dressed her before
        Dress(known ? *known : Looks::People().Invent(group, seed));
}

void PersonView::OnEnabled()
{
    Listed::OnEnabled();
    FindAnimators();
}

// A reference from GetPerson ends here, as the person is made anew from the new look. The
// animators are looked up again because their leg length depends on the size.
void PersonView::Dress(const PersonLook& newLook)
{
    look = newLook;
    shown.person.reset();
    ++changes;
    FindAnimators();
}

void PersonView::Wear(const std::string& piece)
{
    PersonLook newLook = look;
    newLook.wear.push_back(piece);
    Dress(newLook);
}

void PersonView::BecomeSomebodyElse()
{
    constexpr int peopleInGroup = 24;
    const auto isMet = [&](int who)
    {
        return std::ranges::any_of(GetRunning(), [&](const PersonView* other)
                                   { return other && other != this && other->group == group && other->seed == who; });
    };
    // Draws at least once, then again while somebody running in the same group has that seed.
    // After 24 draws a double is accepted, so the loop ends even when everybody is out.
    for (int tries = 0; tries == 0 || (isMet(seed) && tries < peopleInGroup); ++tries)
        seed = Chance::Whole(1, peopleInGroup + 1);
    Dress(Looks::People().Invent(group, seed));
}

void PersonView::LookLike(const std::string& known)
{
    if (const PersonLook* const other = Looks::People().Find(known))
        Dress(*other);
    else
        ReportDataFault("Nobody in data/look/crowd.json is called \"" + known + '"');
}

void PersonView::Hold(const std::string& thing, Grip newGrip)
{
    held = thing;
    grip = newGrip;
    shown.held.reset();
    ++changes;
}

void PersonView::SetSeatHeight(float height)
{
    seatHeight = height;
    // Makes the next UpdatePose work although no animator has moved.
    shown.moves = 0;
}

void PersonView::FindAnimators() const
{
    shown.animators.clear();
    shown.moves = 0;
    const BodySize size = Looks::Clothes().SizeOf(look);
    const auto add = [&](const SceneObject& part)
    {
        for (const auto& component : part.GetComponents())
            if (auto* animator = dynamic_cast<Animator*>(component.get()))
            {
                animator->legLength = size.tall * size.stepLength;
                shown.animators.push_back(animator);
            }
    };
    add(*object);
    // Goes one level down and no deeper. A child with its own PersonView is somebody else and
    // keeps its animators to itself.
    for (const auto& child : object->GetChildren())
        if (!child->GetComponent<PersonView>())
            add(*child);
}

/// Everybody has another turn, so that no frame gets all of them.
bool PersonView::IsTurnToMove() const
{
    if (seenFrom < 10)
        return true;
    const double turnsASecond = seenFrom < 20 ? 30 : 20;
    // The whole number changes as often a second as there are turns, and the seed shifts the
    // moment. At 20 turns and 10 seconds, seed 1 stands at 200.618 and seed 2 at 201.236, so seed
    // 1 gets its next turn first.
    const long turn = static_cast<long>(Time::RealNow() * turnsASecond + seed * 0.618);
    return std::exchange(shown.turn, turn) != turn;
}

void PersonView::UpdatePose() const
{
    if (shown.animators.empty())
        FindAnimators();
    // A pose that is due because moves is 0 does not wait for its turn.
    if (!IsTurnToMove() && shown.moves > 0)
        return;
    // Begins at 1, so that even without any moves the sum differs from the 0 that asks for a new
    // pose.
    unsigned moves = 1;
    for (const Ref<Animator>& animator : shown.animators)
        moves += animator ? animator->GetMoves() : 0;
    if (std::exchange(shown.moves, moves) == moves)
        return;

    // The animators work on the same pose one after another, those of the object itself before
    // those of the children.
    Pose pose;
    shown.face.clear();
    for (const Ref<Animator>& animator : shown.animators)
        if (animator)
            animator->MoveBody(pose, shown.face);
    shown.skeleton = PoseBody(Looks::Clothes().BodyJoints(), GetPerson().size, pose, seatHeight);
}

bool PersonView::Prepare() const
{
    // Ordered in a line of its own, so that the held thing is ordered too while the clothes are
    // not ready.
    const bool isDressed = Looks::Clothes().Order(look);
    return Looks::Models().Order(held) && isDressed;
}

const Person& PersonView::GetPerson() const
{
    if (!shown.person)
        shown.person = Looks::Clothes().Dress(look);
    return *shown.person;
}

const Skeleton& PersonView::GetSkeleton() const
{
    UpdatePose();
    return shown.skeleton;
}

/// Eyes close for a moment every few seconds; everybody has another rhythm.
static bool IsBlinking(double seconds, int seed)
{
    // Between 2.5 and 4.9 seconds. Seed 20 has 2.95 and starts 20 seconds in, so the eyes first
    // close at 0.65 seconds, for 0.12.
    const float rhythm = 2.5f + (seed % 17) * 0.15f;
    return std::fmod(seconds + seed % 101, rhythm) < 0.12f;
}

const std::string& PersonView::GetFace() const
{
    static const std::string blink = "blink";
    // Has to come before the look at shown.face, which it fills. An animator's face goes before
    // blinking, and blinking before the person's own.
    UpdatePose();
    if (!shown.face.empty())
        return shown.face;
    return IsBlinking(Time::Now(), seed) ? blink : look.face;
}

const Prop& PersonView::GetHeldThing() const
{
    // Free hands are kept as an empty Prop, so they too are settled once until the next Hold.
    if (!shown.held)
        shown.held = held.empty() ? Prop() : Looks::Models().Make(held);
    return *shown.held;
}

glm::mat4 PersonView::GetHeldPlace() const { return HeldPlace(GetSkeleton(), grip); }
