#pragma once
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/Window.h"

class Button;
class GemPromise;
class Image;
class Label;
class MAudio;
class MetaTutorialStepsLogger;
class MPool;
class Panel;
class PrefsManager;
class Reward;
class SimpleRewardIcon;
class Templates;
class Texts;
struct BigFish;

// What a Big Fish made of the pitch. Once that was to be seen, a tap anywhere goes on; earlier ones were meant for him.
class BossScreen : public Window {
public:
    using Super = Window;
    Ref<Button> _closeBack;
    Ref<Object> _go; // says so

protected:
    void FadeIn() override;

private:
    void SubscribeToBack();
};
BOOST_DESCRIBE_STRUCT(BossScreen, (), (_closeBack, _go))

// He is convinced, and gives something.
class BossWinScreen : public BossScreen {
public:
    using Super = BossScreen;
    Ref<Object> _rewardStartPoint; // the reward shows there, and flies from there
    Ref<Label> _label, _name;      // how many, of what

    void Initialize(const Reward& reward);
    const Object& RewardStartPoint() const { return *_rewardStartPoint; }
    WindowType _windowType() const override { return {"BossWinScreen"}; }

private:
    void OnClosed() override;

    friend Container;
    struct Needs {
        const GemPromise& gemPromise;
        MPool& mPool;
        Templates& templates;
    };
    Given<Needs> _needs;
    SimpleRewardIcon* _icon = nullptr;
    Subscription _promise;
};
BOOST_DESCRIBE_STRUCT(BossWinScreen, (BossScreen), (_rewardStartPoint, _label, _name))

// On to the next run, and to who waits at its end. The bucket fills faster now.
class BossChapterScreen : public BossScreen, public IAnimatorTarget {
public:
    using Super = BossScreen;
    Ref<Label> _congratulationLabel, _oldIncomeLabel, _currentIncomeLabel;
    Ref<Object> _riseArrow; // between the two
    Ref<Image> _face;
    Ref<Label> _name;
    Ref<::GemsUI> _gemsUI;

    void Initialize(double oldIncome, double currentIncome, int newChapterNumber, const BigFish& next); // a second
    WindowType _windowType() const override { return {"BossChapterScreen"}; }
    Rect* GemsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }

private:
    void OnOpened() override;
    void SubscribeEvents() override { Window::SendOpenedEvent(); }
    void OnClosing() override;
    void SendOpenedEvent() override {} // not before the reward that flies to its counter has been told

    friend Container;
    struct Needs {
        Texts& texts;
        MAudio& mAudio;
        PrefsManager& prefsManager;
        MetaTutorialStepsLogger& metaTutorialStepsLogger;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(BossChapterScreen, (BossScreen),
                      (_congratulationLabel, _oldIncomeLabel, _currentIncomeLabel, _riseArrow, _face, _name, _gemsUI))

// He is not. Nothing is lost: it shows how much was missing, and what helps.
class BossLoseScreen : public BossScreen {
public:
    using Super = BossScreen;
    Ref<Image> _face;
    Ref<Panel> _filling;
    Ref<Label> _strength, _advice;

    void Initialize(const BigFish& boss, double strength, double bossStrength, const std::string& advice);
    WindowType _windowType() const override { return {"BossLoseScreen"}; }
};
BOOST_DESCRIBE_STRUCT(BossLoseScreen, (BossScreen), (_face, _filling, _strength, _advice))
