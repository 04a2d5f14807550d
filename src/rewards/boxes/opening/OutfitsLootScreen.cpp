/*
 * Shows things one after another, each on its own card. _items and _cards run side by side, and
 * _currentItemIndex points at the next one. Init fills them, opening shows the first, and taps,
 * ignored while a card is still coming, show the next, until a tap after the last closes the
 * screen and clears the cards.
 */
#include "rewards/boxes/opening/OutfitsLootScreen.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<OutfitsLootScreen> outfitsLootScreenKind;

void OutfitsLootScreen::Init(const std::vector<SpecificLootData>& items) {
    // While it is closed, leftovers go first; while it is open, new things join the end and the
    // index stays valid.
    if (!IsOpened.Get()) Clear();
    _items.insert(_items.end(), items.begin(), items.end());
    for (const SpecificLootData& item : items) {
        LootUIRoot& card = _needs->mPool.Get(_root, {.parent = &_itemsParent->Owner()});
        card.Link(item);
        card.Hide();
        _cards.push_back(&card);
    }
}

void OutfitsLootScreen::Clear() {
    _coming.Kill();
    for (LootUIRoot* card : std::exchange(_cards, {})) card->Clear();
    _items.clear();
    _currentItemIndex = 0;
}

void OutfitsLootScreen::OnOpened() {
    Window::OnOpened();
    _mainCG->_alpha = 1;
    _openedDisposable.Add(_clickable->Clicked.Subscribe([this] { OnClick(); }));
    ShowNext();
}

void OutfitsLootScreen::FadeIn() { FadeTo(Moving(), *_mainCG, 1, 0.2).From(0).With(Ease::Linear); }
Tween OutfitsLootScreen::FadeOut() { return FadeTo(Moving(), *_mainCG, 0, 0.175).With(Ease::Linear); }

void OutfitsLootScreen::OnClosed() {
    Window::OnClosed();
    // Cleared before the signal, so a listener can call Init again without losing its new cards.
    Clear();
    FinallyClosed.Raise();
}

void OutfitsLootScreen::OnClick() {
    if (_coming.IsPlaying()) return;
    if (_currentItemIndex >= _cards.size()) return CloseByFade();
    ShowNext();
}

void OutfitsLootScreen::ShowNext() {
    if (_currentItemIndex >= _cards.size()) return;
    if (_currentItemIndex > 0) _cards[_currentItemIndex - 1]->Hide();
    const SpecificLootData& item = _items[_currentItemIndex];
    // The index moves on here, so the card in view is the one before it: hence the - 1 above.
    LootUIRoot& card = *_cards[_currentItemIndex++];
    _rays->_tint = _glow->_tint = item.GlowColor;
    _mood->_tint = item.Mood;
    _coming = Moving().InOrder();
    _coming.Append(card.Present(1.5f));
    _coming.On(*this).While(WhileActive());
}
