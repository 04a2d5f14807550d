/*
 * Keeps the number of free researches and the wait before the next one, with the count and the
 * time of the last one stored in the prefs. CreateValues restores both at construction and after
 * each cloud reload, while OnFreeBoxOpened uses one up. Both can lead to WaitFor, which shuts the
 * free attempt and starts Refill, the task that opens it again once _timerEndDate has come.
 */
#include "meta/research/ResearchAttemptController.h"

#include <algorithm>

#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "meta/cards/MetaConfig.h"
#include "meta/cards/MetaInventory.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "saves/time/SavedTimes.h"

namespace PrefKeys {
static const PrefKey<int> ResearchAttempts{"research_attempts"};
static const PrefKey<std::string> ResearchLastOpen{"research_last_open"};
} // namespace PrefKeys

static const ServiceKind<ResearchAttemptController> researchAttemptControllerKind;

void ResearchAttemptController::Construct(CloudBootstrapPart& cloudBootstrapPart) {
    _canResearch = std::make_unique<Derived<bool>>(
        [price = _needs->metaConfig._researchPriceBooks](bool isFree, int books, bool hasMoreToFind) {
            return hasMoreToFind && (isFree || books >= price);
        },
        _freeAttemptAvailable, _needs->gameStats.BusinessBooks, _needs->metaInventory.HasMoreToFind());
    _lifetime.Add(cloudBootstrapPart.CloudGameReload.Subscribe([this] { CreateValues(); }));
    CreateValues();
}

void ResearchAttemptController::CreateValues() {
    _waiting.Cancel();
    SetLeft(std::clamp(_needs->prefsManager.GetInt(PrefKeys::ResearchAttempts, MaxAmount), 0, MaxAmount));
    _freeAttemptAvailable.Set(true);
    // With all four left the very first one is still to be taken, so the stored time plays no
    // part.
    if (!IsRewarded()) return;
    const bool isWrong = ForgetWrongTime(_needs->prefsManager, _needs->clock, PrefKeys::ResearchLastOpen);
    const Instant last = LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::ResearchLastOpen);
    // After a day the count goes back to 3, even from 2. With 0 left and 5 hours gone, a wait for
    // the other 19 begins; with 1 to 3 left within the day, the attempt stays available.
    if (isWrong || last + ResetAllTimer <= _needs->clock.Now())
        SetLeft(AmountOfLaterDays);
    else if (_leftAttempts.Get() == 0)
        WaitFor(last + ResetAllTimer);
}

void ResearchAttemptController::SetLeft(int attempts) {
    _leftAttempts.Set(attempts);
    if (_needs->prefsManager.GetInt(PrefKeys::ResearchAttempts, MaxAmount) != attempts)
        _needs->prefsManager.SetInt(PrefKeys::ResearchAttempts, attempts);
}

void ResearchAttemptController::OnFreeBoxOpened() {
    const PrefsManager::Batch together(_needs->prefsManager);
    SetLeft(std::max(_leftAttempts.Get() - 1, 0));
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::ResearchLastOpen);
    const Instant now = _needs->clock.Now();
    // Going from 4 to 3 leaves a wait of 200 ms, going from 1 to 0 a whole day.
    WaitFor(_leftAttempts.Get() == 0 ? now + ResetAllTimer : now + NextAttemptTimer);
}

void ResearchAttemptController::WaitFor(Instant end) {
    _timerEndDate = end;
    _freeAttemptAvailable.Set(false);
    // The earlier Refill has to end first, or two of them would watch the same _timerEndDate.
    _waiting.Cancel();
    _waiting = CancelSource(_needs->scenes.life.Token());
    _needs->scenes.tasks.Start("next free research", _waiting.Token(), Refill());
}

Task<> ResearchAttemptController::Refill() {
    const Clock& clock = _needs->clock; // the last one can't lie ahead either
    co_await Until{[this, &clock] {
        return clock.Now() >= _timerEndDate || IsFromWrongClock(clock, _timerEndDate - ResetAllTimer);
    }};
    // The count is filled before the attempt opens, so whoever listens to the availability already
    // reads 3 and not 0.
    if (_leftAttempts.Get() == 0) SetLeft(AmountOfLaterDays);
    _freeAttemptAvailable.Set(true);
}

float ResearchAttemptController::TimeBeforeNextAttempt() const {
    return std::chrono::duration<float>(_timerEndDate - _needs->clock.Now()).count();
}
