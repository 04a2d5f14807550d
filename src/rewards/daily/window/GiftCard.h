#pragma once
#include <boost/describe.hpp>
#include <span>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class ButtonUpscalerWithBounce;
class FlyingGift;
class GemPromise;
class Image;
class Label;
class MPool;
class MUI;
class Object;
class PooledBehaviour;
class Tweens;
class UIBlinkAnimation;
struct DailyGift;

// Where a card shows one of its gifts.
struct GiftView {
    Ref<Object> _view;
    Ref<Image> _picture;
    Ref<Label> _amount;
};
BOOST_DESCRIBE_STRUCT(GiftView, (), (_view, _picture, _amount))

// What there is to take, and whether it was: it still waits, can be taken now, or has been.
class GiftCard : public Component {
public:
    Ref<Label> _title; // when it is due
    Ref<Object> _selectedView, _collectedView;
    Ref<Object> _nextView;                                  // on the one that comes next
    Ref<Object> _stamp;                                     // comes down on a card that was taken
    TemplateOf<PooledBehaviour> _dusk;                      // round it meanwhile, with the light behind it
    TemplateOf<PooledBehaviour> _streamers, _nearStreamers; // fly up as it jumps: from behind it, and before it
    TemplateOf<FlyingGift> _flying; // a gift that no counter shows, on its way to where it is used
    Ref<Object> _rewardIcon;        // its icons fly from there
    std::vector<GiftView> _gifts;
    // Of the one to take now; may be left out.
    std::vector<Ref<ButtonUpscalerWithBounce>> _bounces;
    Ref<UIBlinkAnimation> _blink;
    Color _titleColor{1}, _selectedTitleColor{1};
    float _selectedScale = 1.09f, _takenScale = 1.5f; // the latter at the top of its jump

    void ShowGift(std::size_t place, const std::string& picture, const std::string& amount);
    void ShowGifts(std::span<const DailyGift> gifts); // before its view is set
    void SetTitle(std::string text) const;

    void SetWaitingView();
    void SetReadyView();    // its turn comes once those before it are taken
    void SetSelectedView(); // the one to take now
    void SetCollectedView();
    void Take(); // it was taken just now: it jumps up, its gifts leave it, and it is stamped
    void SetNextView(bool isNext) const;
    void Bounce();

    const Object& RewardIcon() const { return *_rewardIcon; }

private:
    void Darken(double seconds) const; // what is round it
    void ThrowStreamers() const;
    void Empty() const;
    void SendGift() const;
    void Stamp() const;
    void Settle();
    void SetView(bool isGolden, bool isCollected, bool isSelected = false);

    friend Container;
    struct Needs {
        const GemPromise& gemPromise;
        MPool& mPool;
        const MUI& mUI;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::string _usedAt; // as its first gift says
    Subscriptions _promises;
};
BOOST_DESCRIBE_STRUCT(GiftCard, (),
                      (_title, _selectedView, _collectedView, _nextView, _stamp, _dusk, _streamers, _nearStreamers,
                       _flying, _rewardIcon, _gifts, _bounces, _blink, _titleColor, _selectedTitleColor, _selectedScale,
                       _takenScale))
