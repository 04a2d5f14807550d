/*
 * Draws an owned card and follows it until the view is bound anew or goes back to the pool.
 * StatsUpdated redraws level, stars, power and signs; a change of slot or coins touches only the
 * signs. Views are reused, so Init drops the subscriptions of the card before.
 */
#include "meta/deck/MetaCardUI.h"

#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "meta/deck/StarsUI.h"

static const ContentKind<MetaCardUI> metaCardUIKind;

void MetaCardUI::Init(const Card& card, std::function<void(const Card&)> clickCallback) {
    _lifeTimeDisposables.Clear();
    _card = card;
    const MetaTypeLook& look = _needs->metaConfig.TypeIcons.at(card->Config.Type);
    _ground->_color = look.ground;
    _typeIcon->SetIcon(look.Icon.name);
    _preview->SetModel(card->Config.Icon.name);
    const bool isOneOfMany = _needs->metaInventory.Cards().Count() > 1;
    _typeIcon->Owner().SetActive(isOneOfMany);
    _stars->Owner().SetActive(isOneOfMany);
    UpdateStats();
    // The callback gets its own copy of the handle, because it may rebind this view or return it
    // to the pool, and _card would change under it.
    if (_button && clickCallback)
        _lifeTimeDisposables.Add(
            _button->Clicked.Subscribe([this, click = std::move(clickCallback)] { click(Card(_card)); }));
    _lifeTimeDisposables.Add(card->StatsUpdated.Subscribe([this] { UpdateStats(); }));
    _lifeTimeDisposables.Add(card->AssignedSlot.SubscribeChanges([this](int) { ShowSigns(); }));
    _lifeTimeDisposables.Add(_needs->gameStats.InvestCoins.SubscribeChanges([this](double) { ShowSigns(); }));
}

void MetaCardUI::UpdateStats() const {
    _level->SetText(_needs->texts.Get("Lv.{0}", _card->Level() + 1));
    ShowStars(_card->Stars());
    ShowSigns();
}

void MetaCardUI::ShowStars(int stars) const {
    _stars->Set(stars, _needs->metaConfig.TypeIcons.at(_card->Config.Type).star);
    // Power is worked out for the stars shown, so a pretended star brings its own number.
    _powerLabel->SetText(std::to_string(_card->PowerAt(_card->Level(), stars)));
}

void MetaCardUI::ShowSigns() const {
    // A layout may leave out each of these three signs.
    if (_arrow) _arrow->SetActive(_card->CanUpgrade(_needs->gameStats.InvestCoins.Get()));
    if (_assignedPanel) _assignedPanel->SetActive(_card->AssignedSlot.Get() > 0);
    if (_redMarker) _redMarker->SetActive(_card->CanUpgradeStarLevel());
}

void MetaCardUI::SwitchInteractableTo(bool isInteractable) const {
    static constexpr float Pale = 0.4f;
    // Button and group, unlike the signs, must be there.
    _button->SetInteractable(isInteractable);
    _group->_alpha = isInteractable ? 1 : Pale;
}

void MetaCardUI::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _lifeTimeDisposables.Clear();
    // Let go after the subscriptions, whose handlers read it.
    _card = nullptr;
}
