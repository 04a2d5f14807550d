#pragma once
#include <memory>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "events/icecream/track/HEStepRecord.h"
#include "rewards/FlyingPiece.h"

class BaseUI;
class CurrencyFlyAnimation;
class HoldableBuyButton;
class MAudio;
class MGame;
class MPool;
class MVibration;
class Random;
class Screen;
class ScrollView;

// The track, page by page, with the button that serves ice cream. Held down it goes ever faster.
class HEScreenPage : public Component, public ITipOwner {
public:
    Ref<Object> _bar; // to the next step
    Ref<Panel> _fillingBar;
    Ref<::Label> _barDescription, _level, _nextLevel;
    Ref<ScrollView> _scrollRect;
    Ref<Rect> _recordsParent;
    TemplateOf<HEStepRecord> _stepRecordPrefab;
    Ref<HEStepRecord> _lastRecord; // the page's prize, always in sight
    Ref<Button> _nextPageButton;   // none on the last one
    Ref<HoldableBuyButton> _convertButton;
    Ref<::Label> _convertButtonLabel;
    Ref<::Label> _elsewhere;               // in its place on other pages than that of the next step
    Ref<Object> _complete;                 // all is served
    TemplateOf<FlyingPiece> _rewardPrefab; // flies to the bar

    void OnOpened(); // on the first page with something to take
    void OnClosed();
    HEStepRecord& Record(int step) const; // of the page that is shown
    HoldableBuyButton& ConvertButton() const { return *_convertButton; }

    // By a tutorial.
    bool isConversionUnlocked = false, isBuyingUnlocked = false;
    void SwitchLockedTo(bool isLocked);
    bool CanBuy() const { return !_isLocked || isBuyingUnlocked; }

    const Rect& SpawnPoint() const override;
    std::string Label() const override;

private:
    int PageOf(int step) const;
    int FirstStep(int page) const;
    void ShowPage(int page);
    void ScrollToCurrent();
    void Refresh();
    void UpdateBar() const;
    bool Convert();
    void PlayFlyAnimation();
    void Say(const char* term);

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Templates& templates;
        Texts& texts;
        MPool& mPool;
        MAudio& mAudio;
        MVibration& mVibration;
        BaseUI& baseUI;
        const MGame& mGame;
        Tweens& tweens;
        Random& random;
        const Screen& screen;
    };
    Given<Needs> _needs;
    std::vector<HEStepRecord*> _records; // of a page, without its last one
    int _page = -1;
    const char* _tipTerm = "IceCreamEmpty"; // of what it says next
    std::vector<std::shared_ptr<CurrencyFlyAnimation>> _currencyFlyAnimations;
    bool _isLocked = false;
    Subscriptions _opened, _shown;
};
BOOST_DESCRIBE_STRUCT(HEScreenPage, (),
                      (_bar, _fillingBar, _barDescription, _level, _nextLevel, _scrollRect, _recordsParent,
                       _stepRecordPrefab, _lastRecord, _nextPageButton, _convertButton, _convertButtonLabel, _elsewhere,
                       _complete, _rewardPrefab))
