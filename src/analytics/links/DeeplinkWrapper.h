#pragma once
#include <string>

#include "engine/reactive/ReactiveList.h"

enum class DeeplinkPage { None = 0, IceCreamSeason = 1, ChallengeEvent = 2 };

// Turns a deep link, one that opened the game, into the page that it asks for.
class DeeplinkWrapper {
public:
    ReactiveList<DeeplinkPage> Pages; // asked for; whoever opens one takes it away

    void ParseLink(const std::string& url);
    void OpenPage(DeeplinkPage page);
};
