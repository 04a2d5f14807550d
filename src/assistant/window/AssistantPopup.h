#pragma once
#include "engine/motion/Tween.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class AssistantBadge;
class AssistantInvitePlate;
class AssistantItemsController;
class AssistantTimer;
class Button;
class Image;
class Label;
class OutfitPiecePopup;
class OutfitsConfig;
class Rect;
class UIRewardedButton;

// Where the player chooses who helps. Of three cards one can be seen at a time, and there is no way back; after the
// last one the best of them is to be had for an ad. Later it shows how long he still works, and asks whether he may
// stay.
class AssistantPopup : public Window, public IMovablePointOwner {
public:
    using Super = Window;
    std::vector<Ref<AssistantInvitePlate>> _plates; // by candidate
    Ref<Object> _inviteBestView, _youHaveBestOfferView;
    Ref<UIRewardedButton> _inviteBestButton;
    Ref<Label> _bestAllProfit, _bestName;
    Ref<Image> _bestFace;
    Ref<AssistantBadge> _bestBadge;
    Ref<OutfitPiecePopup> _cardPopup;
    Ref<Object> _closeButton;
    Ref<Button> _veil; // a tap on it counts as one on the cross
    Ref<Rect> _movablePoint;
    Ref<Object> _defaultBottomPlatePosition; // what the first card promises: the lesson speaks of that

    Signal<> InviteClicked, InviteBestClicked, NextOfferClicked, LetGoClicked, ExtendClicked;

    void SetAssistantViews();    // others are here
    void ChangeAssistantIndex(); // the player looks at the next one
    void ForceSetIndex();        // only the current one is left
    void SetActiveView();
    void SetExtendView();

    // For the lesson: what else can be pressed, and the buttons that it shows.
    void SetTutorialButtonsInteractable(bool areUsable) const;
    AssistantInvitePlate& CurrentPlate() const;

    Rect& MovablePoint() override { return *_movablePoint; }

    WindowType _windowType() const override { return {"AssistantPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return QueuedEventType{"AssistantPopup", 100}; }
    bool IsGlobal() const override { return true; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override;
    void SendClosedEvent() override;
    void FollowCurrentPlate();
    void ShowBestOffer();
    void HideBestOffer() const;
    void SetExtended(bool isExtended);
    void Raise(const Signal<>& choice);

    friend Container;
    struct Needs {
        const AssistantItemsController& assistantItemsController;
        const AssistantTimer& assistantTimer;
        const OutfitsConfig& outfitsConfig;
    };
    Given<Needs> _needs;
    bool _extended = false; // he asks whether he may stay
    bool _openedSent = false;
    Tween _bestProfitBounce;
    Subscriptions _plateDisposable;
};
BOOST_DESCRIBE_STRUCT(AssistantPopup, (),
                      (_plates, _inviteBestView, _youHaveBestOfferView, _inviteBestButton, _bestAllProfit, _bestName,
                       _bestFace, _bestBadge, _cardPopup, _closeButton, _veil, _movablePoint,
                       _defaultBottomPlatePosition))
