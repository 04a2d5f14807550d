#include "events/icecream/track/HEScreenPage.h"

#include <algorithm>

#include "core/audio/MAudio.h"
#include "core/texts/Texts.h"
#include "economy/buying/HoldableBuyButton.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "engine/world/Touches.h"
#include "events/icecream/MHybridEvent.h"
#include "park/levels/MGame.h"
#include "rewards/CurrencyFlyAnimation.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "ui/base/MUI.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/SparkleBurst.h"
#include "ui/elements/TipController.h"

static const ContentKind<HEScreenPage> heScreenPageKind;

int HEScreenPage::FirstStep(int page) const {
    int first = 0;
    for (int i = 0; i < page; ++i)
        first += static_cast<int>(_needs->mHybridEvent.Config()._pageConfigs[static_cast<std::size_t>(i)].size());
    return first;
}

int HEScreenPage::PageOf(int step) const {
    const int last = static_cast<int>(_needs->mHybridEvent.Config()._pageConfigs.size()) - 1;
    int page = 0;
    while (page < last && step >= FirstStep(page + 1)) ++page;
    return page;
}

int HEScreenPage::FirstPageToTake() const {
    return PageOf(_needs->mHybridEvent.Progress().LastCompletedStepIndex().Get() + 1);
}

void HEScreenPage::OnOpened() {
    HybridEventProgress& progress = _needs->mHybridEvent.Progress();
    _page = -1;
    _needs->mHybridEvent.TakeWaitingBoxes(); // those of the last time are on the main screen
    ShowPage(FirstPageToTake());
    _convertButton->OnOpened(0, [this] { return Convert(); });
    _opened.Add(_convertButton->Button().PointerUp.Subscribe([this] {
        if (_needs->mHybridEvent.Progress().SavedAmount().Get() > 0) return;
        Say(_needs->mGame.LevelCompleted.Get() ? "IceCreamNeedsNextPark" : "IceCreamEmpty");
    }));
    _opened.Add(progress.SavedAmount().Subscribe([this](int amount) {
        const int atOnce = _needs->mHybridEvent.Config()._amountPerConversion;
        _convertButtonLabel->SetText(atOnce > 1 ? fmt::format("{}/{}", amount, atOnce)
                                                : _needs->texts.Get("IceCreamLeft", amount));
        _convertButton->Owner().Find<Panel>()->_tone = amount > 0 ? Tone::Green : Tone::Grey; // still says why
    }));
    _opened.Add(progress.ConvertedAmountUI().Subscribe([this](int) { Refresh(); }));
    _opened.Add(_needs->mHybridEvent.RewardApplied.Subscribe([this](int step) { OnClaimed(step); }));
    _opened.Add(_nextPageButton->Clicked.Subscribe([this] {
        const int pages = static_cast<int>(_needs->mHybridEvent.Config()._pageConfigs.size());
        if (!isLocked) ShowPage((_page + 1) % pages);
    }));
    _opened.Add(_currentPageButton->Clicked.Subscribe(
        [this] { ShowPage(PageOf(_needs->mHybridEvent.Progress().EventLevelUI().Get())); }));
}

void HEScreenPage::OnClosed() {
    _opened.Clear();
    _finger.Release();
    _opensBoxesAt = Never;
    _convertButton->OnClosed();
    _currencyFlyAnimations.clear();
    _needs->mHybridEvent.Progress().SyncUI();
}

void HEScreenPage::ShowPage(int page) {
    if (std::exchange(_page, page) == page) return;
    const auto& steps = _needs->mHybridEvent.Config()._pageConfigs[static_cast<std::size_t>(page)];
    const auto follow = [this](HEStepRecord& record) {
        _shown.Add(record.Refused.Subscribe([this](HEStepRecord* refused) { Explain(*refused); }));
        _shown.Add(record.Held.Subscribe(
            [this](bool isHeld) { isHeld ? _finger.Press(_needs->clock.UnscaledTime()) : _finger.Release(); }));
    };
    _shown.Clear();
    while (_records.size() + 1 < steps.size())
        _records.push_back(&_needs->templates.Instantiate(_stepRecordPrefab, _recordsParent->Owner()));
    for (std::size_t i = 0; i < _records.size(); ++i) {
        const bool isThere = i + 1 < steps.size();
        _records[i]->Owner().SetActive(isThere);
        if (!isThere) continue;
        _records[i]->Show(FirstStep(page) + static_cast<int>(i));
        follow(*_records[i]);
    }
    _lastRecord->Show(FirstStep(page) + static_cast<int>(steps.size()) - 1);
    follow(*_lastRecord);
    Refresh();
    ScrollToCurrent();
}

