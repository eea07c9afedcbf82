#pragma once
#include "api/kinds/ParameterKind.h"
#include "core/texts/IText.h"
#include <array>
#include <vector>

namespace game {

class ServiceContainer;
class WaterBody;

/// The pages of a tank's water panel. The numbers are fixed.
enum class ParameterSetKind : std::uint8_t { General, Nitrogen, Organics, Plants, SoftAlgae, Urgent, Overview, Corals, Coralline, Sites };

/// The parameters of one page. Unused places hold None.
using ParameterSet = std::array<ParameterKind, 6>;

namespace ParameterSets {

/// Returns the set without regard to any water: the urgent one is empty. An unknown kind gives the overview.
ParameterSet GetFixedSet(ParameterSetKind kind);
/// Returns the set, the urgent one taken from the water. An unknown kind gives the overview.
ParameterSet GetSet(ParameterSetKind kind, const WaterBody& water);
/// Returns all parameters that have a gauge: those without a preferred range, those outside it by their distance from it,
/// then those inside it by their distance from its middle.
std::vector<ParameterKind> OrderByUrgency(const WaterBody& water);

std::string_view NameKey(ParameterSetKind kind);
Text NameText(ParameterSetKind kind, ServiceContainer& context);

std::vector<ParameterSetKind> DisplayOrder();
/// Returns the kinds by their numbers.
std::vector<ParameterSetKind> AllKinds();

}

}
