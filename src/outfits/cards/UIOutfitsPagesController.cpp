/*
 * Runs the tabs of the outfits window and the cards on their pages. For each body part it keeps
 * lists of locked cards, owned items and blueprints. Init must come first: it makes these lists
 * and sets the selected page, both of which the other methods rely on. An added card enters its
 * list and is put on its page, then Sort turns the order of the lists into the order on the page.
 * Each tab's Viewed value drives its red marker while the window is open; it changes when cards
 * are added or viewed and when the page changes.
 */
#include "outfits/cards/UIOutfitsPagesController.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "outfits/cards/OutfitSetsPage.h"
#include "outfits/cards/SortStably.h"
#include "outfits/cards/UIOutfitsBlueprintCard.h"
#include "outfits/cards/UIOutfitsLockedCard.h"
#include "outfits/items/ItemBlueprint.h"
#include "outfits/items/OutfitItem.h"

static const ContentKind<UIOutfitsPagesController> uIOutfitsPagesControllerKind;

// Init makes lists for these parts only; at() throws for a part that is missing here.
static constexpr OutfitBodyPart BodyParts[] = {OutfitBodyPart::Head, OutfitBodyPart::Body, OutfitBodyPart::Legs};

namespace {

// Worn first, then the rarer, then by set, then the higher level. As false sorts before true, a
// worn common piece comes before an unworn mythical one.
template <class Card>
void SortCards(std::vector<Card*>& cards) {
    SortStably(cards, [](const Card* card) {
        return std::tuple(!card->Applied(), -static_cast<int>(card->Rarity()), card->Set(), -card->Level());
    });
}

// Cards that somebody has borrowed get theirs when they come back.
template <class Cards>
void GivePlaces(const Cards& cards, const Object& page, std::size_t& next) {
    // A borrowed card uses up no number. The caller's counter goes on, so several groups can
    // follow each other on one page.
    for (const UIOutfitCardBase* card : cards)
        if (card->Owner().Parent() == &page) card->Owner().SetPlaceAmongSiblings(next++);
}

// Those of one piece lie side by side.
template <class Card>
void ShowCopies(const std::vector<Card*>& sorted) {
    int copy = 0;
    for (std::size_t i = 0; i < sorted.size(); ++i) {
        // Needs a sorted list, since only neighbours are compared: sets A, A, A, B give 0, 1, 2,
        // 0.
        copy = i > 0 && sorted[i]->Set() == sorted[i - 1]->Set() ? copy + 1 : 0;
        sorted[i]->LieAsCopy(copy);
    }
}

void LogMissing(const ILootBoxReward& wanted) {
    spdlog::error("Cannot remove {} {}", boost::describe::enum_to_string(wanted.Set(), ""),
                  boost::describe::enum_to_string(wanted.BodyPart(), ""));
}

} // namespace

void UIOutfitsPagesController::Init() {
    _setsPanel->Init();
    for (const OutfitBodyPart part : BodyParts) {
        // The bare [] creates an empty list, so that at() finds one even before the first card
        // comes.
        _lockedCards[part];
        _unlockedCards[part];
        _blueprints[part];
    }
    SelectStartPage();
}

PageContentType UIOutfitsPagesController::GetPageContentType(OutfitBodyPart bodyPart) {
    switch (bodyPart) {
        case OutfitBodyPart::Legs:
            return PageContentType::LegsItems;
        case OutfitBodyPart::Body:
            return PageContentType::BodyItems;
        default:
            return PageContentType::HeadItems;
    }
}

// Sets has no body part and would come out as Head, so HasNews deals with it before asking here.
static OutfitBodyPart GetBodyPart(PageContentType contentType) {
    switch (contentType) {
        case PageContentType::LegsItems:
            return OutfitBodyPart::Legs;
        case PageContentType::BodyItems:
            return OutfitBodyPart::Body;
        default:
            return OutfitBodyPart::Head;
    }
}

PageButton& UIOutfitsPagesController::PageOf(PageContentType contentType) {
    // There must be a button for the type asked for, as the result of the search is used
    // unchecked.
    return *std::ranges::find(_pageButtons, contentType, &PageButton::ContentType);
}

UIOutfitsItemCard* UIOutfitsPagesController::CardOf(const OutfitItem& item) const {
    const auto& cards = _unlockedCards.at(item.BodyPart());
    // Compared by address, so two copies of the same piece are told apart.
    const auto card = std::ranges::find(cards, &item, [](const auto* c) { return c->Item().get(); });
    return card == cards.end() ? nullptr : *card;
}

// Tabs

