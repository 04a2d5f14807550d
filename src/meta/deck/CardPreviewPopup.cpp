/*
 * Shows one owned card, buys its next level and hands over to another popup for a star. Open
 * stores the card, draws it and subscribes to its StatsUpdated and to the coins; later redraws
 * come from those signals, so Upgrade itself only asks the inventory and plays the effects. The
 * button handlers from Wake outlive a single opening and read _currentCard when tapped, while what
 * belongs to one opening sits in _lifetimeDisposables and goes in OnClosed.
 */
#include "meta/deck/CardPreviewPopup.h"

#include "core/stats/GameStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "economy/money/MoneyUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "meta/deck/AbilityInfoPopup.h"
#include "meta/deck/CardUpgradePopup.h"
#include "meta/deck/MetaCardUI.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<CardPreviewPopup> cardPreviewPopupKind;

const Rect& CardPreviewPopup::UpgradeBtnRect() const { return *_upgradeBtn->Owner().Find<Rect>(); }
const Rect& CardPreviewPopup::StarUpgradeBtnRect() const { return *_starUpgradeBtn->Owner().Find<Rect>(); }

void CardPreviewPopup::Wake() {
    InnerPopup::Wake();
    _buttons.Add(_starUpgradeBtn->Clicked.Subscribe([this] { _upgradePopup->Open(_currentCard); }));
    _buttons.Add(_allProfitInfo->Clicked.Subscribe(
        [this] { _abilityInfoPopup->Open("all_profit_buff", IncomeText(_currentCard->BuffValue())); }));
    _buttons.Add(_upgradeBtn->Clicked.Subscribe([this] { Upgrade(); }));
}

void CardPreviewPopup::Open(const MetaInventory::Card& card) {
    _currentCard = card;
    SwitchStarUpgradeLocked(false);
    _isUpgradeLocked = false;
    // A fade begun for the previous card would go on over this one. Kill leaves the alpha where it
    // was, so it is set to 0 by hand.
    _needs->tweens.Kill(*_notifier);
    _notifier->_alpha = 0;
    _needs->tweens.Complete(_cardUI->Owner());
    // Taken before the subscription below, so that the first update is compared with this card's
    // stars and not with the last card's.
    _stars = card->Stars();
    InnerPopup::Open();
    _header->SetTerm(card->Config._title);
    _cardUI->Init(card);
    UpdateStats();
    _lifetimeDisposables.Add(card->StatsUpdated.Subscribe([this] {
        UpdateStats();
        const int stars = _currentCard->Stars();
        // Stores the new count and compares it with the old: 1 to 2 celebrates, while a bought
        // level compares 2 with 2 and doesn't.
        if (stars > std::exchange(_stars, stars)) CelebrateStar();
    }));
    _lifetimeDisposables.Add(_needs->gameStats.InvestCoins.SubscribeChanges([this](double) { UpdatePrice(); }));
    // Raised last, so that a lock set by a listener isn't undone by the resets above.
    Opened.Raise();
}

void CardPreviewPopup::UpdateStats() const {
    const MetaCard& card = *_currentCard;
    const int level = card.Level();
    _allProfitLabel->SetText(IncomeText(card.BuffValue()));
    _level->SetText(_needs->texts.Get("Level {0}", fmt::format("{}/{}", level + 1, card.MaxLevel())));
    // Levels count from 0: with a MaxLevel of 10, level 9 is shown as 10/10 and has no next.
    const bool hasNext = level + 1 < card.MaxLevel();
    _nextPower->SetText(hasNext ? fmt::format("+{}", card.PowerAt(level + 1, card.Stars()) - card.Power()) : "");
    const float gain = hasNext ? card.Config.Buff->GetValue(level + 1, card.Stars()) - card.BuffValue() : 0;
    _nextProfit->SetText(IncomeText(gain));
    for (const Ref<Label>& next : {_nextPower, _nextProfit}) next->Owner().Parent()->SetActive(hasNext);
    const int needed = card.DuplicatesAmountToUpgrade();
    _starUpgradeBtn->Owner().SetActive(!card.StarsMax());
    _copiesText->SetText(fmt::format("{}/{}", card.Duplicates(), needed));
    // 3 copies of 4 fill 0.75, and 6 of 4 stop at 1. When 0 are needed the bar is full, as there
    // is nothing to divide by.
    _copiesFilling->_fill =
        needed == 0 ? 1 : std::min(1.f, static_cast<float>(card.Duplicates()) / static_cast<float>(needed));
    _starUpgradeBtnMarker->SetActive(card.CanUpgradeStarLevel());
    _upgradeBtn->Owner().SetActive(!card.AllMax());
    UpdatePrice();
}

