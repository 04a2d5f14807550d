#pragma once
#include <vector>

class IRewardProvider;
class Scene;

// Who gives the player what rewards tell, scene by scene. Only those of the scene in front do: what is won beside the
// park must not be given by the park as well. In front is the scene that came last, until another is called there.
class RewardReceivers {
public:
    void BringToFront(const Scene& scene);
    bool IsInFront(const Scene& scene) const { return _front == &scene; }
    void ForceClear() const; // ends at once what those in front still show; they go on to give

    void Add(IRewardProvider& provider, const Scene& scene);
    void Remove(const IRewardProvider& provider); // with the last one of a scene the one before is in front again

private:
    struct Receiver {
        IRewardProvider* provider;
        const Scene* scene;
    };
    std::vector<Receiver> Of(const Scene* scene) const;

    std::vector<Receiver> _all;
    const Scene* _front = nullptr;
};
