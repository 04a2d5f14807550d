#include "park/slides/SlideGenerator.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/BezierPath.h"
#include "engine/scene/Object.h"
#include "engine/world/models/MeshMaker.h"
#include "engine/world/models/Model.h"

static const ContentKind<SlideGenerator> slideGeneratorKind;

void SlideGenerator::GenerateSlide() {
    _slide.points.clear();
    for (int i = 0; i < _segmentCount; ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(_segmentCount - 1);
        _slide.points.push_back(Owner().ToLocal(_path->AtPart(part).point));
    }
    const auto mesh = std::make_shared<Mesh>();
    MeshMaker maker(*mesh, _needs->recipes);
    _slide.AddTo(maker);
    Owner().Find<Model>()->Show(mesh);
}