void UIOutfitsPagesController::SelectStartPage() {
    // Sets the first tab's look directly, with no tween and no PageOpened. SelectPage needs a
    // _selected to leave, and this provides the first.
    PageButton& first = DefaultPageButton();
    first.Button->Owner().Find<Rect>()->SetWidth(_selectedWidth);
    first.Image->_tint = _selectedColor;
    _selected = &first;
    _scrollRect->_content = first.Page;
}

void UIOutfitsPagesController::OnOpened() {
    // Does nothing if the default page is still selected from last time; PageOpened isn't raised
    // then.
    SelectPage(DefaultPageButton());
    for (PageButton& button : _pageButtons) {
        // The button is captured by reference, so _pageButtons must not grow or shrink while the
        // window is open.
        _lifetimeDisposables.Add(button.Button->Clicked.Subscribe([this, &button] { SelectPage(button); }));
        _lifetimeDisposables.Add(
            button.Viewed->Subscribe([this, &button](bool viewed) { AnimateRedMarker(button, viewed); }));
    }
}

// Without this a second opening would subscribe again, and each click would be handled twice.
void UIOutfitsPagesController::OnClosed() { _lifetimeDisposables.Clear(); }

void UIOutfitsPagesController::AnimateTab(PageButton& button, bool isSelected) {
    Rect& rect = *button.Button->Owner().Find<Rect>();
    Graphic& image = *button.Image;
    // Quick clicks may find the last tweens still running. They are finished first, or an old fade
    // could overwrite the tint set below.
    _needs->tweens.Complete(rect);
    _needs->tweens.Complete(image);
    _needs->tweens
        .To([&rect] { return rect.Size().x; }, [&rect](float width) { rect.SetWidth(width); },
            isSelected ? _selectedWidth : _unselectedWidth, isSelected ? 0.13 : _time)
        .With(isSelected ? BezierEase::OutSine : _ease)
        .On(rect);
    // A tab that is left loses its colour at once and only its width is animated; a selected one
    // fades to its colour.
    if (!isSelected) {
        image._tint = _unselectedColor;
        return;
    }
    _needs->tweens
        .To([&image] { return image._tint; }, [&image](Color tint) { image._tint = tint; }, _selectedColor, 0.08)
        .With(Ease::OutSine)
        .On(image);
}

void UIOutfitsPagesController::SelectPage(PageButton& button) {
    if (_selected == &button) return;
    PageButton& previous = *_selected;
    AnimateTab(button, true);
    AnimateTab(previous, false);
    previous.Page->Owner().SetActive(false);
    button.Page->Owner().SetActive(true);
    button.Page->Owner().Find<LayoutGroup>()->Rebuild(); // a tutorial may point at a card in this moment
    _scrollRect->Stop();
    _scrollRect->_content = button.Page;
    // Pages of clothes start from position 1 each time; the page of sets isn't moved.
    if (button.ContentType != PageContentType::Sets) _scrollRect->SetNormalizedPosition(1);
    // While open, a page counts as viewed. If it is left with cards not looked at, or a reward not
    // claimed, its marker comes back.
    if (HasNews(previous)) previous.Viewed->Set(false);
    button.Viewed->Set(true);
    _selected = &button;
    // Raised last, so that listeners find the new page already active, laid out and selected.
    PageOpened.Raise(button.ContentType);
}

void UIOutfitsPagesController::ForceOpenPage(OutfitBodyPart bodyPart) { SelectPage(PageOf(bodyPart)); }

// Cards

static void PutOnPage(const UIOutfitCardBase& card, Object& page) {
    // The card may come from the generator's parent or from a borrower, so its scale and activity
    // are set whatever they were.
    Object& object = card.Owner();
    object.SetParent(page, false);
    object.SetLocalScale(Vec3(1));
    object.SetActive(true);
}

void UIOutfitsPagesController::Sort(OutfitBodyPart bodyPart) {
    const PageButton& page = PageOf(bodyPart);
    auto& locked = _lockedCards.at(bodyPart);
    // The commonest first, the other way round than owned cards; equal ones stay in the order they
    // were added.
    SortStably(locked, &UIOutfitsLockedCard::Rarity);
    std::size_t next = 0;
    GivePlaces(locked, *page.LockedContentParent, next);

    auto& cards = _unlockedCards.at(bodyPart);
    auto& blueprints = _blueprints.at(bodyPart);
    SortCards(cards);
    SortCards(blueprints);
    ShowCopies(cards);
    ShowCopies(blueprints);
    // Worn cards are at the front after sorting, so this is where they end. Blueprints go in
    // between: with one worn, two blueprints and three others the places are 0, then 1 and 2, then
    // 3 to 5.
    const auto rest = std::ranges::find_if_not(cards, &UIOutfitsItemCard::Applied);
    // Counted anew, as the owned cards have another parent than the locked ones.
    next = 0;
    GivePlaces(std::ranges::subrange(cards.begin(), rest), *page.UnlockedContentParent, next);
    GivePlaces(blueprints, *page.UnlockedContentParent, next);
    GivePlaces(std::ranges::subrange(rest, cards.end()), *page.UnlockedContentParent, next);
}

