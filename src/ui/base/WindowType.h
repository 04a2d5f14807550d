#pragma once
#include <boost/describe/enum.hpp>
#include <boost/describe/enum_to_string.hpp>

// Every kind of window. Reports name them as they stand here.
enum class WindowType {
    Empty,
    GameScreen,
    FadeScreen,
    PlayerDialogueScreen,
    BuildingUnlockWindow,
    BuildingUpgradeWindow,
    SkinsWindow,
    LevelUpgradesWindow,
    ZoneUnlockedScreen,
    OfflineIncomePopup,
    WelcomeMessagePopup,
    Settings,
    SelectLanguage,
    PromoCode,
    SupportPopup,
    RateUsPopup,
};
BOOST_DESCRIBE_ENUM(WindowType, Empty, GameScreen, FadeScreen, PlayerDialogueScreen, BuildingUnlockWindow,
                    BuildingUpgradeWindow, SkinsWindow, LevelUpgradesWindow, ZoneUnlockedScreen, OfflineIncomePopup,
                    WelcomeMessagePopup, Settings, SelectLanguage, PromoCode, SupportPopup, RateUsPopup)

inline const char* NameOf(WindowType type) { return boost::describe::enum_to_string(type, ""); }
