#pragma once
#include "engine/animation/StatePlayer.h"
#include "engine/scene/Event.h"
#include "engine/scene/Listed.h"

/// Plays clips on its object, chosen by a state machine and its parameters: a person walks, a lid opens.
/// Clips move fields of the object and of those below it, and call their operations: each call once, however long
/// a frame is, but none once the clip fades out. A PersonView takes over the pose of the body.
class Animator : public Listed<Animator>
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;

    // Parameters are numbers; switches are 0 and 1. They stay as they are while the object is inactive.
    // One that no machine has can be set without harm, and is 0.
    void Set(const std::string& parameter, float value);
    float Get(const std::string& parameter);
    void SetTrigger(const std::string& trigger) { Set(trigger, 1); }  // waits until a change of state uses it up
    void ResetTrigger(const std::string& trigger) { Set(trigger, 0); }

    // Each machine is a layer, which covers those before it.
    void SetMachine(const AnimatorMachine* machine, std::size_t layer = 0);
    const std::string& GetState(std::size_t layer = 0);
    float GetStateTime(std::size_t layer = 0);  // 1 = its clip has played once, 2 = twice

    /// Plays another clip in place of that one, until the machine changes. The same one puts it back.
    void ReplaceClip(const std::string& clip, const std::string& other);
    float GetClipLength(const std::string& clip);  // seconds; 0 if there is none

    /// Adds what it does with a body. `face` stays as it is unless a clip makes one.
    void MoveBody(Pose& pose, std::string& face);
    unsigned GetMoves() const { return moves; }  // counts up when that is something else

    float speed = 1;          // 0 = stands still
    bool isRealTime = false;  // goes on while the game stands still

    std::optional<float> walkingSpeed;  // metres a second; else feet go as fast as the object really moves
    float legLength = 1;                // longer legs take longer steps

    Event<std::string> momentReached;  // "step", "hit": named in data/look/clips.json; a long frame may skip some

    static void GoOn();  // for the loop

private:
    // After the machines, for they know what clips there are.
    static void ReadClips(Description& description, void* animator);
    static void CopyClips(void* to, const void* from, const std::unordered_map<const Entity*, Entity*>& twins);

    std::vector<StatePlayer>& GetLayers();  // made when they are first needed, which may be before a first frame
    void Advance();
    float GetWalkingSpeed(float seconds);

    std::vector<const AnimatorMachine*> machines;
    std::map<std::string, std::string> clips;  // played in place of others from the beginning
    std::vector<StatePlayer> layers;
    glm::vec3 position{0};
    unsigned moves = 0;
};
