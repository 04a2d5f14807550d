/*
 * Shows how many boxes wait, and asks for their opening on a click. The view is rebuilt when the
 * inventory changes and when boxes land; those still in the air are held back from the number.
 * While the opener is busy, clicks are dropped.
 */
#include "rewards/boxes/window/OpenLootBoxButton.h"

#include <algorithm>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "rewards/boxes/LootBoxData.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<OpenLootBoxButton> openLootBoxButtonKind;

void OpenLootBoxButton::Construct(LootBoxInventory& inventory, LootBoxOpener& opener) {
    _lifetime.Add(inventory.Updated.Subscribe([this] { UpdateView(); }));
    _lifetime.Add(opener.IsBusy.Subscribe([this](bool isBusy) { _isLocked = isBusy; }));
    UpdateView();
}

void OpenLootBoxButton::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] {
        if (_isLocked) return;
        Clicked.Raise();
        _needs->lootBoxUIMediator.OpenBoxes();
    }));
}

::LockableButton& OpenLootBoxButton::LockableButton() const { return *Owner().Find<::LockableButton>(); }

void OpenLootBoxButton::TakeOff(int boxes) { _boxesInTheAir += boxes; }

void OpenLootBoxButton::Land(int boxes) {
    // Kept from going below zero, or landing more than took off would show more boxes than there
    // are.
    _boxesInTheAir = std::max(0, _boxesInTheAir - boxes);
    UpdateView();
}

void OpenLootBoxButton::UpdateView() {
    // With 5 in the inventory and 2 in the air it shows 3; at 0 or less the button hides and Shown
    // isn't raised.
    const int amount = _needs->lootBoxInventory.LootBoxAmount() - _boxesInTheAir;
    if (amount <= 0) return Owner().SetActive(false);
    _lootBoxAmount->SetText(std::to_string(amount));
    _button->_status->SetText(_needs->texts.Get("BoxesWait", amount));
    _currentLootBoxImage->SetModel(_needs->lootBoxInventory.DisplayFirstLootBox()._icon.name);
    Owner().SetActive(true);
    Shown.Raise();
}
