#pragma once
#include <boost/describe.hpp>

#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class GemShopBuyButton;
class GameStats;
class GlobalBuffList;
class GlobalBuffMediator;
class Image;
class KindCard;
class Label;
class MAudio;
class MPool;
class MVibration;
class Panel;
class PerkCheer;
class Rect;
class Texts;
class Tweens;
class WidgetTouches;

// A perk in its window: what it gives now, what its next level gives, and the gems for that.
class GlobalBuffElement : public Component {
public:
    Ref<Image> _picture;
    Ref<KindCard> _card;
    Ref<Label> _description, _levelText, _currentText, _nextText, _maxText;
    Ref<Object> _unlockedView;  // with its level, once one was bought
    Ref<Object> _notMaxObjects; // as long as there is a next level
    Ref<GemShopBuyButton> _buyButton;
    Ref<Object> _price, _freePrice; // on the button
    Ref<Panel> _wash;               // of its colour, runs over its ground as its level rises,
    Ref<Rect> _shine;               // and then a light
    float _shineTravel = 0;         // units from its middle, before and behind it
    TemplateOf<PerkCheer> _cheer;

    void Init(GlobalBuffList& buff);
    void Wake() override;
    void OnClosed();
    void UpdateView(); // its level may have risen
    void SetHero(bool isHero) const;
    GemShopBuyButton& BuyButton() const { return *_buyButton; }

private:
    void UpdateButton();
    void OnClick();
    void Celebrate(bool isPaid);
    void Calm(); // all of it is where it rests

    friend Container;
    struct Needs {
        GlobalBuffMediator& globalBuffMediator;
        Tweens& tweens;
        MVibration& mVibration;
        MAudio& mAudio;
        MPool& mPool;
        const GameStats& gameStats;
        Texts& texts;
        const WidgetTouches& widgetTouches;
    };
    Given<Needs> _needs;
    GlobalBuffList* _buff = nullptr;
    Subscriptions _lifetime;
    Tween _celebration; // meanwhile a finger that taps twice buys nothing more
    Tween _stamp;       // its picture comes back into the row
};
BOOST_DESCRIBE_STRUCT(GlobalBuffElement, (),
                      (_picture, _card, _description, _levelText, _currentText, _nextText, _maxText, _unlockedView,
                       _notMaxObjects, _buyButton, _price, _freePrice, _wash, _shine, _shineTravel, _cheer))
