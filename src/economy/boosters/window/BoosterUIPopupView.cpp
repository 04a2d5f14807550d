/*
 * Fills a view from one booster and keeps it current. Initialize sets what is fixed for the kind
 * and subscribes UpdateView to the booster, which redoes stock, button and texts at each change;
 * Update refreshes the time left. A tap only raises OnClick with the booster, and nothing is used
 * here.
 */
#include "economy/boosters/window/BoosterUIPopupView.h"

#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "economy/boosters/BoosterBase.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<BoosterUIPopupView> boosterUIPopupViewKind;

void BoosterUIPopupView::Wake() {
    _lifetime.Add(_activateButton->Clicked.Subscribe([this] { OnClick.Raise(_boosterBase); }));
}

void BoosterUIPopupView::Initialize(BoosterBase& booster) {
    // Lets go of the booster shown before, whose changes would otherwise go on refreshing this
    // view.
    _disposable.Clear();
    _boosterBase = &booster;
    const BoosterConfig& config = booster.Config();
    _icon->SetModel(config._icon.name);
    _amountIcon->SetModel(config._icon.name);
    _title->SetTerm(boost::describe::enum_to_string(booster.Type(), ""));
    _description->SetTerm(config._description);
    // Seconds become whole minutes, with halves rounded up: 90 give 2.
    _givenDuration->SetText(_needs->texts.Get("BoosterMinutes", std::lround(config._duration / 60)));
    for (const auto& [type, stars] : _boosterSpecificStars) stars->SetActive(type == booster.Type());
    _disposable.Add(booster.StateChanged.Subscribe([this] { UpdateView(); }));
    _disposable.Add(booster.HasUse.Subscribe([this](bool) { UpdateView(); }));
}

const Object& BoosterUIPopupView::Icon() const { return _icon->Owner(); }

void BoosterUIPopupView::UpdateView() const {
    const int amount = _boosterBase->Amount();
    _amountLeft->SetText(_needs->texts.Get("BoostersLeft", amount));
    // Button and text swap places: with 2 in stock but no use for them the text is BoosterKeeps,
    // with 0 it is BoosterIsUsed.
    const bool canBeUsed = amount > 0 && _boosterBase->HasUse.Get();
    _activateButton->Owner().SetActive(canBeUsed);
    _activatedView->Owner().SetActive(!canBeUsed);
    _activatedView->SetTerm(amount > 0 ? "BoosterKeeps" : "BoosterIsUsed");
    // This label is optional; a view without it is done here.
    if (!_useText) return;
    const auto minutes = std::lround(_boosterBase->Config()._duration / 60);
    _useText->SetText(_boosterBase->Active() ? _needs->texts.Get("UseOneMore", minutes)
                                             : _needs->texts.Get("UseBooster"));
}

void BoosterUIPopupView::Update() {
    // Update may come before Initialize, while there is no booster yet.
    const bool isRunning = _boosterBase && _boosterBase->Active();
    _running->SetActive(isRunning);
    if (isRunning) _timeLeft->SetText(FormatTimeEV4Max2(_boosterBase->Duration()));
}
