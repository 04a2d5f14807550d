#pragma once

class RewardReceivers;
class Scene;
struct RewardEvents;

// Gives the player what rewards of one kind tell. Each belongs to a scene and acts while that is in front.
class IRewardProvider {
public:
    virtual ~IRewardProvider();
    virtual void ForceClear() = 0; // ends at once what it still shows
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;

protected:
    void ReceiveIn(const Scene& scene, const RewardEvents& events); // from now on

private:
    RewardReceivers* _receivers = nullptr;
};
