#include "engine/physics/Layers.h"

#include "engine/data/Describe.h"

#include <array>

DESCRIBE(Layer) { FIELDS(number, name, meets, isScenery); }

void Describe(Description& description, LayerMask& mask)
{
    std::vector<int> numbers;
    for (int layer = 0; layer < 32; ++layer)
        if (mask.Has(layer))
            numbers.push_back(layer);
    Describe(description, numbers);

    mask = {};
    for (const int number : numbers)
        if (number >= 0 && number < 32)
            mask.bits |= 1u << number;
        else
            description.ReportFault("must hold numbers from 0 to 31");
}

const Layer& GetLayer(int number)
{
    static const std::array<Layer, 32> layers = []
    {
        std::array<Layer, 32> byNumber;
        if (const auto* list = LoadAsset<std::vector<Layer>>("data/physics/layers.json"))
            for (const Layer& layer : *list)
                if (allLayers.Has(layer.number))
                    byNumber[layer.number] = layer;
        return byNumber;
    }();
    static const Layer none;
    return allLayers.Has(number) ? layers[number] : none;
}