// A finger that stays down takes one after the other, wherever they stand. The first one's button goes under it, and
// can't tell when it leaves.
void HEScreenPage::Update() {
    if (std::ranges::count(_needs->touches.Now(), TouchPhase::Up, &Touch::phase) > 0) _finger.Release();
    if (_needs->clock.UnscaledTime() >= _opensBoxesAt) OpenBoxes();
    if (!_finger.Taps(_needs->clock.UnscaledTime())) return;
    Record(_needs->mHybridEvent.Progress().LastCompletedStepIndex().Get() + 1).Take();
}

// What has to be taken before it may stand on another page.
void HEScreenPage::Explain(const HEStepRecord& refused) {
    const bool isReached =
        _needs->mHybridEvent.Progress().GetStepState(refused.Step()) == HybridEventStepRecordState::Available;
    if (const int first = FirstPageToTake(); isReached && first != _page && !isLocked) return ShowPage(first);
    if (isReached) return BringNextTo(refused); // its button names the one to take first
    Owner().FindAbove<TipController>()->ShowTip(refused, false, TipDirection::Up);
}

HEStepRecord& HEScreenPage::Record(int step) const {
    const auto place = static_cast<std::size_t>(std::max(step - FirstStep(_page), 0));
    return place < _records.size() && _records[place]->Owner().IsActiveItself() ? *_records[place] : *_lastRecord;
}

// Where the screen is wide, four stand side by side: a page in two rows.
void HEScreenPage::Arrange() const {
    static constexpr float Widest = 1098, Least = 880, Four = 4; // units
    Grid& grid = *_recordsParent->Owner().Find<Grid>();
    const float quarter = (_recordsParent->Size().x + grid._gap.x) / Four - grid._gap.x;
    grid._cell.x = quarter < Least ? Widest : std::min(quarter, Widest);
    grid.Rebuild();
}

// The first one that isn't taken stands in the middle, as far as the list goes.
void HEScreenPage::ScrollToCurrent() {
    Arrange();
    const float view = _scrollRect->Owner().Find<Rect>()->Size().y, content = _recordsParent->Size().y;
    const int next = _needs->mHybridEvent.Progress().LastCompletedStepIndex().Get() + 1 - FirstStep(_page);
    const float place = content * (static_cast<float>(std::max(next, 0)) + 0.5f) / static_cast<float>(_records.size());
    const float range = content - view;
    _scrollRect->Stop();
    _scrollRect->SetNormalizedPosition(range <= 0 ? 1 : 1 - std::clamp((place - view / 2) / range, 0.f, 1.f));
}

// Under the finger that was there, as far as the list goes.
void HEScreenPage::BringNextTo(const HEStepRecord& place) {
    const HEStepRecord& next = Record(_needs->mHybridEvent.Progress().LastCompletedStepIndex().Get() + 1);
    if (&next == _lastRecord.Get() || &place == _lastRecord.Get()) return ScrollToCurrent();
    const auto height = [](const HEStepRecord& record) { return record.Owner().Find<Rect>()->AnchoredPosition().y; };
    const float range = _recordsParent->Size().y - _scrollRect->Owner().Find<Rect>()->Size().y;
    if (range <= 0) return;
    const float up = (height(place) - height(next)) / range;
    _scrollRect->Stop();
    _scrollRect->SetNormalizedPosition(std::clamp(_scrollRect->NormalizedPosition() - up, 0.f, 1.f));
}

