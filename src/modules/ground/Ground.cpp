/*
 * Implements a tank's floor as an array of materials plus a coating slot. Prices are sums over the
 * materials, while the service supplies the default coating, the choice and an opaque state for
 * saving. Restoring resolves and checks the saved materials first, then builds the ground and
 * loads the rest into it.
 */
#include "modules/ground/Ground.h"

namespace game {

namespace {

// The rounding mode is applied once, to the finished sum, and not to each material. Price rounds
// up and RefundValue rounds down.
Amount Total(const std::vector<Ref<GroundMaterialLink>>& materials, Amount (GroundMaterialLink::*amountOf)() const, RoundingMode mode) {
    AmountSlots sum;
    for (auto& material : materials) sum.Add((*material.*amountOf)());
    return sum.Total(AmountKind::Unit, mode);
}

/// Returns false, and reports why, if the materials don't make a ground.
bool CheckMaterials(ServiceContainer& context, const GroundSnapshot& saved, const std::vector<Ref<GroundMaterialLink>>& links) {
    // The loop below would accept an empty list, and the constructor would then throw, so this
    // case is reported here.
    if (links.empty()) {
        DataFormatException error("The saved ground " + saved.identity.GetText() + " has no materials.");
        context.Resolve<IErrorReporter>().Report(typeid(Ground), std::make_exception_ptr(error));
        return false;
    }
    bool allKnown = true;
    for (std::size_t i = 0; i < links.size(); ++i) {
        if (links[i]) continue;
        // Links and saved identities share their positions, so a null link at index i means that
        // materials[i] is unknown. The loop goes on after a failure to report the others too.
        ReportUnknownEntry(context, typeid(Ground), saved.materials[i]);
        allKnown = false;
    }
    return allKnown;
}

}

// The slot is given the rule, so coatingRule_ must stay declared before coatingSlot_: members are
// initialised in the order of their declaration.
Ground::Ground(const Ref<IGameState>& owner, const Seed& seed)
    : ArrayRecord(owner, seed.materials, seed.choice, seed.identity),
      coatingRule_(*this, seed.coating),
      coatingSlot_(Context(), coatingRule_) {}

GroundCoating::Seed Ground::DefaultCoating() const {
    auto data = GetService().DefaultGroundCoatingData();
    return data ? GroundCoating::Seed::Of(Context().Resolve<ModuleLinks>().Get(data)) : GroundCoating::Seed();
}

Amount Ground::Price() const { return Total(GetItems(), &GroundMaterialLink::Price, RoundingMode::Up); }

Amount Ground::RefundValue() const { return Total(GetItems(), &GroundMaterialLink::RefundValue, RoundingMode::Down); }

void Ground::CollectIdentified(IdentifiedSet& found) {
    ArrayRecord::CollectIdentified(found);
    coatingSlot_.ForEach(&GroundCoating::CollectIdentified, found);
}

// The identity is left out, so a ground made from this seed gets its own.
GroundSeed Ground::ToSeed() const {
    auto& coating = coatingSlot_.CurrentRecord();
    return {GetItems(), coating ? coating->ToSeed() : GroundCoating::Seed(), GetService().Choice()};
}

GroundSnapshot Ground::ToSnapshot() const {
    return {.name = Name().GetText()->GetString(),
            .identity = GetIdentity(),
            .materials = GetIdentities(),
            .coating = coatingSlot_.ToSnapshot(),
            .serviceState = GetService().ExportState()};
}

Ref<Ground> Ground::Restore(const Ref<IGameState>& owner, const GroundSnapshot& saved) {
    auto materials = owner->Context().Resolve<ModuleLinks>().FindAll<GroundMaterialData>(saved.materials);
    if (!CheckMaterials(owner->Context(), saved, materials)) return {};
    // The seed carries no coating; the saved one is loaded into the slot afterwards.
    auto ground = New<Ground>(owner, Seed{.materials = std::move(materials), .identity = saved.identity});
    ground->coatingSlot_.LoadSnapshot(owner, saved.coating);
    ground->Name().SetText(TextFactory::FromPlainString(saved.name));
    // The service state comes last, when the materials, coating and name are in place. The saved
    // version goes along with it.
    ground->GetService().RestoreState(saved.serviceState, saved.version);
    return ground;
}

void Ground::OnItemReplaced(std::size_t index, const Part& old, const Part& material) {
    GetService().OnMaterialReplaced(index, *old->GetOrCreate(), *material->GetOrCreate());
}

}
