/*
 * Fills a scrolling list from a pool with the first uncompleted upgrades, up to a limit, and keeps
 * it in step as they are bought. Opening creates and arranges the records, sets the praise, fits
 * the body to both and fills what is left. A purchase comes back through the record's callback,
 * which closes the gap, brings in the next upgrade and renews the layout. Closing frees the
 * records before listeners, thanks and ads get their turn. _records keeps the order of the
 * uncompleted list, which the larger first row and the places of new records rely on.
 */
#include "economy/upgrades/LevelUpgradeScreen.h"

#include <algorithm>
#include <cmath>

#include "config/LevelConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeThanks.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/elements/UIArrow.h"

static const ContentKind<LevelUpgradeScreen> levelUpgradeScreenKind;

const std::vector<BaseLevelUpgrade*>& LevelUpgradeScreen::UncompletedUpgrades() const {
    return _needs->mLevelUpgrades.LevelUpgradeSaveLoader().UncompletedUpgrades;
}

std::span<BaseLevelUpgrade* const> LevelUpgradeScreen::DisplayedUpgrades() const {
    const std::span<BaseLevelUpgrade* const> upgrades = UncompletedUpgrades();
    return upgrades.first(std::min(upgrades.size(), static_cast<std::size_t>(_maxLoadedRecordCount)));
}

void LevelUpgradeScreen::OnOpened() {
    Window::OnOpened();
    SetExitLocked(false);
    for (const BaseLevelUpgrade* upgrade : DisplayedUpgrades()) CreateRecord(*upgrade);
    ArrangeRecords();
    // Praise settles the label's height, which FitBody measures; FitBody changes the room that
    // UpdateList then lays out again. That is why the records are arranged twice.
    Praise();
    FitBody();
    UpdateList();
    _scrollRect->Stop();
    _scrollRect->SetNormalizedPosition(1);
    if (_needs->gameStats.LevelNumber() == 0 && !_needs->mLevelUpgrades.LevelUpgradeSaveLoader().AnyBought())
        BeginFirstLesson();
}

void LevelUpgradeScreen::FadeIn() {
    Owner().Find<UIPopupAnimator>()->PlayOpenAnimation().Then([this] { AnimationEnded.Raise(); }).On(*this);
}

void LevelUpgradeScreen::BeginFirstLesson() {
    // Also guards GiveMoneyForFirst, which takes the front of the uncompleted list without
    // checking that there is one.
    if (_records.empty()) return;
    const LevelUpgradeRecord& first = *_records.front();
    if (!_arrow) {
        _arrow = &_needs->mPool.Get(_arrowTemplate, {.parent = &first.ArrowParent(), .localPosition = Vec3(0)});
        _closeButtonRect->Owner().SetActive(false);
        _backButton->SetInteractable(false);
    }
    _needs->mLevelUpgrades.GiveMoneyForFirst();
    _scrollRect->SetEnabled(false);
}

void LevelUpgradeScreen::HideTutorialArrow() {
    if (!_arrow) return;
    _closeButtonRect->Owner().SetActive(true);
    // Takes the arrow out of the record, which would otherwise carry it off when it leaves or
    // returns to the pool.
    _arrow->Owner().SetParent(*_closeButtonArrowParent, false);
    _arrow->Owner().Find<Rect>()->SetAnchoredPosition({0, 0});
    _scrollRect->SetEnabled(true);
}

void LevelUpgradeScreen::SetExitLocked(bool isLocked) {
    _isExitLocked = isLocked;
    _closeButtonRect->Owner().SetActive(!isLocked);
}

void LevelUpgradeScreen::CloseByButton() {
    if (_isExitLocked) return;
    // While the arrow is still at a record, this doesn't match and the window stays open. After a
    // purchase it hangs at the cross, and the press that closes the window also ends the lesson.
    if (_arrow && _arrow->Owner().Parent() == _closeButtonArrowParent.Get()) {
        _arrow->ReturnToPool();
        _arrow = nullptr;
        _backButton->SetInteractable(true);
    }
    if (!_arrow) CloseByFade();
}

