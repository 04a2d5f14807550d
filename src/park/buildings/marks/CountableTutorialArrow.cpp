#include "park/buildings/marks/CountableTutorialArrow.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "park/buildings/BuildingComponent.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> CountableTutorialArrowAmount{"CTA_Amount"};
}

static const ContentKind<CountableTutorialArrow> countableTutorialArrowKind;

static constexpr float Hop = 26;        // units, away from the mark
static constexpr double HopTime = 0.42; // seconds

void CountableTutorialArrow::Wake() {
    if (_building) _lifetime.Add(_building->EventUpgraded.Subscribe([this] { OnUpgraded(); }));
}

void CountableTutorialArrow::Enable() {
    if (_needs->prefsManager.GetInt(PrefKeys::CountableTutorialArrowAmount) >= AmountTotal) return Owner().Destroy();
    _needs->tweens.Move(*Owner().Children().front(), Axis::Y, Hop, HopTime)
        .From(0)
        .With(Ease::OutSine)
        .BackAndForth()
        .Forever()
        .While(WhileActive());
}

void CountableTutorialArrow::OnUpgraded() {
    const int amount = _needs->prefsManager.GetInt(PrefKeys::CountableTutorialArrowAmount) + 1;
    if (amount > AmountTotal) return;
    _needs->prefsManager.SetInt(PrefKeys::CountableTutorialArrowAmount, amount);
    if (amount < AmountTotal) return;
    for (CountableTutorialArrow* arrow : In().All<CountableTutorialArrow>()) arrow->Owner().Destroy();
}
