/*
 * Numbers the steps a new player takes in a park and ties them to the events that show they were
 * taken. Wake fills the table, takes the time away out of the count and then subscribes; from
 * there on signals drive everything. A step's signal ends in Log of the base class, which reports
 * it with its number and the seconds since the last one. Some events can come again on a later
 * visit: those are guarded by a saved key, or get no subscription when the saves show they are
 * past.
 */
#include "tutorials/steps/CoreTutorialStepsLogger.h"

#include <algorithm>

#include "analytics/events/ProgressEvents.h"
#include "config/LevelConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "monetisation/investor/SInvestorIcon.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/introduction/SWorldArrow.h"
#include "progression/map/MapController.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/MAfkTimer.h"
#include "tutorials/park/GlobalBuffTutorial.h"
#include "tutorials/park/IncomeBoosterTutorial.h"
#include "tutorials/park/LootBoxTutorial.h"
#include "tutorials/park/PuttingOnOutfitTutorial.h"
#include "tutorials/park/ShopTravelBoxTutorial.h"
#include "tutorials/park/ShopTutorial.h"
#include "tutorials/park/UpgradeOutfitTutorial.h"
#include "tutorials/push/SPushable.h"
#include "ui/base/MUI.h"

namespace PrefKeys {
// The text is what the saves are searched for. With another text, a step counts as not yet taken
// for players who took it long ago.
static const PrefKey<int> SlideClicked{"TutorialStepLoggerSlideClicked"};
static const PrefKey<int> TubesClicked{"TutorialStepLoggerTubesClicked"};
static const PrefKey<int> NextLootClicked{"TutorialStepLoggerNexLootClicked"};
static const PrefKey<int> FirstUpgradeBought{"TutorialStepLoggerFirstUpgradeBought"};
} // namespace PrefKeys

static const ContentKind<CoreTutorialStepsLogger> coreTutorialStepsLoggerKind;

void CoreTutorialStepsLogger::CreateData() {
    using enum TutorialKey;
    // The order makes the numbering: each row takes the next number from 1, so zone_unlock is 1,
    // slide_click is 4 and level_up is 27. A row put in between shifts the numbers of those after
    // it; one at the end shifts none.
    static constexpr std::pair<TutorialKey, const char*> Steps[] = {
        {ZoneUnlock, "zone_unlock"},
        {ReceptionUpgrade, "reception_upgrade"},
        {SlideUnlock, "slide_unlock"},
        {SlideClick, "slide_click"},
        {SlideUpgrade, "slide_upgrade"},
        {TapAcceleration, "tap_acceleration"},
        {VisitorAddTap, "visitor_add_tap"},
        {VisitorAddClose, "visitor_add_close"},
        {BoxAppeared, "box_appeared"},
        {BoxUnpacked, "box_unpacked"},
        {TubesUnlock, "tubes_unlock"},
        {TubesClick, "tubes_click"},
        {TubesUpgrade, "tubes_upgrade"},
        {InvestorAppeared, "investor_appeared"},
        {InvestorClicked, "investor_clicked"},
        {FreeBoost, "free_booster_gained"},
        {GlobalBuffButtonClicked, "global_buff_button_clicked"},
        {FirstGlobalBuffBought, "first_global_buff_bought"},
        {ShopVisited, "shop_visited"},
        {ShopOfferBought, "shop_offer_bought"},
        {ChestClick, "chest_click"},
        {ClothingClick, "clothing_click"},
        {ShowClothingMenu, "show_clothing_menu"},
        {ClothingTakeOn, "clothing_take_on"},
        {ClothingUpgrade, "clothing_upgrade"},
        {TravelBoxBought, "travel_box_bought"},
        {LevelUp, "level_up"},
    };
    for (const auto& [key, name] : Steps) AddTutorialData(key, name);
}