void LevelUpgradeScreen::CreateRecord(const BaseLevelUpgrade& upgrade) {
    LevelUpgradeRecord& record = _needs->mPool.Get(_record, {.parent = &_contentTf->Owner(), .localScale = Vec3(1)});
    record.Owner().SetPlaceAmongSiblings(_contentTf->Owner().Children().size() - 1);
    record.OnOpened(upgrade, [this, &record] { OnRecordBought(record); });
    _records.push_back(&record);
}

void LevelUpgradeScreen::FreeRecord(LevelUpgradeRecord& record) {
    record.OnClosed();
    record.ReturnToPool();
    std::erase(_records, &record);
}

void LevelUpgradeScreen::TransformTo(LevelUpgradeScreenMode mode) {
    _mode = mode;
    Praise();
    FitBody();
    FillRest();
}

void LevelUpgradeScreen::FitBody() const {
    const float below = _mode == LevelUpgradeScreenMode::Short ? _spaceBelowWhenShort : 0;
    // Undoes what an earlier call trimmed, so that the height below is measured in full.
    LeaveRoom(0, below);
    const float seen = _scrollRect->Owner().Find<Rect>()->Size().y, list = HeightOfList();
    if (list > seen) return LeaveRoom(0, below + HeightOfCutRecord(seen));
    static constexpr float AroundPraise = 120; // units
    // A view of 1000 with a list of 300 and a label of 400 has 180 to spare: 90 go above and 90
    // below.
    const float spare = std::max(0.f, seen - list - _maxUpgradeLabel->Find<Rect>()->Size().y - AroundPraise);
    LeaveRoom(spare / 2, below + spare / 2);
}

// By its anchors: its place and size belong to how it comes and goes.
void LevelUpgradeScreen::LeaveRoom(float above, float below) const {
    const float height = Owner().Find<Rect>()->Size().y;
    Anchors anchors = _body->GetAnchors();
    anchors.high.y = 1 - above / height;
    anchors.low.y = below / height;
    _body->SetAnchors(anchors);
}

float LevelUpgradeScreen::HeightOfList() const {
    return _records.empty() ? 0 : _contentTf->Owner().Find<Rect>()->Size().y;
}

// So much of the last record shows that it is known for one, and that the list goes on.
float LevelUpgradeScreen::HeightOfCutRecord(float seen) const {
    static constexpr float Least = 106, Most = 146; // units below the last whole record
    const auto heightOf = [gap = _contentTf->_gap.y](const LevelUpgradeRecord* record) {
        return record->Owner().Find<Rect>()->Size().y + gap;
    };
    // The first record is taken off by itself because it may be large, while the others are
    // reckoned by the last one's height. One gap is added back, since heightOf counts a gap for
    // every record and there is one fewer between them.
    const float belowFirst = seen - _contentTf->_padding.w + _contentTf->_gap.y - heightOf(_records.front());
    if (belowFirst <= 0) return 0;
    const float height = heightOf(_records.back()), rest = std::fmod(belowFirst, height);
    // With records 300 high, a rest of 50 is too little: 204 are cut off, so that one whole record
    // fewer fits and 146 of the next show. A rest of 200 loses 54, and one of 120 stays.
    return rest < Least ? rest + height - Most : std::max(0.f, rest - Most);
}

void LevelUpgradeScreen::OnRecordBought(LevelUpgradeRecord& record) {
    RecordBought.Raise(&record.BuyButton().Owner());
    _bought.push_back(record.BaseLevelUpgrade);
    _needs->mVibration.PlayVibro(VibroEvent::LevelUpgradePurchase, true);
    _needs->mAudio.PlaySound(AudioEvent::LevelUpgradePurchase);
    HideTutorialArrow();
    const auto place = static_cast<std::size_t>(std::ranges::find(_records, &record) - _records.begin());
    std::erase(_records, &record);
    record.Leave(_scrollRect->Owner());
    std::vector<float> stood; // the lower edges of those behind it
    for (const LevelUpgradeRecord* it : std::span(_records).subspan(place)) stood.push_back(it->LowerEdge());
    const auto most = static_cast<std::size_t>(_maxLoadedRecordCount);
    // Counts on the bought upgrade being out of the uncompleted list already. With a limit of 30
    // and 39 left, index 29 is the one that wasn't shown before.
    if (UncompletedUpgrades().size() >= most) CreateRecord(*UncompletedUpgrades()[most - 1]);
    UpdateList();
    // Starts at 1, as the record now at the bought one's place moves in by TakePlaceOfBought. A
    // newly created record has no old edge and so isn't in stood.
    for (std::size_t i = 1; i < stood.size(); ++i) _records[place + i]->CloseUpFrom(stood[i]);
    if (place < _records.size()) _records[place]->TakePlaceOfBought();
}

