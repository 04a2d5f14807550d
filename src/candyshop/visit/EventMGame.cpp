/*
 * Wraps the base game's life in that of the completion checker, and stores the bay as the park
 * played last.
 */
#include "candyshop/visit/EventMGame.h"

#include "core/stats/AdditionalLevelKey.h"
#include "engine/content/Services.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ServiceKind<EventMGame, MGame> eventMGameKind;

void EventMGame::Wake() {
    // Made before the base wakes, because the accessor dereferences it without a check.
    _eventCompletionChecker.emplace(_needs->levelConfig, _needs->levelStats);
    MGame::Wake();
}

Task<> EventMGame::CheckForEvent() {
    _needs->prefsManager.SetInt(PrefKeys::LastAdditionalKeyType, static_cast<int>(AdditionalLevelKeyType::Event));
    co_return;
}

void EventMGame::OnDestroy() {
    MGame::OnDestroy();
    _eventCompletionChecker.reset();
}
