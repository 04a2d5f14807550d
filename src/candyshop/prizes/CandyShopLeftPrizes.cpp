#include "candyshop/prizes/CandyShopLeftPrizes.h"

#include "candyshop/machine/visit/CandyMachineVisit.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/quests/CandyShopQuestPayment.h"
#include "engine/content/Services.h"

static const ServiceKind<CandyShopLeftPrizes> candyShopLeftPrizesKind;

void CandyShopLeftPrizes::Construct(CandyShopProgress& progress) {
    _lifetime.Add(progress.Ending.Subscribe([this] { Give(); }));
}

void CandyShopLeftPrizes::Give() {
    _last = {};
    for (const auto& prize : _needs->candyShopQuestPayment.GiveLeft()) _last.Add(*prize);
    for (const auto& prize : _needs->candyMachineVisit.GiveLeft()) _last.Add(*prize);
}
