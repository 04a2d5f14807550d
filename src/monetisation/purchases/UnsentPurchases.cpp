#include "monetisation/purchases/UnsentPurchases.h"

#include "engine/content/Services.h"
#include "monetisation/purchases/MIAPManager.h"
#include "saves/Records.h"
#include "saves/SaveStore.h"
#include "saves/cloud/CloudBootstrapPart.h"

static const ServiceKind<UnsentPurchases> unsentPurchasesKind;

static constexpr const char* Unsent = "UnsentPurchases";
static constexpr std::size_t MostUnsent = 50; // the saves know longer what was taken

// Who isn't logged in is asked nothing: all that came earlier goes with its park.
void UnsentPurchases::Construct(const CloudBootstrapPart& cloud) {
    if (!cloud.StaysLoggedIn()) ForgetSent();
}

std::vector<UnsentPurchase> UnsentPurchases::Load() const {
    std::vector<UnsentPurchase> all;
    if (const auto* saved = _needs->saveStore.Find<std::string>(Unsent)) ReadRecord(Unsent, *saved, all);
    return all;
}

void UnsentPurchases::Save(const std::vector<UnsentPurchase>& all) { _needs->saveStore.Set(Unsent, WriteRecord(all)); }

void UnsentPurchases::Keep(UnsentPurchase purchase) {
    std::vector<UnsentPurchase> all = Load();
    if (all.size() >= MostUnsent) all.erase(all.begin());
    all.push_back(std::move(purchase));
    Save(all);
}

void UnsentPurchases::ForgetSent() {
    const std::vector<UnsentPurchase> missing = Missing();
    if (missing.size() != Load().size()) Save(missing);
}

std::vector<UnsentPurchase> UnsentPurchases::Missing() const {
    std::vector<UnsentPurchase> missing = Load();
    std::erase_if(missing,
                  [this](const UnsentPurchase& unsent) { return _needs->mIAPManager.WasTaken(unsent.Transaction); });
    return missing;
}
