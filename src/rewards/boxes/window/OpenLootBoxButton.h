#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Image;
class Label;
class LockableButton;
class LootBoxInventory;
class LootBoxOpener;
class LootBoxUIMediator;
class ScreenButton;
class Texts;

// The boxes that wait, on the main screen: the first one's picture, and how many there are.
class OpenLootBoxButton : public Component {
public:
    Ref<ScreenButton> _button;
    Ref<Image> _currentLootBoxImage;
    Ref<Label> _lootBoxAmount;

    Signal<> Clicked, Shown;

    void Construct(LootBoxInventory& inventory, LootBoxOpener& opener);
    static constexpr auto Inject = &OpenLootBoxButton::Construct;
    void Wake() override;

    ::LockableButton& LockableButton() const;

    // Boxes that are the player's already, and still fly here: the number rises as each lands.
    void TakeOff(int boxes);
    void Land(int boxes);

private:
    void UpdateView();

    friend Container;
    struct Needs {
        const LootBoxInventory& lootBoxInventory;
        LootBoxUIMediator& lootBoxUIMediator;
        Texts& texts;
    };
    Given<Needs> _needs;
    bool _isLocked = false;
    int _boxesInTheAir = 0;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(OpenLootBoxButton, (), (_button, _currentLootBoxImage, _lootBoxAmount))
