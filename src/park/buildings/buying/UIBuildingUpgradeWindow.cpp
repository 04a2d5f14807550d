/*
 * Sells further levels of a building and shows its level, income, duration and progress to the
 * next star. OnOpened fills the view and gives the button a price only if an upgrade is possible.
 * Buy notes the income and the park's star level before it purchases; OnBought then redraws,
 * animates the difference and celebrates a star. That order matters, as OnBought and CelebrateStar
 * compare with what Buy noted. UpdateView also runs on signals from elsewhere, such as a new
 * highest level or another speed.
 */
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>
#include <variant>

#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "economy/buying/HoldableBuyButton.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/MoreAdsForGoogle.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/buildings/buying/UpgradeCheer.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "ui/base/MUI.h"
#include "ui/elements/CountsUp.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<UIBuildingUpgradeWindow> uIBuildingUpgradeWindowKind;

static std::string Pretty(double amount) {
    return DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(amount));
}

void UIBuildingUpgradeWindow::Construct() {
    // BuildingUI::HeldPurchases reads the button's repeats through this member and counts 0 if it
    // is empty.
    HoldableBuyButton = _upgradeButton.Get();
    _incomeCounter->WriteBy([this](double income) { _income->SetText(Pretty(income)); });
}

std::string UIBuildingUpgradeWindow::SourceType() const {
    return boost::describe::enum_to_string(Building->StationType(), "");
}

void UIBuildingUpgradeWindow::Init(BuildingComponent& building, Object& pivot, Alignment alignment) {
    UIBuildingWindow::Init(building, pivot, alignment);
    // Begins at 1 because the first star level earns no icon: five StarLevels make four icons.
    for (std::size_t i = 1; i < _needs->gameConfig.StarLevels.size(); ++i)
        _starIcons.push_back(&_needs->templates.Instantiate(_starIcon, _stars->Owner()));
}

// Picks the one row to show out of the whole star count. With sections of 5 and 5 and 7 stars
// earned, the first section is used up and the second shows 5 with 2 lit. Exactly 5 stars stop at
// the first row, which is then full. With more stars than all sections hold, the last section
// stays and lit exceeds shown. Without sections, shown is what the highest level now open would
// earn.
UIBuildingUpgradeWindow::StarRow UIBuildingUpgradeWindow::Stars() const {
    StarRow row{.shown = _needs->gameConfig.GetStarsForLevel(_needs->levelStats.BuildingMaxLevel.Get()),
                .lit = CurrentStars()};
    for (const UpgradeWindowStarConfig& section : _eventStarConfigs) {
        // Takes off the row before this one, so the first pass subtracts nothing.
        if (row.section) row.lit -= row.section->StarsSectionAmount;
        row.section = &section;
        row.shown = section.StarsSectionAmount;
        if (row.lit <= row.shown) break;
    }
    return row;
}

void UIBuildingUpgradeWindow::ShowStars() {
    static constexpr float Largest = 74; // units
    const StarRow row = Stars();
    // At the highest level now open, each icon becomes _maxStar, lit or not; with event sections
    // this doesn't happen.
    const bool isMost = !row.section && Building->CurrentLvl() == _needs->levelStats.BuildingMaxLevel.Get();
    for (int i = 0; i < static_cast<int>(_starIcons.size()); ++i) {
        Image& star = *_starIcons[static_cast<std::size_t>(i)];
        const bool isLit = i < row.lit;
        star.Owner().SetActive(i < row.shown);
        star._icon = isMost ? _maxStar : isLit ? _unlockedStar : _lockedStar;
        // The icons are reused at each redraw, so one that is no longer lit must get its plain
        // colour back.
        star._tint = isLit && row.section ? row.section->StarsColor : Color(1);
    }
    if (row.section) _progressBar->_color = row.section->StarsColor;
    // At least 1, since the width is divided by it below even when no star shows.
    _stars->_columns = std::max(row.shown, 1);
    const Vec2 room = _stars->Owner().Find<Rect>()->Size();
    // The smallest limit wins: with room of 300 by 50 and 5 columns, the choice is between 74, 60
    // and 50, so the cells are 50 square.
    _stars->_cell = Vec2(std::min({Largest, room.x / static_cast<float>(_stars->_columns), room.y}));
    _stars->Rebuild();
}

