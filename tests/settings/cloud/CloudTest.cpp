#include <gmock/gmock.h>
#include <sys/stat.h>

#include <fstream>

#include "analytics/MAnalytics.h"
#include "app/game/Game.h"
#include "assistant/visits/AssistantKeys.h"
#include "core/scenes/SceneList.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/income/IncomeBoosts.h"
#include "engine/content/Json.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "meta/StreetVisitor.h"
#include "meta/cards/MetaInventory.h"
#include "meta/research/ResearchAttemptController.h"
#include "meta/running/IdleCurrencyController.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/Purchases.h"
#include "outfits/inventory/MInventory.h"
#include "park/levels/MGame.h"
#include "platform/cloud/LocalCloud.h"
#include "platform/store/LocalStorePage.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "settings/SettingsPopup.h"
#include "settings/cloud/CloudMainPart.h"
#include "settings/cloud/CloudSavePopup.h"
#include "settings/cloud/CloudSaveSuggestPopup.h"
#include "settings/cloud/CloudSelectPopup.h"
#include "settings/cloud/CloudTroublePopup.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"
#include "support/Reports.h"
#include "ui/base/MUI.h"

namespace {

// A device of its own, with the first park; whoever was there before is logged in.
struct Device {
    PassingFolder profile;
    std::unique_ptr<Game> game;

    Device(const std::filesystem::path& cloud, const std::map<std::string, int>& saves) {
        {
            SaveStore store(profile.path, false);
            for (const auto& [key, value] : saves) store.Set(key, value);
        }
        Start(cloud);
    }
    void Start(const std::filesystem::path& cloud) { // also again, as after a kill
        game.reset();
        game = std::make_unique<Game>(GameOptions{.profile = profile.path,
                                                  .seed = 1,
                                                  .clock = WallClock::Read("2026-03-05 14:07:09 +00:00"),
                                                  .cloud = cloud});
        game->BeginInPark();
    }
    template <class T>
    T& Get() {
        return game->process.container.Get<T>();
    }
    template <class T>
    T& Of() { // the park
        for (const auto& scene : game->process.scenes.All())
            if (scene->container.Has<MGame>()) return scene->container.Get<T>();
        throw std::runtime_error("no park");
    }
    template <class T>
    bool Opens() {
        for (int i = 0; i < 20 * Clock::StepsPerSecond; ++i) {
            if (Of<MUI>().GetWindow<T>().IsOpened.Get()) return true;
            game->Step();
        }
        return false;
    }
    void Pass(double seconds) {
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game->Step();
    }
    PrefsManager& Prefs() { return Get<PrefsManager>(); }
};

struct CloudTest : testing::Test {
    PassingFolder cloud;
    const std::map<std::string, int> loggedIn{{PrefKeys::IsAuthorized, 1}};

    std::filesystem::path File() const { return cloud.path / LocalCloud::SaveName; }
    CloudRecord Copy() const { return *ReadCloudRecord(ReadFile(File())); }
    void PutCopy(const CloudRecord& copy) const { std::ofstream(File()) << WriteCloudRecord(copy); }
    const CloudRecord fromElsewhere{{"TimeInGame", "500"},
                                    {"GS_LevelNumber", "1"},
                                    {"DO_LastSessionDate", "02/25/2026 09:30:00 AM +00"},
                                    {"PlayerName", "Zoë"},
                                    {"CloudDeviceID", "0123456789ABCDEF"},
                                    {"LastCloudTimestamp", "02/27/2026 09:31:00 AM +00"}};
};

} // namespace

