#pragma once

class MUI;
class Process;
class Scene;
class SensibleBuyer;

// Visits Wharf Street now and then, as somebody who has it does: looks for ideas, lets them grow, runs, pitches before
// one Big Fish, and goes home. It watches no ads.
class StreetGuide {
public:
    StreetGuide(Process& process, Scene& park, const SensibleBuyer& buyer)
        : _process(process), _park(park), _buyer(buyer) {}

    void Step(); // with each look round

private:
    void Go();
    void LookAround(Scene& street);
    void Spend() const; // sand dollars and copies
    void PutBestToWork() const;
    bool CanDash() const;
    void UseCity(MUI& ui);
    static void UseDeck(const MUI& ui);
    void Pitch(const MUI& ui);

    Process& _process;
    Scene& _park;
    const SensibleBuyer& _buyer; // knows what the park earns
    double _nextVisit = 0; // game time
    int _runs = 0;         // before this visit
    bool _hasLost = false; // in it
};
