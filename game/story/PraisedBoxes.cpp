/*
 * The prompt of each child box leads to one shared counter, so the compliments come in their order
 * whichever box is used. A use takes one compliment, offers the next on the boxes and raises the
 * event of the one taken. The list must not be empty, since its first entry is read at the start.
 */
#include "game/story/PraisedBoxes.h"

#include "engine/scene/Describe.h"
#include "game/interaction/GenericInteractEventScript.h"

DESCRIBE(Compliment) { FIELDS(says, onPaid); }
DESCRIBE(PraisedBoxes) { FIELDS(compliments, robot); }

void PraisedBoxes::OnStarted()
{
    for (const auto& box : object->GetChildren())
        if (auto* const prompt = box->GetComponent<GenericInteractEventScript>())
            prompt->onInteract.Add(this, [this, heard = box.get()] { Praise(*heard); });
    OfferNext();
}

void PraisedBoxes::OfferNext() const
{
    for (const auto& box : object->GetChildren())
        if (auto* const prompt = box->GetComponent<GenericInteractEventScript>())
            prompt->interactionNameStringID = compliments[paid].says;
}

void PraisedBoxes::Praise(SceneObject& box)
{
    // Boxes can still be used after the last compliment, when there is nothing left to index.
    if (paid == compliments.size())
        return;
    Compliment& compliment = compliments[paid++];
    if (paid < compliments.size())
        OfferNext();
    else
    {
        // With three compliments, the third use brings paid to 3, and the robot takes the place of
        // the box that heard it.
        robot->SetPosition(box.GetPosition());
        robot->SetActive(true);
        box.SetActive(false);
    }
    compliment.onPaid.Raise();
}
