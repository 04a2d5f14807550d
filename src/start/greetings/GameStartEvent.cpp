#include "start/greetings/GameStartEvent.h"

#include "start/greetings/GameStartEventController.h"

void GameStartEvent::Construct(GameStartEventController& controller) {
    _gameStartEventController = &controller;
    _locked = controller.IsLocked();
}

void GameStartEvent::OnStarted() {
    Initialize();
    _gameStartEventController->Register(*this);
}
