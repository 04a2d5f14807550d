#include "analytics/links/DeeplinkWrapper.h"

#include <spdlog/spdlog.h>

#include <array>

#include "engine/content/Services.h"

static const ServiceKind<DeeplinkWrapper> deeplinkWrapperKind;

static constexpr std::array<std::pair<const char*, DeeplinkPage>, 2> Fragments{{
    {"Event-IceCreamSeason", DeeplinkPage::IceCreamSeason},
    {"Event-ChallengeEvent", DeeplinkPage::ChallengeEvent},
}};

void DeeplinkWrapper::ParseLink(const std::string& url) {
    for (const auto& [fragment, page] : Fragments)
        if (url.find(fragment) != url.npos) return OpenPage(page);
    spdlog::debug("Deeplink: URL {} can't be parsed!", url);
}

void DeeplinkWrapper::OpenPage(DeeplinkPage page) {
    if (page != DeeplinkPage::None && !Pages.Contains(page)) Pages.Add(page);
}
