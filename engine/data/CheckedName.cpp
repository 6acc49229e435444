/*
 * Visits a name as plain text, then reports it if it is filled in but unknown; an empty one
 * passes.
 */
#include "engine/data/CheckedName.h"

#include "engine/data/Describe.h"

void DescribeName(Description& description, CheckedName& name, const std::string& kind,
                  const std::function<bool(const std::string&)>& isKnown)
{
    description.Visit(static_cast<std::string&>(name));
    if (description.IsText() && !name.empty() && !isKnown(name))
        description.ReportFault("finds no " + kind + " \"" + name + '"');
}
