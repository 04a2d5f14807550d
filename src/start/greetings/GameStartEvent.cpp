/*
 * Ties a greeting popup to the controller, which decides on its lock at the beginning and on
 * whether it will show.
 */
#include "start/greetings/GameStartEvent.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "engine/content/ContentKind.h"
#include "start/greetings/GameStartEventController.h"

void GameStartEvent::CheckSettings(const ContentCheck& check) const {
    if (!std::ranges::count(GameStartEventController::BuiltInOrder(check.templates), EventType()))
        throw ContentError("", std::string("never greets: start_windows_queue in config/Remote.json lacks ") +
                                   boost::describe::enum_to_string(EventType(), ""));
}

// A popup made while the controller is locked starts locked too.
void GameStartEvent::Construct() { _locked = _needs->gameStartEventController.IsLocked(); }

bool GameStartEvent::WillShow() const { return _needs->gameStartEventController.WillShow(*this); }

void GameStartEvent::OnStarted() {
    // Initialize comes first, so the controller gets to know the popup only once it is set up.
    Initialize();
    _needs->gameStartEventController.Register(*this);
}
