/*
 * Dresses a pooled card for the desk and moves it. Initialize picks the ground by the card's type
 * and the toy by its icon, AnimateAppearing brings both in, and AnimateDisappearing ends with the
 * return to the pool. The toy's motions rest on the height that Wake reads.
 */
#include "meta/bossfight/office/WorldMetaCard.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Model.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<WorldMetaCard> worldMetaCardKind;

void WorldMetaCard::Wake() { _toyHeight = _toy->Owner().LocalPosition().y; }

void WorldMetaCard::Initialize(const MetaInventory::Card& card) {
    static constexpr std::string_view Models = "models/";
    _card = card;
    const MetaCardConfig& config = card->Config;
    _ground->Show(RecipeName{config.Type == MetaCardType::Service ? "wharf/office/CardOfService"
                                                                  : "wharf/office/CardOfBusiness"});
    // The icon's name has to start with "models/": its first seven characters are cut off
    // unchecked.
    _toy->Show(RecipeName{config.Icon.name.substr(Models.size())});
}

void WorldMetaCard::AnimateAppearing() {
    static constexpr double Seconds = 0.42;
    Tweens& tweens = _needs->tweens;
    Object& toy = _toy->Owner();
    tweens.Kill(Owner());
    tweens.Kill(toy);
    tweens.Scale(Owner(), Vec3(1), 0.25).From(Vec3(0.35f)).With({Ease::OutBack, 2}).ForShow();
    const Vec3 place(0, _toyHeight, 0);
    // The offset shrinks with 1 - t, so the toy ends on its place. The arc adds 6 * 0.5 * 0.5 =
    // 1.5 units halfway and nothing at either end.
    tweens
        .Value(0, 1, Seconds,
               [this, &toy, place](float t) {
                   toy.SetLocalPosition(place + _hopsFrom * (1 - t) + Vec3(0, 6 * t * (1 - t), 0));
               })
        .With(Ease::InOutSine)
        .ForShow()
        .On(toy);
}

void WorldMetaCard::Hop(double after) const {
    static constexpr double Seconds = 0.26;
    static constexpr float High = 1.2f; // units
    Object& toy = _toy->Owner();
    _needs->tweens
        .Value(0, 1, Seconds,
               [this, &toy](float t) {
                   // The factor 4 makes High the real peak: 4 * 1.2 * 0.5 * 0.5 = 1.2.
                   toy.SetLocalPosition({0, _toyHeight + 4 * High * t * (1 - t), 0});
               })
        .With(Ease::Linear)
        .After(after)
        .ForShow()
        .On(toy);
}

void WorldMetaCard::AnimateDisappearing() {
    _needs->tweens.Kill(Owner());
    _needs->tweens.Scale(Owner(), Vec3(0.2f), 0.12).With(Ease::InQuad).Then([this] { ReturnToPool(); });
}
