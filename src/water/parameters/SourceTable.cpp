/*
 * Answers which sources change or read a parameter, and how strongly. The static queries use a
 * registry that is built once from the facts of the processes, with hand-written entries for item
 * groups, and that does not depend on any body of water. The rates come from the water body
 * instead: from the record of its last day, or from its present inputs when the parameter is the
 * flow. A process and the parameters it touches are thus known even while its rate is zero.
 */
#include "water/parameters/SourceTable.h"
#include "api/kinds/RegulatorKind.h"
#include "water/filters/FilterProcess.h"
#include "water/life/AlgaeProcess.h"
#include "water/life/BacteriaColony.h"
#include "water/life/CalcificationProcess.h"
#include "water/life/GrowthProcess.h"
#include "water/life/LivingNeeds.h"
#include "water/life/MetabolismProcess.h"
#include "water/parameters/ParameterKinds.h"
#include "water/standing/Equilibria.h"
#include "water/standing/Supplies.h"
#include "water/standing/TemperatureControl.h"
#include "water/treatments/DoseProcess.h"
#include "water/treatments/WaterChange.h"
#include <numeric>

namespace game {

namespace {
using enum ParameterKind;
using Kinds = std::vector<ParameterKind>;

// One source with the parameters it changes and reads. Neither list holds a parameter twice.
struct Entry {
    SourceKey source;
    Kinds outputs, inputs;
};

/// The sources with their outputs and inputs, in the order in which unsorted lists show them.
class Registry {
public:
    // The order of the calls matters twice. It is the order in which the sources are listed, and
    // calls for the same source must follow each other directly, because Add merges only into the
    // last entry. A later call for an earlier source would create a second entry that Of never
    // finds.
    Registry() {
        using Dose = TreatmentKind;
        for (auto* exchange : {&ChlorineExchange, &CarbonDioxideExchange, &CarbonDioxideEquilibrium, &AmmoniaExchange})
            Add(exchange->process);
        auto algae = {&AlgaeProcess::ProcessKindOf(Coralline), &AlgaeProcess::ProcessKindOf(SoftAlgae)};
        for (auto* family : algae) Add(*family);
        // Both passes name the same source, so the total gets one entry with the combined lists of
        // the two families. This needs a loop of its own: adding the total inside the loop above
        // would separate its two calls.
        for (auto* family : algae) Add(SourceKind::Algae, family->outputs, family->inputs);
        Add(ChemicalFilter.process);
        AddDoses({Dose::Ammonia, Dose::CalciumMagnesium, Dose::LowBuffer, Dose::Calcium, Dose::SecondCalcium});
        Add(CalcificationProcess.process);
        // The needs of the living things are merged as further inputs into the entry that the line
        // above created.
        Add(CalcificationProcess.process.source, {}, LivingNeeds::OfCorals);
        Add(CalcificationProcess.process.source, {}, LivingNeeds::AlsoForCorals);
        Add(MetabolismProcess.process);
        Add(MetabolismProcess.process.source, {}, LivingNeeds::OfFish);
        Add(NitrateBacteriaColony.process);
        for (auto* device : {&CarbonDioxideFeedProcess, &OxygenFeedProcess, &ThermostatProcess}) Add(device->process);
        AddDoses({Dose::HighBuffer, Dose::Magnesium, Dose::SecondMagnesium});
        for (auto* filter : {&MechanicalFilter, &Skimmer}) Add(filter->process);
        for (auto* colony : {&NitriteBacteriaColony, &AmmoniaBacteriaColony}) Add(colony->process);
        Add(WasteConversionProcess.process);
        Add(GrowthProcess.process);
        Add(GrowthProcess.process.source, {}, LivingNeeds::OfPlants);
        Add(GrowthProcess.process.source, {}, LivingNeeds::AlsoForPlants);
        AddDoses({Dose::PhTarget, Dose::Alkalinity, Dose::Acid, Dose::Salt, Dose::Nitrate, Dose::Dechlorinator});
        Add(WaterChange::ProcessKind);
        for (auto* balance : {&OxygenExchange, &PhEquilibrium, &TanninBalance, &TemperatureExchange}) Add(balance->process);

        Add(SourceGroup::Decoration, Kinds{Flow, Tannin});
        for (auto group : {SourceGroup::Dressing, SourceGroup::WallBackground, SourceGroup::Ground}) Add(group, Kinds{Tannin});
        Add(SourceGroup::WaterFilter, Kinds{Flow, Ammonia, Nitrite});   // through the bacteria that live in them
        Add(SourceKind::GeneralHardness, Kinds{GeneralHardness}, Kinds{Calcium, Magnesium});
        Add(SourceGroup::Light, {}, Kinds{Waste, Tannin, WaterAlgaeCoverage});
        Add(SourceGroup::Waste, Kinds{Light});
        // Of searches the entries made so far and returns one with an empty source if it finds
        // none, so the comparison tells whether the dose is missing. It is called on this object
        // because Sources() would enter the initialization of its static variable a second time.
        for (auto& dose : AllDoses())
            if (Of(dose.source).source != SourceKey(dose.source)) Add(dose.Process());   // one that no list above names
    }

