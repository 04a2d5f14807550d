/*
 * Queues an event for each completed quest; when its turn comes, the event opens this window and
 * runs the whole animation. The reward is paid at the start, and what follows is only show: icons
 * fly from the row's slots to the box button and the candy machine while the row waits in the
 * middle. Boxes are counted in _boxesInTheAir from the payment until they land, so that the button
 * hears of each one either at its landing or when the window closes.
 */
#include "candyshop/window/CandyShopQuestRewardGiver.h"

#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/quests/CandyShopQuestPayment.h"
#include "candyshop/quests/CandyShopQuests.h"
#include "candyshop/window/CandyShopQuestView.h"
#include "candyshop/window/CandyShopRewardSlot.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "rewards/SimpleRewardIcon.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/window/OpenLootBoxButton.h"
#include "ui/base/MUI.h"
#include "ui/elements/Glitter.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/queue/WindowedEvent.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/MCamera.h"

static const ContentKind<CandyShopQuestRewardGiver> candyShopQuestRewardGiverKind;

static constexpr double RowTime = 0.6, TickTime = 1, FlightTime = 1, BetweenIcons = 0.1; // seconds

// Holds the window and the quest by pointer, so both must outlive the wait in the queue.
class CandyShopQuestRewardGiver::CandyShopQuestRewardEvent
    : public WindowedEvent<CandyShopQuestRewardGiver, const CandyShopQuestBase*> {
public:
    CandyShopQuestRewardEvent(CandyShopQuestRewardGiver& giver, const CandyShopQuestBase& quest)
        : WindowedEvent(&giver, &quest, {"CandyShopQuestReward", 112}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        ShowUntilClosed(*_eventHolder,
                        [giver = _eventHolder, quest = _eventData] { giver->AnimateQuestReward(*quest); });
    }
};

void CandyShopQuestRewardGiver::Construct(CandyShopQuests& quests) {
    // Only queues: nothing is paid before the event plays.
    _lifetime.Add(quests.QuestCompleted.Subscribe([this](const CandyShopQuestBase& quest) {
        _needs->queuedEventsController.AddEvent(std::make_shared<CandyShopQuestRewardEvent>(*this, quest));
    }));
}

void CandyShopQuestRewardGiver::AnimateQuestReward(const CandyShopQuestBase& quest) {
    Open();
    // FadeIn is empty in this window, so the fade from transparent is done here.
    _fader->_alpha = 0;
    FadeTo(Moving(), *_fader, 1, 0.4).On(*this);
    CandyShopQuestView& view = _needs->mPool.Get(_viewPrefab, {.parent = &Owner(), .localScale = Vec3(1)});
    Rect& row = *view.Owner().Find<Rect>();
    row.SetAnchoredPosition(_spawnPoint->AnchoredPosition());
    // The quest is done, yet completed is false: with true, Init would make no slots, and
    // AnimateRewards picks them by index.
    view.Init(quest, false, false, false);
    Pay(quest);

    // In seconds. Two loot rewards and one token without a badge give 3: the row arrives at 0.6,
    // leaves at 3.6 and is gone at 4.2, while the token sets off at 3 and lands at 4.
    const double shown = AnimateRewards(view);
    const bool hasBadge = quest._achievementReward != AchievementTier::None;
    Sequence way = Moving().InOrder();
    way.Append(MoveTo(Moving(), row, _centralPoint->AnchoredPosition(), RowTime).With(Ease::OutBack)).Pause(shown);
    // The badge's slot is the last, as the row adds it after the loot and the tokens. It is ticked
    // once the other rewards have left, and gets a second to be seen.
    if (hasBadge) way.Call([badge = view.Slots().back()] { badge->AnimateComplete(); }).Pause(TickTime);
    way.Append(MoveTo(Moving(), row, _exitPoint->AnchoredPosition(), RowTime).With(Ease::InBack));
    way.Then([this, &view] {
           view.ReturnToPool();
           CloseByFade();
       })
        .On(*this);
}

void CandyShopQuestRewardGiver::Pay(const CandyShopQuestBase& quest) {
    // Chests count by their amount: two chest rewards of 2 and 1 make 3 boxes. Other loot is paid
    // as well but adds nothing here.
    int boxes = 0;
    for (const auto& reward : quest._lootRewards)
        if (dynamic_cast<const ChestReward*>(reward.get())) boxes += WholeReward::Whole(reward->Amount());
    _boxesInTheAir += boxes; // those of the quest before may still fly
    Boxes().TakeOff(boxes);
    _needs->candyShopQuestPayment.Pay(quest, &_centralPoint->Owner());
}

OpenLootBoxButton& CandyShopQuestRewardGiver::Boxes() const {
    return *_needs->mUI.GetWindow<GameScreen>().Button("Boxes").Owner().Find<OpenLootBoxButton>();
}

void CandyShopQuestRewardGiver::OnClosed() {
    Window::OnClosed();
    // The exchange empties the count as it hands over the rest: with 3 of 5 boxes landed, Land
    // gets 2 and the next quest starts from zero.
    Boxes().Land(std::exchange(_boxesInTheAir, 0)); // it may have closed too soon for them
}

