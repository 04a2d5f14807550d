/*
 * Shows one kind of booster as a button on the main screen and gives it its order there.
 * UpdateView answers StateChanged and redoes visibility, amount and the kept place; Update
 * refreshes what also changes without that signal: order, marker and time left. _knownAmount is
 * the stock that the player has seen, and a larger one makes the button count as new.
 */
#include "economy/boosters/window/BoosterUIElement.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "economy/boosters/MBoosters.h"
#include "economy/boosters/window/BoosterUIMediator.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "saves/PrefsManager.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<BoosterUIElement> boosterUIElementKind;

// Behind the perks, which players find where they were: those at work, whichever ends first, then new ones.
static constexpr double MostSeconds = 1e6, NewOrder = 1, WaitingOrder = 2;

void BoosterUIElement::Construct(MBoosters& boosters) {
    _booster = &boosters.GetBooster(_type);
    // What is in stock at the start counts as seen; only boosters gained later get the marker.
    _knownAmount = _booster->Amount();
    _lifetime.Add(_booster->StateChanged.Subscribe([this] { UpdateView(); }));
    UpdateView();
}

void BoosterUIElement::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] {
        _knownAmount = _booster->Amount();
        _needs->boosterUIMediator.OpenBoosterWindow(*_booster);
    }));
}

void BoosterUIElement::UpdateView() {
    const bool isWorking = _booster->Active();
    const int amount = _booster->Amount();
    // Goes down with the stock: if 3 were known and one is used, 2 are known, and the next one
    // gained is new again.
    _knownAmount = std::min(_knownAmount, amount);
    Owner().SetActive(isWorking || amount > 0);
    _amountBack->SetActive(amount > 0);
    _amount->SetText(std::to_string(amount));
    _name->SetActive(!isWorking);
    _timer->Owner().SetActive(isWorking);
    _button->_status->SetText(_needs->texts.Get("BoostersLeft", amount));
    if (isWorking || amount > 0) KeepPlace();
    // Comes last, as it replaces the amount in the status text by the time left while one works.
    Update();
}

// The one that it had when the player first got some: new ones come after it.
std::string BoosterUIElement::PlaceKey(BoosterType type) {
    return std::string("BoosterPlace_") + boost::describe::enum_to_string(type, "");
}

void BoosterUIElement::KeepPlace() {
    PrefsManager& prefs = _needs->prefsManager;
    const auto hasOne = [&prefs](BoosterType type) { return prefs.HasKey(PlaceKey(type)); };
    // Places count from 1: if two other kinds have theirs, this one gets 3. It stays in the prefs,
    // so the kind returns to it after its stock ran out.
    if (!hasOne(_type))
        prefs.SetInt(PlaceKey(_type), static_cast<int>(std::ranges::count_if(LastingBoosters, hasOne)) + 1);
    _button->_trayOrder = prefs.GetInt(PlaceKey(_type));
}

void BoosterUIElement::Update() {
    _button->_order = Order();
    _button->_marker->SetActive(IsNew());
    if (!_booster->Active()) return;
    const std::string left = FormatTimeEV4Max2(_booster->Duration());
    _timer->SetText(left);
    _button->_status->SetText("<color=#7347EA>" + left);
}

bool BoosterUIElement::IsNew() const { return _booster->Amount() > _knownAmount; }

double BoosterUIElement::Order() const {
    // Scaled to stay below NewOrder: 3600 s left give 0.0036, and anything under a million seconds
    // comes before the new ones.
    if (_booster->Active()) return static_cast<double>(_booster->Duration()) / MostSeconds;
    return IsNew() ? NewOrder : WaitingOrder;
}
