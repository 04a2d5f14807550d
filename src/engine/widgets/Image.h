#pragma once
#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Icon.h"

// An image in the interface: shows an icon, or the picture of a 3D model, as large as fits its rect.
class Image final : public Graphic {
public:
    IconName _icon;     // "Coin"
    PictureName _model; // "characters/guests/Mia" or "models/slide/Castle": a picture of that, when there is no icon

    void SetIcon(std::string name) { _icon.name = std::move(name); }
    void SetModel(std::string name) {
        _icon.name.clear();
        _model.name = std::move(name);
    }

    void Draw(Sheet& sheet) const override;
};
BOOST_DESCRIBE_STRUCT(Image, (Graphic), (_icon, _model))
