/*
 * Plays the life of the ice-cream stand: what has been built, who is served and how much the
 * camera shows. Enable sets the scene to the present level and subscribes to the event and the
 * guests. A new level drops another thing onto the stand, and a conversion starts the next guest,
 * whose signals come back here as smoke, hearts, cheering and a face. FitView follows in each
 * LateUpdate and fits the camera to the level and the room beside or above the sheet.
 */
#include "events/icecream/stand/IceCreamEventScene.h"

#include <algorithm>

#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Diorama.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/Model.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/stand/IceCreamSceneCharacter.h"
#include "events/icecream/stand/StandNumber.h"
#include "park/speech/EmojiOwnerInfo.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<IceCreamEventScene> iceCreamEventSceneKind;

void IceCreamEventScene::Find() {
    const auto* scene = Owner().Find<Diorama>();
    // The order of the children is the order of the steps: child 0 shows from level 1, child 1
    // from level 2.
    for (const auto& thing : scene->FindPath("Upgrades")->Children()) _upgrades.push_back(thing.get());
    _toCome = scene->FindPath("ToCome");
    _number = scene->FindPath("Upgrades/RoofCone/Number")->Find<StandNumber>();
    _seller = scene->FindPath("Player")->Find<Animator>();
    _characters = scene->FindPath("Guests")->FindAllBelow<IceCreamSceneCharacter>();
    // Read once, before FitView first moves the camera. Read again later, it would already contain
    // the shift that FitView adds to it.
    _eye = scene->FindPath("Camera")->LocalPosition();
}

void IceCreamEventScene::Enable() {
    // The lookup is done on the first Enable only. A second one would append the same things and
    // double the number of steps.
    if (_upgrades.empty()) Find();
    MHybridEvent& event = _needs->mHybridEvent;
    _nextCharacter = 0;
    // Zero tells FitView to take its first height at once instead of gliding there.
    _seenHeight = 0;
    // The level reached so far is set directly, without the fall, sound and burst that a change
    // brings.
    SetUpgrades(event.Progress().EventLevelUI().Get());
    _number->Show(event.Progress().EventLevelUI().Get());
    _opened.Add(event.Progress().EventLevelUI().SubscribeChanges([this](int level) {
        UpdateLevelLabels(level);
        UnlockUpgrade(level);
    }));
    _opened.Add(event.Converted.Subscribe([this] { React(); }));
    for (IceCreamSceneCharacter* guest : _characters) {
        _opened.Add(guest->Served.Subscribe([this, guest] {
            PlayAt(guest->_iceCream->Position(), _smoke);
            _seller->SetTrigger("Push"); // both hands over the counter
        }));
        _opened.Add(guest->Received.Subscribe([this, guest] { CheerFor(*guest); }));
        _opened.Add(guest->Eaten.Subscribe([this, guest] { ShowFace(guest->Owner()); }));
    }
}

// Without this, the next Enable would subscribe a second time and each signal would be answered
// twice.
void IceCreamEventScene::Disable() { _opened.Clear(); }

void IceCreamEventScene::SetUpgrades(int level) {
    _toCome->SetActive(level <= 0);
    for (std::size_t i = 0; i < _upgrades.size(); ++i) {
        // A fall still under way is finished first, so the thing rests in its place before it is
        // hidden, shown or moved again.
        _needs->tweens.Complete(*_upgrades[i]);
        _upgrades[i]->SetActive(static_cast<int>(i) < level);
    }
}

// It falls down from above, is squashed, and ice cream splashes.
void IceCreamEventScene::UnlockUpgrade(int level) {
    static constexpr double Fall = 0.32, Squash = 0.4; // seconds
    // If the level rises by several steps at once, the things between just appear and only the
    // last one falls.
    SetUpgrades(level);
    if (level <= 0 || level > static_cast<int>(_upgrades.size())) return;
    Object& thing = *_upgrades[static_cast<std::size_t>(level - 1)];
    Tweens& tweens = _needs->tweens;
    _needs->mAudio.PlaySound(AudioEvent::IceCreamNewLevel);
    // The present position is the goal, which holds because SetUpgrades has just completed any
    // earlier fall.
    tweens.Move(thing, thing.LocalPosition(), Fall).From(thing.LocalPosition() + Vec3(0, 2, 0)).With(Ease::InQuad);
    tweens.InOrder()
        .Pause(Fall)
        .Call([this, &thing] {
            // The place on the screen is worked out on landing, not beforehand, because FitView
            // may move the camera during the fall.
            const Vec3 middle = thing.ToWorld(thing.Find<Model>()->Shown()->Bounds().Centre());
            _drops->Owner().Find<Rect>()->SetAnchoredPosition(OnScreen(middle));
            _drops->Play();
        })
        .Append(tweens.PunchScale(thing, Vec3(0.05f, -0.16f, 0.05f), Squash, 3, 0.6f))
        .On(*this);
}

// One after the other. Who still eats lets the others wait.
void IceCreamEventScene::React() {
    IceCreamSceneCharacter& next = *_characters[_nextCharacter];
    // A conversion that meets a busy guest is dropped, not queued, and the turn stays with that
    // guest. The others are not asked, even if they are free.
    if (next.IsBusy()) return;
    next.PlayReaction();
    _nextCharacter = (_nextCharacter + 1) % _characters.size();
}

