#include "platform/device/Desktop.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <map>
#include <memory>
#include <string_view>

#include "engine/content/Services.h"

static const ServiceKind<Desktop, IDevice> desktopKind;

static utsname System() {
    utsname system{};
    uname(&system);
    return system;
}

std::string Desktop::Platform() const { return System().sysname; }
std::string Desktop::OperatingSystem() const { return std::string(System().sysname) + ' ' + System().release; }

// The codes of languages that devices are commonly set to.
static const std::map<std::string_view, const char*> LanguageNames{
    {"af", "Afrikaans"}, {"ar", "Arabic"},     {"be", "Belarusian"}, {"bg", "Bulgarian"}, {"ca", "Catalan"},
    {"cs", "Czech"},     {"da", "Danish"},     {"de", "German"},     {"el", "Greek"},     {"en", "English"},
    {"es", "Spanish"},   {"et", "Estonian"},   {"eu", "Basque"},     {"fi", "Finnish"},   {"fo", "Faroese"},
    {"fr", "French"},    {"he", "Hebrew"},     {"hi", "Hindi"},      {"hu", "Hungarian"}, {"id", "Indonesian"},
    {"is", "Icelandic"}, {"it", "Italian"},    {"ja", "Japanese"},   {"ko", "Korean"},    {"lt", "Lithuanian"},
    {"lv", "Latvian"},   {"nb", "Norwegian"},  {"nl", "Dutch"},      {"nn", "Norwegian"}, {"no", "Norwegian"},
    {"pl", "Polish"},    {"pt", "Portuguese"}, {"ro", "Romanian"},   {"ru", "Russian"},   {"sk", "Slovak"},
    {"sl", "Slovenian"}, {"sr", "Serbian"},    {"sv", "Swedish"},    {"th", "Thai"},      {"tr", "Turkish"},
    {"uk", "Ukrainian"}, {"vi", "Vietnamese"}, {"zh", "Chinese"}};

std::string Desktop::Language() const {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    const auto name = LanguageNames.find(locales && locales->language ? locales->language : "");
    return name == LanguageNames.end() ? "Unknown" : name->second;
}

Task<AdvertisingId> Desktop::RequestAdvertisingId() {
    co_return AdvertisingId{.id = "00000000-0000-0000-0000-000000000000", .isLimited = true};
}
