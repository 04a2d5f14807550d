#include "saves/SaveStore.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "support/FullDevice.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"

namespace {

struct SaveStoreTest : testing::Test {
    PassingFolder folder;
    std::filesystem::path profile = folder.path / "profile";
    std::filesystem::path file = profile / "saves.db";
    LogLines log;

    int SavedInt(const char* key) {
        const SaveStore store(profile);
        const int* value = store.Find<int>(key);
        return value ? *value : -1;
    }
    void FillWithManyValues() {
        SaveStore store(profile, false);
        for (int i = 0; i < 500; ++i) store.Set("key " + std::to_string(i), std::string(200, 'x'));
        store.Set("last", 7);
    }
};

TEST_F(SaveStoreTest, KeepsEachTypeAndForgetsWhatWasDeleted) {
    {
        SaveStore store(profile);
        store.Set("whole", -5);
        store.Set("number", 0.1f);
        store.Set("text", std::string("Pié\0 ", 6));
        store.Set("gone", 1);
        store.Delete("gone");
        store.Delete("never there");
    }
    const SaveStore store(profile);
    EXPECT_EQ(*store.Find<int>("whole"), -5);
    EXPECT_EQ(*store.Find<float>("number"), 0.1f);
    EXPECT_EQ(*store.Find<std::string>("text"), std::string("Pié\0 ", 6));
    EXPECT_FALSE(store.Find("gone"));
    EXPECT_FALSE(store.Find<int>("text"));
}

TEST_F(SaveStoreTest, SaysWhereNothingCanBeKept) {
    std::ofstream(folder.path / "file") << "no folder";
    try {
        SaveStore{folder.path / "file"};
        FAIL() << "what it is given would be lost";
    } catch (const std::runtime_error& failure) {
        EXPECT_THAT(failure.what(), testing::HasSubstr("can't be kept in " + (folder.path / "file").string()));
    }
}

TEST_F(SaveStoreTest, ASecondGameOnTheSameProfileIsTurnedAwayAndHarmsNothing) {
    SaveStore store(profile);
    store.Set("money", 5);
    EXPECT_THROW(SaveStore{profile}, SavesInUse);
    store.Set("money", 6);
    EXPECT_EQ(*store.Find<int>("money"), 6);
}

// Writes for ever: pairs that belong together, and single values, each told through the pipe once it is saved.
[[noreturn]] void WriteUntilKilled(const std::filesystem::path& profile, int saved) noexcept {
    SaveStore store(profile);
    const int* last = store.Find<int>("single");
    for (int i = last ? *last + 1 : 1;; ++i) {
        {
            const SaveStore::Batch together(store);
            store.Set("gems", i);
            store.Set("digest of gems", i);
        }
        store.Set("single", i);
        store.Tidy();
        if (write(saved, &i, sizeof i) != sizeof i) _exit(1);
    }
}

TEST_F(SaveStoreTest, KilledFiftyTimesInTheMiddleOfWritesItKeepsAllThatWasAcknowledged) {
    int acknowledged = 0;
    for (int kill = 0; kill < 50; ++kill) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t game = fork();
        ASSERT_GE(game, 0);
        if (game == 0) WriteUntilKilled(profile, ends[1]);
        close(ends[1]);
        // some are killed while they open the file, the others after a few writes
        for (int i = 0; i < kill % 10; ++i) ASSERT_EQ(read(ends[0], &acknowledged, sizeof acknowledged), sizeof(int));
        usleep(static_cast<useconds_t>(kill * 37 % 1000));
        ::kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        while (read(ends[0], &acknowledged, sizeof acknowledged) == sizeof acknowledged) {
        }
        close(ends[0]);

        const SaveStore store(profile);
        const int* single = store.Find<int>("single");
        ASSERT_GE(single ? *single : 0, acknowledged);
        const int *gems = store.Find<int>("gems"), *digest = store.Find<int>("digest of gems");
        ASSERT_EQ(gems ? *gems : 0, digest ? *digest : 0);
    }
    EXPECT_GT(acknowledged, 100);
    EXPECT_FALSE(log.Has("damaged"));
}

TEST_F(SaveStoreTest, StartsAnewFromAnEmptyFile) {
    std::filesystem::create_directories(profile);
    std::ofstream(file).close();
    EXPECT_EQ(SavedInt("last"), -1);
    EXPECT_TRUE(log.Has("is empty"));
}