void IceCreamEventScene::CheerFor(const IceCreamSceneCharacter& served) const {
    PlayAt(served.Owner().FindPath("OnHead")->Position(), _hearts);
    for (IceCreamSceneCharacter* guest : _characters) {
        if (guest != &served) guest->CheerFor(served.Owner());
    }
}

void IceCreamEventScene::UpdateLevelLabels(int level) const {
    _number->Show(level);
    PlayAt(_number->Owner().Position(), _levelUpgradeVfx);
}

void IceCreamEventScene::PlayAt(Vec3 place, TemplateOf<PooledBehaviour> burst) const {
    SparkleBurst::PlayAt(OnScreen(place), Owner(), burst, _needs->mPool);
}

Vec2 IceCreamEventScene::OnScreen(Vec3 place) const {
    return Owner().Find<Diorama>()->FindPath("Camera")->Find<Camera>()->WorldToScreen(place);
}

// It pops up over the head, rises a little and goes.
void IceCreamEventScene::ShowFace(Object& guest) const {
    static constexpr double Popping = 0.25, Rising = 1.4, Going = 0.3; // seconds
    static constexpr float Above = 70, Way = 60;                       // units
    // It starts at scale 0, so nothing shows until it pops up.
    PooledBehaviour& face = _needs->mPool.Get(_face, {.parent = &Owner(), .localScale = Vec3(0)});
    face.Owner().Find<Image>()->SetIcon(FaceOf(EmojiType::Random, _needs->random));
    Rect& rect = *face.Owner().Find<Rect>();
    const Vec2 place = OnScreen(guest.FindPath("OnHead")->Position()) + Vec2(0, Above);
    rect.SetAnchoredPosition(place);
    Tweens& tweens = _needs->tweens;
    MoveTo(tweens, rect, place + Vec2(0, Way), Rising).On(face);
    const Sequence size = tweens.InOrder();
    size.Append(tweens.Scale(face.Owner(), Vec3(1), Popping).With(Ease::OutBack));
    // The three parts add up to the rise: 0.25 to pop up, 0.85 to stay and 0.3 to go make 1.4
    // seconds.
    size.Pause(Rising - Popping - Going);
    size.Append(tweens.Scale(face.Owner(), Vec3(0), Going).With(Ease::InQuad));
    // These tweens belong to the face, not to the scene, and the face goes back to the pool only
    // after it has shrunk.
    size.Then([&face] { face.ReturnToPool(); }).On(face);
}

// The view rests on its lower edge, and reaches higher as the stand grows. The scene goes on behind a sheet that stands
// beside the stand.
void IceCreamEventScene::FitView() {
    static constexpr float Follow = 0.04f; // of the way in each step
    static constexpr float Behind = 64;    // units: the sheet has round corners
    auto& rect = *Owner().Find<Rect>();
    const Object& window = *Owner().Parent();
    const Vec2 room = window.Find<Rect>()->Size(), sheet = SwitchToRectTransform(_sheet->Corners()[1], window);
    // Half the width turns an x counted from the middle into the distance from the left edge. More
    // than 1 means there is room beside the sheet. Otherwise the scene takes the part above it.
    const float left = sheet.x + room.x / 2; // of it
    const bool isBeside = left > 1;
    rect.SetHeight(isBeside ? room.y : room.y / 2 - sheet.y + Behind);
    Object& eye = *Owner().Find<Diorama>()->FindPath("Camera");
    auto& camera = *eye.Find<Camera>();
    const float part =
        static_cast<float>(_needs->mHybridEvent.Progress().EventLevelUI().Get()) / static_cast<float>(_upgrades.size());
    // The square makes the view grow slowly at first and faster towards the end. With half of the
    // steps done, part * part is 0.25, so a height of 8.7 grows to 9.275 on its way to 11.
    const float growth = glm::mix(1.f, _fullHeight / _height, part * part);
    const float free = isBeside ? left / room.x : 1; // part of the width
    // On a narrow screen the width decides: at an aspect of 0.6 with nothing beside, 10 units
    // across need a height of about 16.7.
    const float wanted = growth * std::max(_height, _leastWidth / (camera.Aspect() * free));
    _seenHeight = _seenHeight == 0 ? wanted : glm::mix(_seenHeight, wanted, Follow);
    // The orthographic size is half of the height seen.
    camera._orthographicSize = _seenHeight / 2;
    // Moves the camera sideways so that the stand is centred in the free part. If half of the
    // width is free, that is a quarter of the width seen.
    const float aside = (1 - free) / 2 * _seenHeight * camera.Aspect();
    // Half of the added height goes upwards, which keeps the lower edge still: a view of 11
    // instead of 8.7 raises the camera by 1.15. The sum starts from _eye each time, so shifts do
    // not pile up.
    eye.SetLocalPosition(_eye + eye.LocalRotation() * Vec3(aside, (_seenHeight - _height) / 2, 0));
}
