#pragma once
#include <memory>
#include <vector>

#include "ui/base/Window.h"

class Button;
class CandyMachinePrizes;
class Rect;
class Reward;
class SparkleBurst;

// All that a game at the claw machine has brought. It gives nothing; see CandyMachineVisit.
class CandyMachineRewardsPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _collectButton;
    Ref<Rect> _body; // as high as what is in it
    Ref<CandyMachinePrizes> _rewardsGrid;
    Ref<Object> _nothing; // in its place when it was all for keys

    void SetRewards(const std::vector<std::unique_ptr<Reward>>& rewards) const;
    Button& CollectButton() const { return *_collectButton; }

    WindowType _windowType() const override { return {"CandyMachineRewards"}; }

private:
    void FadeIn() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(CandyMachineRewardsPopup, (), (_collectButton, _body, _rewardsGrid, _nothing))

// Before the super game: all that lies in its box. Who hasn't won it may still buy the way in afterwards.
class CandyMachineSuperGamePopup : public Window {
public:
    using Super = Window;
    Ref<Button> _okButton;
    Ref<CandyMachinePrizes> _gridLayoutParent;
    Ref<Object> _logo, _rewardsGO; // the first flies through before the other comes
    std::vector<Ref<Object>> _wonObjects, _lostObjects;
    std::vector<Ref<SparkleBurst>> _confetti; // as the logo is there, and again with the last prize

    void SetRewards(const std::vector<std::unique_ptr<Reward>>& rewards) const;
    void SwitchState(bool isWon) const;
    Button& OkButton() const { return *_okButton; }

    WindowType _windowType() const override { return {"CandyMachineSuperGame"}; }

private:
    void FadeIn() override;
    void Cheer() const;
};
BOOST_DESCRIBE_STRUCT(CandyMachineSuperGamePopup, (),
                      (_okButton, _gridLayoutParent, _logo, _rewardsGO, _wonObjects, _lostObjects, _confetti))
