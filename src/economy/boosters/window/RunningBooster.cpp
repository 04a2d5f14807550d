/*
 * At each update, picks from the lasting boosters at work the one with the least time left and
 * shows its picture and time; with none at work it hides the view.
 */
#include "economy/boosters/window/RunningBooster.h"

#include "core/texts/TimeTexts.h"
#include "economy/boosters/MBoosters.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<RunningBooster> runningBoosterKind;

void RunningBooster::Update() {
    const BoosterBase* first = nullptr;
    for (const BoosterType type : LastingBoosters) {
        const BoosterBase& booster = _needs->mBoosters.GetBooster(type);
        // At equal times the earlier in LastingBoosters stays.
        if (booster.Active() && (!first || booster.Duration() < first->Duration())) first = &booster;
    }
    _view->SetActive(first);
    if (!first) return;
    _icon->SetModel(first->Config()._icon.name);
    _timeLeft->SetText(FormatTimeEV4Max2(first->Duration()));
}
