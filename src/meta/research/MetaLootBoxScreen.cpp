/*
 * Leads the player through a list of found cards by taps. Each card plays an animation during
 * which taps are ignored; a new card needs one more tap for its description, a copy tells
 * everything at once. After the last card the offer may appear, CanExitNow is raised, and the next
 * tap closes the window.
 */
#include "meta/research/MetaLootBoxScreen.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "meta/research/MetaLootUICard.h"
#include "meta/research/ResearchButtons.h"
#include "ui/base/BaseUI.h"

static const ContentKind<MetaLootBoxScreen> metaLootBoxScreenKind;

// A research that was begun here goes on in place.
void MetaLootBoxScreen::OpenByFade(std::vector<MetaInventory::Card> found, bool showNextButtons) {
    _found = std::move(found);
    _showNextButtons = showNextButtons;
    _currentLootIndex = 0;
    // The fields above are set first, because both ways lead to ShowNextLoot, which reads them.
    if (IsOpened.Get()) return ShowNextLoot();
    _needs->baseUI.ShowWindowByFade<MetaLootBoxScreen>();
}

void MetaLootBoxScreen::SubscribeEvents() {
    _openedDisposable.Add(_actionButton->Clicked.Subscribe([this] { HandleClick(); }));
    ShowNextLoot();
}

// The next opening must not begin with it: its ad would count as offered.
void MetaLootBoxScreen::OnClosed() {
    Window::OnClosed();
    _buttonsParent->Owner().SetActive(false);
}

void MetaLootBoxScreen::ShowNextLoot() {
    _buttonsParent->Owner().SetActive(false);
    // The list must hold at least one card: on an empty one, at() throws.
    const MetaInventory::Card& card = _found.at(_currentLootIndex);
    Play(_lootUI->Show(card), !MetaLootUICard::IsNew(*card));
}

void MetaLootBoxScreen::Play(const Tween& animation, bool tellsAll) {
    _clickLocked = true;
    // Set at the start but acted on at the end; until then _clickLocked keeps CanExit false.
    _animationEnded = tellsAll;
    _actionLabel->SetText("");
    animation.Then([this] {
        _clickLocked = false;
        if (_animationEnded) return OnAnimationEnded();
        _actionLabel->SetTerm("Tap to continue");
    });
}

void MetaLootBoxScreen::HandleClick() {
    if (_clickLocked) return;
    // For a new card the first tap lands here and the second goes on; a copy skips this step.
    if (!_animationEnded) return Play(_lootUI->ShowCardDescription(), true);
    if (!HasNextLoot()) return CloseByFade();
    ++_currentLootIndex;
    ShowNextLoot();
}

void MetaLootBoxScreen::OnAnimationEnded() {
    _actionLabel->SetTerm(HasNextLoot() ? "Tap to continue" : "Tap to exit");
    // With two cards, index 0 stops here as 0 + 1 < 2, and index 1 goes on to the offer.
    if (HasNextLoot()) return;
    if (_showNextButtons) {
        Object& offer = _buttonsParent->Owner();
        offer.SetActive(true);
        Moving().Scale(offer, Vec3(1), 0.2).From(Vec3(0.35f)).With(Ease::OutBack);
    }
    CanExitNow.Raise();
}
