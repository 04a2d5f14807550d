/*
 * Directs a visit to the boss from the greeting to the way out. OnAwake dresses the scene and
 * subscribes to the screen, Meet decides whether an introduction plays first, and clicks then lead
 * to OnCardClicked, Fight or MakeTransit. Fight settles the outcome in BossFight at once; the
 * timed sequence after it shows the answer and ends in ShowWin or ShowLoss. _areCallbacksActive
 * gates the player's input, and _stay holds the subscriptions of this visit until Dispose clears
 * them behind the closed doors.
 */
#include "meta/bossfight/office/MBossFight.h"

#include <algorithm>
#include <ranges>

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/world/camera/VirtualCamera.h"
#include "engine/world/models/Model.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/bossfight/BossFight.h"
#include "meta/bossfight/BossFightBalance.h"
#include "meta/bossfight/office/BossWorldCards.h"
#include "meta/bossfight/window/BossFightScreen.h"
#include "meta/bossfight/window/BossScreen.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/street/BossRunningTransitionScreen.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/BaseUI.h"
#include "view/input/UIClickableZone.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace PrefKeys {
static const PrefKey<int> BossControllerVisited{"boss_controller_visited"}; // the player has met this one
}

// Values of BossControllerVisited; without the key this boss hasn't been met yet.
enum Acquaintance { HasMet = 1, WasNotConvinced = 2 };

static const ContentKind<MBossFight> mBossFightKind;

// Goes by CurrentLevel, which a won fight raises: from then on this is the next boss.
const BigFish& MBossFight::WhoWaits() const {
    return _needs->bossFightConfig.GetBoss(_needs->idleRunningProgress.CurrentLevel().Get());
}

const BigFishLines& MBossFight::Lines() const {
    return _needs->bossFightConfig.GetLines(_needs->idleRunningProgress.CurrentLevel().Get());
}

void MBossFight::OnAwake() {
    Owner().SetActive(true);
    // ShowMoney leaves its bags active, so a scene that is used again has to hide them first.
    for (const auto& [reward, bags] : _moneyBags)
        for (const Ref<Object>& bag : bags) bag->SetActive(false);
    isFightLocked = isTransitLocked = areCardsLocked = exitsToMenuAfterFight = false;
    const int run = _needs->idleRunningProgress.CurrentLevel().Get();
    const BigFish& boss = WhoWaits();
    _boss->Show(boss._model);
    _belongings->Show(boss._office);
    _walls->Show(boss._walls);
    // With 3 bosses the tub turns golden at run 3, once each of them has been beaten.
    _goldenTub->SetActive(run >= static_cast<int>(_needs->bossFightConfig._bosses.size()));
    _bossAnimator->Play("Idle");

    _screen = &_needs->baseUI.GetWindow<BossFightScreen>();
    _screen->Initialize(boss, *_boss->Owner().Parent(), _needs->bossFight.BossStrength());
    _screen->Open();
    FollowScreen();
    // Coming in counts as an attempt, whether or not the player then pitches.
    _needs->bossFight.Open();
    Meet();
}

void MBossFight::FollowScreen() {
    _stay.Add(_screen->CardClicked.Subscribe([this](const Card& card) { OnCardClicked(card); }));
    _stay.Add(_worldCards->Clicked.Subscribe([this](const Card& card) {
        // Same conditions as in OnCardClicked, so a click that is ignored there makes no sound
        // here.
        if (_areCallbacksActive && !areCardsLocked) _needs->mAudio.PlaySound(AudioEvent::MetaClickUI);
        OnCardClicked(card);
    }));
    _stay.Add(_screen->FightClicked.Subscribe([this] {
        if (_areCallbacksActive && !isFightLocked) Fight();
    }));
    _stay.Add(_screen->TransitClicked.Subscribe([this] {
        if (_areCallbacksActive && !isTransitLocked) MakeTransit(Transited);
    }));
    _raycaster->Follow(_needs->uIClickableZone, _stay);
}

// One of the three cameras gets 11 and the others 0, so whichever led before gives way.
void MBossFight::Raise(VirtualCamera& camera) const {
    for (const Ref<VirtualCamera>& each : {_introCamera, _virtualCamera, _resultVirtualCamera})
        each->SetPriority(each.Get() == &camera ? 11 : 0);
}

