#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/frame/Task.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class CandyMachineQuests;
enum class CandyItemType;
class Image;
class Label;
class MAudio;
class MVibration;
class SparkleBurst;
class Templates;
class Tweens;

// One of the things that the claw machine asks for: how many there are already, and what they bring.
class CandyMachineQuestView : public Component {
public:
    Ref<Image> _icon;
    Ref<Label> _amount;
    Ref<SparkleBurst> _particles; // bursts into what was wanted
    Ref<Object> _reward;          // holds the picture of it
    Ref<Object> _completedMark;

    const std::string& QuestId() const { return _questId; }
    Object& Reward() const { return *_reward; }
    int Misses(CandyItemType item) const; // so many more of it

    void Init(const std::string& id);        // as far as it is
    void SetNewQuest(const std::string& id); // from the beginning
    void SetCompletedView(bool completed) const;
    Task<> UpdateAmountAsync(int newAmount); // one by one
    Task<> PlayCompletion();

private:
    void Show(const std::string& id, int amount);
    void ShowAmount(int amount);

    friend Container;
    struct Needs {
        const CandyMachineQuests& candyMachineQuests;
        Templates& templates;
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    std::string _questId;
    int _currentAmount = 0;
};
BOOST_DESCRIBE_STRUCT(CandyMachineQuestView, (), (_icon, _amount, _particles, _reward, _completedMark))
