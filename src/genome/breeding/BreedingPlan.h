#pragma once
#include "genome/skin/SkinCodes.h"
#include "geometry/SubtractiveRandom.h"
#include <span>

namespace game {

class FishDesign;

enum class BreedingMode : std::uint8_t {
    Random,      ///< every decision is drawn
    Enumerated   ///< the decisions follow from a variant number, of which two parents have 8 or 12
};

/// Which parents pass something on.
struct Donors {
    bool first = false;
    bool second = false;

    static constexpr Donors One(bool isFirst) { return {isFirst, !isFirst}; }
    bool operator==(const Donors&) const = default;
};

/// Every decision of one breeding. The same parents and the same seed always give the same plan.
class BreedingPlan {
public:
    /// Builds both parents, if they aren't yet and the mode is `Enumerated`.
    BreedingPlan(std::int32_t seed, BreedingMode mode, FishDesign& first, FishDesign& second);

    /// Returns the blend factors among which the variants choose: two for parents of similar shape, else three.
    static std::span<const float> GetFactorTable(FishDesign& first, FishDesign& second);
    static std::int32_t GetVariantCount(FishDesign& first, FishDesign& second);

    /// The number in the child's name: the seed, or the variant that it was reduced to.
    std::int32_t Seed() const { return seed_; }
    bool IsEnumerated() const { return variantCount_ > 0; }
    /// 0 and false in random mode.
    std::int32_t VariantCount() const { return variantCount_; }
    bool VariantBit() const { return IsEnumerated() && seed_ % 2 == 1; }

    /// The parent that passes on the markings of a group; neither for `MarkingGroup::None`.
    Donors DonorsOf(MarkingGroup group) const;
    /// Returns a value from 0 to 1, both included.
    float NextFactor() { return float(random_.Next(1000) / 999.0); }
    bool NextCoin() { return random_.Next(2) == 0; }

    /// 0 is the first parent and 1 the second, in every blended trait.
    float blendFactor = 0;
    bool gillColoursFromFirst = false;
    /// Breeding turns one of these around when the parent that it names has no such fins.
    bool caudalFinsFromFirst = false;
    bool dorsalFinsFromFirst = false;
    bool bellyFinsFromFirst = false;

private:
    void Draw();
    void Enumerate(std::span<const float> factors);
    void SetDonors(MarkingGroup group, Donors donors);

    std::int32_t variantCount_;
    std::int32_t seed_;
    SubtractiveRandom random_;
    std::array<Donors, SharedGroupKeys.size()> donors_{};
};

}
