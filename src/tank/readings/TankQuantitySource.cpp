#include "tank/readings/TankQuantitySource.h"
#include "core/texts/PlainText.h"
#include "tank/ITank.h"
#include "text/messages/WaterMessages.h"
#include "water/StandingProcesses.h"
#include "water/parameters/ParameterStatus.h"

namespace game {

Text TankQuantitySource::GetProcessText(QuantityKind kind) const {
    auto& context = Tank().Context();
    auto& processes = Water().Standing();
    if (kind == QuantityKind::AmmoniaBacteria) return ColonyText(processes.AmmoniaBacteria().Status(), context);
    if (kind == QuantityKind::NitriteBacteria) return ColonyText(processes.NitriteBacteria().Status(), context);
    if (kind == QuantityKind::NitrateBacteria) return ColonyText(processes.NitrateBacteria().Status(), context);
    for (auto& algae : AlgaeKinds)
        if (algae.coverage == QuantityKindMap::ToParameterKind(kind)) return AlgaeText(processes.StateOf(algae.kind), kind, context);
    return {};
}

Text TankQuantitySource::GetTooltip(QuantityKind kind) const {
    std::vector<Text> lines{QuantitySource::GetTooltip(kind)};
    if (auto process = GetProcessText(kind)) lines.push_back(process);
    if (auto parameter = QuantityKindMap::ToParameterKind(kind)) {
        auto status = Assess(Water(), *parameter, WaterPreset::Inhabitants, Tank().Context());
        if (status.HasMessage()) lines.insert(lines.end(), {PlainText::Empty(), status.message});
    }
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

}
