/*
 * Animates one found card coming out of the tank, with its name, label and count of copies. Show
 * resets everything through Clear, fills in the texts and builds one timeline; ShowCardDescription
 * then puts the uses and copies in the place of the tank. For a new card the caller starts that
 * second part, for a copy Show builds it in. The running animation is kept in _showing, so that
 * the next Clear can stop it halfway.
 */
#include "meta/research/MetaLootUICard.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "meta/deck/MetaCardUI.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<MetaLootUICard> metaLootUICardKind;

void MetaLootUICard::Clear() {
    _showing.Kill();
    Object& card = _metaCardUI->Owner();
    // Taken once, before anything has moved: later the card may have been stopped on its way, and
    // that place would be taken for its home.
    if (!_home) {
        _home = card.Find<Rect>()->AnchoredPosition();
        _size = card.LocalScale();
        _copyHome = _copy->AnchoredPosition();
    }
    card.Find<Rect>()->SetAnchoredPosition(*_home);
    // No rotation, in case the turn was cut short.
    card.SetLocalRotation({1, 0, 0, 0});
    Object& name = _cardName->Owner();
    for (Object* later : {&card, &_copy->Owner(), _rays.Get(), _flare.Get(), _newLabel.Get(), &name, _uses.Get(),
                          _copies.Get(), _canUpgrade.Get()})
        later->SetActive(false);
    _twinkles->_alpha = 0;
    // ShowCardDescription shrinks the tank to nothing and hides it, so both are undone.
    _source->Owner().SetActive(true);
    _source->Owner().SetLocalScale(Vec3(1));
}

// The inventory already holds the card that is shown, so a count of 1 means there is no other.
bool MetaLootUICard::IsFirst() const { return IsNew(*_card) && _needs->metaInventory.Cards().Count() == 1; }

void MetaLootUICard::ShowCopies(const MetaCard& card, int copies) const {
    const int needed = card.DuplicatesAmountToUpgrade();
    _copiesText->SetText(card.StarsMax() ? _needs->texts.Get("Max")
                                         : _needs->texts.Get("CopiesOfIdea", copies, needed));
    // 3 copies of 4 needed fill 0.75, and 5 of 4 stay at 1. With all stars the bar is full without
    // a division.
    _barFilling->_fill = card.StarsMax() ? 1 : std::min(1.f, static_cast<float>(copies) / static_cast<float>(needed));
}

static Tween PopUp(Tweens& tweens, Object& object, float from, Vec3 size, double seconds) {
    // The object is activated when its own part starts and not when the timeline is built, so it
    // stays hidden until its turn.
    return tweens.Scale(object, size, seconds).From(size * from).With(Ease::OutBack).OnStart([&object] {
        object.SetActive(true);
    });
}

// From the mouth of the tank up to its place.
Tween MetaLootUICard::ComeOut(Rect& card, double seconds) const {
    const Vec2 home = &card == _copy.Get() ? _copyHome : *_home;
    // Turned into the coordinates of the card's parent: with the tank at -300 and the parent at
    // -100, the card starts from -200.
    const Vec2 mouth = _source->AnchoredPosition() - card.Owner().Parent()->Find<Rect>()->AnchoredPosition();
    return MoveTo(_needs->tweens, card, home, seconds).From(mouth).With(Ease::OutCubic);
}

Tween MetaLootUICard::SlideUnder() const {
    Tweens& tweens = _needs->tweens;
    Object& copy = _copy->Owner();
    const Sequence sequence = tweens.InOrder();
    // Growing and moving run together for 0.45 seconds; the punch of the card above follows, 0.75
    // in all.
    sequence.Append(PopUp(tweens, copy, 0.15f, _size, 0.45)).Join(ComeOut(*_copy, 0.45));
    sequence.Append(tweens.PunchScale(_metaCardUI->Owner(), _size * 0.06f, 0.3, 2, 0.5f));
    return sequence;
}

Tween MetaLootUICard::Show(const MetaInventory::Card& card) {
    Clear();
    _card = card;
    const bool isNew = IsNew(*card);
    _metaCardUI->Init(card);
    _ground->_color = _needs->metaConfig.TypeIcons.at(card->Config.Type).reveal;
    _cardName->SetTerm(card->Config._title);
    _labelTMP->SetTerm(isNew ? "New!" : "Duplicate");
    // The inventory has counted this copy already, so one is taken off to begin with the old
    // number: 3 duplicates start as 2. The max keeps a new card at 0.
    ShowCopies(*card, std::max(card->Duplicates() - 1, 0));

    Tweens& tweens = _needs->tweens;
    Object& shown = _metaCardUI->Owner();
    Object& tank = _source->Owner();
    const Sequence sequence = tweens.InOrder();
    // Insert and CallAt take seconds from the start, so these parts overlap whatever their order
    // here. The card moves from 0.3 to 0.9, and for a new one the last parts end at 1.3.
    sequence.Append(tweens.PunchScale(tank, Vec3(0.12f, -0.18f, 0), 0.45, 3, 0.5f))
        .Insert(0.05, PopUp(tweens, *_flare, 0.1f, Vec3(1), 0.3))
        .Insert(0.4, tweens.Scale(*_flare, Vec3(0), 0.35))
        .CallAt(0.3, [this] { _splash->Play(); })
        .Insert(0.3, PopUp(tweens, shown, 0.15f, _size, 0.6))
        .Insert(0.3, ComeOut(*shown.Find<Rect>(), 0.6))
        .Insert(0.3, tweens.TurnBy(shown, {0, 0, 360}, 0.6))
        .CallAt(0.8, [this] { _particles->Play(); })
        .Insert(0.7, PopUp(tweens, *_rays, 0.4f, Vec3(1), 0.5))
        .Insert(0.95, PopUp(tweens, *_newLabel, 0.3f, Vec3(1), 0.35))
        .Insert(0.95, PopUp(tweens, _cardName->Owner(), 0.5f, Vec3(1), 0.3))
        .Insert(1, FadeTo(tweens, *_twinkles, 1, 0.3));
    if (!isNew)
        sequence.Insert(0.95, SlideUnder()).Insert(1.1, ShowCardDescription()).CallAt(1.6, [this] {
            // Now with the new copy counted, and only now may the upgrade sign appear. For a copy
            // the description runs from 1.1 to 1.95, so the whole takes longer than for a new
            // card.
            ShowCopies(*_card, _card->Duplicates());
            _canUpgrade->SetActive(_card->CanUpgradeStarLevel());
        });
    return _showing = sequence.On(*this);
}

Tween MetaLootUICard::ShowCardDescription() {
    Tweens& tweens = _needs->tweens;
    const Sequence sequence = tweens.InOrder();
    sequence.Append(tweens.Scale(_source->Owner(), Vec3(0), 0.25).With(Ease::InBack))
        .Call([this] { _source->Owner().SetActive(false); })
        .Append(PopUp(tweens, *_uses, 0.5f, Vec3(1), 0.3));
    // With the very first card there is nothing to say about copies yet.
    if (!IsFirst()) sequence.Append(PopUp(tweens, *_copies, 0.5f, Vec3(1), 0.3));
    return sequence.On(*this);
}
