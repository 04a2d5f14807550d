/*
 * Declares a window that is also the holder of its own queued events. Construct listens for
 * completed quests, and the private event class calls back into AnimateQuestReward when it is
 * played. The window brings its own fades and sends no events on opening or closing.
 */
#pragma once
#include <functional>

#include "engine/content/Templates.h"
#include "ui/base/Window.h"
#include "ui/queue/IQueuedEvent.h"

class CandyShopQuestBase;
class CandyShopQuestPayment;
class CandyShopQuestView;
class CandyShopQuests;
class CandyShopRewardSlot;
class CanvasGroup;
class MCamera;
class MGame;
class MPool;
class MUI;
class OpenLootBoxButton;
class PooledBehaviour;
class QueuedEventsController;
class Rect;

// A quest of the candy event is done: its row flies in, each reward leaves it and is ticked, and it flies out again.
class CandyShopQuestRewardGiver : public Window, public IQueuedEventsHolder {
public:
    using Super = Window;

    // The row's way: it is placed at the first, rests at the second while the rewards leave, and
    // goes off to the third. The payment is given the second one's object too.
    Ref<Rect> _spawnPoint, _centralPoint, _exitPoint;
    TemplateOf<CandyShopQuestView> _viewPrefab;
    Ref<CanvasGroup> _fader;
    TemplateOf<PooledBehaviour> _flyingToken;
    TemplateOf<PooledBehaviour> _glitter; // behind each reward that flies

    void Construct(CandyShopQuests& quests);
    static constexpr auto Inject = &CandyShopQuestRewardGiver::Construct;
    // Ends the callback on completed quests, which holds a bare this.
    void OnDestroy() override { _lifetime.Clear(); }

    WindowType _windowType() const override { return {"CandyShopQuestRewardPopup"}; }

private:
    class CandyShopQuestRewardEvent;
    using MakeIcon = std::function<PooledBehaviour&(Object& parent)>;

    void AnimateQuestReward(const CandyShopQuestBase& quest);
    void Pay(const CandyShopQuestBase& quest);
    OpenLootBoxButton& Boxes() const;                   // on the main screen
    int AnimateRewards(const CandyShopQuestView& view); // in how many seconds all have left
    Vec2 MachineOnCanvas() const;
    // The delay is in seconds and counts for the first icon; onLanded runs once for each icon, not
    // once for them all.
    void FlyIcons(
        int amount, CandyShopRewardSlot& slot, Vec2 target, double delay, const MakeIcon& make,
        const std::function<void()>& onLanded = [] {});
    void FlyIcon(CandyShopRewardSlot& slot, Vec2 target, const MakeIcon& make, std::function<void()> onLanded);

    Tween FadeOut() override;
    // Left empty, as AnimateQuestReward fades in by itself.
    void FadeIn() override {}
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const CandyShopQuestPayment& candyShopQuestPayment;
        QueuedEventsController& queuedEventsController;
        Templates& templates;
        MPool& mPool;
        MUI& mUI;
        const MCamera& mCamera;
        const MGame& mGame;
    };
    Given<Needs> _needs;
    // Raised in Pay, lowered at each landing, and set to zero in OnClosed.
    int _boxesInTheAir = 0;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyShopQuestRewardGiver, (),
                      (_spawnPoint, _centralPoint, _exitPoint, _viewPrefab, _fader, _flyingToken, _glitter))
