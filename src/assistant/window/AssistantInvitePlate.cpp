#include "assistant/window/AssistantInvitePlate.h"

#include <algorithm>
#include <cmath>

#include "assistant/candidates/AssistantOutfit.h"
#include "assistant/visits/AssistantConfig.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantBadge.h"
#include "assistant/window/AssistantModel.h"
#include "assistant/window/WorkerCapabilityPlate.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "outfits/cards/SortStably.h"
#include "outfits/items/OutfitItem.h"
#include "outfits/window/UIOutfitsItemSlot.h"

static const ContentKind<AssistantInvitePlate> assistantInvitePlateKind;

static constexpr double Moves = 0.5; // seconds, through the stack

void AssistantInvitePlate::Wake() {
    _buttons.Add(_inviteButton->Clicked.Subscribe([this] {
        if (_interactable) InviteClicked.Raise();
    }));
    _buttons.Add(_nextOfferButton->Clicked.Subscribe([this] {
        if (_interactable) NextClicked.Raise();
    }));
    for (const auto& [part, slot] : _itemSlots) slot->Init([this](const auto& item) { ItemClicked.Raise(item); });
}

void AssistantInvitePlate::Initialize(const AssistantOutfit& outfit, int index, bool isLast) {
    Owner().SetActive(true);
    _isLast = isLast;
    _interactable = false;
    _assistantName->SetText(outfit.Name);
    _allProfitText->SetText(outfit.ProfitText(_needs->outfitsConfig));
    _farewell->SetText(_needs->texts.Get("AssistantFarewell", outfit.Name));
    const AssistantBadgeType quality = outfit.GetBadgeType(_needs->outfitsConfig);
    _badge->Show(quality);
    _lockedBlocker->Owner().Find<Panel>()->_color = _badge->Ground(quality);
    _place->SetActive(true);
    _place->FindBelow<Label>()->SetText(
        _needs->texts.Get("AssistantOf", index + 1, _needs->assistantConfig.AssistantsAmount));
    for (const auto& [part, slot] : _itemSlots) {
        slot->RemoveItem();
        if (outfit.GetItem(part)) slot->AddItem(outfit.GetItem(part));
    }
    PopulateWorkerCapabilities(outfit);
    _model->Owner().SetActive(false);
    _profitCaption->Owner().SetActive(true);
    _profitCaption->SetText(
        _needs->texts.Get("AssistantForMinutes", std::lrint(_needs->assistantConfig.WorkTime / 60)));
    _inviteButton->Owner().SetActive(true);
    _nextOfferButton->Owner().SetActive(false);
    _invitedView->SetActive(false);
    _extendedView->SetActive(false);
    PutInStack(index);
}

void AssistantInvitePlate::PutInStack(int place) {
    StopBouncing();
    const auto at = static_cast<std::size_t>(place);
    Rect& rect = *Owner().Find<Rect>();
    _needs->tweens.Kill(rect);
    _needs->tweens.Kill(Owner());
    _needs->tweens.Kill(*_lockedBlocker);
    rect.SetAnchoredPosition(_positions[at]);
    Owner().SetLocalScale(Vec3(_scales[at]));
    _content->SetActive(place == 0);
    _lockedBlocker->_alpha = place == 0 ? 0 : 1;
    _lockedBlocker->Owner().SetActive(place > 0);
    _thirdFader->_tint.a = place > 1 ? 1 : 0;
    if (place == 1) BeNext();
}

void AssistantInvitePlate::BeNext() {
    BounceForever(*_questionMark, 0.125f);
    _blinkAnimation->SetActive(true);
}

// Those of the rarest clothes first, then the stronger ones.
void AssistantInvitePlate::PopulateWorkerCapabilities(const AssistantOutfit& outfit) {
    struct Compound {
        const OutfitBuff* buff;
        OutfitRarity rarity;
        int percent;
    };
    std::vector<Compound> all;
    for (const auto& item : outfit.Worn())
        for (const auto& buff : item->Config.Buffs) {
            if (dynamic_cast<const AllProfitBuff*>(buff.get())) continue;
            const int percent = buff->GetCurrentPercentage(item->Data.Level.Get(),
                                                           _needs->outfitsConfig.UpgradesConfig(), item->Rarity());
            const auto same = std::ranges::find_if(all, [&](const Compound& other) {
                return other.buff->Description() == buff->Description() && other.rarity == item->Rarity();
            });
            if (same == all.end())
                all.push_back({buff.get(), item->Rarity(), percent});
            else
                same->percent += percent;
        }
    SortStably(all, [](const Compound& one) { return std::pair(-static_cast<int>(one.rarity), -one.percent); });
    for (const auto& old : std::exchange(_capabilityElements, {}))
        if (old) _needs->mPool.Free(*old);
    static constexpr float Low = 80, Tall = 116; // units: few share the room for three
    for (const Compound& one : all) {
        auto& line = _needs->mPool.Get(_buffPlate, {.parent = _buffPlatesParent.Get(), .localScale = Vec3(1)});
        line.SetBuff(*one.buff, one.rarity, one.percent);
        line.Owner().Find<Rect>()->SetHeight(all.size() < 3 ? Tall : Low);
        _capabilityElements.emplace_back(line);
    }
    CentreCapabilities();
    _noAdditionalText->SetActive(all.empty());
    _scrollRect->SetNormalizedPosition(1);
}

