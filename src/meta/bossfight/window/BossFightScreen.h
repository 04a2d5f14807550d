#pragma once
#include "engine/content/Templates.h"
#include "meta/deck/MetaCardUI.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class Image;
class MPool;
class SafeArea;
class ScrollView;
class SparkleBurst;
class StandsOver;
struct BigFish;

// The player's ideas, below a Big Fish at his desk, and how much those that lie there impress him.
class BossFightScreen : public Window, public IMovablePointOwner {
public:
    using Super = Window;
    using Card = MetaInventory::Card;

    Ref<SafeArea> _edges;
    Ref<Rect> _mainRoot; // slides up once he has looked at the player
    float _height = 0;   // of that, at most, from the lower edge of the screen
    Ref<Label> _bossName;
    Ref<StandsOver> _speech; // over his head; he is silent once something lies on his desk
    Ref<ScrollView> _scroll;
    Ref<Object> _cardsParent;
    TemplateOf<MetaCardUI> _cardTemplate; // with Chosen: it lies on the desk
    std::vector<Image*> _cardComboImages; // the kind of each card there
    Ref<Label> _coefficientLabel;         // how much those of one kind help each other
    Color _bonusColor{1}, _noBonusColor{1};
    Ref<Panel> _fillingBar;
    Ref<Label> _barDescription;
    Ref<Object> _completedBossRequirement; // it is enough: this says so,
    Ref<Object> _lightningIcon;            // this pulses and rocks beside the number,
    Ref<SparkleBurst> _onCompletedPS;      // this bursts once,
    Ref<Object> _idlePS;                   // and this sparkles until it isn't enough any more
    Ref<::Button> _fightButton;
    Ref<Object> _leave;
    Ref<Rect> _movablePoint;

    Signal<Card> CardClicked;
    Signal<> FightClicked, TransitClicked;

    void Initialize(const BigFish& boss, Object& place, double bossStrength);
    void ShowChosen(const std::vector<const MetaCard*>& cards);          // what lies on the desk now
    static std::string StrengthOf(double strength, double bossStrength); // as its bar says it
    void Say(const std::string& term);
    void FallSilent() const { SwitchSpeechTo(false); }
    void SwitchMainRootTo(bool isShown) const;
    static constexpr double SlideTime = 0.35; // seconds that the sheet with the ideas takes to come or go
    void AnimateShow();
    void HideUI();

    ::Button& FightButton() const { return *_fightButton; }
    MetaCardUI* FirstBossCard() const { return _cards.empty() ? nullptr : _cards.front(); }
    const std::vector<MetaCardUI*>& Cards() const { return _cards; }
    ScrollView& Scroll() const { return *_scroll; }

    WindowType _windowType() const override { return {"BossFight"}; }
    void CloseByButton() override { TransitClicked.Raise(); }
    Rect& MovablePoint() override { return *_movablePoint; }

private:
    void OnOpened() override;
    void SubscribeEvents() override;
    void OnClosed() override;
    void SwitchSpeechTo(bool isShown) const;
    void ShowKinds(const std::vector<const MetaCard*>& cards);
    void SwitchSelectionTo(const MetaCardUI& view, bool isSelected);
    void SetReached(bool isReached);
    void StartPulse();
    void FitSheet() const;
    Vec2 HiddenPlace() const; // of the sheet

    friend Container;
    struct Needs {
        const MetaInventory& metaInventory;
        const MetaConfig& metaConfig;
        MPool& mPool;
    };
    Given<Needs> _needs;
    std::vector<MetaCardUI*> _cards;
    double _bossStrength = 0;
    Tween _pulse;
};
BOOST_DESCRIBE_STRUCT(BossFightScreen, (),
                      (_edges, _mainRoot, _height, _bossName, _speech, _scroll, _cardsParent, _cardTemplate,
                       _cardComboImages, _coefficientLabel, _bonusColor, _noBonusColor, _fillingBar, _barDescription,
                       _completedBossRequirement, _lightningIcon, _onCompletedPS, _idlePS, _fightButton, _leave,
                       _movablePoint))
