/*
 * Builds the interface layer that lasts as long as the process, in the order in which the parts
 * need each other: the art, the interface that is given the art, and the touches that are given
 * the interface. It also keeps the art's words in step with the language, steps the touches in the
 * Events phase and drops them when the application pauses.
 */
#include "start/process/AddInterface.h"

#include "analytics/MAnalytics.h"
#include "core/Process.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/WidgetTouches.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/InterfaceSights.h"
#include "ui/base/SafeAreaHelper.h"

// Each part of the catalogue by itself, too.
template <class... Parts>
static void BindEvents(Container& container, MAnalytics& all) {
    (container.BindAs<Parts>(all), ...);
}

void AddInterface(Process& process) {
    auto& art = process.container.Make<WidgetArt>(process.templates);
    // Art and recipes share one lookup, which asks the texts each time and so follows the
    // language.
    art.words = process.recipes.words = [&texts = process.texts](const std::string& term) { return texts.Get(term); };
    process.texts.Language()
        .Subscribe([&art, &process](const std::string&) {
            // Only the first character counts, so this text must not be empty in any language.
            art.decimalMark = process.texts.Get("DecimalMark").front();
            art.percentSign = process.texts.Get("PercentSign");
            process.recipes.ForgetWords();
            // Raised last: whoever answers by reading words again must find the new marks and no
            // remembered words of the old language.
            art.WordsChanged.Raise();
        })
        .ForGood();
    auto& interface = process.container.Make<Interface>(process.scenes, art);
    // One MAnalytics stands behind all nine types, so a class can ask for just the events it
    // reports, as LoginChoice does with WindowEvents.
    BindEvents<ProgressEvents, WindowEvents, EconomyEvents, PurchaseEvents, AdEvents, MetaEvents, OutfitEvents,
               LiveEvents, CandyShopEvents>(process.container, process.container.Make<MAnalytics>());
    process.container.Make<SafeAreaHelper>(process.screen);
    process.container.Make<GameStartMemory>();
    auto& touches = process.container.Make<WidgetTouches>(interface, process.touches, process.screen, process.clock);
    process.phases.Add(Phase::Events, [&touches] { touches.Step(); });
    process.application
        .Paused // nobody hears of a finger that is lifted meanwhile
        .Subscribe([&process](bool isPaused) {
            // Acts on the way into the pause only; coming back cancels nothing.
            if (isPaused) process.touches.CancelAll();
        })
        .ForGood();
    process.sights.Add(process.scenes.life.Token(), 0, process.container.Make<InterfaceSights>(interface));
}
