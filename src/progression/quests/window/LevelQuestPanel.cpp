/*
 * Fills a pooled card from a quest and keeps it up to date until it goes back to the pool. Show
 * sets texts, reward icons and progress, and subscribes to the quest and the button;
 * OnReturnToPool ends those subscriptions and gives the icons back. The two belong in pairs, or
 * subscriptions and icons of an earlier quest would pile up.
 */
#include "progression/quests/window/LevelQuestPanel.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <cmath>

#include "core/pool/MPool.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "outfits/items/OutfitsConfig.h"
#include "progression/quests/Quest.h"
#include "progression/quests/window/LevelQuestPanelButton.h"
#include "rewards/GemPromise.h"
#include "rewards/SimpleRewardIcon.h"
#include "rewards/boosters/BoosterReward.h"
#include "rewards/outfits/OutfitReward.h"

static const ContentKind<LevelQuestPanel> levelQuestPanelKind;

void LevelQuestPanel::Show(const Quest& quest, Reaction onButton) {
    _questIcon->SetModel(quest.Icon());
    _description->SetText(quest.Description());
    _shown.Add(_needs->gemPromise.Follow(
        quest.Reward(),
        [this](const std::string& reward) {
            for (Label* label : _rewardLabels) label->SetText(reward);
        },
        _isOfChallenge ? &Reward::ChallengeDescription : &Reward::Description));
    if (_rewardName) {
        const auto* booster = dynamic_cast<const BoosterReward*>(&quest.Reward());
        // Set both ways, since a reused card may still show the name of an earlier booster.
        _rewardName->Owner().SetActive(booster != nullptr);
        if (booster) _rewardName->SetTerm(booster->Preview());
    }
    const auto* clothes = dynamic_cast<const OutfitReward*>(&quest.Reward());
    for (const Rect* place : _rewardIcons) {
        auto& icon = SimpleRewardIcon::Get(quest.Reward(), _needs->mPool, _needs->templates, place->Owner());
        icon.MainRect().SetSize(place->Size());
        // For an outfit, the picture of the very item replaces the one the icon came with.
        if (clothes)
            icon.Owner().Find<Image>()->SetModel(
                _needs->outfitsConfig.GetItem(clothes->_config.Set, clothes->_config.BodyPart).Icon.name);
        _rewards.push_back(&icon);
    }
    UpdateProgress(quest);
    // Must precede SwitchTo, which reads it.
    _leadsOn = quest.Way() != QuestWay::None;
    SwitchTo(quest.IsCompleted() ? LevelQuestPanelState::Completed : LevelQuestPanelState::Uncompleted);
    _shown.Add(quest.Updated.Subscribe([this](const Quest* it) { UpdateProgress(*it); }));
    _shown.Add(quest.Completed.Subscribe([this](const Quest*) { SwitchTo(LevelQuestPanelState::Completed); }));
    _shown.Add(_button->Clicked.Subscribe(std::move(onButton)));
}

void LevelQuestPanel::UpdateProgress(const Quest& quest) {
    _bar->_fill = quest.Progress().Share();
    _barLabel->SetText(quest.Progress().Text());
}

void LevelQuestPanel::SwitchTo(LevelQuestPanelState state) {
    _state = state;
    // A quest without a way gets the None look on its button, but _state stays Uncompleted, so
    // State() and the bar colours still follow the quest.
    _button->SwitchTo(state == LevelQuestPanelState::Uncompleted && !_leadsOn ? LevelQuestPanelState::None : state);
    // at throws for a state without colours.
    const LevelQuestBarColors& colors = _stateColors.at(state);
    _bar->_color = colors.Bar;
    _barLabel->_rim = colors.Rim;
}

void LevelQuestPanel::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _shown.Clear();
    // exchange empties the list first, so a second return finds no icons to give back.
    for (SimpleRewardIcon* icon : std::exchange(_rewards, {})) icon->ReturnToPool();
}
