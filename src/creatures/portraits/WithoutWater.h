#pragma once
#include "core/SceneInstance.h"
#include "engine/scene/World.h"
#include "rendering/RenderStateScope.h"
#include "world/manager/WorldFog.h"
#include "world/manager/WorldManager.h"

namespace game {

/// Takes the host's water away from the shaders and switches keywords off, for as long as it lives. It also restores what a
/// `RenderStateScope` does. Needs no world.
class WithoutWater {
public:
    explicit WithoutWater(std::initializer_list<engine::KeywordId> switchedOff) {
        for (auto keyword : switchedOff) engine::Shader::Globals().SetKeyword(keyword, false);
        if (world_) ApplyVolumeBoundsToShaders(nullptr);
    }
    ~WithoutWater() {
        if (world_) ApplyVolumeBoundsToShaders(world_->CurrentHost().Get());
    }

private:
    RenderStateScope state_;
    Ref<WorldManager> world_ = SceneInstance<WorldManager>::Find();
};

}
