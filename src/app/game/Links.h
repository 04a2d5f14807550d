#pragma once
#include <string>

// Has the computer show an address, in its browser or mail program; false when it can't.
bool ShowLink(const std::string& address);
