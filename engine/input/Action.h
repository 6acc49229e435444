#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <vector>

class Description;

/// A key, button or stick of an action, as data/input.json has it.
struct BindingData
{
    std::string control;
    glm::vec2 way{1, 0};  // where a key pushes
    bool isStep = false;  // counts once each time it is pressed, as a step of a wheel does
};

/// A control by its name alone: "Keyboard/E", or {"control": "Keyboard/W", "way": [0, 1]}
void Describe(Description& description, BindingData& binding);

/// Makes one state of all that the keys, buttons and sticks of an action do.
class Action
{
public:
    explicit Action(const std::vector<BindingData>& given = {});

    /// Half-way counts as pressed.
    static bool IsPressedBy(glm::vec2 value);

    void BeginFrame();
    void Hold(const std::string& control, glm::vec2 value);  // a key or a stick, until it is held otherwise
    void Move(const std::string& control, glm::vec2 way);    // a mouse or a wheel, in this frame
    void Reset();
    bool Rebind(const std::string& original, const std::string& control);

    struct Binding
    {
        BindingData given;
        std::string control;  // as the player has it now
        glm::vec2 held{0};
        bool isNew = false;  // pressed in this frame
    };
    std::vector<Binding> bindings;

    glm::vec2 value{0};
    glm::vec2 tapped{0};  // by keys that were let go again within this frame
    bool isPressed = false;
    bool wasPressed = false;
    bool wasPerformed = false;
    bool wasReleased = false;

private:
    void Update();

    glm::vec2 moved{0};
    bool isReset = false;
};

std::map<std::string, Action> ReadActions(const std::string& file);
std::map<std::string, Action>& GetActions();  // those of data/input.json, read when they are first asked for
void ForgetActions();
Action& GetAction(const std::string& name);  // an unknown one does nothing, and the log says so once
