#include "start/greetings/GameStartEvent.h"

#include "start/greetings/GameStartEventController.h"

void GameStartEvent::Construct() { _locked = _needs->gameStartEventController.IsLocked(); }

bool GameStartEvent::WillShow() const { return _needs->gameStartEventController.WillShow(*this); }

void GameStartEvent::OnStarted() {
    Initialize();
    _needs->gameStartEventController.Register(*this);
}
