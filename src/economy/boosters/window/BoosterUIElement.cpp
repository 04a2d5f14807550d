#include "economy/boosters/window/BoosterUIElement.h"

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "economy/boosters/MBoosters.h"
#include "economy/boosters/window/BoosterUIMediator.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "park/screen/ScreenButton.h"

static const ContentKind<BoosterUIElement> boosterUIElementKind;

// In their place on the main screen: in front whichever ends first, what only waits last.
static constexpr double WorkingOrder = -1e6, WaitingOrder = 1;

void BoosterUIElement::Construct(MBoosters& boosters) {
    _booster = &boosters.GetBooster(_type);
    _lifetime.Add(_booster->StateChanged.Subscribe([this] { UpdateView(); }));
    UpdateView();
}

void BoosterUIElement::Wake() {
    _lifetime.Add(
        Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->boosterUIMediator.OpenBoosterWindow(*_booster); }));
}

void BoosterUIElement::UpdateView() const {
    const bool isWorking = _booster->Active();
    const int amount = _booster->Amount();
    Owner().SetActive(isWorking || amount > 0);
    _amountBack->SetActive(amount > 0);
    _amount->SetText(std::to_string(amount));
    _name->SetActive(!isWorking);
    _timer->Owner().SetActive(isWorking);
    if (isWorking) return UpdateTimer();
    _button->_order = WaitingOrder;
    _button->_now->SetText(_needs->texts.Get("BoostersLeft", amount));
}

void BoosterUIElement::Update() {
    if (_booster->Active()) UpdateTimer();
}

void BoosterUIElement::UpdateTimer() const {
    const float seconds = _booster->Duration();
    const std::string left = FormatTimeEV4Max2(seconds);
    _button->_order = WorkingOrder + static_cast<double>(seconds);
    _timer->SetText(left);
    _button->_now->SetText("<color=#7347EA>" + left);
}
