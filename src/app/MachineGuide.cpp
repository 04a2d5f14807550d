/*
 * Sends one click after another to the windows of the claw machine and its wheel. It keeps no
 * state and doesn't ask which window is open, so a script can call it again and again, and each
 * time the open windows take the clicks meant for them.
 */
#include "app/MachineGuide.h"

#include "candyshop/machine/rewards/CandyMachineRewardsPopup.h"
#include "candyshop/machine/screen/CandyMachineUI.h"
#include "candyshop/machine/tokens/CandyMachineExtraTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineNoTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/wheel/CandyShopWheelUI.h"
#include "candyshop/machine/wheel/CandyWheelWinScreen.h"
#include "engine/widgets/Button.h"
#include "ui/base/MUI.h"

// A button of a closed window can't be pressed.
void PlayClawMachine(const MUI& ui) {
    ui.GetWindow<CandyMachineTutorialPopup>().OkButton().Click();
    ui.GetWindow<CandyMachineNoTokensPopup>().OkButton().Click();
    ui.GetWindow<CandyMachineUI>().PushButton().Click();
    ui.GetWindow<CandyMachineRewardTokensPopup>()._closeButton->Click();
    ui.GetWindow<CandyMachineRewardSuperTokensPopup>()._closeButton->Click();
    // Just the close button is pressed here, which keeps the promise that nothing is bought.
    ui.GetWindow<CandyMachineIAPTokensPopup>()._closeButton->Click();
    ui.GetWindow<CandyMachineRewardsPopup>().CollectButton().Click();
    // Unlocking comes before spinning, so that one call can do both if the wheel allows it.
    ui.GetWindow<CandyShopWheelUI>().UnlockButton().Click();
    ui.GetWindow<CandyShopWheelUI>().SpinButton().Click();
    const auto& told = ui.GetWindow<CandyWheelWinScreen>();
    told._playButton->Click();
    told._checkButton->Click();
    ui.GetWindow<CandyMachineSuperGamePopup>().OkButton().Click();
}
