#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/view/Camera.h"
#include "engine/view/Light.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/RenderSettings.h"
#include "genome/FishDesign.h"
#include "genome/body/DesignBodySurface.h"
#include "genome/body/MeshSampler.h"
#include "genome/body/StillRig.h"
#include "genome/body/SweptBodyMesh.h"
#include "support/Picture.h"

namespace game {

/// Returns a detail row with that many base rings at every size, and with mouth, gills and eye.
inline BodyDetail FullDetail(int rings = 24) {
    return {.baseRings = rings, .ringsPerSize = 0, .includeGills = true, .includeEye = true, .includeMouth = true};
}

/// Returns the mesh of a built design in design units, with the snout at the origin and y pointing up.
inline Ref<engine::Mesh> BuildFishMesh(FishDesign& design, const BodyDetail& detail = FullDetail(),
                                       const MeshSampler::GeneratorMaker& makeGenerators = MakePartGenerators) {
    DesignBodySurface surface(design);
    MeshSampler sampler(design, surface, detail, 100, makeGenerators);
    sampler.offset = {};
    StillRig rig;
    return SweptBodyMesh(sampler, rig).Build(rig);
}

struct FishView {
    int side = 64;   ///< of the picture, in pixels
    /// Degrees. A yaw of 0 shows the flank with the head on the left, and 90 the face; a positive pitch looks from above.
    float yaw = 0;
    float pitch = 0;
    /// What the picture is fitted to; without it, the whole mesh.
    std::optional<engine::Bounds> focus = std::nullopt;
};

inline constexpr engine::Color FishPictureBackground{0.03f, 0.1f, 0.16f};

/// Draws a mesh lit and plainly coloured, in a `PictureTest`. Back faces are not drawn, so holes show the background.
/// To look at it: `DrawFish(mesh, {.side = 900, .yaw = 30}).Save("/tmp/fish.png")`.
inline engine::Picture DrawFish(const Ref<engine::Mesh>& mesh, const FishView& view = {}) {
    using namespace engine;
    auto material = New<Material>(Shader::Find("common/Lit"));
    material->SetColor("tint", {0.95f, 0.62f, 0.3f});
    material->SetFloat("gloss", 0.35f);
    auto fish = New<GameObject>();
    fish->AddComponent<MeshFilter>(mesh);
    fish->AddComponent<MeshRenderer>()->SetSharedMaterial(material);

    auto facing = Quaternion::Euler(view.pitch, view.yaw, 0);
    auto lamp = New<GameObject>();
    lamp->GetTransform().SetRotation(facing * Quaternion::Euler(25, 20, 0));
    lamp->AddComponent<Light>()->intensity = 0.8f;
    RenderSettings::Current().ambientLight = {0.3f, 0.3f, 0.3f};

    auto focus = view.focus.value_or(mesh->bounds);
    float distance = 4 * mesh->bounds.extents.Magnitude() + 1;
    auto observer = New<GameObject>();
    observer->GetTransform().SetRotation(facing);
    observer->GetTransform().SetPosition(focus.center + facing * Vector3::back * distance);
    auto camera = observer->AddComponent<Camera>();
    camera->orthographic = true;
    camera->orthographicSize = focus.extents.Magnitude();
    camera->farClipPlane = 2 * distance;
    camera->clearFlags = CameraClearFlags::SolidColor;
    camera->backgroundColor = FishPictureBackground;
    camera->targetTexture = New<RenderTexture>(view.side, view.side, 24);
    camera->Render();

    Picture picture(camera->targetTexture);
    for (auto& object : {fish, lamp, observer}) Object::DestroyImmediate(object);
    return picture;
}

}
