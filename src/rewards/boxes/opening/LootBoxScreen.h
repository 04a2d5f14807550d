#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "rewards/boxes/Loot.h"
#include "rewards/boxes/LootBoxType.h"
#include "rewards/boxes/opening/LootUIRoot.h"
#include "ui/base/Window.h"

class BoosterUIPopupView;
class Button;
class CanvasGroup;
class Graphic;
class Label;
class LootBoxData;
class LootBoxReplaceOffer;
class MBoosters;
class MPool;
class OpeningBox;
class Texts;
class UIRewardedButton;

// One box is opened: a tap unlocks it, and each further one takes a thing out. A tap while something moves only makes
// it hurry. Nothing is given here: all that comes out is the player's since the box appeared.
class LootBoxScreen : public Window {
public:
    using Super = Window;
    Ref<CanvasGroup> _mainCG;
    Ref<Button> _button; // the whole screen
    Ref<OpeningBox> _box;
    Ref<Rect> _loot;           // things come out here
    Ref<Rect> _overview;       // and have this room at the end
    Ref<Graphic> _mood;        // colours the ground
    Ref<Graphic> _rays, _glow; // before that, behind the box, and then behind the thing
    Ref<Graphic> _dark;        // over all else, while the best things turn round
    Ref<Rect> _keeping;        // there goes what was seen
    Ref<Label> _progress, _tip;
    Ref<CanvasGroup> _progressGroup, _tipGroup;
    Ref<Button> _collectButton;
    Ref<UIRewardedButton> _replaceButton;
    Ref<Label> _replacesLeft;
    Ref<BoosterUIPopupView> _boosterView; // makes a small box a big one
    TemplateOf<LootUIRoot> _root;
    float _boxLight = 0, _lootLight = 0; // units: how high the light is behind them
    Color _waitingLight{1};              // until something comes out
    float _lootSize = 1.4f;              // of a thing by itself
    Vec2 _spaces{40};                    // between all of them at the end
    float _offersHeight = 0;             // what the offer of another box takes from their room

    Signal<LootBoxType> BoxAppeared;
    Signal<> LootBoxOpened; // the player is done with this box
    Signal<> FinallyClosed;
    Signal<> NeedToReplace; // an ad was seen for another box in place of this one
    Signal<> NeedToUpgrade; // a booster was used for a big one
    Signal<> NextLootClicked;

    void OpenByFade(const LootBoxData& box, const std::vector<SpecificLootData>& loot);

    WindowType _windowType() const override { return {"LootBoxScreen"}; }
    void Update() override;

    bool IsMoving() const { return _act.IsPlaying(); } // a tap makes it hurry
    static float OverviewScale(int count);

private:
    struct Rows { // of all things at the end
        int columns = 0;
        float scale = 0;
        Vec2 cell{0};
    };
    enum class HandleState { UnlockBox, ShowNextLootUI, CloseWindow }; // what the next tap does

    void FadeIn() override;
    Tween FadeOut() override;
    void OnOpened() override;
    void OnClosed() override;
    void SubscribeEvents() override;

    void HandleClick();
    bool IsRoutine() const;
    void Play(const Sequence& act); // taps only make it hurry until it ends
    void Stay();                    // when it is on its way out
    void StartBox();
    Sequence Light(float height, Color color, Color mood, float strength, double seconds) const;
    void Unlock();
    Sequence Keep(LootUIRoot& root);
    Sequence ShowNextLootUI();
    Sequence ShowAllLootUI();
    Rows RowsIn(Vec2 room) const;
    Vec2 PlaceOf(int index, const Rows& rows) const; // from the middle of all
    void LayOut(int index, Vec2 place) const;
    float Prominence(int index) const; // among all: from 0 to 1
    void OfferReplace();
    void OfferUpgrade();
    void HideOffers() const;
    void ReplaceLoot();
    void CollectLoot();
    void ShowTip();
    void ShowProgress() const;
    void ClearRoots();

    friend Container;
    struct Needs {
        MPool& mPool;
        MAudio& mAudio;
        MBoosters& mBoosters;
        Texts& texts;
        LootBoxReplaceOffer& lootBoxReplaceOffer;
    };
    Given<Needs> _needs;
    const LootBoxData* _data = nullptr;
    std::vector<LootUIRoot*> _uiRoots;
    std::vector<SpecificLootData> _content;
    std::size_t _nextLootIndex = 0;
    HandleState _currentHandleState = HandleState::UnlockBox;
    Tween _leaving;
    Sequence _act;
    bool _hurries = false, _offersReplace = false;
    bool _isFirst = true; // of the boxes that follow each other
};
BOOST_DESCRIBE_STRUCT(LootBoxScreen, (),
                      (_mainCG, _button, _box, _loot, _overview, _mood, _rays, _glow, _dark, _keeping, _progress, _tip,
                       _progressGroup, _tipGroup, _collectButton, _replaceButton, _replacesLeft, _boosterView, _root,
                       _boxLight, _lootLight, _waitingLight, _lootSize, _spaces, _offersHeight))
