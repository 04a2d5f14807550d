#pragma once
#include <vector>

#include "engine/widgets/drawing/Icon.h"
#include "ui/base/Window.h"

class Button;
class Diorama;
class Image;
class Label;
class Rect;
class SparkleBurst;

// What is new, and a gift. Taking the gift is the only way out.
class WelcomeMessagePopup : public Window {
public:
    Ref<Label> _description, _rewardDescription;
    Ref<Image> _rewardImage;
    Ref<Button> _rewardButton;
    Ref<Rect> _panel;
    std::vector<Ref<Rect>> _pins; // decorations that pop in
    Ref<SparkleBurst> _firework;
    Ref<Diorama> _character; // waves once all is there
    std::string _figure;     // in it

    Signal<> EventRewardCollected;

    void Init(std::string description, const IconName& rewardIcon);
    void ShowReward(std::string amount) const;
    const Object& RewardIcon() const;
    WindowType _windowType() const override { return {"WelcomeMessagePopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"WelcomeMessagePopup", 25}}; }

private:
    void OnOpened() override;
    void FadeIn() override;
    Tween FadeOut() override;
};
BOOST_DESCRIBE_STRUCT(WelcomeMessagePopup, (),
                      (_description, _rewardDescription, _rewardImage, _rewardButton, _panel, _pins, _firework,
                       _character, _figure))
