#pragma once
#include "engine/scene/World.h"

namespace engine {

/// A component that the `EffectSystem` advances once a frame.
class IEffect {
public:
    virtual void Advance(const Clock& clock) = 0;

protected:
    ~IEffect() = default;
};

/// A world's particle systems and clip players.
class EffectSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Effects;
    static EffectSystem& Current() { return World::Current().GetSystem<EffectSystem>(); }

    /// Effects may be added and removed while they are advanced.
    void Add(IEffect& effect) { effects_.push_back(&effect); }
    void Remove(IEffect& effect);
    /// Returns another seed each time, so that copies of a prefab don't look alike.
    std::uint64_t NextSeed() { return ++lastSeed_; }

    /// Advances particles and clips by the frame's time, before the cameras render.
    void OnAfterLateUpdate() override;

private:
    std::vector<IEffect*> effects_;   ///< null where one was removed since the last frame
    std::uint64_t lastSeed_ = 0;
};

}
