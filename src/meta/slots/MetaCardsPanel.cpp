/*
 * Shows the card slots of the park with their power, visitors and income, and shares the window's
 * height with the upgrade list. Construct notes the resting places, and Wake ties the labels to
 * their values and the slots to the popup. Early in the game SetLocked moves the panel below the
 * list until the star level is reached. Fit works out size and scale from the window and from that
 * state, so it runs after each change of either.
 */
#include "meta/slots/MetaCardsPanel.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "meta/balance/CoreLevel.h"
#include "meta/park/MetaButton.h"
#include "meta/slots/AssetsPopup.h"
#include "meta/slots/MetaCardSlot.h"
#include "park/levels/RunningLevel.h"
#include "ui/elements/WidePlace.h"

static const ContentKind<MetaCardsPanel> metaCardsPanelKind;

static constexpr float GapToList = 16;

void MetaCardsPanel::Construct(const RunningLevel& running) {
    Owner().SetActive(running.UseMeta);
    if (!running.UseMeta) return;
    // Both places are read before Fit can run: it sets the list off from _listPlace each time, and
    // a place read later would already hold a shift.
    _fromTop = Owner().Find<Rect>()->AnchoredPosition().y;
    _listPlace = _list->AnchoredPosition();
    _lifetime.Add(_needs->screen.Size.Subscribe([this](Vec2) { Fit(); }));
}

float MetaCardsPanel::WidthOfWindow() const { return Owner().Parent()->Find<Rect>()->Size().x; }

void MetaCardsPanel::LateUpdate() {
    // The parent's width is compared with the one last used, so an unchanged window costs no new
    // layout.
    if (_fittedInto != WidthOfWindow()) Fit();
}

// The list has what the panel leaves. In a wide window the facts stand beside the places, all as large as there is
// room.
void MetaCardsPanel::Fit() {
    static constexpr float Halves = 2250, Besides = 48; // units: that both take side by side, that are left free
    static constexpr float Largest = 1.25f;             // times
    _fittedInto = WidthOfWindow();
    const bool areThereFacts = _facts->IsActiveItself(), isWide = WidePlace::IsWide(_needs->screen.Size.Get());
    // A window 2700 wide gives 2700 / 2250 = 1.2. At 3000 it would be 1.33 and is held at 1.25;
    // below 2250 it stays 1.
    const float scale = areThereFacts && isWide ? std::clamp(_fittedInto / Halves, 1.f, Largest) : 1;
    Rect &rect = *Owner().Find<Rect>(), &places = *_slots.front()->Owner().Parent()->Find<Rect>();
    const Vec2 top(areThereFacts && isWide ? 0.25f : 0.5f, 1);
    for (Rect* part : {_title->Owner().Find<Rect>(), &places}) part->SetAnchors({top, top});
    _title->_align = areThereFacts && isWide ? TextAlign::Left : TextAlign::Centre; // above the first place
    Owner().SetLocalScale(Vec3(scale));
    // Divided by the scale, as the panel is enlarged afterwards: at 2700 and 1.2 the width is set
    // to 2210 and appears as 2652, which leaves the 48 free.
    rect.SetSize({(_fittedInto - Besides) / scale,
                  _aroundPlaces + _slots.front()->MainRect().Size().y + (areThereFacts && !isWide ? _factsHeight : 0)});
    const float taken = rect.Size().y * scale + GapToList;
    // What was taken last time is given back first, so repeated calls don't add up. A list of 1000
    // goes to 700 when 300 is taken, and to 640 when it is 360 next time.
    _list->SetHeight(_list->Size().y + std::exchange(_taken, taken) - taken);
    // The offset is half of the height taken, and points away from the panel: up when the panel is
    // below, down when it is above.
    _list->SetAnchoredPosition(_listPlace + Vec2(0, _isBelow ? taken / 2 : -taken / 2));
}

