#include "candyshop/prizes/CandyShopLeftPrizes.h"

#include "candyshop/machine/visit/CandyMachineVisit.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/quests/CandyShopQuestPayment.h"
#include "engine/content/Services.h"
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
    for (const auto& prize : _needs->candyShopQuestPayment.GiveLeft()) left.Add(*prize);
    for (const auto& prize : _needs->candyMachineVisit.GiveLeft()) left.Add(*prize);
    SaveRecord(_needs->prefsManager, LastLeftPrizes, left);
}

LeftRewards CandyShopLeftPrizes::Last() const {
    LeftRewards left;
    LoadRecord(_needs->prefsManager, LastLeftPrizes, left);
    return left;
}
