#include "render/Renderer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/models/Figure.h"
#include "engine/world/particles/Dusk.h"
#include "render/LampShader.h"
#include "render/Light.h"
#include "render/ParticleShader.h"
#include "render/SplashShader.h"

static constexpr Color Beginning{0.25f, 0.67f, 0.95f, 1}; // while no scene has a camera yet: as the loading screen
static const Tints Untinted{Color(1), Color(1), Color(1)};

static std::shared_ptr<const Mesh> MakeBall() { // eight sides are enough for the shadow of a limb
    auto ball = std::make_shared<Mesh>();
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.f, 1.f}) {
            Vec3 place(0);
            place[axis] = side * 1.15f;
            ball->vertices.push_back({place, place, Bytes4(255)});
        }
    for (const std::uint32_t x : {0u, 1u})
        for (const std::uint32_t y : {2u, 3u})
            for (const std::uint32_t z : {4u, 5u}) { // all the same way round
                const bool isMirrored = (x + y + z) % 2 == 1;
                ball->solid.insert(ball->solid.end(), {x, isMirrored ? z : y, isMirrored ? y : z});
            }
    return ball;
}

// Where people stand little light comes to the ground: without that they sink into pale paving.
static std::shared_ptr<const Mesh> MakeFootShade() {
    static constexpr int Sides = 8;
    static constexpr Bytes4 Dark(58, 34, 62, 165), Clear(58, 34, 62, 0);
    auto shade = std::make_shared<Mesh>();
    const Vec3 up(0, 1, 0);
    shade->vertices.push_back({Vec3(0), up, Dark});
    for (std::uint32_t i = 0; i < Sides; ++i) {
        const float angle = glm::two_pi<float>() * static_cast<float>(i) / Sides;
        shade->vertices.push_back({Vec3(std::cos(angle), 0, std::sin(angle)), up, Clear});
        shade->glass.insert(shade->glass.end(), {0, (i + 1) % Sides + 1, i + 1});
    }
    return shade;
}

Renderer::Renderer(const RenderQuality& quality, std::shared_ptr<const Painters> painters)
    : _quality(quality),
      _painters(std::move(painters)),
      _shadow(quality.shadowPixels),
      _ball(MakeBall()),
      _footShade(MakeFootShade()) {}

Renderer::Renderer(const RenderQuality& quality)
    : Renderer(quality, std::make_shared<Painters>(SolidShaders(quality.shadowTaps), WaterPainter(quality.shadowTaps),
                                                   ParticlePainter(ParticleProgram, 4),
                                                   ParticlePainter(SplashProgram, SplashCorners),
                                                   ParticlePainter(LampProgram, 4), DuskPainter(), EdgeSmoother())) {}

Renderer::Renderer(const Renderer& sibling, const RenderQuality& quality) : Renderer(quality, sibling._painters) {}