void UIOutfitsPagesController::AddLockedCards(const std::vector<UIOutfitsLockedCard*>& lockedCards) {
    for (UIOutfitsLockedCard* card : lockedCards) AddLockedCard(*card);
}

void UIOutfitsPagesController::AddLockedCard(UIOutfitsLockedCard& card) {
    auto& cards = _lockedCards.at(card.BodyPart());
    // A card that is already listed may come again after being borrowed; it then only gets back
    // its page and place.
    if (std::ranges::find(cards, &card) == cards.end()) cards.push_back(&card);
    PutOnPage(card, *PageOf(card.BodyPart()).LockedContentParent);
    Sort(card.BodyPart());
    UpdateLockedLabels();
}

void UIOutfitsPagesController::CheckForLockedCard(const UIOutfitsItemCard& card) {
    auto& cards = _lockedCards.at(card.BodyPart());
    // Matched by the address of the config, so both cards must have been given the same config
    // object. For a second copy of a piece there is usually nothing left to find.
    const auto locked = std::ranges::find(cards, card.Config(), &UIOutfitsLockedCard::Config);
    if (locked == cards.end()) return;
    (*locked)->Owner().Destroy();
    cards.erase(locked);
}

void UIOutfitsPagesController::AddItemCard(UIOutfitsItemCard& card) {
    const OutfitBodyPart part = card.BodyPart();
    auto& cards = _unlockedCards.at(part);
    if (std::ranges::find(cards, &card) == cards.end()) {
        CheckForLockedCard(card);
        cards.push_back(&card);
        // After push_back, so that the new card is counted when the tabs look for news.
        UpdateRedMarkersOnItemAdd();
        // Done only for a card new to the list, or a returning one would subscribe twice. The
        // card's first click ends it.
        card.OnViewedDisposable.Add(
            card.Item()->Data.Viewed.Subscribe([this, part](bool) { UpdateRedMarkerOf(part); }));
    }
    PutOnPage(card, *PageOf(part).UnlockedContentParent);
    // Must follow PutOnPage, because GivePlaces skips cards that aren't on the page.
    Sort(part);
    UpdateLockedLabels();
}

void UIOutfitsPagesController::AddBlueprintCard(UIOutfitsBlueprintCard& card) {
    const OutfitBodyPart part = card.BodyPart();
    auto& cards = _blueprints.at(part);
    if (std::ranges::find(cards, &card) == cards.end()) {
        cards.push_back(&card);
        UpdateRedMarkersOnItemAdd();
        card.OnViewedDisposable.Add(
            card.Blueprint()->Data.Viewed.Subscribe([this, part](bool) { UpdateRedMarkerOf(part); }));
    }
    PutOnPage(card, *PageOf(part).UnlockedContentParent);
    Sort(part);
    UpdateLockedLabels();
}

// Takes the card off the list only. Its object stays where it is, and the caller decides what
// becomes of it; null means that no card shows this item.
UIOutfitsItemCard* UIOutfitsPagesController::TryRemoveItem(const OutfitItem& item) {
    UIOutfitsItemCard* card = CardOf(item);
    if (card)
        std::erase(_unlockedCards.at(item.BodyPart()), card);
    else
        LogMissing(item);
    return card;
}

UIOutfitsBlueprintCard* UIOutfitsPagesController::TryRemoveBlueprint(const ItemBlueprint& blueprint) {
    auto& cards = _blueprints.at(blueprint.BodyPart());
    const auto found = std::ranges::find(cards, &blueprint, [](const auto* c) { return c->Blueprint().get(); });
    if (found == cards.end()) {
        LogMissing(blueprint);
        return nullptr;
    }
    // Kept before erase, which makes the iterator invalid.
    UIOutfitsBlueprintCard* card = *found;
    cards.erase(found);
    return card;
}

