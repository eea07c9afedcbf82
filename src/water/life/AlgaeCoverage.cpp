#include "water/life/AlgaeCoverage.h"
#include "water/chemistry/WaterChemistry.h"

namespace game {

namespace {
/// An amount or room of several kinds of algae. The trace that each kind always leaves fills nothing.
struct Algae {
    double amount = 0, room = 0, traces = 0;
    double Coverage() const { return room > traces ? WaterChemistry::Clamp01((amount - traces) / (room - traces)) : 0; }
};
}

void UpdateAlgaeCoverages(std::span<WaterParameter, ParameterKindCount> parameters, const TotalAlgaeRoom& room, DayAccount& account) {
    auto amountOf = [&](const AlgaeFacts& kind) { return parameters[std::size_t(kind.amount)].Value(); };
    auto update = [&](ParameterKind coverage, SourceKind source, double value) {
        auto& parameter = parameters[std::size_t(coverage)];
        account.Note(coverage, source, value - parameter.Value());
        parameter.SetValue(value);
    };

    Algae all;
    for (auto* family : {&SoftAlgae, &Coralline}) {
        Algae together;
        for (auto& kind : AlgaeKinds) {
            if (kind.family != family) continue;
            Algae one{amountOf(kind), room.Get(kind.site), 1};
            update(kind.coverage, family->source, one.Coverage());
            together = {together.amount + one.amount, together.room + one.room, together.traces + 1};
        }
        update(family->coverage, family->source, together.Coverage());
        all.amount += together.amount;
        all.traces += together.traces;
    }
    for (auto& site : AlgaeSites) {
        double amount = 0, siteRoom = room.Get(site.site);
        for (auto& kind : AlgaeKinds)
            if (kind.site == site.site) amount += amountOf(kind);
        update(site.coverage, SourceKind::Algae, siteRoom > 1 ? WaterChemistry::Clamp01(amount / siteRoom) : 0);
        all.room += siteRoom;   // once, though several kinds share it
    }
    update(ParameterKind::AlgaeCoverage, SourceKind::Algae, all.Coverage());
}

}
