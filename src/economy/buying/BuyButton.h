#pragma once
#include <boost/describe.hpp>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"
#include "ui/queue/LockableEntityMediator.h"

class Button;
class CountsUp;
class Label;
class Object;
class Texts;
struct LevelStats;

// Sells something for the park's money. It is grey while there is not enough. Whoever opens it says the price and what
// buys it: that takes the money and says whether it did.
class BuyButton : public Component {
public:
    ::Button* _button = nullptr;
    std::vector<Label*> _tmps;          // the price
    std::vector<Object*> _priceObjects; // beside an amount, as a coin is; not beside a word
    CountsUp* _counter = nullptr;       // of a price that rises before the player's eyes

    Signal<> Bought; // it was

    virtual void OnOpened(double cost, std::function<bool()> buy);
    virtual void OnClosed();
    void UpdateCost(double cost);

    void Lock(const std::string& text); // says this instead of a price, until it is closed
    void Lock() { _isLocked = true; }   // looks the same, but can't be used
    void Unlock() { _isLocked = false; }

    ::Button& Button() const { return *_button; }
    double Cost() const { return _cost; } // as it is shown
    bool EnoughMoney() const;
    static std::string PriceText(double cost);

protected:
    virtual void Listen(); // to the finger, while it is open
    void OnClick();
    Subscriptions _lifetimeDisposables; // while it is open

private:
    void UpdateView();
    void ShowPrice(double price);
    void UpdateText(const std::string& text, bool isAmount);

    friend Container;
    struct Needs {
        LevelStats& levelStats;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::function<bool()> _buy;
    double _cost = 0;
    bool _isLocked = false;
    bool _saysWhy = false; // a word stands in place of the price
};
BOOST_DESCRIBE_STRUCT(BuyButton, (), (_button, _tmps, _priceObjects, _counter))

// Can't be used while something else has the screen.
class UnlockBuyButton : public BuyButton {
public:
    using Super = BuyButton;
    void Construct(QueuedEventsController& queue);
    static constexpr auto Inject = &UnlockBuyButton::Construct;
    void OnDestroy() override { _lockableEntityMediator.reset(); }

private:
    std::optional<LockableEntityMediator> _lockableEntityMediator;
};
BOOST_DESCRIBE_STRUCT(UnlockBuyButton, (BuyButton), ())
