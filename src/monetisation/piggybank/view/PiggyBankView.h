#pragma once
#include <boost/describe.hpp>
#include <map>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "monetisation/piggybank/PiggyBankConfig.h"

class GemPromise;
class Graphic;
class Image;
class Label;
class MilestoneBar;
class MPiggyBank;
class Texts;

// What every window shows of the piggy bank: how full it is, how much is in it and how long it stays. Whatever isn't
// named is left out.
class PiggyBankView : public Component {
public:
    Ref<MilestoneBar> _bar;
    Ref<Label> _collectedAmount, _timer;
    Ref<Image> _picture;     // of the pig, as full as it is
    Ref<Object> _fullBubble; // it says that it is full
    Ref<Label> _badge;       // how much cheaper its gems are; on what shows while it is full
    Ref<Object> _badgeBack;
    std::map<PiggyBankState, int> _discounts; // percent
    Ref<Graphic> _rays;
    std::map<PiggyBankState, Color> _raysColors;
    std::vector<Ref<Graphic>> _starGlows;
    std::map<PiggyBankState, Color> _starColors;

    void Enable() override;
    void Disable() override { _openedDisposables.Clear(); }

protected:
    virtual const Reactive<int>& ShownAmount() const;
    virtual bool IsAnimated() const { return false; }
    const MPiggyBank& PiggyBank() const { return _needs->mPiggyBank; }

    Subscriptions _openedDisposables;

private:
    int Promised(int gems) const; // for so many in it
    void ShowState();
    void ShowAmount(int collected);
    void ShowFullness(bool isFull) const;

    friend Container;
    struct Needs {
        const MPiggyBank& mPiggyBank;
        const GemPromise& gemPromise;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _wasShown = false; // since it was opened
};
BOOST_DESCRIBE_STRUCT(PiggyBankView, (),
                      (_bar, _collectedAmount, _timer, _picture, _fullBubble, _badge, _badgeBack, _discounts, _rays,
                       _raysColors, _starGlows, _starColors))
