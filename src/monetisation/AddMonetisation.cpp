#include "monetisation/AddMonetisation.h"

#include "core/Process.h"
#include "monetisation/ads/MAds.h"
#include "platform/ads/LocalAdService.h"

void AddMonetisation(Process& process) {
    Container& container = process.container;
    auto& service = container.Make<LocalAdService>(process.scenes, process.templates, process.services);
    container.BindAs<IAdService>(service);
    service.LoadRewarded(); // there from the start: nobody has to wait for it behind the loading screen
    container.Make<MAds>();
    process.answers.Add(process.scenes.life.Token(), "ad",
                        [&container] { return container.Get<MAds>().IsRewardedAdReady(); });
}
