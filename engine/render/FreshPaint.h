#pragma once
#include "engine/scene/Listed.h"

/// Where new paint has begun to spread. A ModelView that is fresh paint is there only so far around it, with drips.
class FreshPaint : public Listed<FreshPaint>
{
public:
    void Describe(Description& description) override;

    float reach = 0;
};
