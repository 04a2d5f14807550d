#include "assistant/invites/LettersButton.h"

#include "assistant/invites/AssistantInvitesPopup.h"
#include "assistant/invites/AssistantOfflineChecker.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<LettersButton> lettersButtonKind;

void LettersButton::Construct(const AssistantOfflineChecker& letters) {
    _lifetime.Add(letters.Delivered.Subscribe([this](int amount) {
        Owner().SetActive(amount > 0);
        _amount->SetText(_needs->texts.Get("LettersWait", amount));
    }));
    _lifetime.Add(_button->OnClick().Subscribe([this] { _needs->mUI.ShowWindowByFade<AssistantInvitesPopup>(); }));
}
