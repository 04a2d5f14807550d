/*
 * Tells the purchases what the super token product gives: the tokens are added, a machine at its
 * entrance is moved on to the super game, and Given is raised last, when both are done.
 */
#include "candyshop/machine/tokens/SuperTokenPurchases.h"

#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/MachineStep.h"
#include "engine/content/Services.h"
#include "monetisation/purchases/Purchases.h"
#include "saves/PrefsManager.h"

static const ServiceKind<SuperTokenPurchases> superTokenPurchasesKind;

void SuperTokenPurchases::Construct(Purchases& purchases, PrefsManager& prefs) {
    purchases.GiveBy(ProductID, [this, &prefs](const PurchaseOccasion&) {
        const PrefsManager::Batch together(prefs);
        CandyMachineBalanceProvider(prefs).AddPaidSuperTokens();
        // Any other step is left as it is, so a game under way keeps its place.
        if (LoadMachineStep(prefs) == MachineStep::Entrance) // the next visit begins with the super game
            SaveMachineStep(prefs, MachineStep::SuperEntry);
        Given.Raise();
    });
}