// Unless there are too many for their room.
void AssistantInvitePlate::CentreCapabilities() const {
    Column& list = *_buffPlatesParent->Find<Column>();
    list._padding.w = 0;
    list.Rebuild();
    const float spare = _scrollRect->Owner().Find<Rect>()->Size().y - list.Owner().Find<Rect>()->Size().y;
    list._padding.w = std::max(spare / 2, 0.f);
    list.Rebuild();
}

void AssistantInvitePlate::Open(const AssistantOutfit& outfit) {
    _interactable = true;
    _model->Show(outfit);
    if (!_inviteButton->Owner().IsActiveItself()) return;
    _nextOfferButton->Owner().SetActive(!_isLast);
    if (!_isLast) BounceForever(_nextOfferButton->Owner(), 0.05f);
}

void AssistantInvitePlate::ForceSetPlate(const AssistantOutfit& outfit) {
    Owner().SetActive(true);
    PutInStack(0);
    Open(outfit);
}

void AssistantInvitePlate::MoveToActive(const AssistantOutfit& outfit, std::function<void()> then) {
    StopBouncing();
    _content->SetActive(true);
    _needs->tweens.Scale(Owner(), Vec3(_scales[0]), Moves).With(Ease::InOutSine);
    MoveTo(_needs->tweens, *Owner().Find<Rect>(), _positions[0], Moves).With(Ease::InBack);
    FadeTo(_needs->tweens, *_lockedBlocker, 0, Moves).After(Moves).Then([this] {
        _lockedBlocker->Owner().SetActive(false);
    });
    _needs->tweens.Wait(Moves).On(*this).Then([this, outfit, then = std::move(then)] {
        Open(outfit);
        then();
    });
}

void AssistantInvitePlate::MoveToPosition(int place) {
    const auto at = static_cast<std::size_t>(place);
    if (place == 1) {
        FadeTo(_needs->tweens, *_thirdFader, 0, 0.1);
        BeNext();
    }
    _needs->tweens.Scale(Owner(), Vec3(_scales[at]), Moves).With(Ease::InOutSine);
    MoveTo(_needs->tweens, *Owner().Find<Rect>(), _positions[at], Moves).With(Ease::InOutSine);
}

void AssistantInvitePlate::AnimateLeaving() {
    _interactable = false;
    StopBouncing();
    MoveTo(_needs->tweens, *Owner().Find<Rect>(), _leftPos, Moves).With(Ease::InBack).Then([this] {
        _model->Owner().SetActive(false);
        Owner().SetActive(false);
    });
}

void AssistantInvitePlate::SetActiveView() {
    _interactable = false;
    StopBouncing();
    _inviteButton->Owner().SetActive(false);
    _nextOfferButton->Owner().SetActive(false);
    _extendedView->SetActive(false);
    _invitedView->SetActive(true);
    _profitCaption->Owner().SetActive(true);
    _place->SetActive(false);
}

void AssistantInvitePlate::SetExtendedView() {
    SetActiveView();
    _invitedView->SetActive(false);
    _profitCaption->Owner().SetActive(false);
    _extendedView->SetActive(true);
    _extendButton->Initialize([this] { ExtendClicked.Raise(); });
    _extendButton->PingAdViewInteraction(false);
}

void AssistantInvitePlate::Pose(OutfitBodyPart bodyPart) const { _model->Pose(bodyPart); }

void AssistantInvitePlate::SetTutorialButtons(bool areUsable) const {
    Offer(*_inviteButton, areUsable);
    Offer(*_nextOfferButton, areUsable);
}

void AssistantInvitePlate::Offer(Button& button, bool isUsable) {
    static constexpr float Pale = 0.35f;
    button.SetInteractable(isUsable);
    button.Owner().Find<CanvasGroup>()->_alpha = isUsable ? 1 : Pale;
}

void AssistantInvitePlate::OnSight() {
    const bool isAtWork = _needs->assistantTimer.State.Get() == AssistantState::Used;
    _invitedTimer->SetText(isAtWork ? FormatTimeMMSS(_needs->assistantTimer.UsedTimeLeft()) : "00:00");
}

// "Here!" now and then.
void AssistantInvitePlate::BounceForever(Object& part, float by) {
    StopBouncing();
    _bouncer = part;
    _bouncing = _needs->tweens.InOrder().Append(_needs->tweens.PunchScale(part, Vec3(by), 0.4, 1)).Pause(0.5).Forever();
}

void AssistantInvitePlate::StopBouncing() {
    _bouncing.Kill();
    if (_bouncer) _bouncer->SetLocalScale(Vec3(1));
    _blinkAnimation->SetActive(false);
}
