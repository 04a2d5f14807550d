/*
 * Shows the invites that came while the player was away: one pooled letter per call, the gems they
 * bring, and the player with the clothes now applied. The gems are collected as the window closes,
 * and the letters go back to the pool once it is closed.
 */
#include "assistant/invites/AssistantInvitesPopup.h"

#include "assistant/visits/AssistantConfig.h"
#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/widgets/Label.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/popups/OutfitPiecePopup.h"
#include "outfits/window/PlayerName.h"
#include "outfits/window/UIOutfitsItemSlot.h"
#include "rewards/GemPromise.h"

static const ContentKind<AssistantInviteElement> assistantInviteElementKind;
static const ContentKind<AssistantInvitesPopup> assistantInvitesPopupKind;

void AssistantInviteElement::Initialize(float time, const std::string& nick) const {
    _timer->SetText(_needs->texts.Get("time_ago", FormatTimeEV4Max2(time)));
    _playerName->SetText(_needs->texts.Get("player_invites", nick));
}

void AssistantInvitesPopup::OnOpened() {
    Window::OnOpened();
    const AssistantOfflineChecker::Invites invites = _needs->assistantOfflineChecker.CheckOfflineCalls();
    ShowLetters(invites);
    _invitesText->SetText(_needs->texts.Get("assistant_invited", invites.calls));
    // The count is captured by value, because invites is gone when the subscription fires later.
    // Three calls at times 2 read "+6".
    _openedDisposable.Add(_needs->gemPromise.Times().Subscribe(
        [this, gems = invites.calls](int times) { _gemsText->SetText("+" + std::to_string(gems * times)); }));
    _playerName->SetText(LoadPlayerName(_needs->prefsManager, _needs->texts, _needs->random));
    for (const auto& [part, slot] : _items) {
        slot->Init([this](const auto& item) { _cardPopup->Show(item); });
        // Emptied first, or a piece from an earlier opening would stay where nothing is worn now.
        slot->RemoveItem();
        if (const MInventory::Item* item = _needs->mInventory.AppliedItems().Find(part)) slot->AddItem(*item);
    }
}

// Each in its part of the time away.
void AssistantInvitesPopup::ShowLetters(const AssistantOfflineChecker::Invites& invites) {
    const std::vector<std::string>& names = _needs->assistantConfig.FakeNickNames();
    // Being away 3600 seconds with 4 calls gives steps of 900, so the third letter is 1800 to 2700
    // seconds old. The list thus runs from the latest to the oldest, and names may repeat.
    const float step = invites.afkTime / static_cast<float>(invites.calls);
    for (int i = 0; i < invites.calls; ++i) {
        auto& letter = _needs->mPool.Get(_element, {.parent = _elementsParent.Get(), .localScale = Vec3(1)});
        const float time = step * static_cast<float>(i) + _needs->random.Range("InviteTime", 0, step);
        letter.Initialize(time, PickAny(_needs->random, "InviteName", names));
        _inviteElements.emplace_back(letter);
    }
}

void AssistantInvitesPopup::OnClosing() { _needs->assistantOfflineChecker.Collect(_gem.Get()); }

void AssistantInvitesPopup::OnClosed() {
    Window::OnClosed();
    // The list is emptied before the letters are freed, so closing again would not free them
    // twice. A letter that no longer exists is skipped.
    for (const auto& letter : std::exchange(_inviteElements, {}))
        if (letter) _needs->mPool.Free(*letter);
}
