/*
 * Writes the version once at the start, with a "v" before it, into the Label that its object must
 * have.
 */
#include "game/core/menu/VersionTextScript.h"

#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"

DESCRIBE(VersionTextScript) {}

void VersionTextScript::OnStarted() { object->GetComponent<Label>()->SetText("v" + Platform::GetVersion()); }
