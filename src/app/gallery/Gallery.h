#pragma once
#include <string>

#include "app/game/GameView.h"
#include "core/Process.h"

class Camera;

// Draws content by itself, each in the middle of a picture: object templates, windows, models. Only what can be seen
// comes to life, no rules.
class Gallery {
public:
    explicit Gallery(Vec2 size, const Screen::Margins& safe = {});

    // "levels/first/Slide", "characters/guests/Mia", "models/nature/Palm", "animations/Walk"; "outfits/Walk" is
    // the same with the player in every set, from in front and behind. Seconds: how long it has moved by then.
    Picture Draw(const std::string& name, double seconds);

private:
    void AddOutfits(Scene& scene, const std::string& animation);
    void Fit(Camera& camera, Scene& scene) const;

    Process _process;
    GameView _view;
};
