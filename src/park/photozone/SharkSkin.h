#pragma once
#include "park/photozone/PhotoZoneSkin.h"

class IdleMotion;

// A look with a shark that circles round the guest: wildly while the player chooses, calmly afterwards.
class SharkSkin : public PhotoZoneSkin {
public:
    Ref<IdleMotion> _rotateAround;

    void Wake() override;
    void Show(bool immediate) override;

private:
    void SetSpeed(float speed) const; // degrees a second
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SharkSkin, (PhotoZoneSkin), (_rotateAround))
