/*
 * Turns layer masks into lists of numbers and back, and keeps a table of 32 rules that is loaded
 * at the first question.
 */
#include "engine/physics/Layers.h"

#include "engine/data/Describe.h"

#include <array>

DESCRIBE(LayerRule) { FIELDS(number, meets, isScenery); }

void Describe(Description& description, LayerMask& mask)
{
    std::vector<int> numbers;
    for (int layer = 0; layer < 32; ++layer)
        if (mask.Has(layer))
            numbers.push_back(layer);
    Describe(description, numbers);

    // Built anew from whatever the list holds now: [0, 12] gives 1 + 4096 = 4097. Numbers outside
    // are left out, as a shift by 32 or more is undefined.
    mask = {};
    for (const int number : numbers)
        if (number >= 0 && number < 32)
            mask.bits |= 1u << number;
        else
            description.ReportFault("must hold numbers from 0 to 31");
}

const LayerRule& GetLayer(int number)
{
    static const std::array<LayerRule, 32> layers = []
    {
        std::array<LayerRule, 32> byNumber;
        if (const auto* list = LoadAsset<std::vector<LayerRule>>("data/physics/layers.json"))
            for (const LayerRule& layer : *list)
                if (allLayers.Has(layer.number))
                    byNumber[layer.number] = layer;
        return byNumber;
    }();
    static const LayerRule none;
    return allLayers.Has(number) ? layers[number] : none;
}
