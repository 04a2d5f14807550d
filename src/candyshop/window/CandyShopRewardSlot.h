#pragma once
#include <functional>

#include "core/pool/PooledBehaviour.h"
#include "engine/reactive/Subscription.h"

class Button;
class GemPromise;
class Image;
class Label;
class LootBoxConfig;
class LootBoxUIMediator;
class MPool;
class Rect;
class Reward;
class SimpleRewardIcon;
class Templates;
class Tweens;

// One of the things that a candy quest pays.
class CandyShopRewardSlot : public PooledBehaviour {
public:
    Rect* _picture = nullptr;
    Image* _icon = nullptr; // on that, where no reward has a picture of its own
    Label* _amount = nullptr;
    Object* _check = nullptr;
    Button* _button = nullptr; // tells more about it; not there where there is no more to tell

    void Show(const Reward& reward, bool allowClicking);
    void Show(const char* icon, const std::string& amount);
    void ExplainBy(std::function<void()> onClicked);
    Rect& Picture() const { return *_picture; }
    void AnimateComplete(); // it is paid: a check takes its place

    void OnReturnToPool() override;

private:
    void Clear();

    friend Container;
    struct Needs {
        MPool& mPool;
        Templates& templates;
        Tweens& tweens;
        const LootBoxConfig& lootBoxConfig;
        const LootBoxUIMediator& lootBoxUIMediator;
        const GemPromise& gemPromise;
    };
    Given<Needs> _needs;
    SimpleRewardIcon* _reward = nullptr;
    Subscriptions _shown;
};
BOOST_DESCRIBE_STRUCT(CandyShopRewardSlot, (PooledBehaviour), (_picture, _icon, _amount, _check, _button))
