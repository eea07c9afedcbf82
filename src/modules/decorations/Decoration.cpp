/*
 * Implements a decoration as a record linked to either a catalogue model or a group, with a size,
 * a lock state, a tag, needs and a coating. Behaviour particular to the model is left to its
 * service, and Decoration adds the lock tests and the payment around it. Copies are built from a
 * seed, while saved decorations are rebuilt from a snapshot through the same constructors.
 */
#include "modules/decorations/Decoration.h"
#include "modules/decorations/DecorationGroup.h"
#include "records/catalogue/NameSet.h"

namespace game {
namespace {

/// A saved decoration already has a group of its own.
RecordSeed<DecorationModule> WithOwnGroup(RecordSeed<DecorationModule> seed) {
    auto group = As<DecorationGroup>(seed.link);
    // Without a valid identity the seed describes a new decoration, whose link may still be the
    // group of another one; sharing it would tie the two together. The seed is a by-value
    // parameter, so the caller's link is unchanged.
    if (group && !seed.identity.IsValid()) seed.link = group->MakeCopy();
    return seed;
}

// A positive reference volume means that the range depends on the tank. With no tank at hand, only
// negative sizes are corrected; other rules have a fixed range and clamp at once.
float SizeWithoutTank(const SizeRule& rule, float size) { return rule.referenceLitres > 0 ? std::max(size, 0.0f) : rule.range.Clamp(size); }

/// A decoration's action in the form that PricedOperation takes.
struct Action {
    ServiceContainer& Context() const { return decoration.Context(); }
    Ref<IGameState> Owner() const { return decoration.Owner(); }
    Amount Price() const { return decoration.ActionCost(); }
    PricedCode CheckRun() const { return decoration.CheckAction(); }
    // Reports Done without a test of its own, so CheckRun has to have passed before.
    DecorationActionOutcome Run() { return {PricedCode::Done, decoration.GetService().RunAction().Value()}; }

