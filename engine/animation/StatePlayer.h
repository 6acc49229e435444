#pragma once
#include "engine/animation/AnimatorMachine.h"

/// What clips ask for while they play.
struct ClipNews
{
    std::vector<const ClipCall*> calls;
    std::vector<std::string> moments;
};

/// Plays one state machine. When its clips change over, old and new ones go on moving while they are mixed.
class StatePlayer
{
public:
    explicit StatePlayer(const AnimatorMachine* machine) { SetMachine(machine); }

    /// Null plays nothing. Parameters that the old machine had too keep their values.
    void SetMachine(const AnimatorMachine* newMachine);
    const AnimatorMachine& GetMachine() const { return *machine; }

    void SetParameter(const std::string& name, float value);
    float GetParameter(const std::string& name) const;

    /// Plays the other one wherever the machine says the first, until the machine changes. False if there is none.
    bool ReplaceClip(const std::string& clip, const std::string& other);
    const Clip* FindClip(const std::string& name) const;  // what is played by that name, or null

    /// `walkingSpeed` is that of somebody of tall 1.
    void Advance(float seconds, float walkingSpeed, SceneObject& animated, ClipNews& news);
    void MoveBody(Pose& pose, std::string& face) const;

    const AnimatorState* GetState() const { return state; }
    float GetRounds() const;  // how often the clip of the state has played

private:
    struct PlayedClip
    {
        const Clip* clip;  // null = nothing, which is mixed like a clip
        int stateNumber;   // of the state that plays it
        double time;       // with all rounds
        double called;     // the calls until then have been made
        float speed = 1;
        float weight = 0, wanted = 0;
        bool isNew = true;       // and has moved no field yet
        bool isResting = false;  // its fields are where it ends

        bool IsWalk() const { return clip && clip->body && clip->body->steps; }
        bool IsOver() const;
        float GetTime() const;  // in its round
    };

    void ChangeState(bool isAtEnd);
    void ChooseClips();
    void Want(const ClipChoice& play, float share);
    const Clip* GetReplaced(const Clip* clip) const;
    PlayedClip& Begin(const Clip* clip);

    const PlayedClip& GetMain() const;  // the clip that the state wants most
    void UpdateSpeeds(float walkingSpeed);
    double GetSecondsToEnd() const;
    void MoveOn(PlayedClip& played, double seconds, ClipNews& news) const;
    void MoveFields(SceneObject& animated);

    const AnimatorMachine* machine = nullptr;  // only before the first one
    const AnimatorState* state = nullptr;
    int stateNumber = 0;  // counts up, so that a state that begins again begins its clips again
    std::vector<float> parameters;
    std::map<const Clip*, const Clip*> replaced;

    std::vector<PlayedClip> clips;
    bool isChoiceOld = true;  // a parameter or the state has changed
    float fade = 0;
};
