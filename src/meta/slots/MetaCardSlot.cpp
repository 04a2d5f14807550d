/*
 * Draws one slot as locked, empty or taken, and reports taps on it. Wake follows the cards of the
 * inventory, and each change leads to ShowCard, which asks anew which card lies in this slot.
 * UpdateView sets the parts around the card, for ShowCard as well as for the lesson view and the
 * unlocking motion.
 */
#include "meta/slots/MetaCardSlot.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "meta/balance/CoreLevel.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/park/MetaButton.h"
#include "ui/elements/AnimatableLock.h"

static const ContentKind<MetaCardSlot> metaCardSlotKind;

bool MetaCardSlot::IsUnlocked() const { return GetCoreLevel(_needs->prefsManager) >= _unlockLevel; }
const Rect& MetaCardSlot::MainRect() const { return *Owner().Find<Rect>(); }

void MetaCardSlot::Wake() {
    _lifetime.Add(_button->Clicked.Subscribe([this] {
        // The level is asked for at each tap, so a slot that has opened since Wake answers without
        // a new subscription.
        if (!isForceLocked && !_isForLater && IsUnlocked()) Clicked.Raise(_order);
    }));
    // A card knows its slot, not the other way round, so every card is watched, those that are
    // opened later included.
    const auto follow = [this](const MetaInventory::Card& card) {
        _lifetime.Add(card->AssignedSlot.SubscribeChanges([this](int) { ShowCard(); }));
    };
    for (const MetaInventory::Card& card : _needs->metaInventory.Cards()) follow(card);
    _lifetime.Add(_needs->metaInventory.NewCardOpened.Subscribe(follow));
}

void MetaCardSlot::Enable() {
    Owner().SetLocalScale(Vec3(1));
    _lock->ResetParams();
    _isTaken = _needs->metaInventory.CardIn(_order) != nullptr; // no news
    ShowCard();
}

void MetaCardSlot::ShowCard() {
    const MetaInventory::Card card = _needs->metaInventory.CardIn(_order);
    UpdateView(IsUnlocked() && !_isForLater);
    Object& view = _cardView->Owner();
    view.SetActive(card != nullptr);
    // A card is new if the slot was empty or the view showed another one. This has to be worked
    // out before _isTaken is overwritten and Init changes the shown card.
    const bool isNew = card && (!_isTaken || _cardView->ShownCard() != card);
    _isTaken = card != nullptr;
    if (!card) return;
    _cardView->Init(card);
    if (!isNew || !IsActive()) return;
    // The size is read right after this. Were a motion still halfway, its passing size would be
    // taken for the final one and the card would keep it.
    _needs->tweens.Complete(view); // it may still shrink from the idea before
    const Vec3 size = view.LocalScale();
    _needs->tweens.Scale(view, size, 0.3).From(size * 1.5f).With(Ease::OutBack).ForShow();
    Assigned.Raise();
}

void MetaCardSlot::UpdateView(bool isUnlocked) const {
    _emptyView->SetActive(isUnlocked && !_needs->metaInventory.CardIn(_order));
    _lockedView->SetActive(!isUnlocked);
    // With _unlockLevel 5, the slot is far at core level 3, as 5 > 4, and no longer at core level
    // 4.
    const bool isFar = !isUnlocked && !_isForLater && _unlockLevel > GetCoreLevel(_needs->prefsManager) + 1;
    _nearView->SetActive(!isFar);
    Owner().Find<Panel>()->_tint.a = isUnlocked ? 1 : 0;
    Texts& texts = _needs->texts;
    _lockedLabel->SetText(
        _isForLater ? texts.Get("Unlock at star lvl {0}", MetaButton::StarLevel)
                    : texts.Get("Unlock at level {0}", GetParkOfCoreLevel(_needs->prefsManager, _unlockLevel)));
}

void MetaCardSlot::SetTutorialView(bool isOn) {
    _isForLater = isOn;
    // ShowCard combines the same two conditions, so a card that changes later doesn't undo the
    // lesson's view.
    UpdateView(IsUnlocked() && !isOn);
}

Tween MetaCardSlot::Animate() {
    // The lock starts at 0.5. The slot grows from 1.05 to 1.3 and shrinks back until 1.55; the
    // view changes to unlocked at 1.2, while it still grows.
    static constexpr double Pause = 0.5, Grows = 0.55, GrowthTime = 0.25, Opens = 0.7; // seconds; the last two on top
    UpdateView(false);
    Tweens& tweens = _needs->tweens;
    const Sequence sequence = tweens.InOrder();
    sequence.Insert(Pause, _lock->AnimateUnlock())
        .Insert(Pause + Grows, tweens.Scale(Owner(), Vec3(1.08f), GrowthTime))
        .CallAt(Pause + Opens, [this] { UpdateView(true); })
        .Insert(Pause + Grows + GrowthTime, tweens.Scale(Owner(), Vec3(1), GrowthTime));
    return _seq = sequence.While(WhileActive());
}
