#pragma once
#include <string>
#include <string_view>

class ContentCheck;

// For a setting whose number a text has, too: a mistake where a language still tells another one.
void CheckNumberInText(const ContentCheck& check, const std::string& setting, std::string_view term, int number);
