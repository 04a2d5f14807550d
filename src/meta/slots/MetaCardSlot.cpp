#include "meta/slots/MetaCardSlot.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "meta/balance/CoreLevel.h"
#include "meta/balance/OpeningPark.h"
#include "meta/deck/MetaCardUI.h"
#include "meta/park/MetaButton.h"
#include "tutorials/NewestZone.h"
#include "ui/elements/AnimatableLock.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<MetaCardSlot> metaCardSlotKind;

bool MetaCardSlot::IsUnlocked() const { return GetCoreLevel(_needs->prefsManager) >= _unlockLevel; }
const Rect& MetaCardSlot::MainRect() const { return *Owner().Find<Rect>(); }

void MetaCardSlot::Wake() {
    _lifetime.Add(_button->Clicked.Subscribe([this] {
        if (isForceLocked || !IsUnlocked()) return;
        if (!_isForLater)
            OnClick();
        else if (!IsNewZoneTried())
            Explain();
    }));
    const auto follow = [this](const MetaInventory::Card& card) {
        _lifetime.Add(card->AssignedSlot.SubscribeChanges([this](int) { ShowCard(); }));
    };
    for (const MetaInventory::Card& card : _needs->metaInventory.Cards()) follow(card);
    _lifetime.Add(_needs->metaInventory.NewCardOpened.Subscribe(follow));
}

// An idea that works already can't have a second place.
bool MetaCardSlot::HasChoice() const {
    const MetaInventory& ideas = _needs->metaInventory;
    return ideas.CardIn(_order) || ideas.CardIn(0); // 0: has no place yet
}

void MetaCardSlot::OnClick() {
    if (HasChoice()) return Clicked.Raise(_order);
    Explain();
}

void MetaCardSlot::Explain() const { Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up); }

std::string MetaCardSlot::Label() const {
    return _isForLater ? _needs->texts.Get("IdeasAwaitNewZone", NewZone()) : _needs->texts.Get("AllIdeasWork");
}

// The first idea comes to who has tried what opened last.
bool MetaCardSlot::IsNewZoneTried() const {
    return MetaButton::IsStarLevelReached(_needs->levelStats) && IsNewestZoneTried(_needs->mGame, _needs->levelStats);
}

int MetaCardSlot::NewZone() const { return std::max(_needs->levelStats.StarsLevel.Get() + 1, MetaButton::StarLevel); }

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
    const bool isNew = card && (!_isTaken || _cardView->ShownCard() != card);
    _isTaken = card != nullptr;
    if (!card) return;
    _cardView->Init(card);
    if (!isNew || !IsActive()) return;
    const Vec3 size = view.LocalScale();
    _needs->tweens.Complete(view);
    _needs->tweens.Scale(view, size, 0.3).From(size * 1.5f).With(Ease::OutBack).ForShow();
    Assigned.Raise();
}

void MetaCardSlot::UpdateView(bool isUnlocked) const {
    _emptyView->SetActive(isUnlocked && !_needs->metaInventory.CardIn(_order));
    _emptyView->Find<Panel>()->_tone = HasChoice() ? Tone::Green : Tone::Grey;
    _lockedView->SetActive(!isUnlocked);
    Texts& texts = _needs->texts;
    if (!_isForLater)
        _lockedLabel->SetText(DescribeOpeningPark(texts, GetParkOfCoreLevel(_needs->prefsManager, _unlockLevel)));
    else
        _lockedLabel->SetText(IsNewZoneTried() ? texts.Get("IdeasComeSoon")
                                               : texts.Get("Unlock at star lvl {0}", NewZone()));
}

void MetaCardSlot::SetTutorialView(bool isOn) {
    _isForLater = isOn;
    UpdateView(IsUnlocked() && !isOn);
}

Tween MetaCardSlot::Animate() {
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
