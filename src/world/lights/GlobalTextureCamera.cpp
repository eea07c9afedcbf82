#include "world/lights/GlobalTextureCamera.h"
#include "engine/graphics/Graphics.h"
#include "rendering/RenderStateScope.h"
#include "rendering/ShaderNames.h"
#include "world/ShaderGlobals.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/HostLights.h"

namespace game {

using namespace engine;

namespace {

constexpr int TextureSize = 256;

}

Ref<GlobalTextureCamera> GlobalTextureCamera::Create(Transform& parent) {
    auto texture = New<RenderTexture>(RenderTextureDescriptor{.width = TextureSize, .height = TextureSize, .useMipMap = true});
    texture->wrapMode = TextureWrapMode::Repeat;

    auto object = New<GameObject>("Caustics camera", &parent);
    auto camera = object->AddComponent<Camera>();
    camera->depth = -100;   // before every camera that shows the scene
    camera->cullingMask = {};
    camera->clearFlags = CameraClearFlags::Nothing;
    camera->targetTexture = texture;
    return object->AddComponent<GlobalTextureCamera>(camera, New<Material>(Shader::Find(Shaders::Caustics)));
}

void GlobalTextureCamera::SetHost(SceneHost* host) {
    // Probes and screenshots may need the texture before the camera has had a frame.
    DrawQuad();
    PublishWithoutHost();
    if (Alive(host)) host->Lights().RefreshLighting();
}

void GlobalTextureCamera::PublishWithoutHost() { Shader::SetGlobalTexture(ShaderGlobals::CausticsTexture, sourceCamera_->targetTexture); }

void GlobalTextureCamera::DrawQuad() {
    if (!Alive(sourceCamera_->targetTexture)) return;
    RenderStateScope restore;
    Graphics::Blit(nullptr, sourceCamera_->targetTexture, quadMaterial_, 0);
}

}
