#include "start/greetings/GameStartEvent.h"

#include "start/greetings/GameStartEventController.h"

void GameStartEvent::Construct() { _locked = _needs->gameStartEventController.IsLocked(); }

void GameStartEvent::OnStarted() {
    Initialize();
    _needs->gameStartEventController.Register(*this);
}
