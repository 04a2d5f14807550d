#pragma once
#include "engine/reactive/Signal.h"

class PrefsManager;
class Purchases;

// Super tokens that the store sells. Who paid has them in any park, also if the store took its time.
class SuperTokenPurchases {
public:
    static constexpr const char* ProductID = "com.vantrell.splashvale.candy_super_tokens";

    void Construct(Purchases& purchases, PrefsManager& prefs);
    static constexpr auto Inject = &SuperTokenPurchases::Construct;

    Signal<> Given; // and saved: whoever keeps tokens in mind reads them anew
};
