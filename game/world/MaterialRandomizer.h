#pragma once
#include "engine/models/Paint.h"
#include "engine/scene/Scene.h"

class ModelView;

/// Colours the thing or the person that it belongs to, by chance: itself, or the nearest parent that is one. The choice
/// is a number that can be kept and given back.
class MaterialRandomizer : public Component
{
public:
    void Describe(Description& description) override;

    void RandomizeMaterial();
    void ApplyMaterialIdx(int index);                      // one that is not there stands for any
    void PaintAgain() { ApplyMaterialIdx(randomMatIdx); }  // for data: who has been dressed anew meanwhile
    int randomMatIdx = 0;

protected:
    void OnCreated() override { RandomizeMaterial(); }

private:
    std::vector<Slots> randomMaterials;     // each with all that belongs together: { "wall": "cream", "accent": "red" }
    std::vector<Ref<ModelView>> followers;  // other things that match it
};
