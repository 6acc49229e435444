#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "game/ui/widgets/ComponentPool.h"

class Camera;
class Slider;

/// The place from above, as it is now. The player moves about on it, comes nearer, and puts her mark where she taps,
/// or in the middle with a key.
class MapView : public Control
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    std::optional<ScreenPainter::Rect> GetOpening(ScreenPainter::Rect rect) const override { return rect; }

    void Use() override;
    bool TakeStep(glm::ivec2 way) override;  // at its edge the focus goes on
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;

    // For the pieces beside it.
    void ZoomMap(float nearness);  // 0 = all of the place, 1 = as near as it goes
    void CenterToPlayer();

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    glm::vec2 GetReach() const;  // metres from the middle to the edges
    glm::vec3 ToWorld(glm::vec2 pixel) const;
    void LookAt(glm::vec2 place);  // as far as the place goes
    void Move(glm::vec2 metres);
    void Zoom(float factor, glm::vec2 pixel);  // what is there stays there
    void TakeFingers();
    void TakeSticks();
    void AskForMark(glm::vec3 point);
    void ShowWays();
    void Place(SceneObject& sign, glm::vec3 place) const;

    float centerToPlayerSpeed = 40;            // metres a second
    float afterZoomClickGraceDuration = 0.3f;  // seconds without taps after two fingers

    Ref<Camera> camera;
    Ref<Slider> zoomSlider;
    Ref<SceneObject> aim;  // where a key puts the mark
    Ref<SceneObject> playerSign, playerNose;
    Ref<SceneObject> ways;                     // lies below the player's sign
    const SceneObject* wayTemplate = nullptr;  // says where a way out leads
    ComponentPool<Element> wayNames;
    glm::vec2 wishedPlace{0};  // in the middle; at the edge of the map only when she comes nearer
    TweenId glide = 0;
    float fingersApart = 0;  // pixels; 0: there are not two of them
    double pinchEnded = -1;  // in real time
};