    // Held by reference, so an Action must not outlive its decoration; the uses below create one
    // for a single call.
    const Decoration& decoration;
};

Ref<DecorationLink> RestoreLink(const Ref<IGameState>& owner, const DecorationSnapshot& saved) {
    // A saved group takes precedence over the source. Without a group, a source of another kind
    // gives a null link, which makes the restoration return null.
    if (saved.group) return DecorationGroup::Restore(owner, *saved.group);
    if (saved.source.GetKind() != DecorationModule::Source) return {};
    return owner->Context().Resolve<ModuleLinks>().Find<DecorationData>(saved.source);
}

// The pack holds one vessel or none and thereby selects the constructor: with a vessel the size is
// clamped to that tank, without one a tank-dependent size is kept.
template <class... Vessel>
Ref<Decoration> RestoreDecoration(const Ref<IGameState>& owner, const DecorationSnapshot& saved, const Vessel&... vessel) {
    auto link = RestoreLink(owner, saved);
    if (!link) return {};
    auto decoration = New<Decoration>(owner, DecorationSeed({link, saved, 0, saved.identity}), vessel...);
    // The seed above carries no coating, name or service state, so these are loaded into the
    // finished object.
    decoration->CoatingSlot().LoadSnapshot(owner, saved.coating);
    decoration->Name().SetText(TextFactory::FromPlainString(saved.name));
    decoration->GetService().RestoreState(saved.serviceState, saved.version);
    return decoration;
}

}

// The base must come first, because the size and the needs read GetData() through its link. The
// coating rule is declared before the coating slot, which receives it in its constructor. The
// needs are read through a function, so they follow the current data.
Decoration::Decoration(const Ref<IGameState>& owner, const Seed& seed)
    : LinkedRecord(owner, WithOwnGroup(seed)),
      size(*this, SizeWithoutTank(GetData().size, seed.values.size)),
      state_(seed.values.state),
      tag_(seed.values.tag),
      requirements_([this] { return GetData().needs; }, int(GetData().Preset()), seed.values.stress, seed.unmetNeeds),
      coatingRule_(*this, seed.coating),
      coating_(Context(), coatingRule_) {}

Decoration::Decoration(const Ref<IGameState>& owner, const Seed& seed, const VesselSize& vessel) : Decoration(owner, seed) {
    // If this tank allows 5 to 20, a seed's size of 30 becomes 20. This sets the stored number
    // directly and does not call the service during construction.
    size.Restore(GetData().size.RangeFor(vessel.Litres()).Clamp(Size()));
}

Ref<DecorationGroup> Decoration::Group() const { return As<DecorationGroup>(GetLink()); }

Amount Decoration::Price() const {
    auto group = Group();
    return group ? group->TotalCost() : GetData().price;
}

StatusValue<float, NumberStatus> Decoration::CheckSize(float value, const VesselSize& vessel) const {
    if (IsLocked()) return NumberStatus::Locked;
    return LimitToRange(GetData().size.RangeFor(vessel.Litres()), value);
}

void Decoration::SetSize(float value) {
    // Both the stored size and the service receive the value; updating only one would let them
    // disagree.
    size.Restore(value);
    GetService().SetSize(value);
}

float Decoration::GrownSize(std::uint32_t seconds, const WaterBody& water) const {
    // Only calculates the size from the elapsed time, the present size and the water's volume. The
    // caller has to apply it with SetSize.
    return GetData().GrownSize(seconds, Size(), float(water.Litres()));
}

AdjustStatus Decoration::CheckAdjustment(std::optional<float> step) const {
    return IsLocked() ? AdjustStatus::Locked : GetService().CheckAdjust(step);
}

Amount Decoration::ActionCost() const { return Context().Resolve<IOperationCosts>().CostOf(PricedChange::DecorationAction, *this); }

PricedCode Decoration::CheckAction() const { return IsLocked() ? PricedCode::Locked : GetService().CheckAction(); }

PricedCode Decoration::CheckPaidAction() const { return PricedOperation<Action>::Check({*this}); }

DecorationActionOutcome Decoration::RunPaidAction() {
    Action action{*this};
    return PricedOperation<Action>::Run(action);
}

bool Decoration::Test(ItemKind kind) const {
    auto result = requirements_.Test(kind);
    // An answer from the needs is final even when it is false; the base is asked only if they have
    // none. TestWith treats the tag in the same way.
    return result ? *result : LinkedRecord::Test(kind);
}

Verdict Decoration::TestWith(ItemCondition condition, const Shared* argument) const {
    auto verdict = TestTag(tag_, condition, argument);
    return verdict ? *verdict : LinkedRecord::TestWith(condition, argument);
}

void Decoration::CollectIdentified(IdentifiedSet& found) {
    LinkedRecord::CollectIdentified(found);
    coating_.ForEach(&DecorationCoating::CollectIdentified, found);
}

DecorationSeed Decoration::ToSeed() const {
    Seed seed(LinkedRecord::ToSeed());
    if (coating_.HasCurrent()) seed.coating = coating_.CurrentRecord()->ToSeed();
    // The constructor passes these to the requirement tracker, so a copy starts with the same
    // unmet needs.
    seed.unmetNeeds = requirements_.ParameterKinds();
    return seed;
}

Ref<Decoration> Decoration::Duplicate() {
    auto copy = New<Decoration>(Owner(), ToSeed());
    copy->Name().SetText(Name().GetText());
    // The factory keeps the original alive through a Ref, because the service is copied later. The
    // copy is captured by plain reference: a Ref to it, stored inside itself, would keep it from
    // ever being released.
    copy->SetServiceFactory([original = Ref<Decoration>(this), &duplicate = *copy] { return original->GetService().CopyFor(duplicate); });
    return copy;
}

DecorationSnapshot Decoration::ToSnapshot() const {
    Snapshot snapshot{LinkedRecord::ToSnapshot()};
    // Stored only for a group, since RestoreLink takes its presence as the sign to rebuild one.
    if (auto group = Group()) snapshot.group = group->ToSnapshot();
    snapshot.coating = coating_.ToSnapshot();
    return snapshot;
}

Ref<Decoration> Decoration::Restore(const Ref<IGameState>& owner, const Snapshot& saved, const VesselSize& vessel) {
    return RestoreDecoration(owner, saved, vessel);
}

Ref<Decoration> Decoration::Restore(const Ref<IGameState>& owner, const Snapshot& saved) { return RestoreDecoration(owner, saved); }

}
