/*
 * Declares the windows that announce the event before it opens, when it has opened and when it is
 * over. They build on the general announcement windows and give their own names; those for the
 * opening and the end also take in the event's data, from which they choose their words.
 */
#pragma once
#include "events/announcing/ActiveAnnouncePopup.h"
#include "events/announcing/ComingSoonPopup.h"
#include "events/announcing/EndAnnouncePopup.h"

class CandyShopLeftPrizes;
class CandyShopQuests;
class CandyShopRivals;
class Image;
class Label;
class Texts;

// The sweet bay has opened.
class CandyShopActiveAnnouncePopup : public ActiveAnnouncePopup {
public:
    using Super = ActiveAnnouncePopup;
    WindowType _windowType() const override { return {"CandyShopActiveAnnouncePopup"}; }

private:
    // Writes to the label it is given and changes nothing in the window itself.
    void ShowWords(Label& words) const override;

    friend Container;
    struct Needs {
        const CandyShopQuests& candyShopQuests;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CandyShopActiveAnnouncePopup, (ActiveAnnouncePopup), ())

// It is closed: tells what the player has done there.
class CandyShopEndAnnouncePopup : public EndAnnouncePopup {
public:
    using Super = EndAnnouncePopup;
    // Hidden if no quest of the last event was done.
    Ref<Object> _result;
    // Also names the player's place, if there was one.
    Ref<Label> _questsDone;
    Ref<Image> _badge;

    WindowType _windowType() const override { return {"CandyShopEndAnnouncePopup"}; }

private:
    void OnOpened() override;

    friend Container;
    struct Needs {
        const CandyShopQuests& candyShopQuests;
        const CandyShopRivals& candyShopRivals;
        const CandyShopLeftPrizes& candyShopLeftPrizes;
        Texts& texts;
    };
    Given<Needs> _needs;
};
// Code that goes through the described members sees just those listed here, so a new field has to
// be added.
BOOST_DESCRIBE_STRUCT(CandyShopEndAnnouncePopup, (EndAnnouncePopup), (_result, _questsDone, _badge))

// It opens soon.
class CandyShopComingSoonPopup : public ComingSoonPopup {
public:
    using Super = ComingSoonPopup;
    WindowType _windowType() const override { return {"CandyShopComingSoonPopup"}; }
    // Queued under the same name as the window type, so the two have to change together.
    std::optional<QueuedEventType> QueuedAs() const override { return {{"CandyShopComingSoonPopup", 25}}; }
};
BOOST_DESCRIBE_STRUCT(CandyShopComingSoonPopup, (ComingSoonPopup), ())
