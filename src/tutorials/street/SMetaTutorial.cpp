/*
 * Makes the tutorials first and subscribes them afterwards, as it is constructed.
 */
#include "tutorials/street/SMetaTutorial.h"

#include "engine/content/Services.h"

static const ServiceKind<SMetaTutorial, TutorialSystem> sMetaTutorialKind;

void SMetaTutorial::Construct() {
    MakeTutorials();
    SubscribeAll();
}
