#pragma once
#include "base/Numbers.h"
#include "records/RequirementEntry.h"
#include <functional>
#include <span>
#include <vector>

namespace game {

/// What a living thing needs of its water, and how much it suffers there.
class RequirementTracker {
public:
    /// Asked whenever the thing gets other water.
    using Source = std::function<std::vector<RequirementEntry>()>;

    /// `preset` is the number under which the water keeps the ranges that hold for such things.
    RequirementTracker(Source requirements, int preset, float level = 0, std::vector<ParameterKind> kinds = {})
        : requirements_(std::move(requirements)), preset_(preset), kinds_(std::move(kinds)) {
        SetLevel(level);
    }

    /// The stress: 0 is well, 1 worst.
    float Level() const { return level_; }
    void SetLevel(float level) { level_ = Clamp01(level); }
    /// Of which parameters it suffered of late.
    const std::vector<ParameterKind>& ParameterKinds() const { return kinds_; }
    void SetParameterKinds(std::span<const ParameterKind> kinds) { kinds_.assign(kinds.begin(), kinds.end()); }

    /// The requirements in one body of water, which completes them: `rangesOf(kind, preset)` answers its preferred and its tolerated range.
    template <class RangesOf> std::vector<RequirementEntry> FactorSet(RangesOf&& rangesOf) const {
        auto requirements = requirements_();
        for (auto& each : requirements) {
            if (!each.preferred.IsNone() && !each.tolerated.IsNone()) continue;
            auto [preferred, tolerated] = rangesOf(each.kind, preset_);
            if (each.preferred.IsNone()) each.preferred = preferred;
            if (each.tolerated.IsNone()) each.tolerated = tolerated;
        }
        return requirements;
    }

private:
    Source requirements_;
    int preset_;
    float level_ = 0;
    std::vector<ParameterKind> kinds_;
};

}
