/*
 * Draws the surroundings into the six faces of a cube and offers the cube to the lighting.
 * `RenderProbe` chooses the cube, hides the probe's texture, has `RenderFaces` draw with a
 * temporary camera, and then publishes the cube and counts the render. An enabled probe is listed
 * in the view system.
 */
#include "engine/view/ReflectionProbe.h"
#include "engine/view/CameraRender.h"
#include "engine/view/ViewSystem.h"

namespace engine {

namespace {

// The up vector must not be parallel to the forward one, or the rotation is undefined; the two Y
// faces therefore use back and forward as up.
struct FaceView {
    CubemapFace face;
    Vector3 forward;
    Vector3 up;
};

// clang-format off
constexpr FaceView FaceViews[] = {
    {CubemapFace::PositiveX, Vector3::right,   Vector3::up},
    {CubemapFace::NegativeX, Vector3::left,    Vector3::up},
    {CubemapFace::PositiveY, Vector3::up,      Vector3::back},
    {CubemapFace::NegativeY, Vector3::down,    Vector3::forward},
    {CubemapFace::PositiveZ, Vector3::forward, Vector3::up},
    {CubemapFace::NegativeZ, Vector3::back,    Vector3::up},
};
// clang-format on

/// A disabled camera on a scene object that lasts as long as this value.
struct TemporaryCamera {
    // Must be declared before `camera`, whose initialiser uses it.
    Ref<GameObject> object = New<GameObject>("Reflection probe camera");
    Ref<Camera> camera = object->AddComponent<Camera>();

    TemporaryCamera() { camera->SetEnabled(false); }
    TemporaryCamera(const TemporaryCamera&) = delete;
    ~TemporaryCamera() { Object::DestroyImmediate(object); }
};

}

int ReflectionProbe::RenderProbe(const Ref<RenderTexture>& target) {
    if (Alive(target) && target->Descriptor().dimension != TextureDimension::Cube)
        throw game::ArgumentError("A reflection probe renders only into a cube.");
    if (IsDestroyed()) throw game::NullReferenceError("The reflection probe is destroyed.");
    // A request during a render, such as from a script that the render calls, starts no second
    // one. After 3 finished renders it returns 4, the number that the running render will get.
    if (rendering_) return finishedRenders_ + 1;

    // This must be a copy of the reference: a caller may pass the result of `GetTexture`, which is
    // `texture_` itself and is emptied on the next line.
    auto cube = Alive(target) ? target : OwnCube();
    texture_ = nullptr;   // nothing may sample the cube while it is drawn into
    rendering_ = true;
    // An exception from a face ends here, so the flag is still reset and the render still counts
    // as finished.
    Debug::Contain(typeid(*this), [&] { RenderFaces(cube); });
    rendering_ = false;
    texture_ = cube;
    return ++finishedRenders_;
}

const Ref<RenderTexture>& ReflectionProbe::OwnCube() {
    RenderTextureDescriptor descriptor{.width = resolution,
                                       .height = resolution,
                                       .depthBits = 24,
                                       .format = hdr ? RenderTextureFormat::ARGBHalf : RenderTextureFormat::ARGB32,
                                       .dimension = TextureDimension::Cube,
                                       .useMipMap = true};
    // Adapts the existing cube, so changes to `resolution` or `hdr` take effect with the next
    // render and references to the cube stay valid.
    if (Alive(ownCube_)) ownCube_->SetDescriptor(descriptor);
    else ownCube_ = New<RenderTexture>(descriptor);
    ownCube_->filterMode = FilterMode::Trilinear;
    return ownCube_;
}

void ReflectionProbe::RenderFaces(const Ref<RenderTexture>& cube) const {
    // Destroyed on leaving the function, also by an exception, so the camera doesn't outlast the
    // render.
    TemporaryCamera temporary;
    auto& camera = *temporary.camera;
    // Six square views of 90 degrees close around the probe without gaps or overlaps.
    camera.fieldOfView = 90;
    camera.nearClipPlane = nearClipPlane;
    camera.farClipPlane = farClipPlane;
    camera.cullingMask = cullingMask;
    camera.clearFlags = clearFlags;
    camera.backgroundColor = backgroundColor;
    camera.targetTexture = cube;
    camera.GetTransform().SetPosition(GetTransform().Position());
    for (auto& view : FaceViews) {
        camera.GetTransform().SetRotation(Quaternion::LookRotation(view.forward, view.up));
        CameraRender::Run(camera, {.cubeFace = view.face});
    }
}

void ReflectionProbe::OnEnable() { ViewSystem::Current().probes.push_back(this); }
void ReflectionProbe::OnDisable() { std::erase(ViewSystem::Current().probes, this); }

// Destroys just the probe's own cube; one that a caller supplied is merely let go.
void ReflectionProbe::OnDestroy() {
    texture_ = nullptr;
    DestroyImmediate(ownCube_);
}

}