void HEScreenPage::Refresh() {
    const int level = _needs->mHybridEvent.Progress().EventLevelUI().Get();
    const bool isComplete = level == _needs->mHybridEvent.Config().MaxEventLevel();
    const bool isHere = PageOf(level) == _page || FirstPageToTake() == _page; // who serves may stay and collect
    for (HEStepRecord* record : _records) record->UpdateVisual();
    _lastRecord->UpdateVisual();
    _convertButton->Owner().SetActive(!isComplete && isHere);
    _currentPageButton->Owner().SetActive(!isComplete && !isHere);
    _complete->SetActive(isComplete);
    _bar->SetActive(!isComplete);
    if (!isComplete) UpdateBar();
}

void HEScreenPage::UpdateBar() const {
    const HybridEventConfig& config = _needs->mHybridEvent.Config();
    const HybridEventProgress& progress = _needs->mHybridEvent.Progress();
    const int level = progress.EventLevelUI().Get(), required = config.Step(level)._amountToUnlock;
    const int served = progress.ConvertedAmountUI().Get() - (level > 0 ? config.AmountToUnlockOverall(level - 1) : 0);
    _barDescription->SetText(fmt::format("{}/{}", served, required));
    _fillingBar->_fill = static_cast<float>(served) / static_cast<float>(required);
    _here->SetText(std::to_string(level));
    _next->SetText(std::to_string(level + 1));
}

bool HEScreenPage::Convert() {
    if ((isLocked && !isConversionUnlocked) || !_needs->mHybridEvent.Convert()) return false;
    _needs->mAudio.PlaySound(AudioEvent::BuildingUpgradeClick);
    PlayFlyAnimation();
    return true;
}

void HEScreenPage::PlayFlyAnimation() {
    const auto flight = std::make_shared<CurrencyFlyAnimation>(
        FlightNeeds{_needs->mPool, _needs->mAudio, _needs->mVibration, _needs->baseUI, _needs->tweens, _needs->random},
        *_barDescription->Owner().Find<Rect>(), AcceleratedFlight);
    _currencyFlyAnimations.push_back(flight);
    flight->OnAdd.Subscribe([this](double) { _needs->mHybridEvent.Progress().IncreaseUIData(1); }).ForGood();
    flight->Finished
        .Subscribe([this, it = flight.get()] {
            std::erase_if(_currencyFlyAnimations, [it](const auto& flying) { return flying.get() == it; });
        })
        .ForGood();
    const Vec2 from = _convertButton->Owner().Find<Rect>()->MiddleOnScreen();
    flight->GetReward(1, Vec3(from, 0), 1, _rewardPrefab);
}

void HEScreenPage::Say(const char* term) {
    _tip = term;
    Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
}

// Once the player has seen what was in the box.
void HEScreenPage::CelebrateLater() {
    _opened.Add(_needs->mUI.GetWindow<LootBoxScreen>().Closed1.SubscribeOnce([this] {
        _confetti->Play();
        _needs->mAudio.PlaySound(AudioEvent::ChallengeEventCompleted);
        Say("IceCreamAllTaken");
    }));
}

void HEScreenPage::OnClaimed(int step) {
    if (step + 1 == _needs->mHybridEvent.Config().FreeSteps()) CelebrateLater();
    Refresh();
    if (const int page = FirstPageToTake(); page != _page)
        ShowPage(page);
    else
        BringNextTo(Record(step));
    static constexpr double NextOne = 2; // seconds until nobody seems to take it now
    _opensBoxesAt = _needs->clock.UnscaledTime() + NextOne;
    if (!_needs->mHybridEvent.CanClaim()) OpenBoxes();
}

// Those that came with what was just taken.
void HEScreenPage::OpenBoxes() {
    _opensBoxesAt = Never;
    const int amount = _needs->mHybridEvent.TakeWaitingBoxes();
    if (amount == 0) return;
    LootBoxOpener& opener = _needs->lootBoxOpener;
    opener.AddBoxesToQueue(amount);
    if (!opener.IsBusy.Get()) opener.TryOpenLeft(); // else they follow the last one's
}

const Rect& HEScreenPage::SpawnPoint() const { return *_convertButton->Owner().Find<Rect>(); }
std::string HEScreenPage::Label() const { return _needs->texts.Get(_tip); }
