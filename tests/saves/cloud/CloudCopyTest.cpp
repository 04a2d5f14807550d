#include "saves/cloud/CloudCopy.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/content/Services.h"
#include "platform/cloud/LocalCloud.h"
#include "saves/cloud/ApprovedKeys.h"
#include "support/KilledMoments.h"
#include "support/LogLines.h"
#include "support/SavedGame.h"

namespace {

struct CloudCopyTest : testing::Test, SavedGame {
    Scene& park = process->scenes.Add("Park");
    ApprovedKeys keys{Get<GameConfig>(), park.Root()};

    void Pass(double seconds) { SavedGame::Run(seconds); }

    static std::string Large(char letter) { return std::string(300'000, letter); }
};

} // namespace

TEST_F(CloudCopyTest, LettersOfAllLanguagesComeBackFromPlainAscii) {
    const CloudRecord record{{"PlayerName", "Zoë \"Ёжик\" 泳 🏖\n"}, {"GS_LevelNumber", "3"}};
    const std::string text = WriteCloudRecord(record);
    EXPECT_TRUE(std::ranges::all_of(text, [](char c) { return c > 0; })) << text;
    EXPECT_EQ(ReadCloudRecord(text), record);
    EXPECT_EQ(ReadCloudRecord(R"({"PlayerName":"Zo?","GS_LevelNumber":"3"})")->at("PlayerName"), "Zo?") << "an old one";
    EXPECT_TRUE(ReadCloudRecord(WriteCloudRecord({{"PlayerName", "cut \xC3"}}))) << "one damaged letter";
    EXPECT_FALSE(ReadCloudRecord(text.substr(0, text.size() - 1)));
}

TEST_F(CloudCopyTest, KilledWhileItIsTakenTheSavesAreTheOldOnesOrTheNew) {
    Prefs().SetInt("GS_LevelNumber", 1);
    Prefs().SetString("Guid", "old");
    Prefs().SetInt("GoldenDust", 7);
    const CloudRecord before = MakeCloudCopy(Prefs(), keys);
    const CloudRecord copy{
        {"GS_LevelNumber", "2"}, {"Guid", "new"}, {"TimeInGame", "500.5"}, {"GS_InvestCoins", "1E+15"}};
    const PassingFolder killed;
    const auto profiles = ProfilesOfKillsWithin(profile, killed.path, [&] { TakeCloudCopy(Prefs(), keys, copy); });
    ASSERT_FALSE(profiles.empty());
    for (const auto& left : profiles) {
        SaveStore store(left, false);
        const CloudRecord found = MakeCloudCopy(PrefsManager(store), keys);
        EXPECT_TRUE(found == before || found == copy);
    }
    EXPECT_EQ(MakeCloudCopy(Prefs(), keys), copy);
}

TEST_F(CloudCopyTest, ADamagedOneChangesNothing) {
    Prefs().SetInt("GS_LevelNumber", 1);
    const CloudRecord before = MakeCloudCopy(Prefs(), keys);
    EXPECT_THROW(TakeCloudCopy(Prefs(), keys, {{"Guid", "new"}, {"GS_LevelNumber", "2"}, {"GS_Tickets", "1x"}}),
                 std::invalid_argument);
    EXPECT_EQ(MakeCloudCopy(Prefs(), keys), before);
}

TEST_F(CloudCopyTest, KilledWhileItIsSentTheCloudHasAWholeOne) {
    const PassingFolder cloud;
    process->container.Make<LocalCloud>().folder = cloud.path;
    auto& local = Get<LocalCloud>();
    local.SaveGame({{"Guid", Large('a')}}, 1);
    Pass(0.1);
    for (int kill = 0; kill < 12; ++kill) {
        const pid_t sender = fork();
        if (sender == 0) Prefs().BlockWriting = true; // the saves are still this process's
        if (sender == 0)
            for (char letter = 'a';; letter = letter == 'z' ? 'a' : static_cast<char>(letter + 1)) {
                local.SaveGame({{"Guid", Large(letter)}}, 1);
                Pass(0.1);
            }
        usleep(static_cast<unsigned>(10'000 + kill * 1'700));
        ::kill(sender, SIGKILL);
        waitpid(sender, nullptr, 0);
        const auto left = ReadCloudRecord(ReadFile(cloud.path / LocalCloud::SaveName));
        ASSERT_TRUE(left);
        EXPECT_EQ(left->at("Guid"), Large(left->at("Guid").front()));
    }
    std::ofstream(cloud.path / LocalCloud::SaveName) << "{ half";
    std::filesystem::create_directory(cloud.path / "SplashvaleSave.damaged");
    const LogLines log;
    std::optional<CloudRecord> loaded{CloudRecord()};
    const Subscription heard = local.OnDataLoaded.Subscribe([&](const auto& record) { loaded = record; });
    local.LoadCloudSave();
    Pass(0.1);
    EXPECT_FALSE(loaded) << "somebody else has spoilt it: as if there were none";
    EXPECT_TRUE(std::filesystem::exists(cloud.path / "SplashvaleSave.damaged2"));

    std::filesystem::create_symlink(LocalCloud::SaveName, cloud.path / LocalCloud::SaveName);
    loaded = CloudRecord();
    local.LoadCloudSave();
    Pass(0.1);
    EXPECT_FALSE(loaded) << "a link to itself";

    const LogLines ofNone(spdlog::level::debug);
    local.LoadCloudSave();
    Pass(0.1);
    EXPECT_TRUE(ofNone.Has("[Cloud] Data read, processing binary\n[Cloud] Dictionary is null")) << ofNone.Text();
}
