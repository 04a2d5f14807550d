#pragma once
#include <map>
#include <vector>

#include "candyshop/badges/CandyShopAchievements.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "ui/base/Window.h"

class GameConfig;
class Image;
class Label;
class MPool;
class Texts;

// A badge with what it was won for.
class AchievementCard : public PooledBehaviour {
public:
    Image* _badge = nullptr;
    ::Label *_tier = nullptr, *_difficulty = nullptr, *_eventType = nullptr;

    void Init(const AchievementData& data);

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(AchievementCard, (PooledBehaviour), (_badge, _tier, _difficulty, _eventType))

// The badges of all candy events, and at the end the one that can still be won.
class CandyShopAchievementsPopup : public Window {
public:
    using Super = Window;

    Ref<Object> _cardsParent;
    TemplateOf<AchievementCard> _card;
    Ref<Object> _lockedCard; // while this event has brought none
    Ref<::Label> _lockedCardTitle;

    WindowType _windowType() const override { return {"CandyShopAchievementsPopup"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void FadeIn() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void AddCard(const AchievementData& data);

    friend Container;
    struct Needs {
        CandyShopAchievements& candyShopAchievements;
        const GameConfig& gameConfig;
        MPool& mPool;
    };
    Given<Needs> _needs;
    std::vector<AchievementCard*> _cards;
};
BOOST_DESCRIBE_STRUCT(CandyShopAchievementsPopup, (), (_cardsParent, _card, _lockedCard, _lockedCardTitle))
