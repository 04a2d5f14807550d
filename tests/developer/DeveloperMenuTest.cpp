/*
 * Starts a whole game with the developer menu, runs its actions one after the other and checks
 * what each has done to the game. All cases share one game, so the order of the table matters:
 * many expect exactly what earlier ones left behind, and LevelUp and Travel move the game on for
 * those below them. The names of the actions run are struck off a list of all actions, so a new
 * action without a case makes the test fail. A second test covers values that don't fit and the
 * menu as it appears on the screen.
 */
#include <gmock/gmock.h>

#include <fstream>
#include <set>

#include "app/game/Game.h"
#include "assistant/visits/AssistantTimer.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "config/remote/MRemoteConfig.h"
#include "core/audio/AudioConfig.h"
#include "core/audio/MVibration.h"
#include "core/scenes/SceneList.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "developer/AddDeveloperMenu.h"
#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugAction.h"
#include "developer/DebugPopUp.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/boosters/MBoosters.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/icecream/MHybridEvent.h"
#include "meta/cards/MetaInventory.h"
#include "meta/running/IdleRunningProgress.h"
#include "monetisation/offers/daily/DailyOffer.h"
#include "monetisation/offers/starterpack/StarterPackController.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/MLevelQuest.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

namespace {

// Keeps the presets in the order they were played, so that cases can ask which came last or how
// many got through.
struct FeltHaptics : Haptics {
    std::vector<HapticPreset> felt;
    void Play(HapticPreset preset) override { felt.push_back(preset); }
};

struct DeveloperMenu : testing::Test {
    // Declared before the game, which works in this folder, and therefore destroyed after it.
    PassingFolder profile;
    // Seed and clock are fixed so that every run draws and dates alike; the DebugLog case looks
    // for this very day and hour in the log.
    Game game{{.profile = profile.path,
               .seed = 1,
               .clock = WallClock::Read("2026-03-05 20:07:09 +00:00"),
               .addTools = AddDeveloperMenu}};
    LogLines log;
    FeltHaptics haptics;

    DeveloperMenu() { // without Wharf Street: sand dollars come by the actions alone
        // Has to be written before the park begins, so that the setting is there when the game
        // comes to it. The temporary stream closes the file at once.
        std::ofstream(profile.path / "remote.json") << R"({"use_meta": false})";
        game.BeginInPark();
    }
    // Searches the scenes on every call, because the park changes while the cases run. The scene
    // that holds an MGame counts as the park.
    Container& Park() {
        for (const auto& scene : game.process.scenes.All())
            if (scene->container.Has<MGame>()) return scene->container;
        throw std::runtime_error("no park");
    }
    template <class T>
    T& Get() {
        return Park().Get<T>();
    }
    // Takes game steps, not real time. With 0 seconds it takes none, so cases without a time are
    // checked right after their action.
    void Pass(double seconds) {
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game.Step();
    }
    UpgradedStationStat& Station(StationType type) { return Get<LevelStats>().Station(type); }
    double Money() { return Get<LevelStats>().Money.Get(); }
    PiggyBankState PiggyBank() { return Get<MPiggyBank>().Timer().CurrentState().Get(); }
    // Serves the three events alike, as each has a timer with the same kind of state.
    template <class Event>
    ChallengeEventState StateOf() {
        return Get<Event>().Timer().CurrentEventState().Get();
    }
    // Gives -1 for a key that isn't there, which keeps a missing value apart from a saved 0 or
    // false.
    int Saved(const char* key) { return Get<PrefsManager>().GetInt(key, -1); }
};

// Throws for an unknown name, so a misspelt action can't pass as one that did nothing.
const DebugAction& ActionOf(std::string_view name) {
    for (const auto& [page, actions] : DebugPage::All())
        for (const DebugAction& action : actions)
            if (action.name == name) return action;
    throw std::invalid_argument(std::string(name));
}

} // namespace

