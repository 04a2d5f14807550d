#pragma once
#include <limits>
#include <memory>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/reactive/Subscription.h"
#include "events/icecream/track/HEStepRecord.h"
#include "view/input/HeldFinger.h"

class BaseUI;
class Clock;
class CurrencyFlyAnimation;
class HoldableBuyButton;
class LootBoxOpener;
class MAudio;
class MGame;
class MPool;
class MVibration;
class Random;
class MUI;
class ScrollView;
class SparkleBurst;
class Touches;

// The track, page by page, with the button that serves ice cream. Held down it goes ever faster.
class HEScreenPage : public Component, public ITipOwner {
public:
    Ref<Object> _bar; // to the next step
    Ref<Panel> _fillingBar;
    Ref<::Label> _barDescription, _here, _next;
    Ref<ScrollView> _scrollRect;
    Ref<Rect> _recordsParent;
    TemplateOf<HEStepRecord> _stepRecordPrefab;
    Ref<HEStepRecord> _lastRecord; // the page's prize, always in sight
    Ref<Button> _nextPageButton;
    Ref<Button> _currentPageButton; // leads back from another page to where the player is
    Ref<HoldableBuyButton> _convertButton;
    Ref<::Label> _convertButtonLabel;
    Ref<Object> _complete; // all is served
    Ref<SparkleBurst> _confetti;
    TemplateOf<PooledBehaviour> _rewardPrefab; // flies to the bar

    void OnOpened(); // on the first page with something to take
    void OnClosed();
    void Update() override;
    HEStepRecord& Record(int step) const; // of the page that is shown
    HoldableBuyButton& ConvertButton() const { return *_convertButton; }

    bool isLocked = false, isConversionUnlocked = false, isBuyingUnlocked = false; // by a tutorial
    bool CanBuy() const { return !isLocked || isBuyingUnlocked; }

    const Rect& SpawnPoint() const override;
    std::string Label() const override;

private:
    int PageOf(int step) const;
    int FirstStep(int page) const;
    int FirstPageToTake() const;
    void ShowPage(int page);
    void Explain(const HEStepRecord& refused);
    void Arrange() const;
    void ScrollToCurrent();
    void BringNextTo(const HEStepRecord& place);
    void Refresh();
    void UpdateBar() const;
    bool Convert();
    void PlayFlyAnimation();
    void Say(const char* term);
    void OnClaimed(int step);
    void OpenBoxes();
    void CelebrateLater();

    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
        Templates& templates;
        Texts& texts;
        MPool& mPool;
        MAudio& mAudio;
        MVibration& mVibration;
        BaseUI& baseUI;
        const MUI& mUI;
        const MGame& mGame;
        Tweens& tweens;
        Random& random;
        const Clock& clock;
        const Touches& touches;
        LootBoxOpener& lootBoxOpener;
    };
    Given<Needs> _needs;
    std::vector<HEStepRecord*> _records; // of a page, without its last one
    int _page = -1;
    const char* _tip = "IceCreamEmpty"; // the term of what it says next
    std::vector<std::shared_ptr<CurrencyFlyAnimation>> _currencyFlyAnimations;
    HeldFinger _finger;
    static constexpr double Never = std::numeric_limits<double>::infinity();
    double _opensBoxesAt = Never; // unscaled time
    Subscriptions _opened, _shown;
};
BOOST_DESCRIBE_STRUCT(HEScreenPage, (),
                      (_bar, _fillingBar, _barDescription, _here, _next, _scrollRect, _recordsParent, _stepRecordPrefab,
                       _lastRecord, _nextPageButton, _currentPageButton, _convertButton, _convertButtonLabel, _complete,
                       _confetti, _rewardPrefab))
