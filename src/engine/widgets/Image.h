#pragma once
#include "engine/content/Templates.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/drawing/Icon.h"

// Shows an icon, or the picture of a 3D model, as large as fits its rect.
class Image : public Graphic {
public:
    IconName _icon;            // "Coin"
    TemplateOf<Object> _model; // "buildings/Slide": a picture of that, when there is no icon

    void SetIcon(std::string name) { _icon.name = std::move(name); }
    void SetModel(const Template& model) {
        _icon.name.clear();
        _model.it = &model;
    }

    void Draw(Sheet& sheet) const override;
};
BOOST_DESCRIBE_STRUCT(Image, (Graphic), (_icon, _model))
