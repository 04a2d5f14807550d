#pragma once
#include <vector>

#include "saves/cloud/ApprovedKeys.h"
#include "settings/PromoData.h"
#include "ui/base/Window.h"

class Button;
class PrefsManager;
class SparkleBurst;
class TextField;
struct RewardEvents;

// Redeems a promo code of the makers of the game: gives gems for it, as it is written, and once.
class RedeemCodePopup : public Window, public IMakesKeys {
public:
    using Super = Window;
    Ref<Button> _submitButton;
    Ref<TextField> _codeInputField;
    Ref<SparkleBurst> _confetti;
    std::vector<PromoData> promoCodeData;

    std::vector<std::string> GetPromocodeKeys() const; // under which used codes are saved
    void AddKeysTo(ApprovedKeys& keys) const override;
    WindowType _windowType() const override { return {"PromoCode"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void RedeemCode();

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(RedeemCodePopup, (), (_submitButton, _codeInputField, _confetti, promoCodeData))
