#pragma once
#include "api/kinds/ItemKind.h"
#include "base/Numbers.h"
#include "records/living/RequirementEntry.h"
#include <functional>
#include <optional>
#include <span>
#include <vector>

namespace game {

/// An organism's water requirements and its stress level.
class RequirementTracker {
public:
    /// Called whenever the organism is put into another body of water.
    using Source = std::function<std::vector<RequirementEntry>()>;

    /// `preset` selects the water's default ranges for this type of organism.
    RequirementTracker(Source requirements, int preset, float level = 0, std::vector<ParameterKind> kinds = {})
        : requirements_(std::move(requirements)), preset_(preset), kinds_(std::move(kinds)) {
        SetLevel(level);
    }

    /// The stress level, from 0 (none) to 1 (worst).
    float Level() const { return level_; }
    void SetLevel(float level) { level_ = Clamp01(level); }
    /// Tests Stressed and AtEase, and returns nothing for other kinds.
    std::optional<bool> Test(ItemKind kind) const {
        if (kind == ItemKind::Stressed) return level_ > 0;
        if (kind == ItemKind::AtEase) return level_ <= 0;
        return {};
    }
    /// The parameters that recently caused stress.
    const std::vector<ParameterKind>& ParameterKinds() const { return kinds_; }
    void SetParameterKinds(std::span<const ParameterKind> kinds) { kinds_.assign(kinds.begin(), kinds.end()); }
    /// Makes room for so many kinds, so that setting them allocates nothing.
    void ReserveParameterKinds(std::size_t count) { kinds_.reserve(count); }

    /// Returns the requirements, with missing ranges taken from `rangesOf(kind, preset)`: the preferred and the tolerated range.
    template <class RangesOf> std::vector<RequirementEntry> FactorSet(RangesOf&& rangesOf) const {
        auto requirements = requirements_();
        for (auto& each : requirements) each = each.ResolveWith([&](ParameterKind kind) { return rangesOf(kind, preset_); });
        return requirements;
    }

private:
    Source requirements_;
    int preset_;
    float level_ = 0;
    std::vector<ParameterKind> kinds_;
};

}
