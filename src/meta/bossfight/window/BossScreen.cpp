/*
 * Fills the three windows that can follow a pitch: a reward, a new chapter or a failure. They
 * share a base that takes the closing tap only after a short wait. Each Initialize writes what its
 * caller hands over; the win window also borrows an icon from the pool and gives it back in
 * OnClosed.
 */
#include "meta/bossfight/window/BossScreen.h"

#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "economy/gems/GemsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/bossfight/window/BossFightScreen.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "rewards/GemPromise.h"
#include "rewards/SimpleRewardIcon.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/steps/MetaTutorialStepsLogger.h"

namespace PrefKeys {
static const PrefKey<int> IsChapterScreenClosingOnce{"IsChapterScreenClosingOnce"};
}

static const ContentKind<BossWinScreen> bossWinScreenKind;
static const ContentKind<BossChapterScreen> bossChapterScreenKind;
static const ContentKind<BossLoseScreen> bossLoseScreenKind;

void BossScreen::FadeIn() {
    static constexpr double UntilSeen = 0.8; // seconds
    Window::FadeIn();
    _go->SetActive(false);
    // Until this ends nothing listens to _closeBack, so a hasty tap is lost. The wait is bound to
    // the window being active and doesn't outlive it.
    Moving().Wait(UntilSeen).Then([this] { SubscribeToBack(); }).While(WhileActive());
}

void BossScreen::SubscribeToBack() {
    _go->SetActive(true);
    // Once only, so a second tap during the fade doesn't start another closing.
    _openedDisposable.Add(_closeBack->Clicked.SubscribeOnce([this] { CloseByFade(); }));
}

void BossWinScreen::Initialize(const Reward& reward) {
    _icon = &SimpleRewardIcon::Get(reward, _needs->mPool, _needs->templates, *_rewardStartPoint);
    _icon->MainRect().SetSize(_rewardStartPoint->Find<Rect>()->Size());
    // The number is written by this callback alone, and _promise holds the subscription behind it.
    _promise = _needs->gemPromise.Follow(reward, [this](const std::string& amount) { _label->SetText("+" + amount); });
    // A single book has a term of its own; two books, like other rewards, take the one from
    // TermOf.
    const bool isOneBook = dynamic_cast<const BusinessBooksReward*>(&reward) && reward.Amount() == 1;
    _name->SetTerm(isOneBook ? "WonBusinessBook" : BossFightConfig::TermOf(reward));
}

void BossWinScreen::OnClosed() {
    Window::OnClosed();
    // Null if Initialize never ran. The exchange clears the pointer, so a repeated closing can't
    // free the icon twice.
    if (_icon) _needs->mPool.Free(*std::exchange(_icon, nullptr));
}

void BossChapterScreen::Initialize(double oldIncome, double currentIncome, int newChapterNumber, const BigFish& next) {
    const std::string before = IdleCurrencyBalance::PerHour(oldIncome),
                      now = IdleCurrencyBalance::PerHour(currentIncome);
    _congratulationLabel->SetText(_needs->texts.Get("CongratulationLabel", newChapterNumber));
    _oldIncomeLabel->SetText(before);
    _currentIncomeLabel->SetText(now);
    // Compares the written texts, not the numbers: a rise too small to be seen in them shows one
    // income without an arrow.
    _oldIncomeLabel->Owner().SetActive(before != now);
    _riseArrow->SetActive(before != now);
    _face->SetModel(next.Face());
    _name->SetText(_needs->texts.Get("NextBigFish", _needs->texts.Get(next._name)));
}

Rect* BossChapterScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }

void BossChapterScreen::OnOpened() {
    Window::OnOpened();
    _needs->mAudio.PlaySound(AudioEvent::GetMoneyReward);
}

// The last step into Wharf Street, also for who never saw its lesson.
void BossChapterScreen::OnClosing() {
    Window::OnClosing();
    PrefsManager& prefs = _needs->prefsManager;
    // The key's presence counts, not its value, so the step is reported at the first closing only.
    if (prefs.HasKey(PrefKeys::IsChapterScreenClosingOnce)) return;
    prefs.SetInt(PrefKeys::IsChapterScreenClosingOnce, 1);
    _needs->metaTutorialStepsLogger.Reached(TutorialKey::BossExitClicked);
}

void BossLoseScreen::Initialize(const BigFish& boss, double strength, double bossStrength, const std::string& advice) {
    _face->SetModel(boss.YawningFace());
    // Not capped, unlike the bar in BossFightScreen: it counts on a strength below the boss's, say
    // 30 / 40 = 0.75, and on a boss's strength above zero.
    _filling->_fill = static_cast<float>(strength / bossStrength);
    _strength->SetText(BossFightScreen::StrengthOf(strength, bossStrength));
    _advice->SetTerm(advice);
}
