/*
 * Keeps all changed bindings as one text in the preferences, under a name that loading and saving
 * share.
 */
#include "game/player/input/RebindSaveLoad.h"

#include "engine/input/Bindings.h"
#include "engine/platform/Preferences.h"

static const char* const name = "rebinds";

void RebindSaveLoad::OnLoadBindings() { Bindings::Load(Preferences::GetText(name)); }
void RebindSaveLoad::OnSaveBindings() { Preferences::SetText(name, Bindings::Save()); }
