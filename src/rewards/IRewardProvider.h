#pragma once

// Gives the player what rewards of one kind tell. Each belongs to a scene and acts while that is in front.
class IRewardProvider {
public:
    virtual ~IRewardProvider() = default;
    virtual void ForceClear() = 0; // ends at once what it still shows
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
};
