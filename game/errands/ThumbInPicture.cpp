/*
 * Sizes a thumb by the share done, from 1 up to 1 + growth, and hides it once all is done.
 */
#include "game/errands/ThumbInPicture.h"

#include "engine/scene/Describe.h"

DESCRIBE(ThumbInPicture)
{
    FollowsErrand::Describe(description);
    FIELDS(thumb, growth);
}

void ThumbInPicture::ShowShareDone(float share)
{
    thumb->SetActive(share < 1);
    thumb->SetLocalScale(glm::vec3(1 + growth * share));
}

void ThumbInPicture::ShowNothing() { thumb->SetActive(false); }