// The first time he looks the player over before anything can be chosen.
void MBossFight::Meet() {
    PrefsManager& prefs = _needs->prefsManager;
    _areCallbacksActive = prefs.HasKey(PrefKeys::BossControllerVisited);
    _screen->SwitchMainRootTo(_areCallbacksActive);
    const bool wasNotConvinced = prefs.GetInt(PrefKeys::BossControllerVisited) == WasNotConvinced;
    _screen->Say(wasNotConvinced ? "BigFishGreetsAgain" : Lines()._greeting);
    Raise(_areCallbacksActive ? *_virtualCamera : *_introCamera);
    if (_areCallbacksActive) return;
    // Saved as the introduction begins, so leaving in the middle of it doesn't bring it back at
    // the next visit.
    prefs.SetInt(PrefKeys::BossControllerVisited, HasMet);
    _bossAnimator->SetTrigger("Look");
    _needs->tweens.InOrder()
        .Pause(static_cast<double>(_introDur))
        .Call([this] {
            Raise(*_virtualCamera);
            _screen->AnimateShow();
        })
        .Pause(static_cast<double>(_activateUIDelay))
        .Then([this] {
            // Until now clicks were ignored, although the screen has been coming into view since
            // AnimateShow.
            _areCallbacksActive = true;
            AnimatedAtStart.Raise();
        })
        .While(WhileActive());
}

void MBossFight::OnCardClicked(const Card& card) {
    if (!_areCallbacksActive || areCardsLocked) return;
    // A click toggles: a card on the desk is taken off, another is laid down if a place is free,
    // and with a full desk nothing changes.
    if (std::ranges::count(_worldCards->SelectedCards(), card.get()) > 0) {
        _worldCards->RemoveCard(card);
        _needs->metaInventory.SendEventToAnalytics("boss_game_remove", *card);
    } else if (_worldCards->IsEnoughSpace()) {
        _worldCards->AddCard(card);
        _needs->metaInventory.SendEventToAnalytics("boss_game_assignment", *card);
        _bossAnimator->SetTrigger("Look");
        UICardSelected.Raise();
    }
    _screen->ShowChosen(_worldCards->SelectedCards());
}

// Won is won at once, whatever is still to be seen.
void MBossFight::Fight() {
    _areCallbacksActive = false;
    // Both incomes are read before the fight, since winning moves the progress on; the chapter
    // screen gets this step from old to new.
    const double oldIncome = _needs->idleCurrencyBalance.IncomePerSecond().Get();
    const double newIncome = _needs->idleCurrencyBalance.NextIncomePerSecond().Get();
    // Taken before the fight as well, because after a win WhoWaits and Lines would answer for the
    // next boss. The references lead into the config, not to locals, so the delayed callbacks can
    // still use them.
    const BigFish& boss = WhoWaits();
    const BigFishLines& lines = Lines();
    const bool isWon = _needs->bossFight.Fight(_worldCards->SelectedCards());
    // After a win the next boss gets his introduction; after a loss this one greets with
    // BigFishGreetsAgain.
    if (isWon)
        _needs->prefsManager.DeleteKey(PrefKeys::BossControllerVisited);
    else
        _needs->prefsManager.SetInt(PrefKeys::BossControllerVisited, WasNotConvinced);

    _needs->mVibration.PlayVibro(VibroEvent::BossFight);
    _needs->mAudio.PlaySound(isWon ? AudioEvent::BossReactionWin : AudioEvent::BossReactionLose);
    _screen->HideUI();
    Raise(*_resultVirtualCamera);
    _bossAnimator->SetTrigger("Weigh");
    _worldCards->Hop();
    const Sequence answer = _needs->tweens.InOrder();
    answer.Pause(static_cast<double>(_cameraAnimationDur)).Call([this, isWon, &boss, &lines] {
        _boss->Show(isWon ? boss._laughing : boss._yawning);
        _screen->Say(isWon ? lines._convinced : lines._notConvinced);
        _bossAnimator->SetTrigger(isWon ? "Win" : "Defeat");
    });
    // The time for the money counts from the start of the sequence, hence the camera's duration is
    // added to the delay.
    if (isWon)
        answer.CallAt(static_cast<double>(_cameraAnimationDur + _moneyDelay), [this] {
            if (const auto reward = _needs->bossFight.OwedReward()) ShowMoney(*reward);
        });
    answer.Pause(static_cast<double>(_lastBossAnimationDur))
        .Then([this, isWon, oldIncome, newIncome] {
            _screen->FallSilent();
            isWon ? ShowWin(oldIncome, newIncome) : ShowLoss();
        })
        .While(WhileActive());
}

// As many as he gives, but for sand dollars: they come in bags.
void MBossFight::ShowMoney(const Reward& reward) const {
    static constexpr float Height = 18; // out of the picture, on tall screens, too
    const auto found = _moneyBags.find(reward.Preview());
    // A reward without bags of its own in the scene simply shows none.
    if (found == _moneyBags.end()) return;
    const bool isInBags = dynamic_cast<const InvestCoinReward*>(&reward);
    // An amount of 3 drops three objects, or as many as there are, since take stops at the end of
    // the list.
    const std::size_t count = isInBags ? found->second.size() : static_cast<std::size_t>(reward.Amount());
    Tweens& tweens = _needs->tweens;
    double after = 0;
    // The callbacks below keep references to these entries, so _moneyBags must not change while
    // the tweens run.
    for (const Ref<Object>& bag : found->second | std::views::take(count)) {
        const Vec3 place = bag->LocalPosition();
        tweens.Move(*bag, place, 0.6)
            .From(place + Vec3(0, Height, 0))
            .With(Ease::InQuad)
            .After(after)
            .OnStart([this, &bag] {
                // Shown only when its own fall begins; otherwise a bag waiting for its turn would
                // already be standing in its place.
                bag->SetActive(true);
                _needs->mAudio.PlaySound(AudioEvent::DropMoneyBag);
            })
            .Then([&tweens, &bag, flat = bag->LocalScale() * Vec3(0.16f, -0.22f, 0.16f)] {
                tweens.PunchScale(*bag, flat, 0.35, 3, 0.6f); // it has weight
            });
        after += static_cast<double>(_moneyInterval);
    }
}

