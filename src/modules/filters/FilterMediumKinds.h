#pragma once
#include "api/ItemFunctions.h"
#include "modules/filters/Ageing.h"
#include "modules/filters/FilterConditions.h"
#include <array>
#include <string_view>

namespace game {

/// The names are stored, and the numbers are fixed.
enum class FilterMediumKind : std::uint8_t {
    Empty,   ///< a free slot
    FineLimeGranules,
    CoarsePad,
    FinePad,
    CoarseSponge,
    FineSponge,
    LimeGranules,
    BioBalls,
    FilterWool,
    LavaRock,
    CeramicRings,
    SinteredGlass,
    PorousStone,
    PorousBlock,
    MixedResin,
    NitrateResin,
    Zeolite,
    SkimmerFoam = 19,   ///< the skimmer's own effect; takes no slot
    ActivatedCarbon,
    RefreshableResin
};

/// The functions of a medium, and its strength in each.
class MediumEffects {
public:
    struct Effect {
        ItemFunction function;
        double strength;
    };

    constexpr MediumEffects() = default;
    constexpr MediumEffects(std::initializer_list<Effect> effects) {
        for (auto& effect : effects) {
            functions_.at(count_) = effect.function;
            strengths_.at(count_) = effect.strength;
            set_ = set_ | ItemFunctionSet{effect.function};
            ++count_;
        }
    }

    constexpr std::span<const ItemFunction> Functions() const { return {functions_.data(), count_}; }
    /// In the order of the functions.
    constexpr std::span<const double> Strengths() const { return {strengths_.data(), count_}; }
    constexpr bool Has(ItemFunction function) const { return set_.Has(function); }
    /// Returns 0 for a function that the medium lacks.
    double StrengthOf(ItemFunction function) const { return ItemFunctions::ValueOf(function, Functions(), Strengths()).value_or(0); }

private:
    static constexpr std::size_t MaxCount = 3;
    std::array<ItemFunction, MaxCount> functions_{};
    std::array<double, MaxCount> strengths_{};
    std::size_t count_ = 0;
    ItemFunctionSet set_{};
};

struct FilterMediumFacts {
    FilterMediumKind kind = FilterMediumKind::Empty;
    std::string_view nameKey;
    MediumCare care = MediumCare::None;
    AgeCurve ageing{};
    MediumEffects effects{};
};

/// An unknown kind has the facts of an empty slot.
const FilterMediumFacts& FactsOf(FilterMediumKind kind);

}
