/*
 * Computes the breakdowns behind single values of a water body, from its current values and
 * inputs. The shares are returned as arrays without labels, so the position of each element is its
 * meaning and must stay in step with the callers.
 */
#include "water/parameters/WaterDetails.h"
#include "water/chemistry/WaterChemistry.h"
#include <numeric>

namespace game {

double WaterDetails::Equilibrium(ParameterKind kind) const {
    using enum ParameterKind;
    auto temperature = Value(Temperature), salinity = Value(Salinity);
    // Oxygen needs only temperature and salinity, so it returns before the carbonate balance is
    // computed.
    if (kind == Oxygen) return WaterChemistry::OxygenSaturation(temperature, salinity);
    auto balance = WaterChemistry::BalanceOf(Value(CarbonDioxide), Value(Ph), Value(CarbonateHardness), temperature, salinity);
    // Any kind other than oxygen, pH and carbon dioxide is reported as being at its equilibrium
    // already.
    return kind == Ph ? balance.ph : kind == CarbonDioxide ? balance.carbonDioxide : Value(kind);
}

std::array<double, 5> WaterDetails::BacteriaRoomShares(ParameterKind bacteria) const {
    std::array<double, 5> shares;
    auto& room = water_.Inputs().RoomOf(bacteria);
    for (std::size_t i = 0; i < shares.size(); ++i) shares[i] = room.ShareOf(BacteriaRoom::Surfaces[i].source);
    return shares;
}

std::array<double, 4> WaterDetails::FlowShares() const {
    auto& flow = water_.Inputs().flow;
    auto filters = flow.WaterFilterPart();
    auto regulators = flow.RegulatorPart();
    auto devices = std::accumulate(regulators.begin(), regulators.end(), 0.0);
    // In order: the first three filter parts as one sum, the fourth filter part, the decoration,
    // and all regulators together.
    return {filters[0] + filters[1] + filters[2], filters[3], flow.DecorationShare(), devices};
}

std::array<double, 4> WaterDetails::TanninShares() const {
    auto& tannin = water_.Inputs().tannin;
    using enum SourceGroup;
    return {tannin.ShareOf(Decoration), tannin.ShareOf(WallBackground), tannin.ShareOf(Ground), tannin.ShareOf(Dressing)};
}

}
