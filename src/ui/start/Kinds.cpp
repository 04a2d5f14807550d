/*
 * Adds six classes around the start of the game to the Kinds it is given: controllers, announcers
 * and a popup.
 */
#include "core/GameKinds.h"
#include "engine/content/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "ui/hud/SparkleBurst.h"
#include "ui/start/GameEventAnnouncer.h"
#include "ui/start/GameStartEventController.h"
#include "ui/start/WelcomeMessageController.h"
#include "ui/start/WelcomeMessagePopup.h"

// Each class needs a line of its own, both start event controllers and both announcers too.
void AddStartKinds(Kinds& kinds) {
    kinds.Kind<GameStartEventController>();
    kinds.Kind<EventGameStartEventController>();
    kinds.Kind<GameEventActiveAnnouncer>();
    kinds.Kind<GameEventEndAnnouncer>();
    kinds.Kind<WelcomeMessageController>();
    kinds.Kind<WelcomeMessagePopup>();
}