TEST_F(SaveStoreTest, FindsInTheLogWhatAFileLost) {
    const std::filesystem::path crashed = folder.path / "crashed";
    SaveStore{crashed}.Set("first", 3);
    SaveStore running(crashed);
    running.Set("last", 7);
    for (const std::string& content : {std::string(), std::string(8192, '\x5b')}) {
        std::filesystem::remove_all(profile);
        std::filesystem::copy(crashed, profile);
        std::ofstream(file) << content;
        const SaveStore store(profile);
        EXPECT_EQ(*store.Find<int>("first"), 3);
        EXPECT_EQ(*store.Find<int>("last"), 7);
    }
    std::filesystem::remove_all(profile);
    std::filesystem::copy(crashed, profile);
    std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(61) << 'x';
    EXPECT_EQ(SavedInt("last"), 7) << "by the number that is damaged the log would be another one's";
}

TEST_F(SaveStoreTest, InABackupOfTwoMomentsTheFileCountsAndNotItsLog) {
    const std::filesystem::path original = folder.path / "original", backup = folder.path / "backup";
    std::filesystem::create_directories(backup);
    for (int moment = 0; moment < 4; ++moment) {
        SaveStore store(original);
        store.Set("buildings", std::string(20'000, static_cast<char>('a' + moment)));
        std::filesystem::copy(original / "saves.db", backup / std::to_string(moment)); // as the moment before left it
        std::filesystem::copy(original / "saves.db-wal", backup / (std::to_string(moment) + "-wal"));
    }
    for (const auto [ofFile, ofLog, read] : {std::tuple{3, 0, 'c'}, {3, 1, 'c'}, {1, 3, 'a'}, {2, 2, 'c'}}) {
        std::filesystem::remove_all(profile);
        std::filesystem::create_directories(profile);
        std::filesystem::copy(backup / std::to_string(ofFile), file);
        std::filesystem::copy(backup / (std::to_string(ofLog) + "-wal"), file.string() + "-wal");
        for (int start = 0; start < 2; ++start) {
            const SaveStore store(profile);
            EXPECT_EQ(*store.Find<std::string>("buildings"), std::string(20'000, read)) << ofFile << ' ' << ofLog;
        }
        EXPECT_EQ(std::filesystem::exists(file.string() + ".damaged-wal"), ofFile != ofLog);
    }
}

TEST_F(SaveStoreTest, StartsAnewFromRandomBytesAndKeepsThemAside) {
    std::filesystem::create_directories(profile);
    std::ofstream(file) << std::string(5000, '\x5b');
    EXPECT_EQ(SavedInt("last"), -1);
    EXPECT_TRUE(log.Has("is damaged and kept as saves.db.damaged"));
    EXPECT_EQ(std::filesystem::file_size(profile / "saves.db.damaged"), 5000);
}

TEST_F(SaveStoreTest, SavesWhatACutFileStillHolds) {
    FillWithManyValues();
    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
    const SaveStore store(profile);
    EXPECT_TRUE(store.Find("key 0"));
    EXPECT_TRUE(store.Find("key 150"));
    EXPECT_FALSE(store.Find("last"));
    EXPECT_TRUE(log.Has("values could be saved"));
}

TEST_F(SaveStoreTest, DamageCostsOnlyWhatStoodThere) {
    const std::string page(4096, '[');
    const std::tuple<const char*, int, std::string> all[] = {
        {"how to read all pages", 0, page},      {"where the others are", 4096, page},
        {"a page with values", 10 * 4096, page}, {"how long the pages are", 20, "\1"},
        {"how many there are", 31, "\3"},        {"which library wrote them", 47, "\5"},
    };
    for (const auto& [what, at, damage] : all) {
        SCOPED_TRACE(what);
        std::filesystem::remove_all(profile);
        FillWithManyValues();
        std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(at) << damage;
        {
            const SaveStore store(profile);
            int missing = 0;
            for (int i = 0; i < 500; ++i) missing += !store.Find("key " + std::to_string(i));
            EXPECT_LE(missing, at == 10 * 4096 ? 20 : 0);
            EXPECT_EQ(*store.Find<int>("last"), 7);
            EXPECT_TRUE(store.Find(SaveStore::WasRescued));
        }
        EXPECT_EQ(SavedInt("last"), 7); // the mended file is whole
    }
    EXPECT_TRUE(log.Has("values could be saved"));
}

TEST_F(SaveStoreTest, TheLogIsMovedIntoTheFileBetweenWrites) {
    SaveStore store(profile, false);
    for (int i = 0; i < 20'000; ++i) {
        store.Set("money", i);
        store.Tidy();
    }
    EXPECT_LT(std::filesystem::file_size(file.string() + "-wal"), 20'000'000);
}

TEST_F(SaveStoreTest, ABatchThatFailsHalfWayLeavesNothing) {
    {
        SaveStore store(profile);
        store.Set("gems", 5);
        store.Set("old", 1);
        const SaveStore::Batch all(store);
        store.Set("gems", 6);
        try {
            const SaveStore::Batch half(store);
            store.Set("gems", 7);
            store.Set("gems", 8);
            store.Set("new", 2);
            store.Delete("old");
            throw std::runtime_error("the rest can't be read");
        } catch (const std::runtime_error&) {
            EXPECT_EQ(*store.Find<int>("gems"), 6) << "what was written before it stays";
            EXPECT_FALSE(store.Find("new"));
        }
    }
    EXPECT_EQ(SavedInt("gems"), 6);
    EXPECT_EQ(SavedInt("old"), 1);
    EXPECT_EQ(SavedInt("new"), -1);
}

TEST_F(SaveStoreTest, ANewFileTakesItsRoomAtOnce) { // a device that fills later then harms nothing
    const SaveStore store(profile);
    struct stat taken {};
    ASSERT_EQ(stat(file.c_str(), &taken), 0);
    EXPECT_GE(taken.st_blocks * 512, 100'000);
}

TEST_F(SaveStoreTest, AFirstStartOnAFullDeviceLeavesNothingThatLooksDamaged) {
    {
        const FullDevice full(0);
        EXPECT_THROW(SaveStore{profile}, std::runtime_error);
    }
    EXPECT_TRUE(std::filesystem::is_empty(profile));
    EXPECT_FALSE(SaveStore(profile).Find(SaveStore::WasRescued));
}

TEST_F(SaveStoreTest, ADamagedFileStaysUntilThereIsRoomForAllThatItHolds) {
    FillWithManyValues();
    const std::filesystem::path killed = folder.path / "killed";
    SaveStore running(profile, false);
    {
        const SaveStore::Batch together(running);
        for (int i = 0; i < 500; ++i) running.Set("new " + std::to_string(i), std::string(200, 'x'));
    }
    std::filesystem::copy(profile, killed); // half of it stands in the log
    std::fstream(killed / "saves.db", std::ios::in | std::ios::out | std::ios::binary).seekp(10 * 4096)
        << std::string(4096, '[');
    {
        const FullDevice full(std::filesystem::file_size(killed / "saves.db-wal"));
        EXPECT_THROW(SaveStore{killed}, std::runtime_error);
    }
    const auto saved = [&] {
        const SaveStore store(killed);
        int count = 0;
        for (int i = 0; i < 500; ++i)
            count += !!store.Find("key " + std::to_string(i)) + !!store.Find("new " + std::to_string(i));
        return count;
    };
    EXPECT_GE(saved(), 980);
    std::filesystem::copy(killed / "saves.db.damaged-wal", killed / "saves.db-wal");
    EXPECT_GE(saved(), 980) << "killed before the log of the damaged one went";
}

TEST_F(SaveStoreTest, OnAFullDeviceTheSpaceOfTheLogIsUsedAgain) {
    const std::filesystem::path killed = folder.path / "killed";
    SaveStore running(killed, false);
    for (int i = 0; i < 50; ++i) running.Set("money", i);
    std::filesystem::copy(killed, profile);
    {
        const FullDevice full(std::filesystem::file_size(file.string() + "-wal"));
        SaveStore store(profile, false);
        for (int i = 0; i < 200; ++i) {
            const SaveStore::Batch together(store);
            store.Set("money", i);
            store.Set("gems", i);
        }
    }
    EXPECT_FALSE(log.Has("Nothing can be saved"));
    EXPECT_EQ(SavedInt("money"), 199);
}

TEST_F(SaveStoreTest, WhatAFullDeviceRefusesIsSavedOnceThereIsRoom) {
    SaveStore store(profile);
    {
        const FullDevice full(0);
        store.Set("money", 5);
        EXPECT_TRUE(store.IsRefused());
    }
    store.Set("gems", 1);
    EXPECT_FALSE(store.IsRefused());
    EXPECT_FALSE(store.Find(SaveStore::WasRescued));
    std::filesystem::copy(profile, folder.path / "killed");
    EXPECT_EQ(*SaveStore(folder.path / "killed").Find<int>("money"), 5);
}

} // namespace
