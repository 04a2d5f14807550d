#pragma once
#include "engine/content/Templates.h"
#include "rewards/boxes/Loot.h"
#include "rewards/boxes/opening/LootUIRoot.h"
#include "ui/base/Window.h"

class Button;
class CanvasGroup;
class Graphic;
class MPool;

// Things that came without a box, one at a time. They are the player's already.
class OutfitsLootScreen : public Window {
public:
    using Super = Window;
    Ref<CanvasGroup> _mainCG;
    Ref<Button> _clickable; // the whole screen
    Ref<Rect> _itemsParent;
    Ref<Graphic> _mood, _rays, _glow; // behind it, in its colours
    TemplateOf<LootUIRoot> _root;

    Signal<> FinallyClosed;

    void Init(const std::vector<SpecificLootData>& items); // before it opens; while it is open they follow the others

    WindowType _windowType() const override { return {"OutfitsLootScreen"}; }

private:
    void FadeIn() override;
    Tween FadeOut() override;
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
    void OnClick();
    void ShowNext();
    void Clear();

    friend Container;
    struct Needs {
        MPool& mPool;
    };
    Given<Needs> _needs;
    std::vector<LootUIRoot*> _cards;
    std::vector<SpecificLootData> _items;
    std::size_t _currentItemIndex = 0;
    Sequence _coming; // taps wait for it
};
BOOST_DESCRIBE_STRUCT(OutfitsLootScreen, (), (_mainCG, _clickable, _itemsParent, _mood, _rays, _glow, _root))