TEST_F(DeveloperMenu, ActionsDoWhatTheySay) {
    // The value is the text as it would be typed into the menu. After the action the given time
    // passes, then holds is asked once.
    struct Case {
        const char *action, *value;
        std::function<bool()> holds;
        double after = 0; // seconds
    };
    // The references taken here belong to the cases before LevelUp. Those after it are in another
    // park and look things up again through Get, StateOf or PiggyBank.
    auto& stats = Get<LevelStats>();
    auto& gems = Get<GameStats>().HardBalance();
    auto& tickets = Get<GameStats>().TicketsBalance();
    auto& boxes = Get<LootBoxInventory>();
    auto& outfits = Get<MInventory>();
    const auto owned = [&](OutfitBodyPart part) {
        return std::ranges::count_if(outfits.Items(), [part](const auto& item) { return item->BodyPart() == part; });
    };
    auto& upgrades = Get<LevelUpgradeSaveLoader>();
    // The cases set the time scale to 2.5, 6 and 0 and end with SetTimescale1, so the waits
    // further down run at normal speed again.
    auto& clock = game.process.clock;
    bool isPaused = false, isClosed = false;
    // The subscriptions are kept in variables to last until the end of the test.
    const Subscription paused = game.process.application.Paused.Subscribe([&](bool on) { isPaused = on; });
    const Subscription closed = Get<AdvancedDebugSystem>().CloseClicked.Subscribe([&] { isClosed = true; });
    const int most = stats.BuildingMaxLevel.Get();
    // Counts on across both zoom cases: the first expects 1, the second 2, so neither can be moved
    // or left out alone.
    int zooms = 0;
    const Subscription zoomed = Get<MCamera>().QuestCameraMover().Zoomed.Subscribe([&] { ++zooms; });
    auto& cloud = Get<CloudBootstrapPart>();
    // Switched on beforehand, for otherwise ClearIosCloud would have nothing to switch off and its
    // case would hold without it.
    cloud.WritingEnabled = true;
    // These two keys are there for ClearQuestProgress to delete; without them its case would hold
    // from the start.
    Get<PrefsManager>().SetInt("CandyMachineCurrentStage", 2);
    Get<PrefsManager>().SetString("CandyMachineQuestsSave", "[]");
    // The casts give both elements one type, without which the list in braces couldn't be looped
    // over.
    for (MGameEvent* event :
         {static_cast<MGameEvent*>(&Get<MChallengeEvent>()), static_cast<MGameEvent*>(&Get<MHybridEvent>())})
        event->InvokeModulesAwake(); // as with the stars for it
    // Built by hand around the recording haptics; the loop below binds it for the actions of the
    // Vibro page.
    MVibration vibration(Get<AudioConfig>(), haptics, Get<PrefsManager>(), clock, cloud);
    // Plays twice, 0.6 seconds apart, and tells whether both were felt. That gap lies between the
    // two intervals the cases set: after 50 the second one comes through, after 70 it is
    // swallowed.
    const auto feelsTwo = [&] { // so soon one after the other
        haptics.felt.clear();
        for (int i = 0; i < 2; ++i) {
            Pass(0.6);
            vibration.PlayVibro(HapticPreset::Success, i == 0);
        }
        return haptics.felt.size() == 2;
    };
    // The return type is written out because a plain auto would return a copy, and SkipReload has
    // to set the real state.
    const auto guest = [&]() -> Reactive<AssistantState>& { return Get<AssistantTimer>().State; };
    std::string thrown;

    // Amounts build on each other. Money goes from 0 to 1500 and is doubled to 3000; gems rise by
    // 100 with AddGem and with each of the two chests. After RemoveOutfits come three heads, a
    // fourth, a body and legs, which are the 6 that AddEveryPiece finds besides one of every item.
    // The plans in between are counted elsewhere.
    const std::vector<Case> cases = {
        {"AddBook", "3", [&] { return Get<GameStats>().BusinessBooks.Get() == 3; }}, // before quests pay some
        {"CompleteQuest", "2", [&] { return Get<MLevelQuest>().ShownQuests()[1]->IsCompleted(); }},
        {"LogPool", "", [&] { return log.Has("in use"); }},
        {"CheckCalendar", "", [&] { return log.Has("Config is checked. No error was found"); }},
        {"ZoomToStationByUnlock", "1", [&] { return zooms == 1; }, 3},
        {"ZoomToStationByUpgrade", "0", [&] { return zooms == 2; }, 3},
        {"AddHighPriorityEvent", "", [&] { return log.Has("added\nstarted\n") && log.Has("ended\n"); }, 3},
        {"Close", "", [&] { return isClosed; }},
        {"DebugLog", "", [&] { return log.Has("03/06/2026 19:00:00 PM +00") && log.Has("03/05/2026 20:"); }},
        {"LogIncomePerSecond", "", [&] { return log.Has("use_new_formula true"); }},
        {"SetAppPause", "true", [&] { return isPaused; }},
        {"SetAppPause", "false", [&] { return !isPaused; }},
        {"AddIncomeOffer", "", [&] { return Get<IncomeBoostOffer>().TimeRemaining() > 290; }},
        {"ActivateStarterPack", "", [&] { return Get<StarterPackController>().LeftTime.Get() > 0; }, 1},

        {"ResetMoney", "", [&] { return Money() == 0; }},
        {"AddMoneyDouble", "1500", [&] { return Money() == 1500; }},
        {"DoubleMoney", "", [&] { return Money() == 3000; }},
        {"AddMoney", "", [&] { return Money() >= 1e27; }},
        {"AddGem", "", [&] { return gems.Get() == 100; }},
        {"AddSmallChest", "",
         [&] { return gems.Get() == 200 && boxes.DisplayFirstLootBox()._lootBoxType == LootBoxType::small; }},
        {"AddBigChest", "",
         [&] { return gems.Get() == 300 && boxes.DisplayFirstLootBox()._lootBoxType == LootBoxType::big; }},
        {"AddBox", "5", [&] { return boxes.DisplayFirstLootBox()._lootBoxType == LootBoxType::map_box; }},
        {"RemoveOutfits", "", [&] { return outfits.Items().Empty(); }},
        {"AddHeads", "3", [&] { return owned(OutfitBodyPart::Head) == 3; }},
        {"AddHead", "5", [&] { return owned(OutfitBodyPart::Head) == 4; }},
        {"AddBody", "5", [&] { return outfits.Items().Items().back()->SetPartID() == "SailorBody"; }},
        {"AddLegs", "5", [&] { return outfits.Items().Items().back()->SetPartID() == "SailorLegs"; }},
        {"AddHeadPlan", "7", [&] { return outfits.Blueprints().Items().back()->SetPartID() == "SharkHead"; }},
        {"AddBodyPlan", "7", [&] { return outfits.Blueprints().Items().back()->SetPartID() == "SharkBody"; }},
        {"AddLegsPlan", "7", [&] { return outfits.Blueprints().Items().back()->SetPartID() == "SharkLegs"; }},
        {"AddEveryPiece", "", [&] { return outfits.Items().Count() == 6 + Get<OutfitsConfig>().GetAllItems().size(); }},
        {"AddTicket", "10", [&] { return tickets.Get() == 10; }},
        {"ResetTickets", "", [&] { return tickets.Get() == 0; }},
        {"AddBooster", "3", [&] { return Get<MBoosters>().GetBooster(BoosterType::TimeAccelerator).Amount() == 1; }},

        {"VibrateHaptic", "3", [&] { return haptics.felt.back() == HapticPreset::Failure; }},
        {"SetInterval", "50", [&] { return feelsTwo(); }},
        {"SetInterval", "70", [&] { return !feelsTwo(); }},
        {"SetDoubleIncomeProbability", "25",
         [&] { return Get<GlobalBuffStats>().DoubleIncomeProbabilityBuff.Get() == 0.25f; }},
        {"SetTipsPercent", "40", [&] { return Get<GlobalBuffStats>().TipsChanceBuff.Get() == 40; }},

        {"SetTimescale", "2.5", [&] { return clock.TimeScale == 2.5f; }},
        {"SetTimescale6", "", [&] { return clock.TimeScale == 6; }},
        {"SetTimescale0", "", [&] { return clock.TimeScale == 0; }},
        {"SetTimescale1", "", [&] { return clock.TimeScale == 1; }},

        {"BuyAllUpgrades", "",
         [&] {
             // Every upgrade is bought here so that the two resets that follow have something to
             // take back.
             return upgrades.UncompletedUpgrades.empty() && Station(StationType::Slide).ProfitMultiplier.Get() > 1;
         }},
        {"ResetAllProfitUpgrades", "",
         [&] {
             // Only the profit upgrades are gone: others are still bought, and the visitors they
             // brought are still there.
             return !upgrades.UncompletedUpgrades.empty() && upgrades.AnyBought() && stats.VisitorAmount.Get() > 1 &&
                    Station(StationType::Slide).ProfitMultiplier.Get() == 1;
         }},
        {"ResetAllUpgrades", "",
         [&] { return !upgrades.AnyBought() && stats.VisitorAmount.Get() == 1 && stats.EmployeeAmount.Get() == 0; }},
        {"SetStationProgress", "7", [&] { return Station(StationType::Slide).UpgradedLevelNumber.Get() == 7; }},
        {"SetStationLevelBeforeUp", "",
         [&] {
             // Everything is at its highest level except the reception, which lacks one, so a
             // single upgrade is left to do.
             return Station(StationType::Slide).UpgradedLevelNumber.Get() == most &&
                    Station(StationType::Reception).UpgradedLevelNumber.Get() == most - 1;
         }},
        {"SetEventBeforeCompletion", "",
         [&] {
             // The same idea with the numbers of an event: the reception is one short of 1000.
             return Station(StationType::Reception).UpgradedLevelNumber.Get() == 999 &&
                    Station(StationType::Slide).UpgradedLevelNumber.Get() == 1000;
         }},
        {"BuyAllUpgrades", "", [&] { return upgrades.AnyBought() && stats.VisitorAmount.Get() > 1; }},
        {"ResetLevel", "",
         [&] {
             // An object that still held the old values would save them here, and Load would bring
             // them back. So the reset has to last through both, not just show for a moment.
             // BuyAllUpgrades ran just before to give it something to reset.
             Get<MGame>().GamePaused.Raise(); // all is saved once more
             upgrades.Load();
             return Station(StationType::Slide).UpgradedLevelNumber.Get() == 0 && !upgrades.AnyBought() &&
                    stats.VisitorAmount.Get() == 1 && Money() == 0;
         }},

        {"ClearIosCloud", "", [&] { return !cloud.WritingEnabled; }},
        {"ClearQuestProgress", "",
         [&] {
             // Both keys were set at the top of the test; now the number falls back to -1 and the
             // text is gone.
             return Saved("CandyMachineCurrentStage") == -1 && !Get<PrefsManager>().HasKey("CandyMachineQuestsSave");
         }},
        {"ThrowExp", "", [&] { return thrown == "Texst"; }},

        {"SetDebugUseMeta", "true",
         [&] {
             // Besides the choice itself, the action stores that the check has been made and how
             // it came out.
             return Saved("DebugUseMetaKey") == 1 && Saved("PrefMetaChecked") == 1 &&
                    Saved("PrefMetaCheckingResult") == 1;
         }},
        {"SetDebugV1CalendarConfig", "true", [&] { return Saved("UseCalendarV1Config") == 1; }},
        {"SetDebugUseMap", "false", [&] { return Saved("UseMapDebug") == 0; }},
        {"SetDebugUseNewFTUEQuests", "true", [&] { return Saved("UseFTUEQuestsDebug") == 1; }},
        {"SetDebugUseAssistant", "true", [&] { return Saved("UseAssistantDEbug") == 1; }},
        {"SetDebugUseBrokenCheck", "true", [&] { return Saved("UseBrokenCheck") == 1; }},
        {"SetDebugUseCalendar", "true", [&] { return Saved("UseCalendarDebug") == 1; }},

        {"LogInfos", "true", [&] { return !log.Has("[Infos]"); }},
        {"LevelUp", "",
         [&] {
             // LogInfos has switched these lines on in the case before, which also made sure that
             // none was in the log until then. The change of park needs the 4 seconds given below.
             return Get<GameStats>().LevelNumber() == 1 && log.Has("[Infos]:\tRemoved info of type #BuildingInfo#");
         },
         4},

        // in the second park, the first one with a piggy bank
        {"SetPremium", "", [&] { return PiggyBank() == PiggyBankState::Premium; }},
        {"SetInactive", "", [&] { return PiggyBank() == PiggyBankState::Inactive; }},
        {"SetStandard", "", [&] { return PiggyBank() == PiggyBankState::Standard; }},
        {"SwitchBannerPlacing", "",
         [&] { return !Get<MRemoteConfig>().GetBooleanValue(RemoteKey<bool>::Named("banner_on_bottom")); }},
        {"ShowMedDebugger", "", [&] { return log.Has("rewarded true"); }},
        {"EnableDailyOffer", "",
         [&] {
             // Asks for the offer's own switch, and for a saved 0, which differs from the -1 of a
             // key that was never written.
             return Get<Scene>().Root().FindBelow<DailyOffer>()->Owner().IsActiveItself() &&
                    Saved("DO_TakenToday") == 0;
         }},
        {"ToStartingSoon", "", [&] { return StateOf<MChallengeEvent>() == ChallengeEventState::StartingSoon; }},
        {"ToActive", "", [&] { return StateOf<MChallengeEvent>() == ChallengeEventState::Active; }},
        {"ToInactive", "", [&] { return StateOf<MChallengeEvent>() == ChallengeEventState::Inactive; }},
        {"ToStartingSoon1", "", [&] { return StateOf<MHybridEvent>() == ChallengeEventState::StartingSoon; }},
        {"ToActive1", "", [&] { return StateOf<MHybridEvent>() == ChallengeEventState::Active; }},
        {"AddIceCream", "5", [&] { return Get<MHybridEvent>().Progress().SavedAmount().Get() == 5; }},
        {"ToInactive1", "", [&] { return StateOf<MHybridEvent>() == ChallengeEventState::Inactive; }},
        {"ToStartingSoon2", "", [&] { return StateOf<MCandyShopEvent>() == ChallengeEventState::StartingSoon; }},
        {"ToActive2", "", [&] { return StateOf<MCandyShopEvent>() == ChallengeEventState::Active; }},
        {"ToInactive2", "", [&] { return StateOf<MCandyShopEvent>() == ChallengeEventState::Inactive; }},
        {"SkipReload", "",
         [&] {
             // Read before the state is changed in the next line, since the answer is about what
             // the action did.
             const bool comes = guest().Get() == AssistantState::Animating;
             // Moves the guest on by hand, so that EndActive in the next case finds one it can
             // send back.
             guest().Set(AssistantState::Used);
             return comes;
         }},
        {"EndActive", "", [&] { return guest().Get() == AssistantState::WalkingBack; }},
        {"AddIdea", "", [&] { return Get<MetaInventory>().Cards().Count() == 1; }},
        {"AddInvestCoins", "50", [&] { return Get<GameStats>().InvestCoins.Get() == 50; }},
        {"DoubleInvestCoins", "", [&] { return Get<GameStats>().InvestCoins.Get() == 100; }},
        {"SetCustomPower", "500", [&] { return Get<MetaInventory>().CurrentPower().Get() == 500; }},
        {"SetRun", "4", [&] { return Get<IdleRunningProgress>().CurrentLevel().Get() == 3; }},
        {"TicketOffer", "2", [&] { return Get<PrefsManager>().HasKey("TO_LastDay"); }}, // it comes once all is quiet

        {"Travel", "", [&] { return Get<SceneList>().Active() == SceneIndices::Event; }, 5},
        {"EnableCandyDailyOffer", "", [&] { return Saved("CandyOfferTakenToday") == 0; }},
        {"RenewMachineBalance", "", [&] { return Get<CandyMachineBalanceProvider>().TotalTokenAmount() == 3; }},
    };
    // Starts with every action of every page. Names that appear twice in the table are no trouble,
    // as erasing a missing one does nothing.
    std::set<std::string_view> left;
    for (const auto& [page, actions] : DebugPage::All())
        for (const DebugAction& action : actions) left.insert(action.name);
    for (const Case& c : cases) {
        left.erase(c.action);
        // A container on top of the park's, in which the bound vibration is found first and
        // anything else comes from the park. Made anew for each case because the park may have
        // changed.
        Container withHaptics(&Park());
        withHaptics.Bind(vibration);
        // Only the actions of the Vibro page get that container; the others run on the park's own.
        const bool isFelt = std::ranges::count(DebugPage::All().at("Vibro"), c.action, &DebugAction::name) > 0;
        try {
            EXPECT_TRUE(ActionOf(c.action).Run(isFelt ? withHaptics : Park(), c.value));
        } catch (const std::exception& failure) {
            // An exception doesn't end the test, because ThrowExp is supposed to throw and its
            // case compares the message kept here.
            thrown = failure.what();
        }
        // The time has to pass before the check, as some actions take effect only after a fade, a
        // camera move or a change of scene.
        Pass(c.after);
        EXPECT_TRUE(c.holds()) << c.action << ' ' << c.value;
    }
    EXPECT_THAT(left, testing::IsEmpty()) << "each needs a line above";
}