int UIBuildingUpgradeWindow::CurrentStars() const {
    return _needs->gameConfig.GetStarsForLevel(Building->CurrentLvl());
}

Vec3 UIBuildingUpgradeWindow::LastStarPosition() const {
    // No lit star gives the first icon, and more lit stars than icons give the last. There must be
    // at least one icon, or the clamp would have its limits the wrong way round.
    const int last = std::clamp(Stars().lit, 1, static_cast<int>(_starIcons.size()));
    return _starIcons[static_cast<std::size_t>(last - 1)]->Owner().Position();
}

bool UIBuildingUpgradeWindow::CanShowRewards() const {
    return Building->CurrentLvl() < _needs->levelStats.BuildingMaxLevel.Get();
}

bool UIBuildingUpgradeWindow::CanChangeSkin() const {
    const SkinController& looks = *Building->SkinController;
    // At level number 0 the choice waits for a third active station; at other numbers the count
    // doesn't matter. HaveSkins is asked before the current skin is touched.
    return looks.HaveSkins() && looks.CurrentSkin().CanBeSwapped() &&
           (_needs->mGame.ActiveStations.Get() > 2 || _needs->gameStats.LevelNumber() != 0);
}

void UIBuildingUpgradeWindow::OnOpened() {
    UIBuildingWindow::OnOpened();
    _newStationPopup->Owner().SetActive(false);
    _bonusPopup->Owner().SetActive(false);
    UpdateView();
    // If no upgrade is possible the button gets neither price nor callback; ShowPrice then locks
    // it, hides it and shows _finished instead.
    if (Building->ReactiveCanUpgrade().Get())
        _upgradeButton->OnOpened(Building->NextUpgradeCost(), [this] { return Buy(); });
    ShowPrice();
}

void UIBuildingUpgradeWindow::ShowPrice() {
    const bool canUpgrade = Building->ReactiveCanUpgrade().Get();
    if (canUpgrade)
        _upgradeButton->UpdateCost(Building->NextUpgradeCost());
    else
        _upgradeButton->Lock(_needs->texts.Get("Max"));
    const LevelProgression& progression = *_needs->mGame.LevelNow().LevelProgression();
    const int level = Building->CurrentLvl();
    _upgradeButton->Owner().SetActive(canUpgrade);
    _finished->SetActive(!canUpgrade);
    // Shows only while the progression knows a level beyond this one, so it is gone at the very
    // last level, though its text is still set.
    _moreToCome->Owner().SetActive(level < progression.MaxBuildingsLevel());
    _moreToCome->SetText(_needs->texts.Get("MoreAtStarLevel", progression.StarLevelBeyond(level)));
}

