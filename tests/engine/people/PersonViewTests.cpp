/*
 * Watches animated people from outside: where their feet, hips, faces and held things are while
 * frames are played. Add makes a person with one animator for the body and another, on a child
 * object, for the face. The tests then set animator parameters or properties of the view, play,
 * and read the skeleton. As Add keeps only the latest animators, a test with several people has to
 * set each one up before adding the next.
 */
#include "engine/animation/Animator.h"
#include "engine/data/Describe.h"
#include "engine/people/PersonView.h"
#include "tests/GameTest.h"

namespace
{
class PersonViews : public GameTest
{
protected:
    // The look comes from seed 1, so a group gives the same person each time. The face's animator
    // has no machine yet; a test that needs one sets it.
    PersonView* Add(const char* group)
    {
        SceneObject* object = World::AddObject("person");
        animator = object->AddComponent<Animator>();
        animator->SetMachine(LoadAsset<AnimatorMachine>("data/animators/person.json"));
        face = World::AddObject("Face", object)->AddComponent<Animator>();
        auto* person = object->AddComponent<PersonView>();
        person->Dress(Looks::People().Invent(group, 1));
        return person;
    }

    Animator* animator = nullptr;
    Animator* face = nullptr;
};

/// A sole that is down must stay where it is while the body goes on, also while a walk becomes a run.
TEST_F(PersonViews, FeetDoNotSlide)
{
    for (const char* group : {"sd", "sma", "teacher"})
    {
        SCOPED_TRACE(group);
        const PersonView* person = Add(group);
        animator->Set("WalkAnimTypes", group == std::string("sma"));
        animator->Set("RunAnimTypes", group == std::string("sma"));
        // A point 4.5 cm below the foot's own origin, taken through the foot's matrix and then
        // into the world.
        const auto sole = [&](int side)
        { return person->object->ToWorld(person->GetSkeleton().foot[side] * glm::vec4(0, -0.045f, 0, 1)); };
        int standing = 0;
        // Each pace goes with the speed at which the body is moved by hand: 1.1 m/s is 0.022 m a
        // frame, of which a standing sole may slip 15 percent, or about 3 mm.
        for (const auto& [pace, speed] : {std::pair(0.5f, 1.1f), std::pair(1.0f, 2.0f)})
        {
            animator->Set("MoveState", pace);
            const float step = speed * Time::PhysicsStep;
            for (int frame = 0; frame < 100; ++frame)
            {
                const glm::vec3 before[] = {sole(0), sole(1)};
                person->object->SetPosition(person->object->GetPosition() + glm::vec3(0, 0, step));
                PlayFrame();
                // The first frames after a change of pace are left out. A sole counts as standing
                // only if it is within 4 mm of the ground both before and after the frame, so feet
                // being lifted or set down are not judged.
                for (int side = 0; side < 2 && frame > 10; ++side)
                    if (before[side].y < 0.004f && sole(side).y < 0.004f)
                    {
                        EXPECT_NEAR(before[side].z, sole(side).z, 0.15f * step);
                        ++standing;
                    }
            }
        }
        // Guards against passing without a check, as would happen if no sole ever came near the
        // ground.
        EXPECT_GT(standing, 30);
    }
}

TEST_F(PersonViews, MoveLessOftenFarAwayButNotAllInTheSameFrame)
{
    constexpr int people = 20, frames = 100;  // 2 s
    struct Case
    {
        float seenFrom;
        int moves;  // of each of them
    };
    // Over 100 frames, a person seen from 15 m is to be posed about 60 times and one from 50 m
    // about 40 times, while at 5 m each frame counts.
    for (const auto [seenFrom, expected] : {Case{5, 100}, {15, 60}, {50, 40}})
    {
        SCOPED_TRACE(seenFrom);
        std::vector<PersonView*> crowd;
        for (int i = 0; i < people; ++i)
        {
            crowd.push_back(Add("smp"));
            crowd.back()->seenFrom = seenFrom;
            animator->walkingSpeed = 1.4f;
            animator->Set("MoveState", 0.5f);
        }
        std::vector<glm::mat4> feet(people);
        int all = 0, most = 0;
        for (int frame = 0; frame < frames; ++frame)
        {
            PlayFrame();
            int moves = 0;
            for (int i = 0; i < people; ++i)
            {
                const glm::mat4 foot = crowd[i]->GetSkeleton().foot[0];
                // Stores the new foot and compares it with the one from the frame before, so a
                // frame in which the pose was not renewed adds nothing.
                moves += std::exchange(feet[i], foot) != foot;
            }
            all += moves;
            // In frame 0 the feet are compared with default matrices, so everybody seems to move
            // at once. That frame says nothing about how the work is spread.
            most = std::max(most, frame == 0 ? 0 : moves);
        }
        EXPECT_NEAR(all, people * expected, people * 2);
        // At 50 m an even spread would be 20 * 40 / 100 = 8 people a frame, and up to 12 are
        // accepted. All 20 moving together would fail.
        EXPECT_LT(most, people * 1.5f * expected / frames + 1);

        // Whoever comes near is at once as he should be.
        PlayFrame();
        for (PersonView* person : crowd)
        {
            // Asks for the skeleton while the person is still far away, so a pose that is out of
            // date may already be stored when he comes near in the same frame.
            person->GetSkeleton();
            person->seenFrom = 0;
            const glm::mat4 foot = person->GetSkeleton().foot[0];
            person->Dress(person->GetLook());  // which poses him anew
            // The new pose equals the one read just before, so that one was already up to date.
            EXPECT_EQ(person->GetSkeleton().foot[0], foot);
        }
    }
}

TEST_F(PersonViews, SitAtTheHeightOfTheirSeat)
{
    PersonView* person = Add("smp");
    animator->Set("IdleType", 2);
    // The second height is set while the person is already sitting, so the hips must follow a
    // change too: 0.36 first, then 0.51.
    for (const float height : {0.3f, 0.45f})
    {
        person->SetSeatHeight(height);
        Play(0.5f);
        const Skeleton& skeleton = person->GetSkeleton();
        EXPECT_TRUE(skeleton.isSeated);
        EXPECT_NEAR(skeleton.hips[3].y, height + 0.06f, 0.01f);
    }
}

TEST_F(PersonViews, TakeTheirFaceFromWhoeverMakesOne)
{
    PersonView* person = Add("smp");
    face->SetMachine(LoadAsset<AnimatorMachine>("data/animators/face.json"));
    int blinks = 0;
    for (int frame = 0; frame < 500; ++frame)
    {
        PlayFrame();
        // Counts frames with closed eyes, not blinks: 11 to 29 frames out of 10 s.
        blinks += person->GetFace() == "blink";
    }
    EXPECT_GT(blinks, 10);
    EXPECT_LT(blinks, 30);
    const float hips = person->GetSkeleton().hips[3].y;
    face->Set("isAngry", true);
    // With the body's animator stopped, the hips can be compared exactly, and the face must go on
    // by its own animator.
    animator->speed = 0;
    Play(1);
    EXPECT_EQ(person->GetFace(), "angry");
    EXPECT_EQ(person->GetSkeleton().hips[3].y, hips);  // a face moves no body
    face->Set("isAngry", false);
    Play(1);
    EXPECT_NE(person->GetFace(), "angry");
}

TEST_F(PersonViews, HoldThingsInFrontOfThem)
{
    PersonView* person = Add("smp");
    EXPECT_FALSE(person->GetHeldThing().model);
    // The number itself has no meaning here. It only has to differ once something is held, so that
    // others can notice the change.
    const unsigned changes = person->GetChanges();
    person->Hold("tray", Grip::Tray);
    EXPECT_NE(person->GetChanges(), changes);
    EXPECT_TRUE(person->GetHeldThing().model);
    animator->Set("WalkType", 1);
    animator->Set("MoveState", 0.5f);
    Play(0.5f);
    // The last column of the matrix is the position. The tray has to be in front, towards positive
    // z, and near the middle.
    const glm::vec3 place = person->GetHeldPlace()[3];
    EXPECT_GT(place.z, 0.15f);
    EXPECT_NEAR(place.x, 0, 0.05f);
}

TEST_F(PersonViews, KeepTheirBowlStillWhileTheyEat)
{
    PersonView* person = Add("smp");
    person->Hold("bakso", Grip::Bowl);
    animator->Set("IdleType", 1);
    Play(1);
    const glm::vec3 place = person->GetHeldPlace()[3];
    for (int frame = 0; frame < 150; ++frame)
    {
        PlayFrame();
        // Compared with the place at the start, not with the frame before, so a slow drift over
        // the 3 s is noticed as well.
        ASSERT_LT(glm::distance(glm::vec3(person->GetHeldPlace()[3]), place), 0.08f);
    }
}
}  // namespace
