/*
 * Joins four draws of the system's random source, each padded to eight digits.
 */
#include "saves/UniqueId.h"

#include <spdlog/fmt/fmt.h>

#include <random>

std::string NewUniqueId() {
    std::random_device chance;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}
