#pragma once
#include <string>

#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Icon.h"

// Shows an icon, or the picture of a 3D model, as large as fits its rect.
class Image : public Graphic {
public:
    IconName _icon;     // "Coin"
    std::string _model; // "buildings/Slide": taken when there is no icon

    void SetIcon(std::string name) { _icon.name = std::move(name); }
    void SetModel(std::string recipe) {
        _icon.name.clear();
        _model = std::move(recipe);
    }

    void Draw(Sheet& sheet) const override;
};
BOOST_DESCRIBE_STRUCT(Image, (Graphic), (_icon, _model))
