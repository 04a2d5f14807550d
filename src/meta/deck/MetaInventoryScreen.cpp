/*
 * Fills the deck with pooled views at each opening and gives them back at closing. OnOpened builds
 * the two lists that FadeIn and LockCardsIf then work on, and ties a tap on an owned card to the
 * preview popup. It also lifts the locks on exit and cards, so these last for one opening.
 */
#include "meta/deck/MetaInventoryScreen.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "meta/deck/CardPreviewPopup.h"
#include "meta/deck/MetaCardLockedUI.h"
#include "meta/deck/MetaCardUI.h"

static const ContentKind<MetaInventoryScreen> metaInventoryScreenKind;

void MetaInventoryScreen::CloseByButton() {
    if (!_isExitLocked) CloseByFade();
}

void MetaInventoryScreen::SetExitLocked(bool isLocked) {
    // Hiding the cross doesn't stop other callers of CloseByButton; the flag does.
    _isExitLocked = isLocked;
    _closeButtonRect->Owner().SetActive(!isLocked);
    _lockedHeading->FindBelow<Label>()->Owner().SetActive(!isLocked); // the lesson's arrow stands there
}

void MetaInventoryScreen::LockCardsIf(const std::function<bool(const MetaCard&)>& isLocked) const {
    for (const MetaCardUI* view : _cards) view->SwitchInteractableTo(!isLocked(*view->ShownCard()));
}

void MetaInventoryScreen::OnOpened() {
    Window::OnOpened();
    SetExitLocked(false);
    const auto add = [this]<class T>(TemplateOf<T> from, const Ref<Object>& parent, std::vector<T*>& shown) -> T& {
        T& view = _needs->mPool.Get(from, {.parent = parent.Get(), .localScale = Vec3(1)});
        // Put last each time, so that the order on the screen follows the lists and not the place
        // a reused view had before.
        view.Owner().SetPlaceAmongSiblings(parent->Children().size() - 1);
        shown.push_back(&view);
        return view;
    };
    for (const MetaInventory::Card& card : _needs->metaInventory.SortedCards())
        add(_card, _cardsParent, _cards).Init(card, [this](const auto& it) { _cardPreviewPopup->Open(it); });
    for (const MetaCardConfig* card : _needs->metaInventory.LockedCards())
        add(_lockedCard, _lockedCardsParent, _lockedCards).Init(*card);
    // Init leaves button and paleness alone, so a reused view could still be locked from an
    // earlier lesson.
    LockCardsIf([](const MetaCard&) { return false; });
    _lockedHeading->SetActive(!_lockedCards.empty());
    _scroll->SetEnabled(true);
    _scroll->Stop();
    _scroll->SetNormalizedPosition(1);
}

void MetaInventoryScreen::OnClosed() {
    Window::OnClosed();
    _cardPreviewPopup->Owner().SetActive(false);
    // The list is emptied before the first view goes back, so Cards() doesn't hand out returned
    // ones.
    for (MetaCardUI* view : std::exchange(_cards, {})) view->ReturnToPool();
    for (MetaCardLockedUI* view : std::exchange(_lockedCards, {})) view->ReturnToPool();
}

// One card pops in after the other.
void MetaInventoryScreen::FadeIn() {
    static constexpr double Interval = 0.035;
    Window::FadeIn();
    std::vector<Object*> all;
    for (const MetaCardUI* view : _cards) all.push_back(&view->Owner());
    for (const MetaCardLockedUI* view : _lockedCards) all.push_back(&view->Owner());
    const Sequence together = Moving().InOrder();
    for (std::size_t i = 0; i < all.size(); ++i) {
        Sequence one = Moving().InOrder();
        for (const auto& [size, seconds] : {std::pair(1.1f, 0.16), {0.95f, 0.16}, {1.f, 0.11}})
            one.Append(Moving().Scale(*all[i], Vec3(size), seconds).With(Ease::InOutSine));
        // Shrunk at once, as its own motion may start much later: the tenth card waits 9 * 0.035 =
        // 0.315 s, then takes 0.43 s.
        all[i]->SetLocalScale(Vec3(0));
        together.Insert(static_cast<double>(i) * Interval, one);
    }
    // Added after all the cards, so the signal comes when the last has landed.
    together.Call([this] { AnimationEnded.Raise(); }).While(WhileActive());
}
