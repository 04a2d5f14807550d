#pragma once
#include "core/audio/AudioConfig.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Math.h"

class Graphic;
class ILootUI;
class MAudio;
class MVibration;
class RarityFrame;
class Rect;
class SparkleBurst;
class Tweens;
struct SpecificLootData;

// Holds a thing on its way out of the box. It comes face down, and turns round: the better it is, the later.
class LootUIRoot : public PooledBehaviour {
public:
    Rect* _rectTf = nullptr;
    Graphic* _rays = nullptr; // behind it
    Object* _card = nullptr;
    Object* _back = nullptr;              // its back
    RarityFrame* _backFrame = nullptr;    // tells beforehand how good it is
    Object* _contents = nullptr;          // its front, where the thing is put
    SparkleBurst* _sparks = nullptr;      // as it turns round, in its colour: the more the better it is
    Graphic* _flare = nullptr;            // rays of light then, behind it
    Graphic* _ring = nullptr;             // runs off from it
    std::vector<SoundSettings> _fanfares; // for the best, the lesser ones first
    SoundSettings _suspense;              // while they lie face down

    void Link(const SpecificLootData& loot);
    Rect& RectTf() const { return *_rectTf; }
    Vec2 Size() const; // of the thing

    Sequence TakeFromBox(float size);
    Sequence Present(float size);        // without a box: it swells, and shows its face at once
    Sequence PutAway(const Rect& place); // the player keeps it: it flies there
    void Hide() const;
    Sequence ShowLastTime(float scale);
    void Burst() const; // its own light, out from behind it
    void Clear();       // it and the thing go back to where they came from

    static double Suspense(int splendour); // seconds that it trembles face down
    static constexpr double Lands = 0.2;   // seconds after that: it drops
    static double FaceUpAfter(int splendour) { return Risen + Suspense(splendour) + Turns; } // seconds in TakeFromBox

private:
    static constexpr double Risen = 0.4, Turns = 0.1; // seconds: until it has come up, until only its edge is seen

    void LieFaceDown(float size) const;
    Sequence Tremble(double seconds) const;
    Sequence TurnRound() const;
    Sequence Drop() const;
    float LightBehind() const; // as it rests: how strong

    friend Container;
    struct Needs {
        Tweens& tweens;
        MAudio& mAudio;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    ILootUI* _lootContent = nullptr;
    int _splendour = 0;
};
BOOST_DESCRIBE_STRUCT(LootUIRoot, (PooledBehaviour),
                      (_rectTf, _rays, _card, _back, _backFrame, _contents, _sparks, _flare, _ring, _fanfares,
                       _suspense))