TEST_F(CloudTest, AnotherDeviceGoesOnWithTheSamePark) {
    {
        Device first(cloud.path,
                     {{PrefKeys::IsAuthorized, 1}, {PrefKeys::GameStartIsEnded, 1}}); // that has its own money
        first.Pass(1);
        first.Get<GameStats>().RegisterHardTransaction(77);
        first.Get<LevelStats>().Money.Set(123456);
        first.Pass(61);
        ASSERT_TRUE(std::filesystem::exists(File())) << "the first copy needs no question";
        first.Prefs().SetInt("GoldenDust", 3);
        first.Pass(121);
    }
    const CloudRecord copy = Copy();
    EXPECT_EQ(copy.at("GoldenDust"), "3");

    Device second(cloud.path, {{PrefKeys::IsAuthorized, 1}, {"GS_BusinesBooks", 5}});
    ASSERT_TRUE(second.Opens<CloudSelectPopup>());
    second.Pass(61);
    EXPECT_EQ(Copy(), copy) << "nothing is sent while the player chooses";
    auto& choice = second.Of<MUI>().GetWindow<CloudSelectPopup>();
    EXPECT_EQ(choice._cloudTime->Text(), "Played 2026-03-05");
    EXPECT_EQ(choice._cloudLevel->Text(), "Park 1");
    choice._cloudButton->Click();
    EXPECT_EQ(second.Prefs().GetString(PrefKeys::Guid), copy.at("Guid"));
    second.Pass(3);
    EXPECT_EQ(second.Get<GameStats>().HardBalance().Get(), 77);
    EXPECT_EQ(second.Get<GameStats>().BusinessBooks.Get(), 0);
    EXPECT_GE(second.Get<LevelStats>().Money.Get(), 123456);
    second.Prefs().SetInt("GoldenDust", 4);
    EXPECT_EQ(second.Prefs().GetInt("GoldenDust"), 4);
    second.Pass(121); // the taken park was sent as it began
    EXPECT_EQ(Copy().at("GoldenDust"), "4");
}

TEST_F(CloudTest, WhatCameWhileTheCopyLayInTheCloudIsKept) {
    CloudRecord copy = fromElsewhere;
    copy["IdleCurrencyController_Started"] = "1";
    copy["Offline_Tracker_GameExitTime_0"] = copy["LastCloudTimestamp"];
    PutCopy(copy);
    Device device(cloud.path, loggedIn);
    ASSERT_TRUE(device.Opens<CloudSelectPopup>());
    device.Of<MUI>().GetWindow<CloudSelectPopup>()._cloudButton->Click();
    device.Pass(5);
    const double held = device.Get<IdleCurrencyController>().IdleCurrency().Get();
    EXPECT_GT(held, 100);
    device.Start(cloud.path);
    EXPECT_NEAR(device.Get<IdleCurrencyController>().IdleCurrency().Get(), held, 1);
}

TEST_F(CloudTest, TheOnlyDeviceGoesOnWithoutAQuestionWhateverArrivedInTheCloud) {
    const PassingFolder profile;
    const auto play = [&](const char* clock, const std::function<void(Game&)>& playing) {
        Game game({.profile = profile.path, .seed = 1, .clock = WallClock::Read(clock), .cloud = cloud.path});
        game.BeginInPark();
        playing(game);
    };
    const auto pass = [](Game& game, double seconds) {
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game.Step();
    };
    SaveStore(profile.path, false).Set(PrefKeys::IsAuthorized, 1);
    play("2026-03-05 14:07:09 +00:00", [&](Game& game) {
        pass(game, 62);
        game.process.container.Get<OutsideServices>().Set("cloud", "fail");
        game.process.container.Get<PrefsManager>().SetInt("GoldenDust", 9);
        pass(game, 62);
    });
    ASSERT_NE(Copy()["GoldenDust"], "9");
    play("2026-03-05 19:00:00 +00:00", [&](Game& game) {
        pass(game, 20);
        EXPECT_EQ(game.process.container.Get<PrefsManager>().GetInt("GoldenDust"), 9);
        EXPECT_EQ(Copy().at("GoldenDust"), "9");
    });
}

TEST_F(CloudTest, TheChoiceShowsTheCopy) {
    PutCopy(fromElsewhere);
    Device device(cloud.path, loggedIn);
    ASSERT_TRUE(device.Opens<CloudSelectPopup>());
    auto& choice = device.Of<MUI>().GetWindow<CloudSelectPopup>();
    EXPECT_EQ(choice._cloudTime->Text(), "Played 2026-02-27");
    EXPECT_EQ(choice._cloudLevel->Text(), "Park 2");
}

