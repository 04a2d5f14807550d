#pragma once
#include "park/photozone/PhotoZoneSkin.h"

class IdleMotion;

// A look with a shark that circles round the guest: wildly, and calmly once it was chosen, if that wasn't free.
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
