#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "outfits/items/OutfitBodyPart.h"

class AssistantBadge;
class AssistantConfig;
class AssistantModel;
class AssistantOutfit;
class AssistantTimer;
class Button;
class CanvasGroup;
class Graphic;
class Label;
class MPool;
class OutfitItem;
class OutfitsConfig;
class ScrollView;
class Texts;
class Tweens;
class UIOutfitsItemSlot;
class UIRewardedButton;
class WorkerCapabilityPlate;

// The card of a candidate. The one in front shows him, what he wears and what that brings; those behind it are only a
// question mark on the colour that says how good they are.
class AssistantInvitePlate : public Component, public UpdatedOnSight {
public:
    Ref<Object> _content;                                      // of the one in front
    Ref<Label> _assistantName, _allProfitText, _profitCaption; // the last says for how long
    Ref<AssistantBadge> _badge;
    Ref<Object> _place; // among those to choose from
    std::map<OutfitBodyPart, Ref<UIOutfitsItemSlot>> _itemSlots;
    Ref<AssistantModel> _model;
    Ref<Button> _inviteButton, _nextOfferButton;
    Ref<Label> _farewell;     // on the latter: there is no way back
    Ref<Object> _invitedView; // in place of the buttons while he works
    Ref<Label> _invitedTimer;
    Ref<Object> _extendedView; // and before he goes
    Ref<UIRewardedButton> _extendButton;
    Ref<CanvasGroup> _lockedBlocker; // hides all of that
    Ref<Graphic> _thirdFader;        // makes the last card darker
    Ref<Object> _questionMark;
    Ref<Object> _blinkAnimation; // sweeps over the next one
    Ref<Object> _buffPlatesParent, _noAdditionalText;
    TemplateOf<WorkerCapabilityPlate> _buffPlate;
    Ref<ScrollView> _scrollRect;
    std::vector<Vec2> _positions; // in the stack, the front first
    std::vector<float> _scales;
    Vec2 _leftPos{0}; // where a card goes that the player doesn't want

    Signal<> InviteClicked, NextClicked, ExtendClicked;
    Signal<std::shared_ptr<OutfitItem>> ItemClicked;

    void Wake() override;
    void Initialize(const AssistantOutfit& outfit, int index, bool isLast);
    void ForceSetPlate(const AssistantOutfit& outfit); // in front, at once
    void MoveToActive(const AssistantOutfit& outfit, std::function<void()> then);
    void MoveToPosition(int place);
    void AnimateLeaving();
    void SetActiveView();
    void SetExtendedView();
    void Pose(OutfitBodyPart bodyPart) const;

    // For the lesson.
    void SetTutorialButtons(bool areUsable) const; // those that aren't are pale
    static void Offer(Button& button, bool isUsable);
    Button& InviteButton() const { return *_inviteButton; }
    Button& NextOfferButton() const { return *_nextOfferButton; }

    void OnSight() override;

private:
    void PutInStack(int place);
    void BeNext();
    void PopulateWorkerCapabilities(const AssistantOutfit& outfit);
    void CentreCapabilities() const;
    void Open(const AssistantOutfit& outfit);
    void BounceForever(Object& part, float by);
    void StopBouncing();

    friend Container;
    struct Needs {
        Tweens& tweens;
        MPool& mPool;
        const AssistantTimer& assistantTimer;
        const OutfitsConfig& outfitsConfig;
        const AssistantConfig& assistantConfig;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::vector<Ref<WorkerCapabilityPlate>> _capabilityElements;
    bool _isLast = false, _interactable = false;
    Tween _bouncing;
    Ref<Object> _bouncer;
    Subscriptions _buttons;
};
BOOST_DESCRIBE_STRUCT(AssistantInvitePlate, (),
                      (_content, _assistantName, _allProfitText, _profitCaption, _badge, _place, _itemSlots, _model,
                       _inviteButton, _nextOfferButton, _farewell, _invitedView, _invitedTimer, _extendedView,
                       _extendButton, _lockedBlocker, _thirdFader, _questionMark, _blinkAnimation, _buffPlatesParent,
                       _noAdditionalText, _buffPlate, _scrollRect, _positions, _scales, _leftPos))
