/*
 * Photographs a ground from above with an orthographic camera that is disabled and renders on
 * demand. `Render` first frames the box, then draws the same mesh into three textures in turn, and
 * finally publishes them together with the box. Between the shots only the material, its keywords
 * and the target change.
 */
#include "world/ground/GroundMaps.h"
#include "core/EngineObjects.h"
#include "rendering/ShaderNames.h"
#include "world/ShaderGlobals.h"

namespace game {

using namespace engine;

namespace {

constexpr float CameraClearance = 1;
constexpr float ClipMargin = 0.001f;
/// Things blend into the ground up to this height above it.
constexpr float BlendHeight = 0.4f;

Ref<RenderTexture> NewMap(int depthBits, RenderTextureFormat format) {
    auto map = New<RenderTexture>(GroundMaps::Resolution, GroundMaps::Resolution, depthBits, format);
    map->wrapMode = TextureWrapMode::Clamp;
    return map;
}

}

// Members are built in the order of their declaration, so `object_` must stay ahead of the two
// components that are added to it.
GroundMaps::GroundMaps(Transform& parent)
    : colourMap_(NewMap(0, RenderTextureFormat::ARGB32)),
      depthMap_(NewMap(16, RenderTextureFormat::Depth)),
      normalMap_(NewMap(0, RenderTextureFormat::ARGB32)),
      object_(New<GameObject>("Ground maps", &parent)),
      camera_(object_->AddComponent<Camera>()),
      drawer_(object_->AddComponent<MeshDrawNow>()) {
    object_->GetTransform().SetLocalEulerAngles({90, 0, 0});
    camera_->SetEnabled(false);
    // Keeps the objects of the scene out of the maps.
    camera_->cullingMask = {};
    camera_->orthographic = true;
    camera_->clearFlags = CameraClearFlags::SolidColor;
    camera_->backgroundColor = Color::black;
}

void GroundMaps::Render(const Ref<Mesh>& mesh, const Bounds& box, const Ref<Material>& material, const Ref<Material>& depthMaterial) {
    Frame(box);
    drawer_->mesh = mesh;
    material->EnableKeyword(ShaderKeywords::CaptureColours);
    RenderMap(colourMap_, material);
    // The material belongs to the caller, so each keyword is off again before the next shot and
    // after the last.
    material->DisableKeyword(ShaderKeywords::CaptureColours);
    RenderMap(depthMap_, depthMaterial);
    material->EnableKeyword(ShaderKeywords::CaptureNormals);
    RenderMap(normalMap_, material);
    material->DisableKeyword(ShaderKeywords::CaptureNormals);
    Publish(box);
}

void GroundMaps::Frame(const Bounds& box) {
    object_->GetTransform().SetPosition({box.center.x, box.Max().y + CameraClearance, box.center.z});
    // Half the box's depth fills half the picture, and the aspect fits the width to x, so the
    // square maps stretch over the whole box. Its extent in z must not be 0.
    camera_->orthographicSize = box.extents.z;
    camera_->SetAspect(box.extents.x / box.extents.z);
    // A box from 0 to 3 puts the camera at 4. The planes then cut at 3.001 and -0.001, so ground
    // exactly at the top or the floor isn't clipped.
    camera_->nearClipPlane = CameraClearance - ClipMargin;
    camera_->farClipPlane = box.Size().y + CameraClearance + ClipMargin;
}

void GroundMaps::RenderMap(const Ref<RenderTexture>& map, const Ref<Material>& material) {
    drawer_->material = material;
    camera_->targetTexture = map;
    camera_->Render();
}

void GroundMaps::Publish(const Bounds& box) const {
    Shader::SetGlobalTexture(ShaderGlobals::FirstGroundMap, colourMap_);
    Shader::SetGlobalTexture(ShaderGlobals::GroundDepthMap, depthMap_);
    Shader::SetGlobalTexture(ShaderGlobals::SecondGroundMap, normalMap_);
    Shader::SetGlobalVector(ShaderGlobals::GroundMax, Vector4(box.Max()));
    Shader::SetGlobalVector(ShaderGlobals::GroundMin, Vector4(box.Min()));
    Shader::SetGlobalVector(ShaderGlobals::GroundSize, Vector4(box.Size()));
    // A fraction of the box's height: 0.2 for a box 2 high. A flat box would divide by zero.
    Shader::SetGlobalFloat(ShaderGlobals::GroundBlendHeight, box.Size().y > 0 ? BlendHeight / box.Size().y : 0);
}

void GroundMaps::Release() {
    for (auto& map : {colourMap_, depthMap_, normalMap_}) Object::Destroy(map);
    EngineObjects::DeactivateAndDestroy(object_);
}

}
