#include "candyshop/machine/screen/CandyMachineQuestPanel.h"

#include <algorithm>

#include "candyshop/machine/quests/CandyMachineQuests.h"
#include "candyshop/machine/screen/CandyMachineQuestView.h"
#include "candyshop/machine/screen/CandyMachineWheelPanel.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Scene.h"

static const ContentKind<CandyMachineQuestPanel> candyMachineQuestPanelKind;

void CandyMachineQuestPanel::UpdateImmediate() {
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

void CandyMachineQuestPanel::UpdateAsync() {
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
        const std::string id = queue.front();
        if (view.QuestId() != id) view.SetNewQuest(id);
        co_await view.UpdateAmountAsync(quests.GetQuestProgress(id));
        if (!quests.IsQuestCompleted(id)) co_return;
        queue.pop_front();
        co_await PlayQuestCompletionAsync(id, index);
        if (++completed == 2 || queue.empty()) break;
    }
    view.SetCompletedView(true);
}

Task<> CandyMachineQuestPanel::PlayQuestCompletionAsync(std::string id, std::size_t index) {
    CandyMachineQuestView& view = *_questViews[index];
    co_await view.PlayCompletion();
    if (!_needs->candyMachineQuests.QuestOf(id)._reward) co_await _wheelPanel->AnimateKey(view.Reward());
}
