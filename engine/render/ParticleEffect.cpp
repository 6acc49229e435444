/*
 * Names the fields of an effect and its sorts, and reports paints that do not suit the model of a
 * sort.
 */
#include "engine/render/ParticleEffect.h"

#include "engine/data/Describe.h"
#include "engine/models/ModelView.h"

DESCRIBE(ParticleSort)
{
    FIELDS(model, paints, opacity, burst, perSecond, life, size, area, direction, spread, speed, gravity, drag, spin,
           facesEye);
    // Needs the fields from above. Without a model, the paints are tried on the puff.
    for (const std::string& paint : paints)
        if (const std::string fault = Looks::Models().FindFault(model.empty() ? "puff" : model, {{"main", paint}});
            !fault.empty())
            description.ReportFault(fault);
}

DESCRIBE(ParticleEffect) { FIELDS(seconds, sorts); }
