#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "park/speech/DialogueBubble.h"

class DialogueInfo;
class MPool;
class MUI;

// Lets the people of the park speak: one bubble for each, the most important one, and no chatter while somebody
// explains something.
class DialogueBubbleController : public Component {
public:
    static constexpr bool IsPerScene = true;

    TemplateOf<DialogueBubble> _bubble;

    // Empty when the speaker has something more important to say, or must be quiet now. Whoever asked returns it.
    Ref<DialogueBubble> GetDialogue(DialogueInfo& speaker, const Dialogue& dialogue);
    void ReturnDialogue(const Ref<DialogueBubble>& bubble); // harmless when another one took its place meanwhile
    Task<> Say(DialogueInfo& speaker, Dialogue dialogue, double seconds); // both, one after the other
    bool CanShowBubble(DialogueBubbleType type) const;

private:
    friend Container;
    struct Needs {
        MPool& mPool;
        const MUI& mUI;
    };
    Given<Needs> _needs;
    std::vector<Ref<DialogueBubble>> _currentBubbles;
};
BOOST_DESCRIBE_STRUCT(DialogueBubbleController, (), (_bubble))
