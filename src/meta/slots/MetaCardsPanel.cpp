#include "meta/slots/MetaCardsPanel.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <cmath>

#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "meta/balance/CoreLevel.h"
#include "meta/park/MetaButton.h"
#include "meta/slots/AssetsPopup.h"
#include "meta/slots/MetaCardSlot.h"
#include "park/levels/RunningLevel.h"

static const ContentKind<MetaCardsPanel> metaCardsPanelKind;

static constexpr float GapToList = 16;

void MetaCardsPanel::Construct(const RunningLevel& running) {
    Owner().SetActive(running.UseMeta);
    if (!running.UseMeta) return;
    _fromTop = Owner().Find<Rect>()->AnchoredPosition().y;
    MoveListDown(Owner().Find<Rect>()->Size().y + GapToList);
}

void MetaCardsPanel::MoveListDown(float by) const {
    _list->SetSize(_list->Size() - Vec2(0, by));
    _list->SetAnchoredPosition(_list->AnchoredPosition() - Vec2(0, by / 2));
}

int MetaCardsPanel::TotalVisitors() const {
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
    const int most = _needs->metaConfig.GetMaxPower(GetCoreLevel(_needs->prefsManager));
    _lifetime.Add(ideas.CurrentPower().Subscribe([this, most](int power) {
        _powerProgressBar->_fill = std::min(1.f, static_cast<float>(power) / static_cast<float>(most));
        _powerLabel->SetText(fmt::format("{}/{}", std::min(power, most), most));
        _powerName->SetTerm(power < most ? "IdeaPower" : "EnoughPower");
    }));
    _lifetime.Add(_needs->levelStats.VisitorAmount.Subscribe([this, total = TotalVisitors()](int visitors) {
        _visitorsLabel->SetText(fmt::format("{}/{}", visitors, std::max(total, visitors)));
    }));
    _lifetime.Add(
        ideas.CurrentProfitBuff().Subscribe([this](float percent) { _incomeLabel->SetText(IncomeText(percent)); }));

    const LevelStats& stats = _needs->levelStats;
    if (GetCoreLevel(_needs->prefsManager) > 0 || MetaButton::IsStarLevelReached(stats) || !ideas.Cards().Empty())
        return;
    SetLocked(true);
    _lifetime.Add(First(
        stats.StarsLevel, [&stats](int) { return MetaButton::IsStarLevelReached(stats); },
        [this](int) { SetLocked(false); }));
}

void MetaCardsPanel::ChangePlaces(bool isBelow) const {
    Rect& rect = *Owner().Find<Rect>();
    const float way = rect.Size().y + GapToList;
    _list->SetAnchoredPosition(_list->AnchoredPosition() + Vec2(0, isBelow ? way : -way));
    static constexpr Vec2 Top{0.5f, 1}, Bottom{0.5f, 0};
    static constexpr float FromBottom = 34;
    rect.SetAnchors(isBelow ? Anchors{Bottom, Bottom} : Anchors{Top, Top});
    rect.SetAnchoredPosition({0, isBelow ? FromBottom : _fromTop});
}

// Locked, it waits below the upgrades: first comes what there is to do.
void MetaCardsPanel::SetLocked(bool isLocked) const {
    if (!isLocked) ChangePlaces(false);
    _facts->SetActive(!isLocked);
    _title->SetTerm(isLocked ? "PlacesForLater" : "PlacesForIdeas");
    _slots.front()->SetTutorialView(isLocked);
    const float height = _slots.front()->MainRect().Size().y, other = isLocked ? height / 2 : height * 2;
    for (const Ref<MetaCardSlot>& slot : _slots) slot->Owner().Find<Rect>()->SetHeight(other);
    Rect& rect = *Owner().Find<Rect>();
    const float room = other - height + (isLocked ? -_factsHeight : _factsHeight);
    rect.SetSize(rect.Size() + Vec2(0, room));
    MoveListDown(room);
    if (isLocked) ChangePlaces(true);
}
