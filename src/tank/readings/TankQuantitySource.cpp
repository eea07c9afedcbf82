#include "tank/readings/TankQuantitySource.h"
#include "core/texts/PlainText.h"
#include "tank/ITank.h"
#include "text/messages/WaterMessages.h"
#include "water/StandingProcesses.h"
#include "water/parameters/ParameterStatus.h"

namespace game {

/// Returns null for a quantity that is neither a colony nor the coverage of one kind of algae.
static Text ProcessText(QuantityKind kind, const StandingProcesses& processes, ServiceContainer& context) {
    if (kind == QuantityKind::AmmoniaBacteria) return ColonyText(processes.AmmoniaBacteria().Status(), context);
    if (kind == QuantityKind::NitriteBacteria) return ColonyText(processes.NitriteBacteria().Status(), context);
    if (kind == QuantityKind::NitrateBacteria) return ColonyText(processes.NitrateBacteria().Status(), context);
    for (auto& algae : AlgaeKinds)
        if (algae.coverage == QuantityKindMap::ToParameterKind(kind)) return AlgaeText(processes.StateOf(algae.kind), kind, context);
    return {};
}

Text TankQuantitySource::GetTooltip(QuantityKind kind) const {
    auto& context = Tank().Context();
    std::vector<Text> lines{QuantitySource::GetTooltip(kind)};
    if (auto process = ProcessText(kind, Water().Standing(), context)) lines.push_back(process);
    if (auto parameter = QuantityKindMap::ToParameterKind(kind)) {
        auto status = Assess(Water(), *parameter, WaterPreset::Inhabitants, context);
        if (status.HasMessage()) lines.insert(lines.end(), {PlainText::Empty(), status.message});
    }
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

}
