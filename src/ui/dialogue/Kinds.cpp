#include "core/GameKinds.h"
#include "engine/content/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "ui/dialogue/DialogueBubbleController.h"
#include "ui/dialogue/PlayerDialogueScreen.h"

void AddDialogueKinds(Kinds& kinds) {
    kinds.Kind<DialogueBubble>();
    kinds.Kind<DialogueBubbleController>();
    kinds.Kind<PlayerDialogueScreen>();
}
