#pragma once
#include <glm/vec2.hpp>
#include <vector>

class Canvas;
class Control;
class SceneObject;

/// All canvases that are shown: what the player does to them, and how they are painted.
/// They live in real time, so a paused game does not stop them.
namespace Screens
{
// A frame, for the loop.
void TakeInput();   // when the input is there
void Arrange();     // when everything has moved
void ShowBoards();  // before the world is drawn, for those that stand in it
void Paint();       // on top of the world
void EndRun();

void SetPixels(glm::ivec2 pixels);  // of the window
glm::ivec2 GetPixels();
float GetPixelsPerUnit();

/// What would catch a pointer at that pixel, (0, 0) at the bottom left.
SceneObject* FindAt(glm::vec2 pixel);
glm::vec2 ToCanvas(glm::vec2 pixel);  // from the top left, y pointing down
bool IsPressing(const Control& control);

/// A finger that was put there when something else was in front, such as a fade, presses it from now on. So does one
/// that was on it before it was hidden. 0 = none
int TakeWaitingFinger(SceneObject& object);

// For this folder.
void Add(Canvas& canvas);
void Remove(Canvas& canvas);
const std::vector<Canvas*>& GetCanvases();  // of the screen, the topmost last
SceneObject* FindOnCanvases(glm::vec2 place);
}  // namespace Screens
