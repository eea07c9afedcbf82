#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Texture2D.h"
#include "engine/scene/GameObject.h"

/// Small operations on the engine's objects that many folders need.
namespace game::EngineObjects {

/// Destroys the object; a component's scene object is deactivated first. Returns false, and does nothing, when it is not alive.
bool DestroyComponentObject(const Ref<engine::Object>& object);
/// Does nothing when the object is not alive.
void DeactivateAndDestroy(const Ref<engine::GameObject>& object);
/// Returns a new texture with the source's pixels. The active render target stays as it is.
Ref<engine::Texture2D> ReadRenderTexture(const Ref<engine::RenderTexture>& source, engine::TextureFormat format);

}
