#pragma once
#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "engine/scene/Ref.h"
#include "platform/ads/LocalFullScreenAds.h"

class Object;
class Screen;

// Shows a plain strip in place of a banner ad, over every scene that comes.
class LocalBannerAd : public IBannerAd {
public:
    LocalBannerAd(const LocalFullScreenAds::Device& device, const Screen& screen) : _device(device), _screen(screen) {}

    void Show(bool isAtBottom) override;
    void Hide() override;

private:
    Task<> Live(bool isAtBottom);
    float Place(bool isAtBottom); // returns its height

    const LocalFullScreenAds::Device _device;
    const Screen& _screen;
    CancelSource _life;
    Ref<Object> _strip;
};
