#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/assets/ShaderIds.h"
#include "engine/math/Color.h"

namespace game {

/// Remembers the fog switch, the ambient light, the global keywords and the active render target, and restores them when it ends,
/// also when the render in between throws.
class RenderStateScope {
public:
    RenderStateScope();
    RenderStateScope(const RenderStateScope&) = delete;
    RenderStateScope& operator=(const RenderStateScope&) = delete;
    ~RenderStateScope();

private:
    bool fog_;
    engine::Color ambientLight_;
    engine::KeywordSet keywords_;
    Ref<engine::RenderTexture> target_;
};

}