    const std::vector<Entry>& Entries() const { return entries_; }
    // Returns the first match, or a shared entry with empty lists, so callers need no check for
    // unknown sources.
    const Entry& Of(const SourceKey& source) const {
        static const Entry none;
        auto entry = std::find_if(entries_.begin(), entries_.end(), [&](auto& known) { return known.source == source; });
        return entry == entries_.end() ? none : *entry;
    }

private:
    // Each kind listed must have a dose, because the result of FindDose is used without a check.
    void AddDoses(std::initializer_list<TreatmentKind> kinds) {
        for (auto kind : kinds) Add(FindDose(kind)->Process());
    }
    void Add(const ProcessFacts& facts) { Add(facts.source, facts.outputs, facts.inputs); }
    void Add(const SourceKey& source, std::span<const ParameterKind> outputs, std::span<const ParameterKind> inputs = {}) {
        // Starts a new entry unless the last one has the same source.
        if (entries_.empty() || entries_.back().source != source) entries_.push_back({source});
        // Adds the kinds that are not yet known and keeps their order: Tannin, Ph followed by Ph,
        // Oxygen gives Tannin, Ph, Oxygen. A kind whose own key leads back to this source is left
        // out, so that a source is not shown as changing or reading itself.
        auto append = [&](Kinds& known, std::span<const ParameterKind> kinds) {
            for (auto kind : kinds)
                if (SourceOf(ParameterKinds::KeyOfKind(kind)) != source && std::find(known.begin(), known.end(), kind) == known.end())
                    known.push_back(kind);
        };
        append(entries_.back().outputs, outputs);
        append(entries_.back().inputs, inputs);
    }
    std::vector<Entry> entries_;
};
// Built on the first call and constant afterwards, so the spans that OutputsOf and InputsOf return
// into its entries stay valid.
const Registry& Sources() {
    static const Registry sources;
    return sources;
}

// The member pointer selects outputs or inputs, so one search serves both directions. The result
// keeps the order of the registry.
std::vector<SourceKey> SourcesWith(ParameterKind kind, Kinds Entry::*list) {
    std::vector<SourceKey> sources;
    for (auto& entry : Sources().Entries())
        if (std::count((entry.*list).begin(), (entry.*list).end(), kind) > 0) sources.push_back(entry.source);
    return sources;
}
}

std::span<const ParameterKind> SourceTable::OutputsOf(const SourceKey& source) { return Sources().Of(source).outputs; }
std::span<const ParameterKind> SourceTable::InputsOf(const SourceKey& source) { return Sources().Of(source).inputs; }
std::vector<SourceKey> SourceTable::SourcesChanging(ParameterKind kind) { return SourcesWith(kind, &Entry::outputs); }
std::vector<SourceKey> SourceTable::SourcesReading(ParameterKind kind) { return SourcesWith(kind, &Entry::inputs); }

// Tries the recorded rate of a process first, then the flow, then a share of the tannin. Whatever
// matches none of these has a rate of zero.
double SourceTable::RateOf(ParameterKind kind, const SourceKey& source) const {
    auto& day = water_.LastDay();
    if (auto* process = std::get_if<SourceKind>(&source)) {
        if (auto rate = day.PerDay(kind, *process); rate != 0) return rate;
        // Reached only if nothing is recorded under the total itself. Rates of -0.3 for Coralline
        // and -0.2 for SoftAlgae then give -0.5.
        if (*process == SourceKind::Algae) return day.PerDay(kind, SourceKind::Coralline) + day.PerDay(kind, SourceKind::SoftAlgae);
    }
    if (kind == Flow) return FlowFrom(source);
    auto* group = std::get_if<SourceGroup>(&source);
    // Relies on the order of the enumerators: the groups that release tannin must not come after
    // Ground.
    bool isTanninSource = kind == Tannin && group && *group <= SourceGroup::Ground;
    // The water records tannin under a single process, so its rate is divided by the share of each
    // group. With 0.4 per day and a share of 0.25, the group accounts for 0.1.
    return isTanninSource ? day.PerDay(Tannin, SourceKind::TanninBalance) * water_.Inputs().tannin.ShareOf(*group) : 0;
}

// Reads the present inputs and not the recorded day, which is why the flow has rates before any
// advance. The enumerators serve as indices into the parts, so their numbers must match the order
// of the parts.
double SourceTable::FlowFrom(const SourceKey& source) const {
    auto& flow = water_.Inputs().flow;
    auto filter = [parts = flow.WaterFilterPart()](FilterFlow kind) { return parts[std::size_t(kind)]; };
    auto device = [parts = flow.RegulatorPart()](RegulatorKind kind) { return parts[std::size_t(kind)]; };
    if (source == SourceKey(SourceGroup::Decoration)) return flow.DecorationShare();
    if (source == SourceKey(SourceGroup::WaterFilter))
        return filter(FilterFlow::SpongeFilter) + filter(FilterFlow::PowerFilter) + filter(FilterFlow::CanisterFilter);
    if (source == SourceKey(SourceKind::Skimmer)) return filter(FilterFlow::Skimmer);
    if (source == SourceKey(SourceKind::CarbonDioxideFeed)) return device(RegulatorKind::CarbonDioxideFeeder);
    if (source == SourceKey(SourceKind::OxygenFeed)) return device(RegulatorKind::AirPump);
    if (source == SourceKey(SourceKind::Thermostat)) return device(RegulatorKind::Thermostat);
    return 0;
}

}
