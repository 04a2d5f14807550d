#pragma once
#include <boost/describe/enum.hpp>

enum class AdditionalLevelKeyType { Main = 0, Event = 1 };
BOOST_DESCRIBE_ENUM(AdditionalLevelKeyType, Main, Event)

// Which kind of park is loaded. Records of a park end with its suffix, so that the event's park has its own.
class AdditionalLevelKey {
public:
    AdditionalLevelKeyType KeyType = AdditionalLevelKeyType::Main;

    const char* Key() const { return GetKeyByType(KeyType); }
    static const char* GetKeyByType(AdditionalLevelKeyType type) {
        return type == AdditionalLevelKeyType::Event ? "_Event" : "";
    }
};
