#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <spdlog/sinks/ostream_sink.h>
#include <spdlog/spdlog.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <sstream>

#if __has_feature(address_sanitizer)
#include <sanitizer/common_interface_defs.h>
#include <sanitizer/lsan_interface.h>

// What looks up the addresses of servers keeps some bytes where the program ends meanwhile.
extern "C" const char* __lsan_default_suppressions() { return "leak:libcares"; }
#endif

// What the game logs is only seen of a test that fails or breaks off.
class LogOfFailures : public testing::EmptyTestEventListener {
public:
    LogOfFailures() {
        spdlog::set_default_logger(
            std::make_shared<spdlog::logger>("", std::make_shared<spdlog::sinks::ostream_sink_mt>(lines)));
#if __has_feature(address_sanitizer)
        __sanitizer_set_death_callback(&Show);
#endif
    }
    void OnTestStart(const testing::TestInfo&) override { lines.str(""); }
    void OnTestEnd(const testing::TestInfo& test) override {
        if (test.result()->Failed()) Show();
    }

private:
    static void Show() { std::fputs(lines.str().c_str(), stderr); }
    inline static std::ostringstream lines;
};

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new LogOfFailures);
    std::filesystem::current_path(SPLASHVALE_SOURCE); // what tests read is named from there
    const int result = RUN_ALL_TESTS();
#if __has_feature(address_sanitizer)
    __lsan_do_leak_check(); // a leak ends the program here, before it can claim success
#endif
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", all.successful_test_count(), all.failed_test_count());
    if (all.test_to_run_count() == 0 && !std::getenv("GTEST_TOTAL_SHARDS")) {
        std::puts("No test is called so.");
        return 1;
    }
    return result;
}
