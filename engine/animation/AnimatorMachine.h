#pragma once
#include "engine/animation/Clip.h"

/// What of a body somebody moves.
enum class BodyShare
{
    WholeBody,
    UpperBody,  // head, arms and face; the legs go on with what they did
    Face
};

/// A place among the parameters of a state machine.
struct ParameterPlace
{
    int index = -1;
};

struct ClipOption;

/// A clip by its name: "walk". Or several of which a parameter chooses one, or two to be mixed if it is between them:
/// {"by": "MoveState", "of": [{"at": 0, "play": "idle"}, {"at": 0.5, "play": "walk"}]}
struct ClipChoice
{
    const Clip* clip = nullptr;
    ParameterPlace by;
    std::vector<ClipOption> of;
};

struct ClipOption
{
    void Describe(Description& description);

    float at = 0;
    ClipChoice play;
};

/// "hit", "not talking", "MoveState > 0.25"; also < and =
struct StateCondition
{
    bool Holds(const std::vector<float>& parameters) const;

    ParameterPlace parameter;
    char sign = '!';  // is not ...
    float value = 0;
};

struct AnimatorState;

/// A way to another state.
struct StateChange
{
    void Describe(Description& description);

    const AnimatorState* to = nullptr;
    std::vector<StateCondition> when;  // all of them
    bool atEnd = false;                // of the clip, or of a round if it loops
    float fade = 0.2f;                 // seconds in which the clips change over
};

struct AnimatorState
{
    void Describe(Description& description);

    std::string name;
    ClipChoice play;
    float speed = 1;
    ParameterPlace speedBy;  // that parameter times `speed`
    std::vector<StateChange> next;
};

/// What an Animator plays, and when: a file in data/animators/. It begins with the first state.
class AnimatorMachine : public Entity
{
public:
    void Describe(Description& description) override;

    /// Its own clip of that name, or that of data/look/clips.json. Null if there is none.
    const Clip* FindClip(const std::string& name) const;
    int FindParameter(const std::string& name) const;  // -1 if there is none

    std::map<std::string, float> parameters;  // with their first values; switches are 0 and 1
    std::vector<std::string> triggers;        // parameters that are 0 again once they have changed the state
    std::map<std::string, Clip> clips;
    BodyShare moves = BodyShare::WholeBody;
    std::vector<AnimatorState> states;
    std::vector<StateChange> fromAny;  // come before those of the state, and never lead to itself
};