void MBossFight::ShowWin(double oldIncome, double newIncome) {
    BaseUI& ui = _needs->baseUI;
    auto& won = ui.GetWindow<BossWinScreen>();
    _needs->mAudio.PlaySound(AudioEvent::RewardsResult);
    // The win has moved the progress on, so the reward comes from the saved record and not from
    // the current level.
    if (const auto reward = _needs->bossFight.OwedReward()) won.Initialize(*reward);
    ui.ShowWindowByFade<BossWinScreen>();
    _stay.Add(won.Closing.SubscribeOnce([this, &won, oldIncome, newIncome] {
        const auto pay = [this, &won](Window*) { _needs->bossFight.PayOwedReward(&won.RewardStartPoint()); };
        // Subscribed before ShowChapter opens the screen; afterwards the opening would go by
        // unheard and the reward would stay owed.
        _stay.Add(_needs->baseUI.GetWindow<BossChapterScreen>().BaseOpened.SubscribeOnce(pay)); // with its counter
        ShowChapter(oldIncome, newIncome);
    }));
}

void MBossFight::ShowChapter(double oldIncome, double newIncome) {
    BaseUI& ui = _needs->baseUI;
    // The beaten boss is already counted here, so GetBoss(run) is the one who waits next.
    const int run = _needs->idleRunningProgress.CurrentLevel().Get();
    auto& chapter = ui.GetWindow<BossChapterScreen>();
    chapter.Initialize(oldIncome, newIncome, run + 1, _needs->bossFightConfig.GetBoss(run));
    ui.ShowWindowByFade<BossChapterScreen>();
    _stay.Add(chapter.Closing.SubscribeOnce([this, run] {
        // After the first win run is 1 and no ad is asked for; the second win is the first to
        // bring one.
        if (run > 1) _needs->mInterstitials.ShowInterstitialWithDelay("meta_boss_win", 0.2f);
        MakeTransit(AfterFight());
    }));
}

// What the player can do first.
const char* MBossFight::Advice() const {
    const auto& ideas = _needs->metaInventory.Cards();
    // Filling a free place comes first, then upgrading, and collecting is what remains. With 3
    // cards, 2 of them on the desk and a place free, the advice is ManyIdeas.
    if (_worldCards->IsEnoughSpace() && _worldCards->SelectedCards().size() < ideas.Count()) return "ManyIdeas";
    return _needs->metaInventory.CanUpgradeAny() ? "StrongerIdeas" : "CollectMore";
}

void MBossFight::ShowLoss() {
    BaseUI& ui = _needs->baseUI;
    auto& lost = ui.GetWindow<BossLoseScreen>();
    // A loss leaves the progress where it was, so WhoWaits and BossStrength still mean the boss
    // just met. The cards stay on the desk until Dispose, so their strength can be worked out
    // again.
    lost.Initialize(WhoWaits(), BossFightBalance::GetPlayerStrength(_worldCards->SelectedCards()),
                    _needs->bossFight.BossStrength(), Advice());
    ui.ShowWindowByFade<BossLoseScreen>();
    _stay.Add(lost.Closing.SubscribeOnce([this] { MakeTransit(AfterFight()); }));
}

// The command is kept by reference until the doors have closed, so the signal must live that long.
void MBossFight::MakeTransit(const Signal<>& command) {
    // Keeps a further click from starting a second transit or a fight while the doors close.
    _areCallbacksActive = false;
    BaseUI& ui = _needs->baseUI;
    ui.ShowWindow<BossRunningTransitionScreen>();
    ui.GetWindow<BossRunningTransitionScreen>()
        .CloseTheDoors()
        .Then([this, &command] {
            // Cleans up before raising the command, so its listeners find this scene already
            // switched off.
            Dispose();
            command.Raise();
        })
        .On(*this);
}

void MBossFight::Dispose() {
    // A null _screen means that the visit has ended, so a repeated call does nothing.
    if (!_screen) return;
    // Cleared before the screen closes, so that nothing raised by the closing comes back through
    // these subscriptions.
    _stay.Clear();
    _worldCards->Clear();
    std::exchange(_screen, nullptr)->Close();
    Owner().SetActive(false);
}
