/*
 * Runs the track: one page of steps at a time, and the button that turns saved ice cream into
 * progress. OnOpened picks the page and ties the widgets to the event's progress; ShowPage hands
 * the steps to reused records and the fixed last one. A conversion sends off a flight, whose OnAdd
 * raises the UI amounts, and these bring Refresh and the bar up to date. So the real level and the
 * shown one can differ while something flies. OnOpened fills _opened and OnClosed empties it, so
 * the two calls belong in pairs.
 */
#include "events/icecream/track/HEScreenPage.h"

#include <algorithm>

#include "core/audio/MAudio.h"
#include "core/texts/Texts.h"
#include "economy/buying/HoldableBuyButton.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollFocus.h"
#include "engine/widgets/ScrollView.h"
#include "engine/world/Screen.h"
#include "events/icecream/MHybridEvent.h"
#include "park/levels/MGame.h"
#include "rewards/CurrencyFlyAnimation.h"
#include "ui/base/BaseUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<HEScreenPage> heScreenPageKind;

// Adds up the sizes of the pages before this one. With pages of 5, 4 and 6 steps, page 2 begins at
// step 9.
int HEScreenPage::FirstStep(int page) const {
    int first = 0;
    for (int i = 0; i < page; ++i)
        first += static_cast<int>(_needs->mHybridEvent.Config()._pageConfigs[static_cast<std::size_t>(i)].size());
    return first;
}

// Goes on while the step lies at or past the start of the next page, and stops at the last one.
// With pages of 5, 4 and 6 steps, step 8 gives page 1 and step 9 page 2; step 15, past the end,
// still gives 2.
int HEScreenPage::PageOf(int step) const {
    const int last = static_cast<int>(_needs->mHybridEvent.Config()._pageConfigs.size()) - 1;
    int page = 0;
    while (page < last && step >= FirstStep(page + 1)) ++page;
    return page;
}

void HEScreenPage::OnOpened() {
    HybridEventProgress& progress = _needs->mHybridEvent.Progress();
    // ShowPage returns early for the page it already has, so a reopened window needs this to be
    // filled anew.
    _page = -1;
    ShowPage(PageOf(progress.LastCompletedStepIndex().Get() + 1));
    _convertButton->OnOpened(0, [this] { return Convert(); });
    _opened.Add(_convertButton->Button().Clicked.Subscribe([this] {
        // With something saved the press is a conversion, and there is nothing to explain.
        if (_needs->mHybridEvent.Progress().SavedAmount().Get() > 0) return;
        Say(_needs->mGame.LevelCompleted.Get() ? "IceCreamNeedsNextPark" : "IceCreamEmpty");
    }));
    _opened.Add(progress.SavedAmount().Subscribe([this](int amount) {
        _convertButtonLabel->SetText(fmt::format("{}/{}", amount, _needs->mHybridEvent.Config()._amountPerConversion));
        _convertButton->Owner().Find<Panel>()->_tone = amount > 0 ? Tone::Green : Tone::Grey; // still says why
    }));
    _opened.Add(progress.ConvertedAmountUI().Subscribe([this](int) { Refresh(); }));
    _opened.Add(progress.EventLevel().SubscribeChanges([this](int) { Refresh(); }));
    _opened.Add(_needs->screen.Size.SubscribeChanges([this](Vec2) { ScrollToCurrent(); }));
    _opened.Add(_needs->mHybridEvent.RewardApplied.Subscribe([this](int) { Refresh(); }));
    _opened.Add(_nextPageButton->Clicked.Subscribe([this] {
        if (!_isLocked) ShowPage(_page + 1);
    }));
}

void HEScreenPage::OnClosed() {
    _opened.Clear();
    _convertButton->OnClosed();
    _currencyFlyAnimations.clear();
    // The flights dropped above raise no more UI data, so the sync comes after them.
    _needs->mHybridEvent.Progress().SyncUI();
}

void HEScreenPage::ShowPage(int page) {
    if (std::exchange(_page, page) == page) return;
    const auto& steps = _needs->mHybridEvent.Config()._pageConfigs[static_cast<std::size_t>(page)];
    const auto follow = [this](HEStepRecord& record) {
        _shown.Add(record.Refused.Subscribe([this](HEStepRecord* refused) {
            Owner().FindAbove<TipController>()->ShowTip(*refused, false, TipDirection::Up);
        }));
    };
    // Records are used again from page to page; a subscription left from the last one would ask
    // for the same tip twice.
    _shown.Clear();
    // Only grows: a page of 5 steps needs 4 records here, as _lastRecord takes the fifth. On a
    // shorter page the loop below hides the surplus.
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
    _nextPageButton->Owner().SetActive(page + 1 < std::ssize(_needs->mHybridEvent.Config()._pageConfigs));
    Refresh();
    ScrollToCurrent();
}