void UIOutfitsPagesController::ApplyItem(const OutfitItem& item) {
    UIOutfitsItemCard* card = CardOf(item);
    if (!card) return;
    card->SwitchAppliedView(true);
    // Moves it to the front without a Sort; the list itself is put in order the next time
    // something sorts this part.
    card->Owner().SetPlaceAmongSiblings(0);
}

void UIOutfitsPagesController::RemoveAppliedItem(const OutfitItem& item) {
    if (UIOutfitsItemCard* card = CardOf(item)) card->SwitchAppliedView(false);
    // Sort goes by the item's Applied, which isn't changed here: it must already be false for the
    // card to go back among the others.
    Sort(item.BodyPart());
}

// A label is shown as long as its part has locked cards; pages without a label are skipped.
void UIOutfitsPagesController::UpdateLockedLabels() {
    for (const PageButton& button : _pageButtons)
        if (button.LockedLabel)
            button.LockedLabel->SetActive(!_lockedCards.at(GetBodyPart(button.ContentType)).empty());
}

// News

bool UIOutfitsPagesController::ContainsUncollectedReward() const { return _setsPanel->ContainsUncollectedSet(); }

bool UIOutfitsPagesController::ContainsUnviewedElement(PageContentType contentType) const {
    const OutfitBodyPart part = GetBodyPart(contentType);
    // With empty lists all_of is true, so a page without cards has no news.
    return !std::ranges::all_of(_unlockedCards.at(part), &UIOutfitsItemCard::Viewed) ||
           !std::ranges::all_of(_blueprints.at(part), &UIOutfitsBlueprintCard::Viewed);
}

bool UIOutfitsPagesController::HasNews(const PageButton& button) const {
    return button.ContentType == PageContentType::Sets ? ContainsUncollectedReward()
                                                       : ContainsUnviewedElement(button.ContentType);
}

void UIOutfitsPagesController::UpdateRedMarkersOnItemAdd() {
    // Viewed means that no marker is needed. With the Head page open, a new hat leaves Head at
    // true, while new trousers set Legs to false.
    for (const PageButton& button : _pageButtons) button.Viewed->Set(&button == _selected || !HasNews(button));
}

void UIOutfitsPagesController::UpdateRedMarkerOf(OutfitBodyPart bodyPart) {
    const PageButton& button = PageOf(bodyPart);
    button.Viewed->Set(&button == _selected || !HasNews(button));
}

void UIOutfitsPagesController::AnimateRedMarker(const PageButton& button, bool viewed) {
    Object& marker = *button.RedMarker;
    // An older tween is dropped first, so that two don't pull at the scale together.
    _needs->tweens.Kill(marker);
    const double duration = 1.1 * _time;
    if (viewed)
        _needs->tweens.Scale(marker, Vec3(0), duration);
    else
        _needs->tweens.Scale(marker, Vec3(1), duration).From(Vec3(0.04f)).With({Ease::OutBack, 2});
}

// For tutorials

void UIOutfitsPagesController::SwitchCards(bool canBeUsed) const {
    // Reaches the cards that are in the lists now, borrowed ones too; cards added later come with
    // their own state.
    const auto switchAll = [canBeUsed](const auto& byBodyPart) {
        for (const auto& [part, cards] : byBodyPart)
            for (auto* card : cards) canBeUsed ? card->UnlockInteraction() : card->LockInteraction();
    };
    switchAll(_lockedCards);
    switchAll(_unlockedCards);
    switchAll(_blueprints);
}

// Call it before UnlockCardForTutorial, since it locks every listed card, including one just
// unlocked.
void UIOutfitsPagesController::LockAllPagesForTutorial() {
    _scrollRect->Stop();
    _scrollRect->SetEnabled(false);
    SwitchCards(false);
}

void UIOutfitsPagesController::UnlockCardForTutorial(const OutfitItem& item) {
    if (UIOutfitsItemCard* card = CardOf(item)) card->UnlockInteraction();
}

// Locks the tabs alone; UnlockPagesButton then opens the one that the tutorial wants pressed.
void UIOutfitsPagesController::LockPagesButtons() {
    for (const PageButton& button : _pageButtons) button.Button->SetInteractable(false);
}

void UIOutfitsPagesController::UnlockPagesButton(OutfitBodyPart bodyPart) {
    PageOf(bodyPart).Button->SetInteractable(true);
}

// Undoes both kinds of lock at once, for the cards with scrolling and for the tabs, whichever of
// them was used.
void UIOutfitsPagesController::UnlockAfterTutorial() {
    _scrollRect->SetEnabled(true);
    SwitchCards(true);
    for (const PageButton& button : _pageButtons) button.Button->SetInteractable(true);
}