TEST_F(CloudTest, WhatWasBoughtForGoodSurvivesWhicheverParkIsChosen) {
    CloudRecord copy = fromElsewhere;
    copy["permanent_x2_boost"] = "1";
    for (const bool isCloudChosen : {true, false}) {
        PutCopy(copy);
        Device device(cloud.path, {{PrefKeys::IsAuthorized, 1}, {"mega_skin_monster_track", 1}});
        ASSERT_TRUE(device.Opens<CloudSelectPopup>());
        auto& choice = device.Of<MUI>().GetWindow<CloudSelectPopup>();
        (isCloudChosen ? choice._cloudButton : choice._localButton)->Click();
        device.Pass(3);
        const auto& bought = device.Get<MNonConsumables>();
        EXPECT_TRUE(bought.GetUnit<NoAdsNonConsumable>().Activated()) << isCloudChosen;
        EXPECT_TRUE(bought.GetUnit<PermanentIncomeNonConsumable>().Activated()) << isCloudChosen;
        EXPECT_EQ(device.Get<IncomeBoosts>().PermanentBoost.Get(), 2) << isCloudChosen;
        EXPECT_EQ(Copy().at("mega_skin_monster_track") + Copy().at("permanent_x2_boost"), "11") << isCloudChosen;
    }
}

TEST_F(CloudTest, WhoHasLoggedOutMeanwhileIsNotAsked) {
    PutCopy(fromElsewhere);
    Device device(cloud.path, {{PrefKeys::IsAuthorized, -1}});
    device.Pass(3);
    auto& settings = device.Of<MUI>().GetWindow<SettingsPopup>();
    settings.Open();
    device.Get<CloudBootstrapPart>().LogIn("settings");
    device.Pass(2);
    device.Get<CloudBootstrapPart>().LogOut();
    settings.Close();
    EXPECT_FALSE(device.Opens<CloudSelectPopup>());
    device.Get<CloudBootstrapPart>().LogIn("settings");
    EXPECT_TRUE(device.Opens<CloudSelectPopup>());
}

TEST_F(CloudTest, RecordsOfAnOlderVersionAreConvertedInTheParkThatTheyCameTo) {
    CloudRecord copy = fromElsewhere;
    copy["Pref_Loot_Box_Inventory_new"] =
        R"([{"Id":"small_box","LootBoxSource":1},{"Id":"small_box","LootBoxSource":1}])";
    PutCopy(copy);
    Device device(cloud.path, loggedIn);
    ASSERT_TRUE(device.Opens<CloudSelectPopup>());
    device.Of<MUI>().GetWindow<CloudSelectPopup>()._cloudButton->Click();
    device.Pass(3);
    EXPECT_EQ(device.Of<LootBoxInventory>().LootBoxAmount(), 2);
    device.Start(cloud.path);
    EXPECT_EQ(device.Of<LootBoxInventory>().LootBoxAmount(), 2);
}

TEST_F(CloudTest, WhatIsPaidWhileTheTakenParkBeginsIsGivenThere) {
    PutCopy(fromElsewhere);
    Device device(cloud.path, loggedIn);
    ASSERT_TRUE(device.Opens<CloudSelectPopup>());
    device.Of<MUI>().GetWindow<CloudSelectPopup>()._cloudButton->Click();
    auto& store = device.Get<MIAPManager>();
    store.ProcessPurchase({.id = "com.vantrell.splashvale.gems_small", .transactionId = "1"});
    store.ProcessPurchase({.id = "com.vantrell.splashvale.no_ads", .transactionId = "2"});
    device.Pass(5);
    device.Start(cloud.path);
    EXPECT_GT(device.Get<GameStats>().HardBalance().Get(), 0);
    EXPECT_TRUE(device.Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activated());
}

