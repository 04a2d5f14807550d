/*
 * Pins the bytes that the analytics code puts on the wire, which are MessagePack with the content
 * compressed in blocks. The tests go from a whole batch to single values, moments, texts and long
 * content. Expected bytes are written in hexadecimal, and compressed content is compared after
 * DecompressBlocks.
 */
#include <gtest/gtest.h>
#include <spdlog/fmt/fmt.h>

#include "analytics/wire/Blocks.h"
#include "analytics/wire/EventBatch.h"
#include "analytics/wire/EventSerializer.h"
#include "analytics/wire/MessagePackWriter.h"

using namespace std::chrono_literals;

static std::string Hex(std::string_view bytes) {
    std::string text;
    // Without the cast a byte from 0x80 up could be negative as a char and print with a minus
    // sign.
    for (const char byte : bytes) text += fmt::format("{:02x}", static_cast<unsigned char>(byte));
    return text;
}

// A batch with fixed content. The first touch is 7 minutes and 9 seconds before 14:07:09, so its
// seconds 65e72560 are 429 less than the 65e7270d of the batch.
static EventBatchDto ZoneUnlocked() {
    const Instant created = std::chrono::sys_days{2024y / 3 / 5} + 14h + 7min + 9s;
    return {.BatchId = "0123456789abcdef0123456789abcdef",
            .UserId = "u",
            .UserPseudoId = "p",
            .CreatedDateTime = created,
            .Events = {{.Time = created,
                        .Name = "zone_unlocked",
                        .Parameters = {{"zone_id", 2}, {"ab_test", 0}},
                        .UserProperties = {{"ga_session_number", 1}}}},
            .Platform = "Linux",
            .Device = {},
            .App = AppInfo{"app", "1.0"},
            .UserFirstTouch = created - 7min - 9s};
}

// As the server reads it: nothing here may ever change.
TEST(Wire, ABatchHasTheseBytes) {
    const std::string packed = EventSerializer::Serialize(ZoneUnlocked());
    // An array of two (92), whose first part holds the plain length, cc8f or 143 bytes, and whose
    // second is binary (c6). The compressed bytes themselves are not pinned.
    EXPECT_EQ(Hex(packed.substr(0, 6)), "92d562cc8fc6");
    EXPECT_EQ(
        Hex(DecompressBlocks(packed).value()),
        "99d9203031323334353637383961626364656630313233343536373839616263646566a175a170d6ff65e7270d9194d6ff65e7270dad"
        "7a6f6e655f756e6c6f636b65649292a77a6f6e655f6964d20000000292a761625f74657374d2000000009192b167615f73657373696f"
        "6e5f6e756d626572d200000001a54c494e5558c092a3617070a3312e30d6ff65e72560");
}

TEST(Wire, ValuesKeepTheWidthOfTheirType) {
    // The C++ type decides, not the size of the number: an int32 of 5 takes d2 and four bytes,
    // although one byte could hold it.
    const std::vector<std::pair<EventValue, const char*>> cases{
        {std::uint8_t{5}, "cc05"},
        {std::int8_t{-5}, "d0fb"},
        {std::int16_t{-1}, "d1ffff"},
        {std::uint16_t{5}, "cd0005"},
        {std::int32_t{5}, "d200000005"},
        {std::uint32_t{5}, "ce00000005"},
        {std::int64_t{5}, "d30000000000000005"},
        {0.5f, "ca3f000000"},
        {0.5, "cb3fe0000000000000"},
        {true, "c3"},
        {"five", "a466697665"},
    };
    for (const auto& [value, bytes] : cases) {
        MessagePackWriter to;
        to.Value(value);
        EXPECT_EQ(Hex(to.bytes), bytes);
    }
}

TEST(Wire, MomentsTakeAsMuchRoomAsTheyNeed) {
    // Whole seconds within 32 bits take four bytes. A fraction or a 33rd bit takes eight, with the
    // nanoseconds shifted by two bits: 1000 * 4 is fa0. Times before 1970 take twelve.
    const std::vector<std::pair<Instant, const char*>> cases{
        {Instant(1s), "d6ff00000001"},
        {Instant(1s + 1us), "d7ff00000fa000000001"},
        {Instant(std::chrono::seconds(std::int64_t{1} << 32)), "d7ff0000000100000000"},
        {Instant(-1s), "c70cff00000000ffffffffffffffff"},
    };
    for (const auto& [time, bytes] : cases) {
        MessagePackWriter to;
        to.Time(time);
        EXPECT_EQ(Hex(to.bytes), bytes);
    }
}

TEST(Wire, LongTextsAreCutAndAbsentOnesAreNil) {
    EventBatchDto batch = ZoneUnlocked();
    batch.Events = {{.Time = batch.CreatedDateTime, .Name = "reward_watched", .Parameters = {}, .UserProperties = {}}};
    const std::string swimmer = "\xF0\x9F\x8F\x8A"; // counts as two letters
    // The category is cut to its first 8 letters. The 63 letters and the swimmer would make 65,
    // and the swimmer goes as a whole, which leaves 63 (d93f). Empty texts stay a0, absent ones
    // become c0, and -3600 is f1f0.
    batch.Device = DeviceInfo{.Category = "Handheld and more",
                              .MobileModelName = std::string(63, 'm') + swimmer,
                              .OperatingSystem = "",
                              .AdvertisingId = {},
                              .Language = "",
                              .TimeZoneOffsetSeconds = -3600};
    const std::string plain = DecompressBlocks(EventSerializer::Serialize(batch)).value();
    EXPECT_NE(Hex(plain).find(Hex("reward_watched") + "c0c0"), std::string::npos);
    EXPECT_NE(Hex(plain).find("98a8" + Hex("Handheld") + "d93f" + Hex(std::string(63, 'm')) + "a0c0c0a0d1f1f0c2"),
              std::string::npos);
}

TEST(Wire, LongContentTravelsInBlocks) {
    const std::string plain(70'000, 'x');
    const std::string packed = CompressBlocks(plain);
    // An array of four: the plain lengths of the blocks, then three blocks. 8000, 8000 and 1170
    // are 32768 + 32768 + 4464 = 70000.
    EXPECT_EQ(Hex(packed.substr(0, 13)), "94c70962cd8000cd8000cd1170");
    EXPECT_EQ(DecompressBlocks(packed), plain);
    // Cut content gives no value instead of a part of the text.
    for (const std::size_t length : {0, 5, 100}) EXPECT_FALSE(DecompressBlocks(packed.substr(0, length))) << length;
}
