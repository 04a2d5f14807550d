/*
 * Gathers the prizes that are still waiting when the event ends, and saves them as one list. Give
 * runs on progress.Ending, which is raised inside a batch of the prefs, so the list is written
 * along with the end. Last reads that list back.
 */
#include "candyshop/prizes/CandyShopLeftPrizes.h"

#include <algorithm>

#include "candyshop/machine/visit/CandyMachineVisit.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/quests/CandyShopQuestPayment.h"
#include "engine/content/Services.h"
#include "rewards/GemPromise.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<CandyShopLeftPrizes> candyShopLeftPrizesKind;

static const PrefKey<std::string> LastLeftPrizes{"CandyShopLastLeftPrizes"};

void CandyShopLeftPrizes::Construct(CandyShopProgress& progress) {
    _lifetime.Add(progress.Ending.Subscribe([this] { Give(); }));
}

void CandyShopLeftPrizes::Give() const {
    LeftRewards left;
    const auto add = [this, &left](const auto& prize) { left.Add(*_needs->gemPromise.AsPaidNow(*prize)); };
    std::ranges::for_each(_needs->candyShopQuestPayment.GiveLeft(), add);
    std::ranges::for_each(_needs->candyMachineVisit.GiveLeft(), add);
    // Saved even when nothing was left, so that Last doesn't show the prizes of an earlier event.
    SaveRecord(_needs->prefsManager, LastLeftPrizes, left);
}

LeftRewards CandyShopLeftPrizes::Last() const {
    LeftRewards left;
    LoadRecord(_needs->prefsManager, LastLeftPrizes, left);
    return left;
}
