/*
 * Keeps a queue of open quest ids for each place and plays through it after a grab.
 * UpdateImmediate fills the queues and makes the cancellation that UpdateAsync starts its tasks
 * under, so it has to come first. FlyToQuests sends the caught items to the views that still miss
 * them. The tasks then raise the numbers, play the completions and bring up the next quest in the
 * queue.
 */
#include "candyshop/machine/screen/CandyMachineQuestPanel.h"

#include <algorithm>

#include "candyshop/machine/quests/CandyMachineQuests.h"
#include "candyshop/machine/screen/CandyMachineQuestView.h"
#include "candyshop/machine/screen/CandyMachineWheelPanel.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "rewards/CurrencyFlyAnimation.h"

static const ContentKind<CandyMachineQuestPanel> candyMachineQuestPanelKind;

void CandyMachineQuestPanel::UpdateImmediate() {
    // The tasks hold references to the queues, so they are cancelled before the queues are
    // rebuilt.
    _queueCancellation.Cancel();
    _queueCancellation = CancelSource(WhileActive());
    const CandyMachineQuests& quests = _needs->candyMachineQuests;
    for (std::size_t i = 0; i < Places; ++i) {
        _questQueues[i].clear();
        for (const std::string& id : quests.CurrentQuests()[i].Quests)
            if (!quests.IsQuestCompleted(id)) _questQueues[i].push_back(id);
        _questViews[i]->SetCompletedView(_questQueues[i].empty());
        if (!_questQueues[i].empty()) _questViews[i]->Init(_questQueues[i].front());
    }
}

// The first lands as its number begins to climb.
void CandyMachineQuestPanel::FlyToQuests(const std::vector<CandyItemType>& caught, Vec2 fromOnScreen) {
    static constexpr FlightTiming Timing{.StartDelay = 0.13f,
                                         .StartTargetScale = 1.1f,
                                         .StartDistributionDur = 0.1f,
                                         .BeforeFlightInterval = 0,
                                         .FlightDuration = 0.4f,
                                         .TargetPunchDur = 0.25f,
                                         .TargetPunchStrength = 0.14f,
                                         .FlashReach = 100};
    // Misses goes by the amount that a view shows, so the flights have to be worked out before
    // UpdateAsync raises it.
    std::map<CandyItemType, int> left;
    for (const CandyItemType item : caught) ++left[item];
    _flights.clear();
    for (const auto& view : _questViews) {
        for (auto& [item, count] : left) {
            // Earlier views are served first: of 3 caught, with two views missing 2 each, the
            // first gets 2 and the second 1. What nobody misses doesn't fly.
            const int wanted = std::min(view->Misses(item), count);
            if (wanted == 0) continue;
            count -= wanted;
            _flights.push_back(
                std::make_shared<CurrencyFlyAnimation>(FlightNeeds{_needs->mPool, _needs->mAudio, _needs->mVibration,
                                                                   _needs->baseUI, _needs->tweens, _needs->random},
                                                       *view->Owner().Find<Rect>(), Timing));
            // Each item that a quest can ask for needs an entry in _flyingPrizes, since at()
            // throws without one.
            _flights.back()->GetReward(wanted, Vec3(fromOnScreen, 0), wanted, _flyingPrizes.at(item));
        }
    }
}

void CandyMachineQuestPanel::Disable() {
    _queueCancellation.Cancel();
    _flights.clear();
}

void CandyMachineQuestPanel::UpdateAsync() {
    // The place's former task is handed to the new one, which waits for its outcome first. So two
    // tasks never work on the same view and queue at once.
    for (std::size_t i = 0; i < Places; ++i)
        _running[i] = In().tasks.Start("update quests", _queueCancellation.Token(), ProcessQueueAsync(i, _running[i]));
}

bool CandyMachineQuestPanel::IsUpdating() const { return std::ranges::any_of(_running, &StartedTask::IsRunning); }

// At most two are completed at once: after that the place shows that it is done, until the next round.
Task<> CandyMachineQuestPanel::ProcessQueueAsync(std::size_t index, StartedTask before) {
    co_await before.Outcome();
    const CandyMachineQuests& quests = _needs->candyMachineQuests;
    CandyMachineQuestView& view = *_questViews[index];
    std::deque<std::string>& queue = _questQueues[index];
    for (int completed = 0; !queue.empty(); view.SetNewQuest(queue.front())) {
        // A copy, since pop_front destroys the string while the id is still needed for the
        // completion.
        const std::string id = queue.front();
        // After a round that ended with two completions the view still holds the second quest,
        // while the front of the queue is already the third.
        if (view.QuestId() != id) view.SetNewQuest(id);
        co_await view.UpdateAmountAsync(quests.GetQuestProgress(id));
        // An open quest stays at the front, so the next call goes on counting from the amount
        // shown.
        if (!quests.IsQuestCompleted(id)) co_return;
        queue.pop_front();
        co_await PlayQuestCompletionAsync(id, index);
        // Leaving by break skips the loop's SetNewQuest, which would otherwise call front() on an
        // empty queue. With A, B and C all completed, A and B are played and C stays queued.
        if (++completed == 2 || queue.empty()) break;
    }
    view.SetCompletedView(true);
}

Task<> CandyMachineQuestPanel::PlayQuestCompletionAsync(std::string id, std::size_t index) {
    CandyMachineQuestView& view = *_questViews[index];
    co_await view.PlayCompletion();
    // Only a quest without a reward of its own brings a key, which sets off from the picture in
    // the view.
    if (!_needs->candyMachineQuests.QuestOf(id)._reward) co_await _wheelPanel->AnimateKey(view.Reward());
}
