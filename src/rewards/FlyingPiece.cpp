#include "rewards/FlyingPiece.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"
#include "engine/widgets/Rect.h"

static const ContentKind<FlyingPiece> flyingPieceKind;

void FlyingPiece::SetOff(int number, Vec2 from, Vec2 to) {
    static constexpr float GoldenAngle = 2.39996f; // radians: each as far from its neighbours as seeds in a sunflower
    Random& random = _needs->random;
    const auto place = static_cast<float>(number);
    _from = from;
    _way = to - from;
    _aside = _apart * std::sqrt(0.2f * place + 0.3f) * GetDirection(GoldenAngle * place);
    const float side = number % 2 == 0 ? 1.f : -1.f;
    _beside = side * RandomInside(random, "FlyingPiece", _swing) * Vec2(-_way.y, _way.x);
    _size = RandomInside(random, "FlyingPiece", _sizes);
    _tilted = random.Range("FlyingPiece", -_tilt, _tilt);
    _turned = random.Range("FlyingPiece", 0, 6);
}

void FlyingPiece::Update() {
    static constexpr float TurnsBy = 9;  // radians a second
    static constexpr float Ahead = 0.5f; // the picture leaves sooner than it does itself
    const float grown = Owner().LocalScale().x, length = glm::dot(_way, _way);
    if (grown <= 0 || length <= 0) return;
    const Vec2 flown = Owner().Find<Rect>()->AnchoredPosition() - _from;
    const float done = std::clamp(glm::dot(flown, _way) / length, 0.f, 1.f), left = 1 - done;
    const Vec2 swung =
        _aside * (std::min(grown, 1.f) * left * left) + _beside * (4 * done * left) + _way * (Ahead * done * left);
    _turned += TurnsBy * Clock::UnscaledDeltaTime();
    _picture->SetAnchoredPosition(swung / grown);
    _picture->Owner().SetLocalRotation(Turned({0, _turn * std::sin(_turned), _tilted * left}));
    _picture->Owner().SetLocalScale(Vec3(glm::mix(_size, 1.f, std::pow(done, 4.f))));
}

void FlyingPiece::OnReturnToPool() {
    Super::OnReturnToPool();
    _way = Vec2(0);
    _picture->SetAnchoredPosition(Vec2(0));
    _picture->Owner().SetLocalRotation({1, 0, 0, 0});
    _picture->Owner().SetLocalScale(Vec3(1));
}
