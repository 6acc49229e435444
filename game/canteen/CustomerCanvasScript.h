#pragma once
#include "engine/scene/Scene.h"

class Bar;
class Image;
class Label;

/// Shows over a customer's head what is wanted, how that makes the customer feel and what it has brought. One at a
/// time.
class CustomerCanvasScript : public Component
{
public:
    void Describe(Description& description) override;

    void SetRequestedStock(const std::string& foodPicture, int amount);
    void SetNext() const;  // to be served: the order is large then, and seen above all who queue behind
    void SetPatienceFill(float share) const;
    void ShowCanvasMoney(float amount, float rating);
    void ShowAddRating(float rating);
    void SetScared();  // on what is shown already
    void SetAngry();   // and less respectful
    void HidePanel();

private:
    void Show(const Ref<SceneObject>& panel);
    void ShowForAWhile(const Ref<SceneObject>& panel);

    Ref<SceneObject> inQueuePanel, moneyPanel, angryPanel;
    Ref<SceneObject> scaredImage;
    Ref<Image> requestedStockImage;
    Ref<Label> requestedStockAmountText, moneyText, expText;
    Ref<Bar> patienceTimer;
};