// In this start of the game, or in one that ended without an answer.
TEST_F(CloudTest, WhatWasPaidBeforeTheAnswerIsInTheChosenParkOnceAndInNoOtherAccount) {
    for (const auto& [isCloudChosen, hasEnded] :
         {std::pair{true, false}, {true, true}, {false, false}, {false, true}}) {
        SCOPED_TRACE(fmt::format("{} {}", isCloudChosen, hasEnded));
        CloudRecord copy = fromElsewhere;
        copy[PrefKeys::LevelNumber] = "0"; // where no event announces itself
        PutCopy(copy);
        Device device(cloud.path, loggedIn);
        const auto gems = [&device] { return device.Get<GameStats>().HardBalance().Get(); };
        std::vector<std::string> told;
        const auto listen = [&] {
            std::ranges::copy(TakeReports(device.Get<MAnalytics>(), {"iap_payment"}), std::back_inserter(told));
        };
        const StoreProduct paid{.id = "com.vantrell.splashvale.gems_small", .transactionId = "1"};
        device.Pass(0.2);
        const int before = isCloudChosen ? 0 : gems();
        device.Get<MIAPManager>().ProcessPurchase(paid);
        listen();
        if (hasEnded) device.Start(cloud.path);
        ASSERT_TRUE(device.Opens<CloudSelectPopup>());
        const auto& choice = device.Of<MUI>().GetWindow<CloudSelectPopup>();
        (isCloudChosen ? choice._cloudButton : choice._localButton)->Click();
        if (hasEnded) device.Get<MIAPManager>().ProcessPurchase(paid); // the store hadn't heard that it was taken
        device.Pass(3);
        listen();
        EXPECT_EQ(gems(), before + 80);
        EXPECT_EQ(told.size(), 1u);

        const PassingFolder otherAccount;
        copy[PrefKeys::CloudDeviceID] = "of somebody else";
        std::ofstream(otherAccount.path / LocalCloud::SaveName) << WriteCloudRecord(copy);
        device.Start(otherAccount.path);
        EXPECT_EQ(gems(), before + 80);
        ASSERT_TRUE(device.Opens<CloudSelectPopup>());
        device.Of<MUI>().GetWindow<CloudSelectPopup>()._cloudButton->Click();
        device.Pass(3);
        EXPECT_EQ(gems(), 0);
    }
}

TEST_F(CloudTest, AnOrderThatWaitsForItsApprovalBringsWhatItShowedInTheTakenPark) {
    CloudRecord copy = fromElsewhere;
    copy["Purchases_Ordered"] = R"({"of another device":{"GemTimes":1}})";
    PutCopy(copy);
    Device device(cloud.path, loggedIn);
    device.Get<OutsideServices>().Set("store", "defer");
    device.Of<Purchases>().Buy("com.vantrell.splashvale.items_offer_common",
                               {.which = R"({"Set":"PoolBoy","BodyPart":"Legs"})"});
    device.Pass(0.1);
    device.game->process.scenes.All().back()->Root().FindBelow<LocalStorePage>()->_buyButton->Click();
    ASSERT_TRUE(device.Opens<CloudSelectPopup>());
    device.Of<MUI>().GetWindow<CloudSelectPopup>()._cloudButton->Click();
    device.Pass(3);
    device.Get<OutsideServices>().Set("store", "ready");
    device.Pass(1);
    EXPECT_EQ(device.Get<MInventory>().Items().Items().back()->Config.SetPartID(), "PoolBoyLegs");
    EXPECT_THAT(device.Prefs().GetString("Purchases_Ordered"), testing::HasSubstr("of another device"));
}

TEST_F(CloudTest, AParkThatWasChosenIsNotAskedForAgain) {
    for (const bool isCloudThere : {true, false}) {
        PutCopy(fromElsewhere);
        Device device(cloud.path, loggedIn);
        ASSERT_TRUE(device.Opens<CloudSelectPopup>());
        device.Of<MUI>().GetWindow<CloudSelectPopup>()._cloudButton->Click();
        if (!isCloudThere) device.Get<OutsideServices>().Set("cloud", "fail");
        device.Pass(3);
        EXPECT_EQ(Copy().at(PrefKeys::CloudDeviceID) != fromElsewhere.at(PrefKeys::CloudDeviceID), isCloudThere);
        device.Start(cloud.path);
        EXPECT_FALSE(device.Opens<CloudSelectPopup>()) << isCloudThere;
    }
}