// The player chooses another look.
class UIBuildingUpgradeWindow::SkinReselectionEvent : public QueuedEvent<UIBuildingUpgradeWindow, std::monostate> {
public:
    explicit SkinReselectionEvent(UIBuildingUpgradeWindow& window)
        : QueuedEvent(&window, {}, {"SkinReselection", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        BuildingComponent& building = *_eventHolder->Building;
        SkinController& looks = *building.SkinController;
        // Listens before the selection starts, so that even an immediate end is heard. In this
        // class it is the only way to InvokeEnded.
        _lifetimeDisposables.Add(looks.EventSkinSelectionEnded.SubscribeOnce(
            [this, &building] { building.StartRoutine("new look", EndSoon()); }));
        _eventHolder->_needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
        looks.StartSkinSelection(false, 0);
    }

private:
    // The building runs this routine, not the window, which Play has closed by then. The event
    // ends 0.4 seconds after the selection does.
    Task<> EndSoon() {
        co_await Seconds{0.4};
        InvokeEnded();
    }
};

void UIBuildingUpgradeWindow::SubscribeEvents() {
    _openedDisposable.Add(_upgradeButton->Bought.Subscribe([this] { OnBought(); }));
    // A click only queues the selection; the windows close and the choice begins when the event
    // plays.
    _openedDisposable.Add(_skinSelectionButton->OnClick().Subscribe(
        [this] { _needs->queuedEventsController.AddEvent(std::make_shared<SkinReselectionEvent>(*this)); }));
    _openedDisposable.Add(
        Building->BuildingInfo->NewStationAchieved.Subscribe([this] { ShowBonusPopup(*_newStationPopup, 0.07); }));
    _openedDisposable.Add(_needs->levelStats.BuildingMaxLevel.Subscribe([this](int) { UpdateView(); }));
    _openedDisposable.Add(_needs->mLevelUpgrades.UpgradesListUpdated.Subscribe([this] { UpdateView(); }));
    _openedDisposable.Add(_needs->mSpeed.SpeedMultiplier().SubscribeChanges([this](float) { UpdateView(); }));
}

// How full the bar is between two star levels, which must be in ascending order. With star levels
// 1, 10 and 25, level 16 gives (16 - 10) / (25 - 10) = 0.4. A level that is itself a star level
// begins the next stretch at 0. The bar is full past the last star level and at the highest level
// now open, even between two stars; before the first star level it is empty.
float UIBuildingUpgradeWindow::ProgressToStar(int level, int most, const std::vector<int>& starLevels) {
    const auto next = std::upper_bound(starLevels.begin(), starLevels.end(), level);
    if (next == starLevels.end() || level == most) return 1;
    if (next == starLevels.begin()) return 0;
    return static_cast<float>(level - next[-1]) / static_cast<float>(*next - next[-1]);
}

// The share of the current stretch that lies above the highest level now open. With star levels 1,
// 10 and 25 and a limit of 20, level 12 gives (25 - 20) / (25 - 10), a third. It is 0 if the next
// star is within the limit, and also if the stretch begins at the limit itself, where the whole
// bar would count as closed.
float UIBuildingUpgradeWindow::ClosedProgress(int level, int most, const std::vector<int>& starLevels) {
    const auto next = std::upper_bound(starLevels.begin(), starLevels.end(), level);
    if (next == starLevels.begin() || next == starLevels.end() || *next <= most || next[-1] == most) return 0;
    return static_cast<float>(*next - most) / static_cast<float>(*next - next[-1]);
}

// Rounds to tenths below 1000, so 12.34 becomes 12.3; from 1000 on the number is written the way
// money is.
static std::string PrettySeconds(float seconds) {
    const double tenths = std::round(static_cast<double>(seconds) * 10) / 10;
    return seconds >= 1000 ? Pretty(static_cast<double>(seconds)) : fmt::format("{}", tenths);
}

// Both the number on show and the gain in OnBought come from here, so the gain matches the change
// the player sees.
double UIBuildingUpgradeWindow::Income() const {
    const float parkAdds = _needs->mIncome.GetIncomeMultiplierForUI(Building->StationType());
    return Building->CurrentIncome() * static_cast<double>(parkAdds);
}

void UIBuildingUpgradeWindow::UpdateView() {
    const int level = Building->CurrentLvl(), most = _needs->levelStats.BuildingMaxLevel.Get();
    _level->SetText(_needs->texts.Get("Level {0}", level));
    _caption->SetTerm(SourceType());
    _incomeCounter->Set(Income());
    // Needs at least one station, as the first is taken without asking whether there is one.
    const float stay = Building->BuildingInfo->Stations.front()->GuestStay; // no speed shortens it
    // A stay of 0 falls back to the building's own processing time.
    const float takes = stay > 0 ? stay : Building->ProcessingDuration();
    _processingDuration->SetText(_needs->texts.Get("{0} s", PrettySeconds(takes)));

    const std::vector<int> levels(_needs->gameConfig.StarLevels.begin(), _needs->gameConfig.StarLevels.end());
    // Set before hasReward is worked out, which asks the children of _rewards whether they are
    // active themselves.
    _gemOrigin->SetActive(_needs->buildingPurchases.StarsGiveGems());
    _rewards->SetActive(CanShowRewards());
    const bool hasReward = CanShowRewards() && std::ranges::any_of(_rewards->Children(), [](const auto& icon) {
                               return icon->IsActiveItself();
                           });
    const float width = hasReward ? _progressWidths.x : _progressWidths.y;
    _progressBar->Owner().Parent()->Find<Rect>()->SetWidth(width);
    _progressBar->_fill = ProgressToStar(level, most, levels);
    const float closed = ClosedProgress(level, most, levels);
    _closedProgress->Owner().SetActive(closed > 0);
    // Takes its share of the width just chosen: a third of 300 units is 100.
    _closedProgress->SetWidth(closed * width);
    ShowStars();
    _gemOrigin->Find<Image>()->_tint.a = closed > 0 ? 0.4f : 1;
    _skinSelectionButton->Owner().SetActive(CanChangeSkin());
}

bool UIBuildingUpgradeWindow::Buy() {
    // Both values must be noted before Upgrade, which can change them; each press overwrites those
    // of the last.
    _starsLevel = _needs->levelStats.StarsLevel.Get();
    _incomeBefore = Income();
    return _needs->buildingPurchases.Upgrade(*Building, _upgradeButton->IsPushed(), _gemOrigin.Get());
}

void UIBuildingUpgradeWindow::OnBought() {
    _boughtAnything = true;
    _needs->mAudio.PlaySound(AudioEvent::BuildingUpgradeClick);
    // Read before UpdateView writes the new fill. The running tween is killed in between, or it
    // would go on writing its old target over that.
    const float filled = _progressBar->_fill;
    Moving().Kill(*_progressBar);
    UpdateView();
    // Only a growing bar is animated. With star levels 1, 10 and 25 and more levels open, going
    // from level 9 to 10 drops the fill from 8/9 to 0, and it simply stays there.
    if (const float now = _progressBar->_fill; now > filled) FillTo(Moving(), *_progressBar, now, 0.2).From(filled);
    _cheer->Play(Income() - _incomeBefore);
    if (_needs->buildingPurchases.IsStar(Building->CurrentLvl())) CelebrateStar();
    ShowPrice();
}

void UIBuildingUpgradeWindow::CelebrateStar() {
    if (_needs->buildingPurchases.StarsGiveGems()) _needs->mAudio.PlaySound(AudioEvent::GetGem);
    EventRewardReceived.Raise();
    ShowBonusPopup(*_bonusPopup, 0);
    // OnBought has already called Play, so this cuts short the gain that has just appeared and
    // leaves the stage to the star.
    _cheer->PopStarTag();
    _needs->mVibration.PlayVibro(VibroEvent::NewStarLevel, true);
    _needs->mAudio.PlaySound(AudioEvent::BuildingStarUpgrade);
    const bool hasAdBreak =
        _needs->moreAdsForGoogle.Enabled() || _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::MoreInters);
    // Buy noted _starsLevel before the purchase, so equal values mean that the park's own star
    // level didn't rise with it.
    if (hasAdBreak && _starsLevel == _needs->levelStats.StarsLevel.Get()) // a new zone is news enough
        _needs->mInterstitials.ShowInterstitialWithDelay("station_upgraded_star", 1);
}

void UIBuildingUpgradeWindow::ShowBonusPopup(CanvasGroup& popup, double delay) {
    popup.Owner().SetActive(true);
    // Without this, the fade-out of an earlier showing could switch the popup off in the middle of
    // the new one.
    Moving().Kill(popup);
    popup._alpha = 0;
    FadeTo(Moving(), popup, 1, 0.24).With(Ease::OutSine).After(delay);
    // The delay moves both fades: with 0.07 it fades in from 0.07 to 0.31 seconds and out from
    // 2.07 to 2.31, and is switched off then.
    FadeTo(Moving(), popup, 0, 0.24).With(Ease::InSine).After(delay + 2).Then([&popup] {
        popup.Owner().SetActive(false);
    });
}

void UIBuildingUpgradeWindow::OnClosed() {
    UIBuildingWindow::OnClosed();
    _upgradeButton->OnClosed();
    // The exchange stands first so that the flag is cleared at each closing, whatever the config
    // says. A ResetBoughtFlag before closing therefore prevents this ad break.
    if (std::exchange(_boughtAnything, false) && _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::MuchMoreInters))
        _needs->mInterstitials.ShowInterstitialWithDelay("upgrade_window_closed_bought", 0);
}