// What is missing is said in red.
void CardPreviewPopup::UpdatePrice() const {
    const double price = _currentCard->UpgradePrice(), coins = _needs->gameStats.InvestCoins.Get();
    const std::string text = DoubleConverter::ToPrettyString(price);
    _price->SetText(
        DoubleConverter::Covers(coins, price) ? text : "<color=#E93A03>" + MoneyUI::Text(coins) + "</color>/" + text);
    // Only the lock disables the button. A grey one can still be tapped, which is how Upgrade gets
    // to TryShowNotifier.
    _upgradeBtn->SetInteractable(!_isUpgradeLocked);
    _upgradeBtn->Owner().Find<Panel>()->_tone = _currentCard->CanUpgrade(coins) ? Tone::Green : Tone::Grey; // says why
}

void CardPreviewPopup::SwitchUpgradeLocked(bool isLocked) {
    // Kept as a flag because UpdatePrice sets the button anew whenever the coins change. It reads
    // the current card, so a card must have been opened before.
    _isUpgradeLocked = isLocked;
    UpdatePrice();
}

void CardPreviewPopup::SwitchStarUpgradeLocked(bool isLocked) {
    _isStarUpgradeLocked = isLocked;
    _starUpgradeBtn->SetInteractable(!isLocked);
}

void CardPreviewPopup::Upgrade() {
    if (!_needs->metaInventory.Upgrade(*_currentCard)) return TryShowNotifier();
    for (const Ref<Label>& grown : {_allProfitLabel, Ref<Label>(_cardUI->_powerLabel), _level}) {
        Object& label = grown->Owner();
        // A second tap may come in mid-punch. Without the reset to 1 the label would punch from
        // its swollen size and stay too big.
        _needs->tweens.Kill(label);
        label.SetLocalScale(Vec3(1));
        _needs->tweens.PunchScale(label, Vec3(0.4f), 1. / 3, 1, 0.5f).ForShow();
    }
    _splash->Play();
    Upgraded.Raise(_needs->metaInventory.CanUpgrade(*_currentCard));
}

// It turns round once, and lands with a ring of drops.
void CardPreviewPopup::CelebrateStar() const {
    Tweens& tweens = _needs->tweens;
    Object& card = _cardUI->Owner();
    // The punch below measures LocalScale while the sequence is being built, so an earlier motion
    // has to be finished first.
    tweens.Complete(card);
    tweens.InOrder()
        .Pause(0.15)
        .Append(tweens.TurnBy(card, {0, 360, 0}, 0.55).With(Ease::InOutCubic))
        .Call([this] { _splash->Play(); })
        .Append(tweens.PunchScale(card, card.LocalScale() * Vec3(0.1f, -0.12f, 0), 0.4, 3, 0.6f))
        .On(card);
}

void CardPreviewPopup::TryShowNotifier() const {
    const bool needsStar = _currentCard->Level() + 1 >= _currentCard->MaxLevel() && !_currentCard->StarsMax();
    // An alpha above 0 means that the notice is still up, so further taps don't stack fades.
    if (_notifier->_alpha > 0 || !needsStar) return;
    Tweens& tweens = _needs->tweens;
    tweens.InOrder().Append(FadeTo(tweens, *_notifier, 1, 0.4)).Pause(2).Append(FadeTo(tweens, *_notifier, 0, 0.4));
}
