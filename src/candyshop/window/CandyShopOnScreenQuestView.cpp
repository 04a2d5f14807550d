#include "candyshop/window/CandyShopOnScreenQuestView.h"

#include <spdlog/fmt/fmt.h>

#include "candyshop/quests/CandyShopQuestZoom.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "candyshop/window/CandyShopQuestView.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<CandyShopOnScreenQuestView> candyShopOnScreenQuestViewKind;

void CandyShopOnScreenQuestView::Wake() {
    CandyShopQuests& quests = _needs->candyShopQuests;
    _lifetime.Add(quests.IsLoaded().Subscribe([this](bool) { UpdateQuestView(); }));
    _lifetime.Add(quests.QuestCompleted.Subscribe([this](const CandyShopQuestBase&) { UpdateQuestView(); }));
    _lifetime.Add(_questView->ZoomClicked.Subscribe([this](CandyShopQuestView*) { ZoomToQuest(); }));
}

void CandyShopOnScreenQuestView::UpdateQuestView() const {
    const CandyShopQuestBase* next = _needs->candyShopQuests.NextOpen();
    Owner().SetActive(next);
    if (!next) return;
    _questView->Init(*next, false, true);
    _rewardAmount->SetText(fmt::format("{}/{}", _needs->candyShopQuests.CompletedAmount(),
                                       _needs->candyShopQuests.CurrentQuests().size()));
}

void CandyShopOnScreenQuestView::ZoomToQuest() const {
    if (!_needs->candyShopQuestZoom.ZoomToQuest(_questView->Quest()))
        Owner().FindAbove<TipController>()->ShowTip(*_questView, true, TipDirection::Down);
}
