#pragma once
#include "dives/IDiveSiteDriver.h"

namespace game {

/// Opens a dive site to be looked at: it gives no input, and ignores what the diver finds. For demos, measurements and tests.
class StillDiveDriver : public IDiveSiteDriver {
public:
    explicit StillDiveDriver(std::int32_t kind, std::int32_t seed = -1) : kind_(kind), seed_(seed) {}

    void AttachHost(const Ref<DiveSiteSceneHost>& /*host*/) override {}
    std::int32_t GetKind() const override { return kind_; }
    std::int32_t GetSeed() const override { return seed_; }
    DiveActivity GetActivityMode() const override { return DiveActivity::Explore; }
    bool UsesSecondLook() const override { return false; }
    bool AllowsPlacement(int /*index*/) const override { return true; }

    void OnHostReady() override {}
    engine::Coroutine::Step RunScene() override { return {}; }
    bool CanSave() const override { return false; }
    void OnHostCleared() override {}

    engine::Vector2 GetLookInput() override { return {}; }
    engine::Vector3 GetMoveInput() override { return {}; }
    bool IsObserving() const override { return false; }

    void OnTargetScanned() override {}
    void OnFocusChanged(bool /*inFocus*/) override {}
    void ReportObservation(float /*progress*/, const Ref<ICreatureHolder>& /*observed*/) override {}
    void EndObservation(bool /*creatureInView*/) override {}

private:
    const std::int32_t kind_;
    const std::int32_t seed_;
};

}