// One after the other, a second each; a badge stays with the row.
int CandyShopQuestRewardGiver::AnimateRewards(const CandyShopQuestView& view) {
    const CandyShopQuestBase& quest = view.Quest();
    const Vec2 boxes = _needs->mUI.GetUIPositionCentred(Boxes().Owner().Position());
    // Serves twice: before it is raised as the index of the slot, after that as the delay. The
    // first reward takes slot 0 and goes at 1 second, the second takes slot 1 and goes at 2. This
    // holds only while the row adds its slots in the same order.
    int second = 0;
    for (const auto& reward : quest._lootRewards) {
        CandyShopRewardSlot& slot = *view.Slots()[static_cast<std::size_t>(second)];
        ++second;
        // Loot other than chests does not fly; its slot is just ticked when its second comes.
        if (!dynamic_cast<const ChestReward*>(reward.get())) {
            Moving().Wait(second).Then([&slot] { slot.AnimateComplete(); }).On(slot);
            continue;
        }
        const auto box = [this, it = reward.get()](Object& parent) -> PooledBehaviour& {
            return SimpleRewardIcon::Get(*it, _needs->mPool, _needs->templates, parent);
        };
        // The callback runs for each box, so the count and the button move by one at a time.
        FlyIcons(WholeReward::Whole(reward->Amount()), slot, boxes, second, box, [this] {
            --_boxesInTheAir;
            Boxes().Land(1);
        });
    }
    if (quest._miniGameRewards > 0) {
        CandyShopRewardSlot& slot = *view.Slots()[static_cast<std::size_t>(second)];
        ++second;
        const auto token = [this](Object& parent) -> PooledBehaviour& {
            return _needs->mPool.Get(_flyingToken, {.parent = &parent});
        };
        FlyIcons(quest._miniGameRewards, slot, MachineOnCanvas(), second, token);
    }
    // The badge is counted although nothing here animates it; AnimateQuestReward ticks it after
    // this time.
    return second + (quest._achievementReward != AchievementTier::None ? 1 : 0);
}

// At the edge of the screen, where it is out of sight.
Vec2 CandyShopQuestRewardGiver::MachineOnCanvas() const {
    // A cast to a reference throws std::bad_cast if the current level is of another type, so a
    // quest that pays tokens needs the candy level to be the one running.
    const auto& bay = dynamic_cast<const CandyEventLevel&>(_needs->mGame.LevelNow());
    return _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), bay.CandyMachineLevel().Pivot().Position(),
                                            true);
}

void CandyShopQuestRewardGiver::FlyIcons(int amount, CandyShopRewardSlot& slot, Vec2 target, double delay,
                                         const MakeIcon& make, const std::function<void()>& onLanded) {
    // Three icons with a delay of 2 set off at 2.0, 2.1 and 2.2 seconds. With an amount of zero
    // nothing flies and the slot is not ticked.
    for (int i = 0; i < amount; ++i)
        Moving()
            .Wait(delay + BetweenIcons * i)
            .Then([this, &slot, target, make, onLanded, isLast = i == amount - 1] {
                // The icon goes first, as it takes its size and place from the slot's picture,
                // which AnimateComplete switches off.
                FlyIcon(slot, target, make, onLanded);
                if (isLast) slot.AnimateComplete();
            })
            .On(*this);
}

void CandyShopQuestRewardGiver::FlyIcon(CandyShopRewardSlot& slot, Vec2 target, const MakeIcon& make,
                                        std::function<void()> onLanded) {
    // Its parent is the window and not the slot, so the row can leave while the icon is still on
    // its way.
    PooledBehaviour& icon = make(Owner());
    Rect& rect = *icon.Owner().Find<Rect>();
    rect.SetSize(slot.Picture().Size());
    rect.SetAnchoredPosition(SwitchToRectTransform(slot.Picture().MiddleOnScreen(), Owner()));
    icon.Owner().SetLocalScale(Vec3(1));
    Glitter& glitter = *_needs->mPool.Get(_glitter, {.parent = &Owner()}).Owner().Find<Glitter>();
    glitter.Burst(rect.MiddleOnScreen(), 8, 200);
    glitter.Follow(rect);
    icon.Owner().SetPlaceAmongSiblings(glitter.Owner().PlaceAmongSiblings()); // before its tail
    // Both axes take the same second but with opposite easing, which bends the path: at half time
    // the icon has covered a quarter of the way in x and three quarters in y.
    Moving()
        .InOrder()
        .Append(MoveTo(Moving(), rect, Axis::X, target.x, FlightTime).With(Ease::InQuad))
        .Join(MoveTo(Moving(), rect, Axis::Y, target.y, FlightTime).With(Ease::OutQuad))
        .Join(Moving().Scale(icon.Owner(), Vec3(0.2f), FlightTime).With(Ease::InBack))
        .Then([&icon, &rect, trail = Ref(glitter), onLanded = std::move(onLanded)] {
            // The glitter may be gone by now, hence the Ref and this check. The burst still reads
            // the icon's rect, so the icon returns to the pool only afterwards.
            if (trail) {
                trail->Burst(rect.MiddleOnScreen(), 8, 180);
                trail->FadeAway();
            }
            icon.ReturnToPool();
            onLanded();
        })
        .On(icon);
}

Tween CandyShopQuestRewardGiver::FadeOut() { return FadeTo(Moving(), *_fader, 0, RowTime).On(*this); }