// A script calls Do with a name and a value and gets an exception if either doesn't fit. The
// menu's own fields go through Run, where an empty value simply does nothing.
TEST_F(DeveloperMenu, ScriptsAndFieldsNeedFittingValues) {
    auto& system = Get<AdvancedDebugSystem>();
    const int before = Get<GameStats>().TicketsBalance().Get();
    EXPECT_THROW(system.Do("AddTicket", "abc"), std::invalid_argument);
    EXPECT_THROW(system.Do("AddTickets", "3"), std::invalid_argument);
    // An unknown name throws the same type, so each name here must be a real one for the value to
    // be what is tested. The values are numbers, but too large, negative or no amount at all.
    for (const auto& [action, value] : std::map<std::string, std::string>{{"AddTicket", "1000000000"},
                                                                          {"AddHeads", "99999"},
                                                                          {"AddHead", "99"},
                                                                          {"AddMoneyDouble", "NaN"},
                                                                          {"SetTimescale", "1e9"},
                                                                          {"ZoomToStationByUnlock", "-1"}})
        EXPECT_THROW(system.Do(action, value), std::invalid_argument) << action;
    system.Run(ActionOf("AddTicket"), "");
    // Also shows that the refused values above haven't added a few tickets before they failed.
    EXPECT_EQ(Get<GameStats>().TicketsBalance().Get(), before);

    // Typing this sign opens the menu; a moment has to pass before its buttons can be seen.
    game.process.application.Typed.Raise("#");
    Pass(0.1);
    const std::vector<Sights::Named> seen = game.process.sights.Look();
    EXPECT_TRUE(std::ranges::count(seen, "SkipReload", &Sight::text)) << "the first page";
    EXPECT_FALSE(std::ranges::count(seen, "AddTicket", &Sight::text)) << "another";
}
