#include "park/speech/DialogueBubbleController.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/Services.h"
#include "engine/widgets/Rect.h"
#include "park/speech/DialogueBubble.h"
#include "park/speech/DialogueInfo.h"
#include "ui/base/MUI.h"

static const ServiceKind<DialogueBubbleController> dialogueBubbleControllerKind;

static bool IsExplaining(DialogueBubbleType type) {
    return type == DialogueBubbleType::Tutorial || type == DialogueBubbleType::Assistant;
}

bool DialogueBubbleController::CanShowBubble(DialogueBubbleType type) const {
    return type != DialogueBubbleType::RandomDialogue ||
           std::none_of(_currentBubbles.begin(), _currentBubbles.end(), [](const Ref<DialogueBubble>& shown) {
               return shown && !shown->IsHiding() && IsExplaining(shown->Type());
           });
}

Ref<DialogueBubble> DialogueBubbleController::GetDialogue(DialogueInfo& speaker, const Dialogue& dialogue) {
    const Ref<DialogueBubble> before = speaker.CurrentDialogue;
    if (before && !before->IsHiding() && before->Priority() > dialogue.priority) return {};
    if (!CanShowBubble(dialogue.type)) return {};
    ReturnDialogue(before);

    std::erase_if(_currentBubbles, [](const Ref<DialogueBubble>& shown) { return !shown; });
    DialogueBubble& bubble = _needs->mPool.Get(_bubble, {.parent = &_needs->mUI.OverPark().Owner()});
    bubble.Show(dialogue, *speaker.DialoguePoint);
    _currentBubbles.emplace_back(bubble);
    speaker.CurrentDialogue = bubble;
    return bubble;
}

Task<> DialogueBubbleController::Say(DialogueInfo& speaker, Dialogue dialogue, double seconds) {
    const Ref<DialogueBubble> bubble = GetDialogue(speaker, dialogue);
    co_await Seconds{seconds};
    ReturnDialogue(bubble);
}

void DialogueBubbleController::ReturnDialogue(const Ref<DialogueBubble>& bubble) {
    if (bubble) bubble->Hide([pool = &_needs->mPool, bubble] { pool->Free(*bubble); });
}