void CoreTutorialStepsLogger::Wake() {
    // Has to come before the first subscription, as Log looks the step up with at(), which throws
    // on a key that isn't in the table.
    CreateData();
    // Moves the saved moment of the last step, so it has to run before a step is logged and
    // measured from it. A negative time away becomes 0, since SkipTimeAway uses it as the upper
    // bound of a clamp from zero.
    SkipTimeAway(std::max(0.f, _needs->mAfkTimer.GetLevelTimeAway(_needs->levelConfig.name)));
    if (_needs->gameStats.LevelNumber() == 0) SubscribeInFirstPark();
    // SWorldArrow and SInvestorIcon have to be on the owner in every park, unlike the tutorials
    // further down, which are asked for with Has first.
    const SWorldArrow& arrows = *Owner().Find<SWorldArrow>();
    On(TutorialKey::BoxAppeared, arrows.BoxAppeared);
    On(TutorialKey::BoxUnpacked, arrows.BoxUnpacking);
    const SInvestorIcon& investor = *Owner().Find<SInvestorIcon>();
    On(TutorialKey::InvestorAppeared, investor.InvestorAppeared);
    On(TutorialKey::InvestorClicked, investor.InvestorClicked);
    // The same click is subscribed to twice: once for its step, and here to report the tutorial as
    // completed.
    _lifetime.Add(investor.InvestorClicked.SubscribeOnce([this] { _needs->progressEvents.LogTutorialCompletion(); }));
    Container& scene = In().container;
    // Where the scene lacks a tutorial, its steps get no subscription but keep their numbers.
    if (scene.Has<IncomeBoosterTutorial>())
        On(TutorialKey::FreeBoost, scene.Get<IncomeBoosterTutorial>().FreeBoosterGained);
    if (scene.Has<ShopTutorial>()) {
        const auto& shop = scene.Get<ShopTutorial>();
        On(TutorialKey::ShopVisited, shop.ShopVisited);
        On(TutorialKey::ShopOfferBought, shop.ShopOfferBought);
    }
    if (scene.Has<LootBoxTutorial>()) On(TutorialKey::ChestClick, scene.Get<LootBoxTutorial>().Clicked);
    // The saved key tells whether this click was counted on an earlier visit. It is asked here to
    // spare the subscription, and again in OnceEver when the click comes.
    if (!_needs->prefsManager.HasKey(PrefKeys::NextLootClicked))
        _lifetime.Add(_needs->mUI.GetWindow<LootBoxScreen>().NextLootClicked.SubscribeOnce(
            [this] { OnceEver(TutorialKey::ClothingClick, PrefKeys::NextLootClicked); }));
    if (scene.Has<PuttingOnOutfitTutorial>()) {
        const auto& outfits = scene.Get<PuttingOnOutfitTutorial>();
        On(TutorialKey::ShowClothingMenu, outfits.WindowOpened);
        On(TutorialKey::ClothingTakeOn, outfits.OutfitPutOn);
    }
    if (scene.Has<UpgradeOutfitTutorial>())
        On(TutorialKey::ClothingUpgrade, scene.Get<UpgradeOutfitTutorial>().OutfitUpgraded);
    if (scene.Has<ShopTravelBoxTutorial>())
        On(TutorialKey::TravelBoxBought, scene.Get<ShopTravelBoxTutorial>().TravelBoxTaken);
    if (scene.Has<MapController>()) On(TutorialKey::LevelUp, scene.Get<MapController>().FirstLevelUp);
    if (scene.Has<GlobalBuffTutorial>()) {
        const auto& perks = scene.Get<GlobalBuffTutorial>();
        On(TutorialKey::GlobalBuffButtonClicked, perks.OpenButtonClicked);
        On(TutorialKey::FirstGlobalBuffBought, perks.GlobalBuffBought);
    }
}

void CoreTutorialStepsLogger::SubscribeInFirstPark() {
    OnLevel(TutorialKey::ZoneUnlock, StationType::Reception, 1);
    OnLevel(TutorialKey::ReceptionUpgrade, StationType::Reception, 3);
    OnLevel(TutorialKey::SlideUnlock, StationType::Slide, 1);
    OnLevel(TutorialKey::SlideUpgrade, StationType::Slide, 2);
    OnLevel(TutorialKey::TubesUnlock, StationType::Tubes, 1);
    OnLevel(TutorialKey::TubesUpgrade, StationType::Tubes, 2);
    OnWindowOf(TutorialKey::SlideClick, "Slide", PrefKeys::SlideClicked);
    OnWindowOf(TutorialKey::TubesClick, "Tubes", PrefKeys::TubesClicked);
    On(TutorialKey::TapAcceleration, Owner().Find<SPushable>()->TutorialAccelerated);
    // With an upgrade already bought this step is past, and paying for another must not be taken
    // for the first.
    if (!_needs->mLevelUpgrades.LevelUpgradeSaveLoader().AnyBought())
        _lifetime.Add(_needs->mLevelUpgrades.LevelUpgradePaid.SubscribeOnce(
            [this] { OnceEver(TutorialKey::VisitorAddTap, PrefKeys::FirstUpgradeBought); }));
    if (!_needs->prefsManager.HasKey(PrefKeys::IsLevelUpScreenClosed))
        On(TutorialKey::VisitorAddClose, _needs->mUI.GetWindow<LevelUpgradeScreen>().LateClosed);
}

// Logs the step when the station comes to exactly this level during the visit. What the save has
// already reached is left out: with Reception loaded at level 2, the step for 1 gets no
// subscription, and the one for 3 waits. A station missing from the stats of this park is passed
// over.
void CoreTutorialStepsLogger::OnLevel(TutorialKey key, StationType station, int level) {
    const auto& stations = _needs->levelStats.UpgradedStationStats.Get();
    if (!stations.contains(station)) return;
    const Reactive<int>& now = stations.at(station)->UpgradedLevelNumber;
    if (now.Get() >= level) return;
    _lifetime.Add(now.SubscribeChanges([this, key, level](int reached) {
        if (reached == level) Log(key);
    }));
}

// The signal tells of pooled windows of different types, so the cast, which gives null for another
// type, comes before the question which station it was opened for. The subscription stays after
// the step is taken, and OnceEver ignores later openings. The key is held as a view, so its text
// must outlive the subscription, as that of the static keys above does.
void CoreTutorialStepsLogger::OnWindowOf(TutorialKey key, const char* station, std::string_view onceKey) {
    _lifetime.Add(_needs->mUI.PooledUI().WindowOpened.Subscribe([this, key, station, onceKey](Window* opened) {
        const auto* window = dynamic_cast<const UIBuildingUpgradeWindow*>(opened);
        if (window && window->SourceType() == station) OnceEver(key, onceKey);
    }));
}

// Guards a step across visits, which Log can't do, as it remembers its steps only in memory.
void CoreTutorialStepsLogger::OnceEver(TutorialKey key, std::string_view onceKey) {
    if (_needs->prefsManager.HasKey(onceKey)) return;
    // Log saves the moment of the step too, so the batch spans both writes, the key and the time.
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(onceKey, 1);
    Log(key);
}