// The cheapest ones are larger: the whole upper row, which is one record on a phone.
void LevelUpgradeScreen::ArrangeRecords() {
    if (!_records.empty()) {
        const float room = _contentTf->Owner().Find<Rect>()->Size().x;
        // A room of 1000 and records 480 wide give 2 in the row.
        const auto inRow = static_cast<std::size_t>(room / _records.front()->Owner().Find<Rect>()->Size().x);
        for (std::size_t i = 0; i < _records.size(); ++i) _records[i]->SetLarge(i < inRow);
    }
    _contentTf->Rebuild();
}

void LevelUpgradeScreen::UpdateList() {
    ArrangeRecords();
    Praise();
    FillRest();
}

void LevelUpgradeScreen::Praise() const {
    for (const Ref<Object>& picture : _whenFewAreLeft) picture->SetActive(!_records.empty());
    for (const Ref<Object>& picture : _whenAllAreBought) picture->SetActive(_records.empty());
    _praise->SetTerm(_records.empty() ? "AllUpgradesBought" : "FewUpgradesLeft");
    _whatIsLeft->SetTerm(CanBuildingsGrow() ? "NextParkHasNewOnes" : "AllIsAtTheTop");
    static constexpr float Friends = 640; // units
    // Back to full height, because FillRest takes what is missing off the current one and would
    // shrink it further with repeated calls.
    _friends->SetHeight(Friends);
    _maxUpgradeLabel->Find<LayoutGroup>()->Rebuild();
}

void LevelUpgradeScreen::FillRest() const {
    static constexpr float AroundFriends = 80; // units
    _restOfList->SetHeight(_scrollRect->Owner().Find<Rect>()->Size().y - HeightOfList());
    const float missing = _maxUpgradeLabel->Find<Rect>()->Size().y - _restOfList->Size().y;
    // A list longer than the view makes the rest negative, so the label stays hidden.
    _maxUpgradeLabel->SetActive(_records.empty() || missing <= 0);
    if (!_records.empty() || missing + AroundFriends <= 0) return;
    // With 1000 free and a label of 1100, missing is 100 and the picture goes from 640 to 460,
    // which leaves 80 free.
    _friends->SetHeight(_friends->Size().y - missing - AroundFriends);
    _maxUpgradeLabel->Find<LayoutGroup>()->Rebuild();
}

bool LevelUpgradeScreen::CanBuildingsGrow() const {
    return std::ranges::any_of(_needs->levelConfig._stationSequence, [&stats = _needs->levelStats](StationType type) {
        return stats.Station(type).UpgradedLevelNumber.Get() < stats.BuildingMaxLevel.Get();
    });
}

void LevelUpgradeScreen::OnClosed() {
    Window::OnClosed();
    HideTutorialArrow();
    while (!_records.empty()) FreeRecord(*_records.back());
    LateClosed.Raise();
    const auto bought = std::exchange(_bought, {});
    if (!bought.empty()) _needs->upgradeThanks.ThankFor(bought);
    if (!bought.empty() && _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::MuchMoreInters))
        _needs->mInterstitials.ShowInterstitialWithDelay("level_upgrade_closed_bought", 0);
    if (!_needs->prefsManager.HasKey(PrefKeys::IsLevelUpScreenClosed))
        _needs->prefsManager.SetInt(PrefKeys::IsLevelUpScreenClosed, 1);
}