TEST_F(CloudTest, NobodyIsAskedToLogInBecauseTheCloudIsSlow) {
    Device device(cloud.path, {{PrefKeys::IsAuthorized, -1}, {"MC_SecondLevelShown", 1}});
    device.Get<OutsideServices>().Set("cloud", "silent");
    device.Get<CloudBootstrapPart>().LogIn("settings");
    device.Of<CloudMainPart>().LaunchPopupEvent();
    EXPECT_FALSE(device.Opens<CloudSaveSuggestPopup>());
}

TEST_F(CloudTest, ACopyThatArrivesOnWharfStreetWaitsForThePlayerToComeHome) {
    CloudRecord copy = fromElsewhere;
    copy["GS_InvestCoins"] = "77";
    copy["research_attempts"] = "2";
    copy["CardDuckRace"] = R"({"Id":"CardDuckRace","Level":4})";
    PutCopy(copy);
    Device device(cloud.path, {{PrefKeys::IsAuthorized, -1},
                               {PrefKeys::LevelNumber, 1},
                               {"MC_SecondLevelShown", 1},
                               {AssistantKeys::TutorialShown, 1}}); // else he introduces himself first
    const StreetVisitor player(*device.game);
    auto& ideas = device.Get<MetaInventory>();
    ideas.PutIntoSlot(*ideas.AddItem(device.Get<MetaConfig>().Cards().front()), 1);
    player.Go();
    device.Get<CloudBootstrapPart>().LogIn("settings");
    device.Pass(5);
    auto& choice = device.Of<MUI>().GetWindow<CloudSelectPopup>();
    EXPECT_FALSE(choice.IsOpened.Get());
    player.Return();
    ASSERT_TRUE(device.Opens<CloudSelectPopup>());
    choice._cloudButton->Click();
    device.Pass(3);
    EXPECT_EQ(player.Street(), nullptr);
    EXPECT_EQ(ideas.Cards().Count(), 1u);
    EXPECT_EQ((*ideas.Cards().begin())->Level(), 4);
    EXPECT_EQ(ideas.CurrentPower().Get(), 0);
    EXPECT_EQ(device.Get<GameStats>().InvestCoins.Get(), 77);
    StreetVisitor(*device.game).Go();
    EXPECT_EQ(device.Get<ResearchAttemptController>().LeftAttempts().Get(), 2);
}

TEST_F(CloudTest, ADamagedCopyIsSetAsideOnceAndNotOffered) {
    CloudRecord copy = fromElsewhere;
    copy["GS_Tickets"] = "1o";
    PutCopy(copy);
    const LogLines log;
    Device device(cloud.path, loggedIn);
    ASSERT_TRUE(device.Opens<CloudTroublePopup>());
    EXPECT_FALSE(device.Of<MUI>().GetWindow<CloudSelectPopup>().IsOpened.Get());
    EXPECT_TRUE(log.Has("'1o' is no int for GS_Tickets"));
    EXPECT_EQ(ReadCloudRecord(*device.Get<SaveStore>().FindSetAside("cloud copy")), copy);
    device.Pass(1);
    EXPECT_EQ(Copy().at("Guid"), device.Prefs().GetString(PrefKeys::Guid));
}

TEST_F(CloudTest, WhatOthersLayIntoTheFolderNeitherStopsTheGameNorLeadsItsWritesElsewhere) {
    const PassingFolder own;
    std::ofstream(own.path / "letter") << "mine";
    std::filesystem::create_symlink(own.path / "letter", File().string() + ".txt");
    ASSERT_EQ(mkfifo(File().c_str(), 0600), 0);
    Device device(cloud.path, loggedIn);
    device.Pass(61);
    EXPECT_EQ(Copy().at("Guid"), device.Prefs().GetString(PrefKeys::Guid));
    EXPECT_NE(ReadFile(File().string() + ".txt").find("Saved game at"), std::string::npos);
    EXPECT_EQ(ReadFile(own.path / "letter"), "mine");
}

