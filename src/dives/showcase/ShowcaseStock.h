#pragma once
#include "base/Ref.h"
#include <vector>

namespace engine {
class GameObject;
class MeshRenderer;
class ParticleSystem;
}

namespace game {
class FishDesign;
class HostViewCamera;
class SceneHost;
}

/// This folder's content. What it creates lies below `stage`, and on its layer.
namespace game::ShowcaseStock {

/// The designs of all registered species. Requires the registry.
std::vector<Ref<FishDesign>> Designs();
/// Returns a disabled camera that draws over the main one.
Ref<HostViewCamera> CreateCamera(SceneHost& host, engine::GameObject& stage);
/// Returns the open water behind the fish, on an inactive object. The stage's light goes on and off with it.
Ref<engine::MeshRenderer> CreateBackdrop(engine::GameObject& stage);
/// Returns a thin stream of bubbles, on an inactive object.
Ref<engine::ParticleSystem> CreateBubbles(engine::GameObject& stage);

}