void Renderer::Draw(const Scenes& scenes, double time, const Surface& into) {
    for (auto scene = scenes.All().rbegin(); scene != scenes.All().rend(); ++scene)
        if (const auto& cameras = (*scene)->All<Camera>(); !cameras.empty())
            return Draw(**scene, *cameras.back(), time, into);
    into.Bind();
    glClearColor(Beginning.r, Beginning.g, Beginning.b, Beginning.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::Draw(const Scene& scene, const Camera& camera, double time, const Surface& into) {
    const float scale = _quality.ScaleFor(into.width, into.height);
    const int width = static_cast<int>(std::lround(static_cast<float>(into.width) * scale));
    const int height = static_cast<int>(std::lround(static_cast<float>(into.height) * scale));
    if (!IsDrawn(camera, width, height)) {
        if (!_target || _target->Width() != width || _target->Height() != height)
            _target.emplace(width, height, _quality.samples);
        DrawTarget(scene, camera, time);
        _drawnBy = &camera;
        _drawnAt = time;
    }
    if (_quality.smoothEdges)
        _painters->edges.Draw(*_target, into);
    else
        _target->Resolved().CopyTo(into);
}

bool Renderer::IsDrawn(const Camera& camera, int width, int height) const {
    return camera.restsSince && _drawnBy == &camera && _drawnAt >= *camera.restsSince && _target->Width() == width &&
           _target->Height() == height;
}

void Renderer::DrawTarget(const Scene& scene, const Camera& camera, double time) {
    const Mat4 viewProjection = camera.ViewProjection();
    const Quat turned = camera.Owner().Rotation();
    const Vec3 eye = camera.Owner().Position();
    const bool redrawStill = _shadow.Follow(camera, tallest);
    const FrameValues values{viewProjection,
                             _shadow.Projection(),
                             Vec4(turned * Vec3(1, 0, 0), 0),
                             Vec4(turned * Vec3(0, 1, 0), 0),
                             Vec4(ToSun, 0),
                             Vec4(glm::normalize(ToSun - ForwardOf(turned)), 0),
                             Vec4(std::fmod(time, 3600.), 0, 0, 0),
                             Vec4(_shadow.Softness(), 0, 0),
                             Vec4(eye.x, eye.z, camera._bend, 0)};
    glBindBufferBase(GL_UNIFORM_BUFFER, FrameValuesBinding, _frame);
    glBufferData(GL_UNIFORM_BUFFER, sizeof values, &values, GL_STREAM_DRAW);

    const auto& motions = scene.All<ShownMotion>();
    for (std::size_t i = 0; i < motions.size(); ++i) motions[i]->Show(time); // they may switch others on and off
    _contour = ContourWidth(camera, viewProjection);
    _larger = Figure::LargerFor(camera);
    Gather(scene, viewProjection, -ForwardOf(turned));
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    DrawShadows(redrawStill);

    const bool isStillKept = KeepStill(camera, viewProjection, _target->Width(), _target->Height());
    _target->Drawing().Bind();
    DrawWorld(camera, viewProjection, isStillKept);
    glDisable(GL_CULL_FACE);
    glDisable(GL_DEPTH_TEST);
}

static constexpr bool IsWaterOrSmoke(ParticleLook look) {
    using enum ParticleLook;
    return look == Drop || look == Puff || look == Ring || look == Bubble || look == Crown || look == Foam ||
           look == Plume || look == Spray;
}

std::vector<ShownParticle>& Renderer::LayerOf(const ParticleSystem& system, bool isDusk) {
    if (system._look == ParticleLook::Splash) return isDusk && !system._celebrates ? _dimmedSplashes : _splashes;
    if (system._isBackdrop) return _backdrop;
    return isDusk && IsWaterOrSmoke(system._look) ? _dimmed : _particles;
}

void Renderer::Gather(const Scene& scene, const Mat4& viewProjection, Vec3 toPlayer) {
    if (_scene != &scene) _still = {};
    _scene = &scene;
    _moving.Clear();
    _people.Clear();
    _waters.Clear();
    _casters.Clear();
    _marked.clear();
    _particles.clear();
    _backdrop.clear();
    _dimmed.clear();
    _splashes.clear();
    _dimmedSplashes.clear();
    for (GpuMeshes& meshes : _meshes) meshes.Tidy();

    GatherPeople(scene, viewProjection); // first: what they hold moves with them
    GatherModels(scene, viewProjection, toPlayer);
    const bool isDusk = std::ranges::any_of(scene.All<Dusk>(), [](const Dusk* dusk) { return dusk->Strength() > 0; });
    for (const bool onGround : {true, false}) // whatever flies is drawn over that
        for (ParticleSystem* system : scene.All<ParticleSystem>())
            if (LiesFlat(system->_look) == onGround) system->Show(LayerOf(*system, isDusk));
    _lamplight = isDusk ? Dusk::LampsIn(scene) : 0;
    _lamps.clear();
    if (_lamplight > 0) GatherLamps(viewProjection);

    for (Batches* batches : {&_moving, &_people, &_waters, &_casters}) batches->Upload();
    for (const Marked& marked : _marked) marked.batches->Upload();
}

// They come on one after the other.
void Renderer::GatherLamps(const Mat4& viewProjection) {
    for (const Model* model : _scene->All<Model>()) {
        if (!model->Shown() || model->Shown()->lamps.empty()) continue;
        const Mat4 place = model->ShownPlace();
        for (const Lamp& lamp : model->Shown()->lamps) {
            const Vec3 at(place * Vec4(lamp.position, 1)), reach(lamp.reach * glm::length(Vec3(place[0])));
            if (!IsWithin(viewProjection, {at - reach, at + reach})) continue;
            const float later = glm::fract(0.618f * at.x + 0.377f * at.z);
            const float shines = std::clamp(2 * _lamplight - later, 0.f, 1.f) * (1 - model->finish.muted);
            _lamps.push_back({at, reach.x, 0, Color(Vec3(lamp.color), shines), {}, {}});
        }
    }
}

float Renderer::PixelsAUnit(Vec3 place, const Mat4& viewProjection) const {
    const Vec3 up(viewProjection[0].y, viewProjection[1].y, viewProjection[2].y);
    const float depth = std::max((viewProjection * Vec4(place, 1)).w, 1.f); // a street begins behind the camera
    return glm::length(up) / depth * static_cast<float>(_target->Height()) / 2;
}

// People whose corners one would see are rounder. Then the camera is near, and few of them are in the picture.
int Renderer::RoundnessAt(float pixelsAUnit) const {
    static constexpr float Near = 60;
    return std::max(_quality.roundness, pixelsAUnit > Near * _quality.scale ? 2 : 1);
}

// What is small in the picture has fewer triangles, and nobody can tell.
GpuMeshes& Renderer::MeshesAt(float pixelsAUnit) {
    static constexpr float Tiny = 12;                         // a unit is half as high as a guest
    const float mostError = pixelsAUnit < Tiny ? 2.9f : 2.1f; // pixels; hardly anything reaches half of it
    return *std::ranges::find_if(_meshes, [&](const GpuMeshes& m) { return m.error * pixelsAUnit <= mostError; });
}

// It parts people from the ground and from each other. From near, light and shade do that, and it thins out.
float Renderer::ContourWidth(const Camera& camera, const Mat4& viewProjection) const {
    static constexpr float Widest = 0.036f, Thinner = 70, Gone = 110; // units; pixels a unit
    if (!_quality.contours || camera.HasPerspective()) return 0;
    const float unit = PixelsAUnit(Vec3(0), viewProjection) / _quality.scale;
    return Widest * std::clamp((Gone - unit) / (Gone - Thinner), 0.f, 1.f);
}

void Renderer::GatherPeople(const Scene& scene, const Mat4& viewProjection) {
    const Vec3 reach(2);
    for (Figure* figure : scene.All<Figure>()) {
        const Mat4 place = figure->swelling * figure->Owner().World();
        if (!IsWithin(viewProjection, {Vec3(place[3]) - reach, Vec3(place[3]) + reach})) continue;
        const float unit = PixelsAUnit(Vec3(place[3]), viewProjection);
        GpuMeshes& meshes = MeshesAt(unit);
        figure->TakePose(RoundnessAt(unit), _larger);
        AddFootShade(*figure);
        for (const Figure::Part& part : figure->parts) {
            const Mat4 partPlace = place * part.place;
            Tints tints = part.tints;
            tints[1].a = 0; // darker towards their edges: see SolidShaders
            const GpuMesh& mesh = meshes.Of(part.mesh);
            Add(mesh, partPlace, tints, figure->finish);
            if (_contour > 0 && figure->finish.IsPlain()) _people.Add(mesh, partPlace, tints, figure->finish.muted);
            const Mesh::Box& box = mesh.Bounds();
            if (_quality.wholeShadows)
                _casters.Add(mesh, partPlace, Untinted);
            else
                _casters.Add(_meshes.back().Of(_ball), glm::scale(glm::translate(partPlace, box.Centre()), box.Half()),
                             Untinted);
        }
    }
}

void Renderer::AddFootShade(const Figure& figure) {
    static constexpr float Upright = 0.6f; // how high a child's head is then; those who swim or rest lie lower
    if (!_quality.footShades || figure.parts.empty() || !figure.finish.IsPlain()) return;
    const auto height = [](const Figure::Part& part) { return part.place[3].y; };
    const Vec3 head(std::ranges::max_element(figure.parts, {}, height)->place[3]); // it may lean out of its place
    if (head.y < Upright) return;
    const Mat4 below = glm::translate(figure.Owner().World(), Vec3(head.x, 0.15f, head.z)); // paving may be as high
    _moving.Add(_meshes.back().Of(_footShade), glm::scale(below, Vec3(0.85f)), Untinted);
}

void Renderer::GatherModels(const Scene& scene, const Mat4& viewProjection, Vec3 toPlayer) {
    std::vector<const Model*> moving;
    _stillChanged = _still.Update(scene.All<Model>(), toPlayer, moving);
    for (const Model* model : moving) {
        const Mat4 place = model->ShownPlace();
        const GpuMesh& mesh = MeshesAt(PixelsAUnit(Vec3(place[3]), viewProjection)).Of(model->Shown());
        const Vec3 shadow(10); // may reach into the picture when its model does not
        if (!IsWithin(viewProjection * place, {mesh.Bounds().low - shadow, mesh.Bounds().high + shadow})) continue;
        Add(mesh, place, model->_tints, model->finish);
        _casters.Add(mesh, place, Untinted);
    }
    for (const Model* model : scene.All<Model>())
        if (model->Shown() && !model->Shown()->water.empty())
            _waters.Add(_meshes.back().Of(model->Shown()), model->ShownPlace(), Untinted, model->finish.muted);
}

void Renderer::Add(const GpuMesh& mesh, const Mat4& place, const Tints& tints, const Finish& finish) {
    if (finish.IsPlain()) return _moving.Add(mesh, place, tints, finish.muted);
    auto marked = std::find_if(_marked.begin(), _marked.end(), [&](const Marked& m) { return m.finish == finish; });
    if (marked == _marked.end()) marked = _marked.insert(marked, {finish, std::make_unique<Batches>()});
    marked->batches->Add(mesh, place, tints, finish.muted);
}

void Renderer::DrawShadows(bool redrawStill) {
    if (redrawStill || _stillChanged) {
        _shadow.BeginStill();
        _painters->solid.stillShadow.Use();
        _still.Draw(GpuMesh::Part::Solid, _shadow.Projection());
    }
    _shadow.BeginMoving();
    _painters->solid.movingShadow.Use();
    _casters.Draw(GpuMesh::Part::Solid);
    _shadow.End();
}

// Only while the camera rests: a picture that is used once would cost more than it saves.
bool Renderer::KeepStill(const Camera& camera, const Mat4& viewProjection, int width, int height) {
    const bool rests = std::exchange(_lastView, viewProjection) == viewProjection;
    if (_stillPicture && _stillChanged) _stillPicture->Forget();
    if (!_quality.keepsStill || !rests || camera.HasPerspective()) return false;
    if (!_stillPicture) _stillPicture.emplace(_quality.shadowTaps);
    if (_stillPicture->Begin(viewProjection, width, height)) return true;
    const Color background = camera._background / Brightest;
    glClearColor(background.r, background.g, background.b, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    _shadow.UseStill(ShadowMapUnit);
    _painters->solid.keptStill.Use();
    DrawStill(camera, viewProjection);
    return true;
}

void Renderer::DrawStill(const Camera& camera, const Mat4& viewProjection) const {
    if (camera.HasPerspective()) // each thing turns another side to the player
        _still.Draw(GpuMesh::Part::Solid, viewProjection);
    else
        _still.DrawFacing(viewProjection);
}

static constexpr float WhiteOfRim = 0.62f; // share of its width

static void ClearTo(Color color, GLbitfield what) {
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(what);
}

// In the upper half of the picture, in bands that nobody can tell from each other.
static void DrawSky(const Camera& camera) {
    static constexpr int Bands = 64;
    std::array<int, 4> picture{};
    glGetIntegerv(GL_VIEWPORT, picture.data());
    const int middle = picture[3] / 2;
    glEnable(GL_SCISSOR_TEST);
    for (int band = 0; band < Bands; ++band) {
        const int from = middle + middle * band / Bands, to = middle + middle * (band + 1) / Bands;
        glScissor(0, from, picture[2], to - from + 1);
        ClearTo(glm::mix(camera._horizon, camera._background, static_cast<float>(band) / Bands), GL_COLOR_BUFFER_BIT);
    }
    glDisable(GL_SCISSOR_TEST);
}

void Renderer::DrawWorld(const Camera& camera, const Mat4& viewProjection, bool isStillKept) {
    using enum GpuMesh::Part;
    _shadow.Use();
    if (isStillKept) {
        _stillPicture->Draw(_shadow);
    } else {
        ClearTo(camera._background, GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        if (camera._horizon.a > 0) DrawSky(camera);
    }
    _painters->solid.moving.Use(); // what stands before other things comes first: nobody sees what is behind it
    _moving.Draw(Solid);
    if (_contour > 0) {
        _painters->solid.BeginContour(_contour);
        glCullFace(GL_FRONT);
        _people.Draw(Solid);
        glCullFace(GL_BACK);
    }
    if (!isStillKept) {
        _painters->solid.still.Use();
        DrawStill(camera, viewProjection);
    }
    _painters->water.Use(*_scene);
    glDisable(GL_CULL_FACE);
    _waters.Draw(Water);
    glEnable(GL_BLEND);
    _waters.Draw(FadingWater);
    glEnable(GL_CULL_FACE);

    glDepthMask(false);
    _painters->solid.stillGlass.Use();
    _still.Draw(Glass, viewProjection);
    _painters->solid.movingGlass.Use();
    _moving.Draw(Glass);
    DrawMarked(true);
    _painters->particles.Draw(_dimmed);
    _painters->splashes.Draw(_dimmedSplashes);
    _painters->dusk.Draw(*_scene, viewProjection, false);
    if (_lamplight > 0) DrawLamplight();
    _painters->particles.Draw(_backdrop);
    DrawMarked(false);
    _painters->dusk.Draw(*_scene, viewProjection, true);
    _painters->particles.Draw(_particles);
    _painters->splashes.Draw(_splashes);
    glDepthMask(true);
    glDisable(GL_BLEND);
}

// In the water, and round lamps: over the dark that has fallen.
void Renderer::DrawLamplight() const {
    _painters->water.UseLit(_lamplight);
    glDisable(GL_CULL_FACE);
    glEnable(GL_POLYGON_OFFSET_FILL); // it lies on the water
    glPolygonOffset(-1, -4);
    _waters.Draw(GpuMesh::Part::Water);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glEnable(GL_CULL_FACE);
    _painters->lamps.Draw(_lamps);
}

// What a wave brings to light lies in the dusk until then.
void Renderer::DrawMarked(bool inDusk) const {
    using enum GpuMesh::Part;
    glDepthMask(true);
    for (const Marked& marked : _marked) {
        if ((marked.finish.waveClears > 0) != inDusk) continue;
        if (const Color rim = marked.finish.rim; rim.a > 0) {
            glCullFace(GL_FRONT);
            glDepthMask(false); // its own parts cover it where they lie one behind the other
            _painters->solid.BeginContour(rim.a, Vec3(rim));
            marked.batches->Draw(Solid);
            _painters->solid.BeginContour(WhiteOfRim * rim.a, Vec3(1));
            marked.batches->Draw(Solid);
            glDepthMask(true);
            glCullFace(GL_BACK);
        }
        _painters->solid.BeginMarked(marked.finish);
        marked.batches->Draw(Solid);
        marked.batches->Draw(Glass);
    }
    glDepthMask(false);
}
