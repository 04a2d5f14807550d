#include "assistant/visits/AssistantTimer.h"

#include <algorithm>

#include "assistant/visits/AssistantConfig.h"
#include "assistant/visits/AssistantKeys.h"
#include "engine/content/Services.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

using enum AssistantState;

static const ServiceKind<AssistantTimer> assistantTimerKind;

static Instant::duration SpanOf(float seconds) {
    return std::chrono::duration_cast<Instant::duration>(std::chrono::duration<float>(seconds));
}

// A clock that was set back gives nobody more than a whole period.
void AssistantTimer::Restore() {
    const AssistantConfig& config = _needs->assistantConfig;
    const Instant began = LoadTime(_needs->prefsManager, _needs->clock, AssistantKeys::CooldownTime);
    const float elapsed = std::chrono::duration<float>(_needs->clock.Now() - began).count();
    IsRunning.Set(true);
    _adBegan.reset();
    _lastStep = _needs->clock.Now();
    const auto period = static_cast<Period>(_needs->prefsManager.GetInt(AssistantKeys::CooldownType));
    if (period == Period::Reload) return RestoreReload(config.ReloadTime - elapsed);
    if (period != Period::Work) return RestoreReload(0);
    const float left = config.WorkTime - elapsed;
    if (left <= 0) {
        SaveEndOfWork(began + SpanOf(config.WorkTime));
        return RestoreReload(left < 0 ? left + config.ReloadTime : 0);
    }
    BeginAgo(config.WorkTime - std::min(left, config.WorkTime));
    State.Set(ForceSpawn);
}

void AssistantTimer::RestoreReload(float left) {
    static constexpr float Soon = 1; // seconds
    const float whole = _needs->assistantConfig.ReloadTime;
    BeginAgo(whole - std::min(left > 0 ? left : Soon, whole));
    _needs->prefsManager.SetInt(AssistantKeys::Extended, 0);
    State.Set(NotAvailable);
}

void AssistantTimer::BeginAgo(float seconds) { _lastStateTime = _needs->clock.Now() - SpanOf(seconds); }

double AssistantTimer::Elapsed() const {
    return std::chrono::duration<double>(_needs->clock.Now() - _lastStateTime).count();
}

float AssistantTimer::UsedTimeLeft() const {
    const AssistantConfig& config = _needs->assistantConfig;
    const auto elapsed = static_cast<float>(Elapsed());
    switch (State.Get()) {
        case NotAvailable:
            return config.ReloadTime - elapsed;
        case Animating:
            return config.AnimationTime - elapsed;
        case Used:
            return std::max(0.f, config.WorkTime - elapsed);
        default:
            return 0;
    }
}

bool AssistantTimer::IsLanding() const {
    return State.Get() == Animating || (State.Get() == NotAvailable && UsedTimeLeft() < 1);
}

// Time stands still for him while an ad covers the screen, and when somebody sets the clock back.
void AssistantTimer::Step(bool isExtensionLookedAt) {
    static constexpr float StandsStill = 0.1f;
    const Instant now = _needs->clock.Now();
    if (now < _lastStep) {
        if (_adBegan) *_adBegan += now - _lastStep;
        MoveBegin(now - _lastStep);
    }
    _lastStep = now;
    if (_needs->clock.TimeScale <= StandsStill) {
        if (!_adBegan) _adBegan = now;
        return;
    }
    if (const auto began = std::exchange(_adBegan, std::nullopt)) MoveBegin(now - std::max(*began, _lastStateTime));
    if (State.Get() != AwaitingRestart || !isExtensionLookedAt) TickTimer();
}

void AssistantTimer::MoveBegin(Instant::duration by) {
    _lastStateTime += by;
    if (State.Get() == Used) Save(Period::Work, _lastStateTime);
    if (State.Get() == NotAvailable && _needs->prefsManager.GetInt(AssistantKeys::CooldownType) != 0)
        Save(Period::Reload, _lastStateTime);
}

void AssistantTimer::TickTimer() {
    const AssistantConfig& config = _needs->assistantConfig;
    const auto isOver = [this](float seconds) { return Elapsed() > static_cast<double>(seconds); };
    switch (State.Get()) {
        case NotAvailable:
            if (isOver(config.ReloadTime)) StartAssistantEarly();
            return;
        case Animating:
            if (isOver(config.AnimationTime)) Enter(Available);
            return;
        case Used:
            if (isOver(config.WorkTime)) EndWork();
            return;
        case AwaitingRestart:
            if (isOver(config.WaitingTime)) SetNotAvailable();
            return;
        default:
            return;
    }
}

void AssistantTimer::Enter(AssistantState state) {
    _lastStateTime = _needs->clock.Now();
    State.Set(state);
}

void AssistantTimer::StartActiveTimer() {
    const AssistantState before = State.Get();
    if (before != Available && before != AwaitingRestart && before != ForceSpawn) return;
    if (before != ForceSpawn) _lastStateTime = _needs->clock.Now();
    Save(Period::Work, _lastStateTime);
    State.Set(Used);
}

void AssistantTimer::StartWaitingTimer() { Enter(AwaitingRestart); }

void AssistantTimer::ForceToNotAvailable() {
    if (State.Get() == WalkingBack || State.Get() == AwaitingRestart) SetNotAvailable();
}

void AssistantTimer::SetNotAvailable() {
    Save(Period::Reload, _needs->clock.Now());
    Enter(NotAvailable);
}

void AssistantTimer::EndAssistantEarly() {
    if (State.Get() == Used) EndWork();
}

void AssistantTimer::EndWork() {
    SaveEndOfWork(std::min(_lastStateTime + SpanOf(_needs->assistantConfig.WorkTime), _needs->clock.Now()));
    Enter(WalkingBack);
}

// Whoever leaves the game from here on finds him away, for as long as if he had gone at once.
void AssistantTimer::SaveEndOfWork(Instant end) const {
    const PrefsManager::Batch together(_needs->prefsManager);
    Save(Period::Reload, end);
    _needs->prefsManager.SetString(AssistantKeys::Cache, "");
    _needs->prefsManager.SetInt(AssistantKeys::SelectedIndex, 0);
    _needs->prefsManager.SetInt(AssistantKeys::Extended, 0);
}

void AssistantTimer::StartAssistantEarly() {
    if (State.Get() != NotAvailable) return;
    _needs->prefsManager.SetInt(AssistantKeys::CooldownType, static_cast<int>(Period::None));
    Enter(Animating);
}

void AssistantTimer::Save(Period period, Instant begin) const {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(AssistantKeys::CooldownType, static_cast<int>(period));
    SaveTime(_needs->prefsManager, _needs->clock, AssistantKeys::CooldownTime, begin);
}
