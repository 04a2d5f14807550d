/*
 * Stores the colour and the hero state and paints everything from both after each change, so the
 * setters can come in either order.
 */
#include "ui/elements/KindCard.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"

static const ContentKind<KindCard> kindCardKind;

static Gradient Paler(const Gradient& color, float white) {
    // Each channel goes part of the way to 1: with 0.45 white, 0.2 becomes 0.56.
    return {glm::mix(color.top, Color(1), white), glm::mix(color.bottom, Color(1), white)};
}

void KindCard::SetKind(const Gradient& color) {
    _kind = color;
    Paint();
}

void KindCard::SetHero(bool isHero) {
    _isHero = isHero;
    Paint();
}

void KindCard::Paint() const {
    static constexpr float White = 0.45f, Dark = 0.28f;
    static constexpr float Lip = 6, HeroLip = 16, Shadow = 8, HeroShadow = 24; // units
    auto& card = *Owner().Find<Panel>();
    card._color = _isHero ? _kind : Paler(_kind, White);
    card._edgeColor = glm::mix(_kind.bottom, Color(0, 0, 0, 1), _isHero ? Dark : 0);
    card._lip = _isHero ? HeroLip : Lip;
    card._shadow = _isHero ? HeroShadow : Shadow;
    _ground->_color = _kind;
    // The hero's card has the full colour itself, so the ground isn't shown.
    _ground->_tint.a = _isHero ? 0 : 1;
    _light->SetActive(_isHero);
}
