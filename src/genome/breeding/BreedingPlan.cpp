/*
 * Turns a seed into all the choices of a breeding as soon as the plan is constructed. Random mode
 * draws them one after another from a seeded generator. Enumerated mode reduces the seed to a
 * variant number and reads the choices from its bits and its quotient.
 */
#include "genome/breeding/BreedingPlan.h"
#include "genome/FishDesign.h"

namespace game {
namespace {

constexpr std::array SimilarFactors{1 / 3.0f, 2 / 3.0f};
constexpr std::array DissimilarFactors{0.25f, 0.5f, 0.75f};
/// The two lowest bits of a variant choose markings and fins; the others choose the factor.
constexpr std::int32_t VariantsPerFactor = 4;

// Heights of 10 and 14 have the ratio 0.71 and are similar; 10 and 16 have 0.63 and are not.
bool AreSimilar(float a, float b) { return a / b > 0.6666667f && a / b < 1.5f; }

std::size_t IndexOf(MarkingGroup group) { return std::size_t(std::ranges::find(SharedGroupKeys, group) - SharedGroupKeys.begin()); }

}

// The members are initialised in the order of their declaration: the seed needs the variant count,
// and the generator needs the seed. With 8 variants, seed -13 leaves -5 and becomes 5. Taking the
// remainder first keeps abs away from the lowest integer, which has no positive counterpart.
BreedingPlan::BreedingPlan(std::int32_t seed, BreedingMode mode, FishDesign& first, FishDesign& second)
    : variantCount_(mode == BreedingMode::Enumerated ? GetVariantCount(first, second) : 0),
      seed_(IsEnumerated() ? std::abs(seed % variantCount_) : seed),
      random_(seed_) {
    if (IsEnumerated()) Enumerate(GetFactorTable(first, second));
    else Draw();
}

std::span<const float> BreedingPlan::GetFactorTable(FishDesign& first, FishDesign& second) {
    first.Rebuild();
    second.Rebuild();
    auto& a = first.sideOutline;
    auto& b = second.sideOutline;
    if (AreSimilar(a.GetSize().y, b.GetSize().y) && AreSimilar(a.Length(), b.Length())) return SimilarFactors;
    return DissimilarFactors;
}

std::int32_t BreedingPlan::GetVariantCount(FishDesign& first, FishDesign& second) {
    return VariantsPerFactor * std::int32_t(GetFactorTable(first, second).size());
}

// A group outside SharedGroupKeys gets no donor here, whereas SetDonors throws for it.
Donors BreedingPlan::DonorsOf(MarkingGroup group) const { return IndexOf(group) < donors_.size() ? donors_[IndexOf(group)] : Donors(); }
void BreedingPlan::SetDonors(MarkingGroup group, Donors donors) { donors_.at(IndexOf(group)) = donors; }

// The order of the draws is part of what a seed means. Adding, removing or moving one changes the
// children of existing seeds.
void BreedingPlan::Draw() {
    using enum MarkingGroup;
    blendFactor = NextFactor();
    dorsalFinsFromFirst = NextCoin();
    bellyFinsFromFirst = NextCoin();

    auto baseFromFirst = NextCoin();
    SetDonors(Base, Donors::One(baseFromFirst));
    SetDonors(Accent, Donors::One(baseFromFirst));
    gillColoursFromFirst = baseFromFirst;
    caudalFinsFromFirst = baseFromFirst;

    auto firstIsSure = NextCoin();
    auto otherToo = NextCoin();
    // One parent is sure to pass on its mixed markings, and the second coin decides whether the
    // other does too.
    SetDonors(Mixed, firstIsSure ? Donors{true, otherToo} : Donors{otherToo, true});
    SetDonors(Dominant, Donors::One(blendFactor < 0.5f));
    for (auto group : {Variant, FirstDetail, Undercoat, SecondDetail}) SetDonors(group, Donors::One(NextCoin()));
}

void BreedingPlan::Enumerate(std::span<const float> factors) {
    using enum MarkingGroup;
    // Variant 5 of 8 has quotient 1, so the factor is 2/3 and the second parent is nearer. Its bit
    // 2 is clear, so dorsal and belly fins come from the second. Its lowest bit is set, which
    // turns the base markings around to the first.
    blendFactor = factors[std::size_t(seed_ / VariantsPerFactor)];
    dorsalFinsFromFirst = (seed_ & 2) != 0;
    bellyFinsFromFirst = dorsalFinsFromFirst;

    // A factor of exactly 0.5 counts as nearer to the second parent here.
    auto firstIsNearer = blendFactor < 0.5f;
    gillColoursFromFirst = firstIsNearer;
    caudalFinsFromFirst = firstIsNearer;
    SetDonors(Base, Donors::One(firstIsNearer != VariantBit()));
    SetDonors(Mixed, {true, true});
    SetDonors(Variant, Donors::One(VariantBit()));
    for (auto group : {Accent, FirstDetail, Undercoat, SecondDetail, Dominant}) SetDonors(group, Donors::One(firstIsNearer));
}

}
