/*
 * Shows the candy event's goods in the gem shop. The panel shows its cards only while the event is
 * active; the two kinds of card set up their buttons in OnShopOpened and release them in
 * OnShopClosed. A purchase goes through CandyShopGoods, which checks the balance again and does
 * the paying.
 */
#include "candyshop/shop/CandyShopCards.h"

#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/shop/CandyShopGoods.h"
#include "core/texts/Texts.h"
#include "economy/boosters/MBoosters.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"

static const ContentKind<CandyShopEventShopPanel> candyShopEventShopPanelKind;
static const ContentKind<CandyShopBoosterShopElement> candyShopBoosterShopElementKind;
static const ContentKind<CandyShopBoxElement> candyShopBoxElementKind;

void CandyShopEventShopPanel::Construct(const MCandyShopEvent& event) {
    const auto show = [this](bool isOn) {
        for (const auto& card : _cards->Children()) card->SetActive(isOn); // an empty section isn't shown
    };
    // Hidden first, because with the event switched off nothing is subscribed that would do it
    // later.
    show(false);
    if (!event.IsSwitchedOn()) return;
    _lifetime.Add(event.Timer().CurrentEventState().Subscribe(
        [show](ChallengeEventState state) { show(state == ChallengeEventState::Active); }));
}

void CandyShopBoosterShopElement::OnShopOpened() {
    const BoosterConfig& config = _needs->mBoosters.GetBooster(_boosterType).Config();
    _icon->SetModel(config._icon.name);
    _mainLabel->SetText(_needs->texts.Get(boost::describe::enum_to_string(_boosterType, "")));
    _button->OnClosed();
    // The same rule as in BuyBooster: a booster without a limit always passes, a limited one needs
    // a try left.
    _button->SetAdditionalCondition([this] {
        return !_needs->candyShopGoods.IsLimited(_boosterType) || _needs->mBoosters.CurrentTries(_boosterType) > 0;
    });
    // The price given here is for the button; BuyBooster reads it from the config itself. Only a
    // successful purchase changes the number left, so only then is the card redrawn.
    _button->OnOpened({static_cast<float>(config._gemPrice), [this] {
                           if (_needs->candyShopGoods.BuyBooster(_boosterType)) UpdateVisual();
                       }});
    UpdateVisual();
}
void CandyShopBoosterShopElement::OnShopClosed() { _button->OnClosed(); }

void CandyShopBoosterShopElement::UpdateVisual() const {
    const bool isLimited = _needs->candyShopGoods.IsLimited(_boosterType);
    // Switches the label's parent, so whatever else is in it disappears too.
    _triesTMP->Owner().Parent()->SetActive(isLimited);
    if (isLimited)
        _triesTMP->SetText(_needs->texts.Get("Available", _needs->mBoosters.CurrentTries(_boosterType),
                                             _needs->mBoosters.GetBooster(_boosterType).Config()._maxLimitAmount));
    _button->UpdateView();
}

void CandyShopBoxElement::CheckSettings(const ContentCheck&) const {
    // BuyBox registers the negated price, so a price of -5 would add 5 gems.
    if (_price <= 0) throw ContentError("/_price", "must be above 0");
    if (!_reward) throw ContentError("/_reward", "is missing");
}

void CandyShopBoxElement::OnShopOpened() {
    // Drops the subscription of an earlier opening; otherwise one click on the info button would
    // be handled twice.
    OnShopClosed();
    _button->OnOpened(
        {static_cast<float>(_price), [this] { _needs->candyShopGoods.BuyBox(*_reward, _price, *_startPos); }});
    _opened.Add(_infoButton->Clicked.Subscribe([this] {
        _needs->lootBoxUIMediator.ShowLootInfoBox(_needs->lootBoxConfig.Box(LootBoxType::candy_shop_event));
    }));
}

void CandyShopBoxElement::OnShopClosed() {
    _button->OnClosed();
    _opened.Clear();
}
