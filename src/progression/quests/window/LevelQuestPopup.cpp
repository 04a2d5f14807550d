/*
 * Fills the window of the park's quests: its picture, the count of rewarded quests out of the
 * total, and the room that the cards need. Opening sets all of it from the quest model at once,
 * then two subscriptions keep it in step while rewards are taken or the reward track changes. The
 * cards themselves belong to the content controller, from which only the spacing is read here.
 */
#include "progression/quests/window/LevelQuestPopup.h"

#include <spdlog/fmt/fmt.h>

#include <cmath>

#include "config/LevelConfig.h"
#include "economy/gems/GemsUI.h"
#include "economy/money/MoneyUI.h"
#include "economy/tickets/TicketsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "progression/quests/MLevelQuest.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "progression/quests/window/LevelQuestContentController.h"

static const ContentKind<LevelQuestPopup> levelQuestPopupKind;

Rect* LevelQuestPopup::MoneyTarget() { return &_moneyUI->MoneyParentRect(); }
Rect* LevelQuestPopup::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
Rect* LevelQuestPopup::TicketsTarget() { return _ticketsUI->Icon().Owner().Find<Rect>(); }

bool LevelQuestPopup::HasMore() const {
    const MLevelQuest& quests = _needs->mLevelQuest;
    const int left = static_cast<int>(quests.CurrentQuests().size()) - quests.GotRewardQuestAmount().Get();
    // With 10 quests and 7 rewarded, 3 are left, so the notice is due only if ShownAtOnce is below
    // 3.
    return left > static_cast<int>(MLevelQuest::ShownAtOnce);
}

void LevelQuestPopup::OnOpened() {
    Window::OnOpened();
    _levelIcon->SetModel(_needs->levelConfig._levelSprite.name);
    // A fade left from the last opening would overwrite the alpha that is set next.
    Moving().Kill(*_moreQuests);
    _moreQuests->_alpha = HasMore() ? 1 : 0;
    UpdateCount();
    _openedDisposable.Add(_needs->levelQuestReward.CurrentDataUpdated().Subscribe([this] { UpdateCount(); }));
    _openedDisposable.Add(_needs->mLevelQuest.GotRewardQuestAmount().SubscribeChanges([this](int) {
        UpdateCount();
        // UpdateCount has already taken the notice's height away, so the area shrinks at once
        // while the notice still fades.
        if (!HasMore()) FadeTo(Moving(), *_moreQuests, 0, 0.4);
    }));
}

void LevelQuestPopup::FadeIn() {
    Window::FadeIn();
    FadeTo(Moving(), *_glow, 1, 0.4).From(0).After(0.22); // with the park
}

void LevelQuestPopup::UpdateCount() const {
    const MLevelQuest& quests = _needs->mLevelQuest;
    _progressLabel->SetText(fmt::format("{}/{}", quests.GotRewardQuestAmount().Get(), quests.CurrentQuests().size()));
    _ofLastPark->SetActive(!_needs->levelQuestReward.IsCurrentRewards());
    const auto cards = static_cast<float>(quests.ShownQuests().size());
    // The spacing may be negative, as cards go downwards: 3 cards at -200 with a notice of 60 make
    // 660.
    _cardsRect->SetHeight(cards * std::abs(_contentController->_spacingY) + (HasMore() ? _moreQuestsHeight : 0));
}
