#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <numeric>

namespace game {

/// The places of `WaterFlow::waterFilters`.
enum class FilterFlow : std::uint8_t { SpongeFilter, PowerFilter, CanisterFilter, Skimmer };

/// The flow that each source contributes.
struct WaterFlow {
    std::array<double, 4> waterFilters{};   ///< by `FilterFlow`
    std::array<double, 5> regulators{};     ///< by `RegulatorKind`
    double decorations = 0;

    static constexpr double DeviceFactor = 0.9;
    static constexpr double DecorationFactor = 0.5;

    /// Returns the total flow, clamped to 0 to 1.
    double Strength() const { return std::clamp(Total(), 0.0, 1.0); }
    std::array<double, 4> WaterFilterPart() const { return Scaled(waterFilters); }
    std::array<double, 5> RegulatorPart() const { return Scaled(regulators); }
    /// Returns the decorations' share of the total flow.
    double DecorationShare() const {
        auto total = Total();
        return total != 0 ? decorations * DecorationFactor / total : 0;
    }

private:
    template <std::size_t N> static std::array<double, N> Scaled(std::array<double, N> flows) {
        for (auto& flow : flows) flow *= DeviceFactor;
        return flows;
    }
    template <std::size_t N> static double Sum(const std::array<double, N>& flows) {
        return std::accumulate(flows.begin(), flows.end(), 0.0);
    }
    double Total() const { return Sum(WaterFilterPart()) + Sum(RegulatorPart()) + decorations * DecorationFactor; }
};

}
