/*
 * Tells callers when the screens with new boxes or clothes leave, by following the closing signals
 * of whichever one is open. If none is open, the callback runs before the function returns. The
 * waiting lives in the caller's Subscriptions, which the callbacks also use by reference to wait
 * on.
 */
#include "rewards/boxes/opening/BoughtLoot.h"

#include <algorithm>

#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/opening/OutfitsLootScreen.h"
#include "ui/base/BaseUI.h"

void WhenLootLeaves(const BaseUI& ui, Subscriptions& lifetime, std::function<void()> then) {
    const auto& boxes = ui.GetWindow<LootBoxScreen>();
    if (boxes.IsOpened.Get()) return lifetime.Add(boxes.Closing.SubscribeOnce(then));
    const auto& clothes = ui.GetWindow<OutfitsLootScreen>();
    if (!clothes.IsOpened.Get()) return then();
    lifetime.Add(clothes.Closing.SubscribeOnce([&ui, &boxes, &lifetime, then] {
        boxes.IsOpened.Get() ? WhenLootLeaves(ui, lifetime, then) : then(); // a box may have waited for them
    }));
}

// Looks again after each Closed1, so if clothes follow a box, then runs only once both are gone.
void WhenLootIsGone(const BaseUI& ui, Subscriptions& lifetime, std::function<void()> then) {
    const Window &boxes = ui.GetWindow<LootBoxScreen>(), &clothes = ui.GetWindow<OutfitsLootScreen>();
    const Window* shown = boxes.IsOpened.Get() ? &boxes : clothes.IsOpened.Get() ? &clothes : nullptr;
    if (!shown) return then();
    lifetime.Add(shown->Closed1.SubscribeOnce([&ui, &lifetime, then] { WhenLootIsGone(ui, lifetime, then); }));
}

bool IsLootShown(const BaseUI& ui) {
    return std::ranges::any_of(ui.AllWindows(), [](const Window* window) {
        return window->IsOpened.Get() &&
               (dynamic_cast<const LootBoxScreen*>(window) || dynamic_cast<const OutfitsLootScreen*>(window));
    });
}
