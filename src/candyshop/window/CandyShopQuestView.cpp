/*
 * Fills a quest's row with its text, a picture and a pooled slot for each thing it pays. Init may
 * be called again on the same row, as it first clears what the last call left, and the return to
 * the pool clears it likewise. The order in which ShowRewards adds the slots is relied on by the
 * reward animation, which finds them by index.
 */
#include "candyshop/window/CandyShopQuestView.h"

#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/window/CandyShopRewardSlot.h"
#include "config/GameConfig.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/levels/RunningLevel.h"
#include "ui/base/MUI.h"

static const ContentKind<CandyShopQuestView> candyShopQuestViewKind;

void CandyShopQuestView::Init(const CandyShopQuestBase& quest, bool completed, bool allowClicking, bool canZoom) {
    Clear();
    _quest = &quest;
    const StationSequence& sequence = _needs->gameConfig._eventConfig._stationSequence;
    _description->SetText(_isShort ? quest.ShortDescription(_needs->texts, sequence)
                                   : quest.Description(_needs->texts, sequence));
    const StationSequence asked = quest.AskedStations(sequence);
    static constexpr const char* WholeBay = "models/islands/SweetBay";
    // One asked station is shown by its own picture, any other number by the whole bay.
    _questIcon->SetModel(asked.size() == 1 ? _needs->runningLevel.PictureOf(asked.front(), 0) : WholeBay);
    _completedView->SetActive(completed);
    _zoomButton->SetInteractable(canZoom);
    // Ended by Clear, so that a row filled twice does not raise the signal twice for one tap.
    if (canZoom) _shown.Add(_zoomButton->Clicked.Subscribe([this] { ZoomClicked.Raise(this); }));
    if (!completed) ShowRewards(allowClicking);
    // The text gets what the slots leave: of 500 units, two slots of 80 each leave 340. A
    // completed quest has no slots, so its text keeps the full width.
    float width = _maxSize;
    for (const CandyShopRewardSlot* slot : _slots) width -= slot->Owner().Find<Rect>()->Size().x;
    _description->Owner().Find<Rect>()->SetWidth(width);
}

void CandyShopQuestView::ShowRewards(bool allowClicking) {
    for (const auto& reward : _quest->_lootRewards) AddSlot().Show(*reward, allowClicking);
    if (_quest->_miniGameRewards > 0) {
        CandyShopRewardSlot& tokens = AddSlot();
        tokens.Show("Token", "x" + std::to_string(_quest->_miniGameRewards));
        // Has to come after Show, which clears the slot and with it the click handler and the
        // button.
        if (allowClicking)
            tokens.ExplainBy([this] { _needs->mUI.GetWindow<CandyMachineTutorialPopup>().OpenToRead(); });
    }
    if (_quest->_achievementReward != AchievementTier::None) AddSlot().Show(MedalOf(_quest->_achievementReward), "");
}

CandyShopRewardSlot& CandyShopQuestView::AddSlot() {
    auto& slot = _needs->mPool.Get(_rewardSlot, {.parent = &_rewards->Owner(), .localScale = Vec3(1)});
    _slots.push_back(&slot);
    return slot;
}

const Rect& CandyShopQuestView::SpawnPoint() const { return *_zoomButton->Owner().Find<Rect>(); }
std::string CandyShopQuestView::Label() const { return _needs->texts.Get("quest_zoom_fail_tip"); }

void CandyShopQuestView::Clear() {
    _shown.Clear();
    // The list is emptied before the slots go back, so a second Clear returns none of them again.
    for (CandyShopRewardSlot* slot : std::exchange(_slots, {})) slot->ReturnToPool();
}

void CandyShopQuestView::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    Clear();
}
