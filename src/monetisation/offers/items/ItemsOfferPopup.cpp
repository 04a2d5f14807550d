#include "monetisation/offers/items/ItemsOfferPopup.h"

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/offers/items/ItemsOfferController.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "outfits/cards/OutfitRarityLook.h"
#include "outfits/items/OutfitItemConfig.h"
#include "outfits/popups/UIOutfitsLockedCardPopup.h"
#include "saves/Records.h"

static const ContentKind<ItemsOfferPopup> itemsOfferPopupKind;

std::vector<std::string> ItemsOfferPopup::Products() const {
    std::vector<std::string> all;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<OutfitRarity>>(
        [&](auto rarity) { all.push_back(ItemsOfferController::ProductOf(rarity.value)); });
    return all;
}

void ItemsOfferPopup::Wake() {
    for (const Ref<Rect>& preview : _previews) _previewPositions.push_back(preview->AnchoredPosition());
}

void ItemsOfferPopup::Init(const OutfitItemConfig& item) {
    _itemConfig = &item;
    _rarityLook->Show(item.Rarity);
    _preview->SetModel(item.Icon.name);
    _name->SetTerm(item.SetPartID());
    _buyButton->SetProductID(ItemsOfferController::ProductOf(item.Rarity));
    _buyButton->IAPButton().which = WriteRecord(item.Unique());
}

void ItemsOfferPopup::OnOpened() {
    OfferWindow::OnOpened();
    _openedDisposable.Add(
        _cardInfoButton->Clicked.Subscribe([this] { _cardInfoPopup->Open(*_itemConfig, false, false); }));
}

void ItemsOfferPopup::Update() {
    FollowDay();
    const auto left = static_cast<float>(_needs->itemsOfferController.RemainingTime);
    _timerText->SetText(_needs->texts.Get("Ends in: {0}", FormatTimeEV4Max2(left)));
}

// At midnight another piece takes the place of this one.
void ItemsOfferPopup::FollowDay() {
    const OutfitItemConfig* now = _needs->itemsOfferController.CurrentItem.Get();
    if (!now || now == _itemConfig || IsFadingAway()) return;
    Init(*now);
    _contents->Show(_buyButton->Rewards());
}

void ItemsOfferPopup::LetAppear(const Sequence& all, Object& part, const Entrance& how) const {
    part.SetActive(false);
    all.Insert(how.at, Moving()
                           .Scale(part, Vec3(1), how.seconds)
                           .From(Vec3(how.from))
                           .With({Ease::OutBack, how.overshoot})
                           .OnStart([&part] { part.SetActive(true); }));
    if (how.punch != 0) all.Insert(how.at, PunchTurn(Moving(), part, how.punch, 0.4));
}

void ItemsOfferPopup::LetFlyOut(const Sequence& all, std::size_t preview) const {
    static constexpr double After = 0.03, Flying = 0.67, Turning = 1.5; // seconds
    static constexpr float Turned = 40;                                 // degrees
    Rect& rect = *_previews[preview];
    Object& object = rect.Owner();
    const double start = static_cast<double>(preview) * After;
    object.SetActive(false);
    all.Insert(
        start,
        MoveTo(Moving(), rect, _previewPositions[preview], Flying).From(Vec2(0)).With(_previewsEase).OnStart([&object] {
            object.SetActive(true);
        }));
    const float from = preview % 2 == 0 ? Turned : -Turned;
    all.Insert(start, Moving()
                          .Value(from, 0, Turning,
                                 [&object](float degrees) {
                                     object.SetLocalRotation(glm::angleAxis(glm::radians(degrees), Vec3(0, 0, 1)));
                                 })
                          .With(Ease::OutCubic)
                          .On(object));
}

void ItemsOfferPopup::FadeIn() {
    const Sequence all = Moving().InOrder();
    all.Insert(0, FadeTo(Moving(), *_back, 0.7f, 0.3).From(0.33f).With(Ease::Linear));
    all.Insert(0, Moving().Scale(*_body, Vec3(1), 0.4).From(Vec3(0.5f)).With({Ease::OutBack, 3.5f}));
    LetAppear(all, *_stickman, {.at = 0.1, .seconds = 0.4, .from = 0.5f, .overshoot = 3, .punch = -5});
    LetAppear(all, *_board, {.at = 0.2, .seconds = 0.3, .from = 0.4f, .overshoot = 2.5f, .punch = -4});
    LetAppear(all, *_speechBubble, {.at = 0.2, .seconds = 0.3, .from = 0.7f, .overshoot = 3});
    for (std::size_t i = 0; i < _previews.size(); ++i) LetFlyOut(all, i);
}
