#pragma once
#include <map>
#include <vector>

#include "assistant/invites/AssistantOfflineChecker.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "outfits/items/OutfitBodyPart.h"
#include "ui/base/Window.h"

class AssistantConfig;
class GemPromise;
class Label;
class MInventory;
class MPool;
class OutfitPiecePopup;
class PrefsManager;
class Random;
class Texts;
class UIOutfitsItemSlot;

// A letter from another park: who wanted the player's worker, and when.
class AssistantInviteElement : public PooledBehaviour {
public:
    Label *_playerName = nullptr, *_timer = nullptr;

    void Initialize(float time, const std::string& nick) const;

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(AssistantInviteElement, (PooledBehaviour), (_playerName, _timer))

// Tells who invited the player's worker while the player was away, and pays for it when it closes.
class AssistantInvitesPopup : public Window {
public:
    using Super = Window;
    Ref<Label> _playerName, _invitesText, _gemsText;
    TemplateOf<AssistantInviteElement> _element;
    Ref<Object> _elementsParent;
    std::map<OutfitBodyPart, Ref<UIOutfitsItemSlot>> _items; // what he wears
    Ref<OutfitPiecePopup> _cardPopup;
    Ref<Object> _gem; // from where they fly

    WindowType _windowType() const override { return {"AssistantInvites"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return QueuedEventType{"AssistantInvitesPopup", 25}; }
    bool IsGlobal() const override { return true; }

private:
    void OnOpened() override;
    void OnClosing() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void ShowLetters(const AssistantOfflineChecker::Invites& invites);

    friend Container;
    struct Needs {
        AssistantOfflineChecker& assistantOfflineChecker;
        const AssistantConfig& assistantConfig;
        const GemPromise& gemPromise;
        const MInventory& mInventory;
        MPool& mPool;
        PrefsManager& prefsManager;
        Random& random;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::vector<Ref<AssistantInviteElement>> _inviteElements;
};
BOOST_DESCRIBE_STRUCT(AssistantInvitesPopup, (),
                      (_playerName, _invitesText, _gemsText, _element, _elementsParent, _items, _cardPopup, _gem))
