/*
 * Keeps one quest row and its two counters in step with the next open quest. Loading the quests or
 * completing one rebuilds the row through UpdateQuestView, which also subscribes to the upgrade
 * levels of the stations that the quest asks for. A change of such a level rewrites the progress
 * text alone.
 */
#include "candyshop/window/CandyShopOnScreenQuestView.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>

#include "candyshop/quests/CandyShopQuestZoom.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "candyshop/window/CandyShopQuestView.h"
#include "config/LevelConfig.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<CandyShopOnScreenQuestView> candyShopOnScreenQuestViewKind;

void CandyShopOnScreenQuestView::Wake() {
    CandyShopQuests& quests = _needs->candyShopQuests;
    _lifetime.Add(quests.IsLoaded().Subscribe([this](bool) { UpdateQuestView(); }));
    _lifetime.Add(quests.QuestCompleted.Subscribe([this](const CandyShopQuestBase&) { UpdateQuestView(); }));
    _lifetime.Add(_questView->ZoomClicked.Subscribe([this](CandyShopQuestView*) { OnTapped(); }));
}

void CandyShopOnScreenQuestView::UpdateQuestView() {
    // Ends the level subscriptions of the quest shown before, whose callbacks would go on writing
    // its progress over that of the new one.
    _shown.Clear();
    const CandyShopQuestBase* next = _needs->candyShopQuests.NextOpen();
    Owner().SetActive(next);
    if (!next) return;
    _questView->Init(*next, false, true, true);
    _rewardAmount->SetText(fmt::format("{}/{}", _needs->candyShopQuests.CompletedAmount(),
                                       _needs->candyShopQuests.CurrentQuests().size()));
    for (const StationType type : next->AskedStations(_needs->levelConfig._stationSequence))
        _shown.Add(
            _needs->levelStats.Station(type).UpgradedLevelNumber.Subscribe([this, next](int) { ShowProgress(*next); }));
}

// Levels of a station, or stations of the park.
void CandyShopOnScreenQuestView::ShowProgress(const CandyShopQuestBase& quest) const {
    // With one station asked, its level counts, capped at the asked one: level 60 of 50 reads
    // "50/50". With several, those that have reached the level count: three asked for level 10 and
    // now at 12, 10 and 4 read "2/3".
    const StationSequence asked = quest.AskedStations(_needs->levelConfig._stationSequence);
    const auto level = [this](StationType type) { return _needs->levelStats.Station(type).UpgradedLevelNumber.Get(); };
    const bool isOne = asked.size() == 1;
    const auto all = isOne ? quest.AskedLevel() : static_cast<int>(asked.size());
    const auto done = isOne ? std::min(level(asked.front()), all)
                            : static_cast<int>(std::ranges::count_if(
                                  asked, [&](StationType type) { return level(type) >= quest.AskedLevel(); }));
    _progress->SetText(fmt::format("{}/{}", done, all));
}

void CandyShopOnScreenQuestView::OnTapped() const {
    // When there is nothing to zoom to, the row itself is the tip's owner and supplies its text.
    if (!_needs->candyShopQuestZoom.ZoomToQuest(_questView->Quest()))
        Owner().FindAbove<TipController>()->ShowTip(*_questView, true, TipDirection::Down);
}
