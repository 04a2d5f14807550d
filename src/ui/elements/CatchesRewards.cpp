#include "ui/elements/CatchesRewards.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"

static const ContentKind<CatchesRewards> catchesRewardsKind;

void CatchesRewards::Catch(bool isLast) {
    static constexpr float Each = 0.3f, BeforeTheLast = 0.6f;
    static constexpr double Cools = 0.6; // seconds
    Flare(isLast ? 1 : std::min(_heat + Each, BeforeTheLast), Cools);
}

void CatchesRewards::Flare(float hot, double cools) {
    _cooling.Kill();
    _cooling = _needs->tweens.Value(hot, 0, cools, [this](float heat) { Show(heat); })
                   .With(Ease::InOutSine)
                   .On(*this)
                   .ForShow();
}

void CatchesRewards::Show(float heat) {
    static constexpr float Swells = 0.09f, Edge = 12; // the latter in units
    _heat = heat;
    Owner().SetLocalScale(Vec3(1 + Swells * heat));
    _light->_tint.a = heat;
    _light->Owner().SetLocalScale(Vec3(1 - 0.4f * heat));
    auto* ground = Owner().Find<Panel>();
    ground->_edge = Edge * heat;
    ground->_edgeColor = _lit;
    _number->_color = glm::mix(Label::Ink, _lit, std::min(1.5f * heat, 1.f));
}

void CatchesRewards::Disable() {
    _cooling.Kill();
    Show(0);
}
