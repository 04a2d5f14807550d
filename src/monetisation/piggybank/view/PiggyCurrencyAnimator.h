#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/reactive/Reactive.h"
#include "rewards/FlyingPiece.h"

class BaseUI;
class CurrencyFlyAnimation;
class MAudio;
class MPool;
class MVibration;
class Random;
class Rect;
class Tweens;

// Lets gems fly into the piggy bank. They are in it already: this only shows it. From a full one, one bounces off.
class PiggyCurrencyAnimator : public Component {
public:
    Ref<Rect> _target;
    TemplateOf<FlyingPiece> _rewardPrefab;
    int _sendAmount = 5; // icons

    Reactive<int> TemporaryAmount; // what has landed, and was there before
    Signal<> AddWhenFull;          // gems have landed for which there was no room

    void OnOpened(int currentAmount, int maxAmount);
    void CreateFlyAnimation(int amount, Vec3 startPoint);
    void Disable() override;

private:
    void AddCurrency(int amount);
    void Rebound();

    friend Container;
    struct Needs {
        MPool& mPool;
        MAudio& mAudio;
        MVibration& mVibration;
        BaseUI& baseUI;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    int _maxAmount = 0;
    std::vector<std::shared_ptr<CurrencyFlyAnimation>> _flying;
    struct Icon {
        PooledBehaviour* it;
        Tween run;
    };
    std::vector<Icon> _icons; // that bounce off
};
BOOST_DESCRIBE_STRUCT(PiggyCurrencyAnimator, (), (_target, _rewardPrefab, _sendAmount))
