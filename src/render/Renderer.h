#pragma once
#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "render/Batches.h"
#include "render/DuskPainter.h"
#include "render/EdgeSmoother.h"
#include "render/GpuMeshes.h"
#include "render/ParticlePainter.h"
#include "render/RenderQuality.h"
#include "render/SolidShaders.h"
#include "render/StillModels.h"
#include "render/StillPicture.h"
#include "render/SunShadow.h"
#include "render/WaterPainter.h"
#include "render/gl/RenderTarget.h"

class Camera;
class Figure;
class Scene;
class Scenes;

// Rendering: draws the world of a scene, its models, characters, water and particles, in sun and shadow. It changes
// nothing that a rule could notice.
class Renderer {
public:
    explicit Renderer(const RenderQuality& quality);
    Renderer(const Renderer& sibling, const RenderQuality& quality); // shares what took time to prepare

    // The last scene that has a camera, as the camera that was activated last sees it.
    void Draw(const Scenes& scenes, double time, const Surface& into);
    void Draw(const Scene& scene, const Camera& camera, double time, const Surface& into);

    float tallest = 16; // units: no thing of the scene is higher

private:
    struct Marked { // things under the same finish
        Finish finish;
        std::unique_ptr<Batches> batches;
    };
    void Gather(const Scene& scene, const Mat4& viewProjection, Vec3 toPlayer);
    void GatherPeople(const Scene& scene, const Mat4& viewProjection);
    float ContourWidth(const Camera& camera, const Mat4& viewProjection) const;
    void AddFootShade(const Figure& figure);
    float PixelsAUnit(Vec3 place, const Mat4& viewProjection) const;
    int RoundnessAt(float pixelsAUnit) const;
    GpuMeshes& MeshesAt(float pixelsAUnit);
    void GatherModels(const Scene& scene, const Mat4& viewProjection, Vec3 toPlayer);
    bool IsDrawn(const Camera& camera, int width, int height) const; // as it saw the world when it came to rest
    void DrawTarget(const Scene& scene, const Camera& camera, double time);
    void Add(const GpuMesh& mesh, const Mat4& place, const Tints& tints, const Finish& finish);
    void DrawShadows(bool redrawStill);
    bool KeepStill(const Camera& camera, const Mat4& viewProjection, int width, int height);
    void DrawStill(const Camera& camera, const Mat4& viewProjection) const;
    void DrawWorld(const Camera& camera, const Mat4& viewProjection, bool isStillKept);
    void DrawMarked(bool inDusk) const;
    void GatherLamps(const Mat4& viewProjection);
    void DrawLamplight() const;
    std::vector<ShownParticle>& LayerOf(const ParticleSystem& system, bool isDusk);

    struct Painters {
        SolidShaders solid;
        WaterPainter water;
        ParticlePainter particles, splashes, lamps;
        DuskPainter dusk;
        EdgeSmoother edges;
    };
    Renderer(const RenderQuality& quality, std::shared_ptr<const Painters> painters);

    const RenderQuality _quality;
    const std::shared_ptr<const Painters> _painters;
    SunShadow _shadow;
    std::optional<RenderTarget> _target;
    const Camera* _drawnBy = nullptr; // what the target shows, and when
    double _drawnAt = 0;
    Buffer _frame;

    const Scene* _scene = nullptr;
    std::array<GpuMeshes, 5> _meshes{GpuMeshes(0.25f), GpuMeshes(0.17f), GpuMeshes(0.11f), GpuMeshes(0.07f),
                                     GpuMeshes(0)}; // for who sees them from afar to near
    StillModels _still;
    bool _stillChanged = false;
    std::optional<StillPicture> _stillPicture;
    Mat4 _lastView{0}; // from the world to the screen
    Batches _moving, _waters;
    Batches _people;    // once more, for the line round them
    float _contour = 0; // units that it is wide
    float _larger = 1;  // how many times their size people are drawn
    Batches _casters;   // what throws the shadows of moving things
    std::vector<Marked> _marked;
    std::vector<ShownParticle> _particles, _backdrop, _splashes;
    std::vector<ShownParticle> _dimmed, _dimmedSplashes; // by a Dusk
    float _lamplight = 0;                                // how far lamps have come on in it
    std::vector<ShownParticle> _lamps;
    std::shared_ptr<const Mesh> _ball; // throws the shadow of a limb where real ones cost too much
    std::shared_ptr<const Mesh> _footShade;
};
