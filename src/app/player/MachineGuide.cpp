#include "app/player/MachineGuide.h"

#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/machine/rewards/CandyMachineRewardsPopup.h"
#include "candyshop/machine/screen/CandyMachineUI.h"
#include "candyshop/machine/tokens/CandyMachineExtraTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineNoTokensPopup.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "candyshop/machine/visit/CandyMachineVisit.h"
#include "candyshop/machine/wheel/CandyShopWheelUI.h"
#include "candyshop/machine/wheel/CandyWheelWinScreen.h"
#include "core/systems/Infos.h"
#include "engine/widgets/Button.h"
#include "ui/base/MUI.h"
#include "view/tapping/MouseClickableObject.h"

static void BeginVisit(Container& park) {
    const bool isWorthIt = park.Get<CandyMachineBalanceProvider>().TotalTokenAmount() > 0 ||
                           park.Get<CandyMachineVisit>().Step() != MachineStep::Entrance;
    const auto& rules = park.Get<MUI>().GetWindow<CandyMachineTutorialPopup>();
    if (!isWorthIt || rules.IsOpened.Get()) return;
    for (CandyMachineLevelInfo* machine : park.Get<Infos>().OfType<CandyMachineLevelInfo>())
        machine->MouseClickable().OnPointerUp();
}

// A button of a closed window can't be pressed.
void PlayClawMachine(Container& park) {
    if (!park.Has<CandyMachineGameCycle>()) return;
    const MUI& ui = park.Get<MUI>();
    if (!park.Get<CandyMachineGameCycle>().IsUnderWay()) BeginVisit(park);
    ui.GetWindow<CandyMachineTutorialPopup>().OkButton().Click();
    ui.GetWindow<CandyMachineNoTokensPopup>().OkButton().Click();
    ui.GetWindow<CandyMachineUI>().PushButton().Click();
    ui.GetWindow<CandyMachineRewardTokensPopup>()._closeButton->Click();
    ui.GetWindow<CandyMachineRewardSuperTokensPopup>()._closeButton->Click();
    ui.GetWindow<CandyMachineIAPTokensPopup>()._closeButton->Click();
    ui.GetWindow<CandyMachineRewardsPopup>().CollectButton().Click();
    ui.GetWindow<CandyShopWheelUI>().UnlockButton().Click();
    ui.GetWindow<CandyShopWheelUI>().SpinButton().Click();
    const auto& told = ui.GetWindow<CandyWheelWinScreen>();
    told._playButton->Click();
    told._checkButton->Click();
    ui.GetWindow<CandyMachineSuperGamePopup>().OkButton().Click();
}
