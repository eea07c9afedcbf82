/*
 * Advances the registered effects after late update. Remove only blanks an entry, so that indices
 * stay valid during the loop; the blanks are erased before the next pass.
 */
#include "engine/effects/EffectSystem.h"
#include <algorithm>

namespace engine {

void EffectSystem::Remove(IEffect& effect) { std::replace(effects_.begin(), effects_.end(), &effect, static_cast<IEffect*>(nullptr)); }

void EffectSystem::OnAfterLateUpdate() {
    std::erase(effects_, nullptr);
    auto& clock = World::Current().clock;
    // effects that are added meanwhile wait for the next frame
    for (std::size_t i = 0, count = effects_.size(); i < count; ++i)
        if (auto effect = effects_[i]) Debug::Contain(typeid(*effect), [&] { effect->Advance(clock); });
}

}
