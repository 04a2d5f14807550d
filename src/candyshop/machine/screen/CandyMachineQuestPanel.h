#pragma once
#include <array>
#include <boost/describe.hpp>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "candyshop/machine/CandyMachineQuestsConfig.h"
#include "engine/frame/Tasks.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "rewards/FlyingPiece.h"

class BaseUI;
class CandyMachineQuests;
class CandyMachineQuestView;
class CandyMachineWheelPanel;
class CurrencyFlyAnimation;
class MAudio;
class MPool;
class MVibration;
class Random;
class Tweens;

// What the claw machine asks for, side by side. Each place shows the first open quest of its sequence.
class CandyMachineQuestPanel : public Component {
public:
    std::vector<Ref<CandyMachineQuestView>> _questViews; // one for each sequence
    Ref<CandyMachineWheelPanel> _wheelPanel;             // keys fly there
    std::map<CandyItemType, TemplateOf<FlyingPiece>> _flyingPrizes;

    void UpdateImmediate();
    void FlyToQuests(const std::vector<CandyItemType>& caught, Vec2 fromOnScreen); // each to who asks for it
    void UpdateAsync(); // shows what a grab has brought, and what comes next
    bool IsUpdating() const;
    void Disable() override;

private:
    Task<> ProcessQueueAsync(std::size_t index, StartedTask before);
    Task<> PlayQuestCompletionAsync(std::string id, std::size_t index);

    friend Container;
    struct Needs {
        const CandyMachineQuests& candyMachineQuests;
        MPool& mPool;
        MAudio& mAudio;
        MVibration& mVibration;
        BaseUI& baseUI;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    static constexpr std::size_t Places = CandyMachineQuestsConfig::SequencesAStage;
    std::array<std::deque<std::string>, Places> _questQueues; // what isn't shown as completed yet
    std::array<StartedTask, Places> _running;                 // the last one of each place
    CancelSource _queueCancellation;
    std::vector<std::shared_ptr<CurrencyFlyAnimation>> _flights; // of the last grab
};
BOOST_DESCRIBE_STRUCT(CandyMachineQuestPanel, (), (_questViews, _wheelPanel, _flyingPrizes))