TEST_F(CloudTest, ALoginThatFailsIsToldWhereverItBegan) {
    std::ofstream(cloud.path / "file") << "no folder";
    const LogLines log;
    Device device(cloud.path / "file" / "cloud", {{PrefKeys::IsAuthorized, -1}});
    device.Of<MUI>().ShowWindow<CloudSavePopup>();
    device.Of<MUI>().GetWindow<CloudSavePopup>()._androidButton->Click();
    EXPECT_TRUE(device.Opens<CloudTroublePopup>());
    EXPECT_TRUE(log.Has("Nothing can be kept in " + (cloud.path / "file" / "cloud").string()));
    device.Of<MUI>().CloseWindow<CloudTroublePopup>();
    device.Start(cloud.path / "file" / "cloud");
    EXPECT_FALSE(device.Opens<CloudTroublePopup>()) << "it logs in again by itself, which nobody asked for";
}

TEST_F(CloudTest, WhoeverHardlyPlayedIsNotAsked) {
    CloudRecord copy = fromElsewhere;
    copy["TimeInGame"] = "0.5";
    PutCopy(copy);
    Device device(cloud.path, loggedIn);
    EXPECT_FALSE(device.Opens<CloudSelectPopup>());
    EXPECT_EQ(Copy().at("Guid"), device.Prefs().GetString(PrefKeys::Guid));
}

TEST_F(CloudTest, APurchaseIsCopiedAtOnceAndSuggestsALoginToGuests) {
    const auto buyAs = [this](int login) {
        auto device = std::make_unique<Device>(
            cloud.path, std::map<std::string, int>{
                            {PrefKeys::IsAuthorized, login}, {PrefKeys::LevelNumber, 1}, {"MC_SecondLevelShown", 1}});
        device->Pass(3);
        EXPECT_FALSE(std::filesystem::exists(File()));
        device->Get<MIAPManager>().ProcessPurchase({.id = "com.vantrell.splashvale.gems_small", .transactionId = "1"});
        device->Pass(1);
        return device;
    };
    EXPECT_TRUE(buyAs(-1)->Opens<CloudSaveSuggestPopup>());
    const auto member = buyAs(1);
    ASSERT_TRUE(std::filesystem::exists(File()));
    EXPECT_EQ(Copy().at(PrefKeys::HardValue), member->Prefs().GetString(PrefKeys::HardValue));
}

TEST_F(CloudTest, TheSecondParkSuggestsALoginThatPaysOnce) {
    Device device(cloud.path, {{PrefKeys::IsAuthorized, -1}, {PrefKeys::LevelNumber, 1}});
    ASSERT_TRUE(device.Opens<CloudSaveSuggestPopup>());
    device.Of<CloudMainPart>().LaunchPopupEvent(); // it shows already
    device.Of<MUI>().GetWindow<CloudSaveSuggestPopup>()._confirmButton->Click();
    auto& login = device.Of<MUI>().GetWindow<CloudSavePopup>();
    device.Pass(1);
    ASSERT_TRUE(login.IsOpened.Get());
    const int gems = device.Get<GameStats>().HardBalance().Get();
    login._androidButton->Click();
    EXPECT_FALSE(login.IsOpened.Get());
    device.Pass(1);
    EXPECT_TRUE(device.Get<CloudBootstrapPart>().IsLoggedIn());
    EXPECT_EQ(device.Get<GameStats>().HardBalance().Get(), gems + CloudSavePopup::SignUpReward);

    device.Get<CloudBootstrapPart>().LogOut();
    login.Open();
    login._androidButton->Click();
    device.Pass(1);
    EXPECT_TRUE(device.Get<CloudBootstrapPart>().IsLoggedIn());
    EXPECT_EQ(device.Get<GameStats>().HardBalance().Get(), gems + CloudSavePopup::SignUpReward);
    EXPECT_FALSE(device.Opens<CloudSaveSuggestPopup>());
}
