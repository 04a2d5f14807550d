#include "core/systems/Infos.h"

#include <spdlog/spdlog.h>

#include <boost/core/demangle.hpp>

void Infos::Log(const char* what, const std::type_info& type) {
    spdlog::info("[Infos]:\t{} info of type #{}#", what, boost::core::demangle(type.name()));
}
