#pragma once
#include <vector>

#include "candyshop/quests/CandyShopQuest.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"
#include "ui/elements/ITipOwner.h"

class Button;
class CandyShopRewardSlot;
class GameConfig;
class Image;
class Label;
class MPool;
class MUI;
class Rect;
class RunningLevel;

// A quest of the candy event: what to do, and all that it pays, side by side. Done, only a check is left.
class CandyShopQuestView : public PooledBehaviour, public ITipOwner {
public:
    class Label* _description = nullptr;
    Image* _questIcon = nullptr;
    Rect* _rewards = nullptr;
    TemplateOf<CandyShopRewardSlot> _rewardSlot;
    Object* _completedView = nullptr;
    Button* _zoomButton = nullptr; // all of it: leads to where the quest is done
    bool _isShort = false;         // there is little room
    float _maxSize = 500;          // units: the description's width, of which each reward takes its own

    Signal<CandyShopQuestView*> ZoomClicked;

    // Its boxes and tokens explain themselves where they can be tapped.
    void Init(const CandyShopQuestBase& quest, bool completed, bool allowClicking, bool canZoom);
    const CandyShopQuestBase& Quest() const { return *_quest; }
    // In the order of what it pays: its rewards, the tokens, the badge.
    const std::vector<CandyShopRewardSlot*>& Slots() const { return _slots; }

    const Rect& SpawnPoint() const override;
    std::string Label() const override;
    void OnReturnToPool() override;

private:
    void ShowRewards(bool allowClicking);
    void Clear();
    CandyShopRewardSlot& AddSlot();

    friend Container;
    struct Needs {
        MPool& mPool;
        const MUI& mUI;
        Texts& texts;
        const GameConfig& gameConfig;
        const RunningLevel& runningLevel;
    };
    Given<Needs> _needs;
    const CandyShopQuestBase* _quest = nullptr;
    std::vector<CandyShopRewardSlot*> _slots;
    Subscriptions _shown;
};
BOOST_DESCRIBE_STRUCT(CandyShopQuestView, (PooledBehaviour),
                      (_description, _questIcon, _rewards, _rewardSlot, _completedView, _zoomButton, _isShort,
                       _maxSize))