void HEScreenPage::SwitchLockedTo(bool isLocked) {
    _isLocked = isLocked;
    _scrollRect->SetEnabled(!isLocked);
}

// Works on the shown page only. A step before it gives the first place; one past the active
// records gives the last record.
HEStepRecord& HEScreenPage::Record(int step) const {
    const auto place = static_cast<std::size_t>(std::max(step - FirstStep(_page), 0));
    return place < _records.size() && _records[place]->Owner().IsActiveItself() ? *_records[place] : *_lastRecord;
}

// The first one that isn't taken stands in the middle, as far as the list goes. Where all are, it begins at its top.
void HEScreenPage::ScrollToCurrent() {
    // The height read below has to fit the records just switched on or off.
    _recordsParent->Owner().Find<Grid>()->Rebuild();
    const int next = _needs->mHybridEvent.Progress().LastCompletedStepIndex().Get() + 1 - FirstStep(_page);
    const bool areAllTaken = next >= std::ssize(_records);
    // The middle of the step's row, as a share of the list from its top. With 4 records and next
    // at 1 it is 1.5 / 4 = 0.375, so the focus lies at 0.625 of the height, as y is measured from
    // the bottom.
    const float above =
        areAllTaken ? 0 : (static_cast<float>(std::max(next, 0)) + 0.5f) / static_cast<float>(_records.size());
    _scrollRect->Stop();
    FocusAtPoint(*_scrollRect, {0, _recordsParent->Size().y * (1 - above)});
}

void HEScreenPage::Refresh() {
    const int level = _needs->mHybridEvent.Progress().EventLevelUI().Get();
    const bool isComplete = level == _needs->mHybridEvent.Config().MaxEventLevel();
    // Which page has the button follows the real level, while the bar follows the UI level, which
    // waits for the flights.
    const bool isHere = PageOf(_needs->mHybridEvent.Progress().EventLevel().Get()) == _page;
    for (HEStepRecord* record : _records) record->UpdateVisual();
    _lastRecord->UpdateVisual();
    _convertButton->Owner().SetActive(!isComplete && isHere);
    _elsewhere->Owner().SetActive(!isComplete && !isHere);
    _elsewhere->SetText(_needs->texts.Get("IceCreamServeAt", _needs->mHybridEvent.Progress().EventLevel().Get() + 1));
    _complete->SetActive(isComplete);
    _bar->SetActive(!isComplete);
    if (!isComplete) UpdateBar();
}

void HEScreenPage::UpdateBar() const {
    const HybridEventConfig& config = _needs->mHybridEvent.Config();
    const HybridEventProgress& progress = _needs->mHybridEvent.Progress();
    const int level = progress.EventLevelUI().Get(), required = config.Step(level)._amountToUnlock;
    // The converted amount counts from the start of the event, so what the earlier steps took is
    // subtracted. At level 2, with 42 converted, 30 needed up to step 1 and 20 for this step, it
    // shows 12/20 and fills 0.6.
    const int served = progress.ConvertedAmountUI().Get() - (level > 0 ? config.AmountToUnlockOverall(level - 1) : 0);
    _barDescription->SetText(fmt::format("{}/{}", served, required));
    _fillingBar->_fill = static_cast<float>(served) / static_cast<float>(required);
    _level->SetText(std::to_string(level));
    _nextLevel->SetText(std::to_string(level + 1));
}

bool HEScreenPage::Convert() {
    // The lock is tested first, since a successful call to the event's Convert already spends what
    // was saved.
    if ((_isLocked && !isConversionUnlocked) || !_needs->mHybridEvent.Convert()) return false;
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
    // Captures the bare pointer: a shared one, held by the flight's own signal, would keep the
    // flight alive after it leaves the list.
    flight->Finished
        .Subscribe([this, it = flight.get()] {
            std::erase_if(_currencyFlyAnimations, [it](const auto& flying) { return flying.get() == it; });
        })
        .ForGood();
    const Vec2 from = _convertButton->Owner().Find<Rect>()->MiddleOnScreen();
    flight->GetReward(1, Vec3(from, 0), 1, _rewardPrefab);
}

void HEScreenPage::Say(const char* term) {
    // Set before the tip is asked for, as Label() reads it to make the text.
    _tipTerm = term;
    Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
}

const Rect& HEScreenPage::SpawnPoint() const { return *_convertButton->Owner().Find<Rect>(); }
std::string HEScreenPage::Label() const { return _needs->texts.Get(_tipTerm); }
