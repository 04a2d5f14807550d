/*
 * Defines one file-local ContentKind object for each of the two announcement popups, constructed
 * during static initialisation.
 */
#include "events/challenge/window/ChallengeAnnouncePopups.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

static const ContentKind<ChallengeActiveAnnouncePopup> challengeActiveAnnouncePopupKind;
static const ContentKind<ChallengeEndAnnouncePopup> challengeEndAnnouncePopupKind;
