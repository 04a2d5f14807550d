#include "engine/content/Templates.h"
#include "ui/start/GameEventAnnouncer.h"
#include "ui/start/GameStartEventController.h"

void AddStartKinds(Kinds& kinds);
void AddStartKinds(Kinds& kinds) {
    kinds.Kind<GameStartEventController>();
    kinds.Kind<EventGameStartEventController>();
    kinds.Kind<GameEventActiveAnnouncer>();
    kinds.Kind<GameEventEndAnnouncer>();
}
