#pragma once
#include <vector>

#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "start/greetings/GameStartEventType.h"

class ContentCheck;
class GameStartEventController;

// One of the popups that greet the player when a park begins and when the game comes back from the background.
class GameStartEvent : public Component {
public:
    Signal<> Hidden; // its popup is done: the next one may show

    void CheckSettings(const ContentCheck& check) const;
    void Construct();
    static constexpr auto Inject = &GameStartEvent::Construct;
    void Start() final { OnStarted(); }

    void Lock() { _locked = true; }
    void Unlock() { _locked = false; }
    bool Locked() const { return _locked; }
    bool WillShow() const;

    virtual std::vector<GameStartEventType> SkipIfShown() const = 0; // these don't show any more in this scene
    virtual GameStartEventType EventType() const = 0;
    virtual void Initialize() = 0;
    virtual bool CanShow() const { return _canShow; }
    virtual bool IsOwed() const { return false; } // it also shows when the player was greeted in an earlier park
    virtual void Show() = 0;
    virtual void OnStarted();

protected:
    GameStartEventController& Controller() const { return _needs->gameStartEventController; }
    bool _canShow = false; // it has something to say now

private:
    friend Container;
    struct Needs {
        GameStartEventController& gameStartEventController;
    };
    Given<Needs> _needs;
    bool _locked = false;
};
