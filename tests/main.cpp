#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    std::filesystem::current_path(SPLASHVALE_SOURCE); // what tests read is named from there
    const int result = RUN_ALL_TESTS();
#if __has_feature(address_sanitizer)
    __lsan_do_leak_check(); // a leak ends the program here, before it can claim success
#endif
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", all.successful_test_count(), all.failed_test_count());
    return result;
}
