#include "rewards/RewardAnimator.h"

#include <algorithm>

#include "analytics/events/EconomyEvents.h"
#include "core/pool/PooledBehaviour.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/stats/ShownMoney.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/Services.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "park/saving/LevelStatsLoadSaver.h"
#include "rewards/GemPromise.h"
#include "rewards/Reward.h"
#include "ui/base/BaseUI.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/elements/CountingBalance.h"

static const ServiceKind<MoneyRewardAnimator> moneyRewardAnimatorKind;
static const ServiceKind<GemRewardAnimator> gemRewardAnimatorKind;
static const ServiceKind<TicketsRewardAnimator> ticketsRewardAnimatorKind;

void RewardAnimator::Subscribe() {
    _subscriptions.Clear();
    const RewardEvents::Kind& kind = Kind(_needs->rewardEvents);
    const auto credited = [this](RewardGrant grant) {
        grant.amount = Credited(grant.amount);
        return grant;
    };
    _subscriptions.Add(
        kind.EventRewardApplied.Subscribe([this, credited](const RewardGrant& given, const Object* rewardIcon) {
            const RewardGrant grant = credited(given);
            OnApplied(grant);
            CreateFlyAnimation(grant.amount, rewardIcon->Position(), rewardIcon);
        }));
    _subscriptions.Add(kind.EventRewardAppliedImmediate.Subscribe([this, credited](const RewardGrant& given) {
        const RewardGrant grant = credited(given);
        OnAppliedImmediate(grant);
        Add(grant.amount);
    }));
}

void RewardAnimator::OnDestroy() {
    Clear();
    Unsubscribe();
}

void RewardAnimator::CreateFlyAnimation(double amount, Vec3 startPoint, const Object* from) {
    Rect* target = Target();
    if (!target) return Add(amount); // no window shows that balance
    CurrencyFlyAnimation& flight = AddFlight(*target);
    AddCurrency(amount, flight);
    flight.Announce("+" + DoubleConverter::ToPrettyString(amount));
    if (from) flight.LeapFrom(*from);
    flight.GetReward(amount, startPoint, _sendAmount, _rewardPrefab);
}

void RewardAnimator::ShowFlight(Vec3 startPoint, int icons) {
    const IAnimatorTarget* shown = UI().AnimatorTarget();
    Rect* target = shown ? Target() : nullptr;
    if (!target) return;
    CurrencyFlyAnimation& flight = AddFlight(*target);
    OnShown(icons, flight);
    flight.GetReward(icons, startPoint, icons, _rewardPrefab);
}

const FlightTiming& RewardAnimator::Timing() const {
    return _animationSpeed == RewardAnimationSpeed::Default ? DefaultFlight : AcceleratedFlight;
}

CurrencyFlyAnimation& RewardAnimator::AddFlight(Rect& target) {
    const auto flight = std::make_shared<CurrencyFlyAnimation>(
        FlightNeeds{_needs->mPool, _needs->mAudio, _needs->mVibration, _needs->baseUI, _needs->tweens, _needs->random},
        target, Timing());
    _activeFlyAnimations.push_back(flight);
    flight->Finished
        .Subscribe([this, it = flight.get()] {
            std::erase_if(_activeFlyAnimations, [it](const auto& active) { return active.get() == it; });
        })
        .ForGood();
    return *flight;
}

void RewardAnimator::Clear() {
    for (const auto& flight : std::exchange(_activeFlyAnimations, {})) flight->Clear();
}

void RewardAnimator::CountUp(const Reactive<int>& balance, double amount, const CurrencyFlyAnimation& flight) {
    CountFrom(balance.Get(), balance, flight);
    Add(amount);
}

// All that are seen: the window in front may close before the last icon has landed.
void RewardAnimator::CountFrom(int before, const Reactive<int>& balance, const CurrencyFlyAnimation& flight) const {
    for (CountingBalance* counter : UI()._windowsContainer->FindAllBelow<CountingBalance>())
        if (counter->Follows(balance)) counter->UpdateBalance(before, flight.OnAdd, flight.Settled);
}

void RewardAnimator::Report(const char* type, const RewardGrant& grant) const {
    _needs->economyEvents.OnReward(grant.source, grant.sourceType.empty() ? grant.source : grant.sourceType, type,
                                   static_cast<int>(grant.amount), type, grant.challengeNumber);
}

Rect* MoneyRewardAnimator::Target() const { return UI().AnimatorTarget()->MoneyTarget(); }

void MoneyRewardAnimator::Add(double amount) {
    _needs->levelStats.Money.Set(_needs->levelStats.Money.Get() + amount);
    _needs->levelStatsLoadSaver.Save(); // at once, in one write with the note that it was taken
}

void MoneyRewardAnimator::AddCurrency(double amount, const CurrencyFlyAnimation& flight) {
    _needs->shownMoney.TakeOff(amount);
    Add(amount);
    flight.OnAdd
        .Subscribe([this, left = amount](double share) mutable {
            const double due = std::min(share, left);
            left -= due;
            _needs->shownMoney.Land(due);
            _needs->levelStats.Money.Set(_needs->levelStats.Money.Get() + (share - due)); // none comes half empty
        })
        .ForGood();
    flight.Settled.Subscribe([this] { _needs->shownMoney.Settle(); }).ForGood();
}

Rect* GemRewardAnimator::Target() const { return UI().AnimatorTarget()->GemsTarget(); }

double GemRewardAnimator::Credited(double amount) const { return _needs->gemPromise.Credited(amount); }

void GemRewardAnimator::Add(double amount) { _needs->gameStats.RegisterHardTransaction(static_cast<int>(amount)); }

void GemRewardAnimator::AddCurrency(double amount, const CurrencyFlyAnimation& flight) {
    CountUp(_needs->gameStats.HardBalance(), amount, flight);
}

static bool IsFree(const RewardGrant& grant) { return grant.source != "IAP" && grant.source != "piggy_bank_IAP"; }

Rect* TicketsRewardAnimator::Target() const { return UI().AnimatorTarget()->TicketsTarget(); }

void TicketsRewardAnimator::OnApplied(const RewardGrant& grant) {
    Report("tickets", grant);
    _thisPackFree = IsFree(grant);
}

void TicketsRewardAnimator::Add(double amount) {
    _needs->gameStats.AddTickets(static_cast<int>(amount), _thisPackFree);
}

void TicketsRewardAnimator::AddCurrency(double amount, const CurrencyFlyAnimation& flight) {
    CountUp(_needs->gameStats.TicketsBalance(), amount, flight);
}
