#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Button;
class Label;
class Texts;
struct Product;

// Asks whether to buy something, with play money.
class LocalStorePage : public Component {
public:
    Ref<Label> _name, _price;
    Ref<Button> _buyButton, _cancelButton;

    void Show(const Product& product, const std::string& price);
    std::optional<bool> IsBought() const { return _isBought; } // nothing: the player has yet to decide

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    std::optional<bool> _isBought;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LocalStorePage, (), (_name, _price, _buyButton, _cancelButton))