int MetaCardsPanel::TotalVisitors() const {
    // The count begins with one visitor who needs no upgrade; upgrades that add 1, 1 and 2 make it
    // 5.
    int total = 1;
    for (const auto& upgrade : _needs->mLevelUpgrades.LevelUpgradeSaveLoader().GetAllUpgrades()._levelUpgrades)
        if (const auto* more = dynamic_cast<const AddCustomerUpgrade*>(upgrade.get()))
            total += static_cast<int>(std::nearbyint(more->ProvidedValue()));
    return total;
}

void MetaCardsPanel::Wake() {
    const MetaInventory& ideas = _needs->metaInventory;
    for (const Ref<MetaCardSlot>& slot : _slots)
        _lifetime.Add(slot->Clicked.Subscribe([this](int order) { _assetsPopup->Open(order); }));
    // Read once, so the limit stays that of the core level at Wake. A power of 120 with a limit of
    // 100 fills the bar and reads 100/100.
    const int most = _needs->metaConfig.GetMaxPower(GetCoreLevel(_needs->prefsManager));
    _lifetime.Add(ideas.CurrentPower().Subscribe([this, most](int power) {
        _powerProgressBar->_fill = std::min(1.f, static_cast<float>(power) / static_cast<float>(most));
        _powerLabel->SetText(fmt::format("{}/{}", std::min(power, most), most));
        _powerName->SetTerm(power < most ? "IdeaPower" : "EnoughPower");
    }));
    // The total is worked out once, at subscribing. If 12 visitors come where it says 10, the
    // label reads 12/12 rather than 12/10.
    _lifetime.Add(_needs->levelStats.VisitorAmount.Subscribe([this, total = TotalVisitors()](int visitors) {
        _visitorsLabel->SetText(fmt::format("{}/{}", visitors, std::max(total, visitors)));
    }));
    _lifetime.Add(
        ideas.CurrentProfitBuff().Subscribe([this](float percent) { _incomeLabel->SetText(IncomeText(percent)); }));

    // The panel is locked just when all three are missing: a core level above 0, the star level,
    // and any card.
    const LevelStats& stats = _needs->levelStats;
    if (GetCoreLevel(_needs->prefsManager) > 0 || MetaButton::IsStarLevelReached(stats) || !ideas.Cards().Empty())
        return;
    SetLocked(true);
    // The panel must be unlocked only once, because SetLocked changes the heights relative to what
    // they are.
    _lifetime.Add(First(
        stats.StarsLevel, [&stats](int) { return MetaButton::IsStarLevelReached(stats); },
        [this](int) { SetLocked(false); }));
}

// Locked, it waits below the upgrades: first comes what there is to do.
void MetaCardsPanel::SetLocked(bool isLocked) {
    static constexpr Anchors TopEdge{{0, 1}, {1, 1}}, BottomEdge{{0, 0}, {1, 0}};
    static constexpr float FromBottom = 34, Low = 0.6f; // units; of a place's height
    _isBelow = isLocked;
    _facts->SetActive(!isLocked);
    _title->SetTerm(isLocked ? "PlacesForLater" : "PlacesForIdeas");
    _slots.front()->SetTutorialView(isLocked);
    // Read before the loop, which changes the first slot too; all slots take their height from
    // this one value.
    const float height = _slots.front()->MainRect().Size().y;
    // A height of 200 becomes 120 when locked and 200 again when unlocked. Calls therefore have to
    // alternate: locking twice would give 72.
    for (const Ref<MetaCardSlot>& slot : _slots)
        slot->Owner().Find<Rect>()->SetHeight(isLocked ? height * Low : height / Low);
    Rect& rect = *Owner().Find<Rect>();
    rect.SetAnchors(isLocked ? BottomEdge : TopEdge);
    rect.SetAnchoredPosition({0, isLocked ? FromBottom : _fromTop});
    // Comes last, since it reads the facts' state, the slot height and _isBelow, all set above.
    Fit();
}
