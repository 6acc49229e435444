#pragma once
#include "engine/render/ViewPoint.h"

/// How the player sees somebody who speaks to her: always as near, with the face above the words and beside her
/// answers.
ViewPoint ViewOfSpeaker(glm::vec3 face, glm::vec3 eyes);
