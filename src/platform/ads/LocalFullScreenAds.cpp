/*
 * Plays the course of an ad with a page made from a template. Load asks the service and raises
 * Loaded or LoadFailed. Show starts ShowNow, which raises DisplayFailed and ends, or raises
 * Displayed, follows the LocalAdScreen until it is over, and raises Hidden.
 */
#include "platform/ads/LocalFullScreenAds.h"

#include "engine/content/Templates.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"
#include "platform/ads/LocalAdScreen.h"

void LocalFullScreenAds::Load() { _device.scenes.tasks.Start("load an ad", _device.scenes.life.Token(), LoadNow()); }

void LocalFullScreenAds::Show(std::string placement) {
    _device.scenes.tasks.Start("show an ad", _device.scenes.life.Token(),
                               ShowNow({.placement = std::move(placement), .format = _format}));
}

Task<> LocalFullScreenAds::LoadNow() {
    const ServiceAnswer answer = co_await _device.services.Call("ads");
    _isReady = answer == ServiceAnswer::Good;
    (_isReady ? Loaded : LoadFailed).Raise();
}

bool LocalFullScreenAds::CanShow() const {
    // Asked anew at showing, as the service may have changed since the ad was loaded.
    const OutsideServices::Behaviour& now = _device.services.Of("ads");
    return now.answer == ServiceAnswer::Good && !now.isSilent && !_device.scenes.All().empty();
}

Task<> LocalFullScreenAds::ShowNow(AdInformation ad) {
    // Used up even if showing fails; only another Load can make it ready again.
    _isReady = false;
    // Keeps the signals out of the call to Show, as IFullScreenAds promises.
    co_await Frames{1};
    if (!CanShow()) {
        DisplayFailed.Raise(ad);
        co_return;
    }
    Object& made = _device.templates.Instantiate(_template, _device.scenes.All().back()->Root());
    // The page can vanish with its scene during any wait below, so the Ref is tested after each.
    const Ref<LocalAdScreen> screen(made.Find<LocalAdScreen>());
    screen->Praise(_shown++);
    made.SetActive(true);
    Displayed.Raise(ad);
    _device.revenuePaid.Raise(ad);
    const auto isOver = [&screen] { return !screen || screen->IsClosed(); }; // it also ends with its scene
    co_await Until{[&] { return isOver() || screen->IsSeen(); }};
    if (screen && screen->IsSeen()) RewardReceived.Raise(ad); // at once: who leaves the game now has it
    if (!isOver()) co_await Until{isOver};
    Hidden.Raise(ad);
    if (screen) co_await screen->GoAway();
    if (screen) screen->Owner().Destroy();
}
