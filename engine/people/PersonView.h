#pragma once
#include "engine/models/LODGroup.h"
#include "engine/models/ModelShop.h"
#include "engine/people/Crowd.h"
#include "engine/people/Wardrobe.h"
#include "engine/scene/Listed.h"

class Animator;

namespace Looks
{
Wardrobe& Clothes();
const Crowd& People();
}  // namespace Looks

/// Somebody to be seen: one with a name in data/look/crowd.json, or invented from a group and a seed.
/// The animators of its object and of the children move the body and the face.
class PersonView : public Listed<PersonView>
{
public:
    void Describe(Description& description) override;
    void OnCreated() override;
    void OnEnabled() override;

    const std::string& GetKnownName() const { return person; }  // "" if they are invented
    const PersonLook& GetLook() const { return look; }
    void Dress(const PersonLook& newLook);
    void Wear(const std::string& piece);  // over the rest

    /// Another one of her group, whom nobody else is at the moment. Each has few, so that one meets them again.
    void BecomeSomebodyElse();
    void LookLike(const std::string& known);  // one with a name

    /// A thing of data/look/ comes into the hands, in place of the one before. Without a name they are free.
    void Hold(const std::string& thing, Grip newGrip);
    void Take(const std::string& thing) { Hold(thing, grip); }  // as she has held the one before
    void SetSeatHeight(float height);                           // above the object, for poses that sit

    /// Begins to make what is to be seen beside the running game. True when nobody has to wait for it any more.
    bool Prepare() const;

    // What is drawn in this frame, as seen from the object. All is made when it is first asked for.
    const Person& GetPerson() const;
    const Skeleton& GetSkeleton() const;
    const std::string& GetFace() const;
    const Prop& GetHeldThing() const;  // without a model if the hands are free
    glm::mat4 GetHeldPlace() const;
    unsigned GetChanges() const { return changes; }  // counts up when clothes, colours or the thing are others

    LODGroup lodGroup;
    float seenFrom = 0;  // metres; from far away nobody sees that the body is posed less often

private:
    void FindAnimators() const;
    bool IsTurnToMove() const;
    void UpdatePose() const;

    std::string person;
    std::string group;
    int seed = 0;  // 0 = by chance
    std::string held;
    Grip grip = Grip::Cup;
    float seatHeight = 0.3f;

    PersonLook look;
    unsigned changes = 0;

    /// What has been made of all that.
    struct Shown
    {
        std::optional<Person> person;
        std::optional<Prop> held;
        std::vector<Ref<Animator>> animators;
        Skeleton skeleton;
        std::string face;    // empty = the person's own
        unsigned moves = 0;  // 0 = must be posed anew
        long turn = 0;
    };
    mutable Shown shown;
};
