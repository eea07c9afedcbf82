/*
 * Holds the parts of the tally that look inside tanks, fish or catalogue links, which keeps those
 * headers out of Tally.h. Events arrive as records or links, are reduced to an identity or to a
 * yes or no, and end in values_.
 */
#include "state/tally/Tally.h"
#include "modules/decorations/Decoration.h"
#include "modules/decorations/DecorationCoating.h"
#include "modules/dressing/Dressing.h"
#include "modules/fish/Fish.h"
#include "modules/ground/Ground.h"
#include "modules/room/Room.h"
#include "modules/walls/WallBackground.h"
#include "modules/walls/WallCoating.h"
#include "tank/ITank.h"

namespace game {

// SourceOf returns a reference, so the identity for a missing record needs an object that outlives
// the call.
static const TypedValue NoIdentity;

const TypedValue& Tally::FoldedIdentity() {
    static const TypedValue folded{IdentityKind::BredSpecies, "Any"};
    return folded;
}

template <class Record> const TypedValue& Tally::SourceOf(const Record* record) {
    return record ? record->GetLink()->GetIdentity() : NoIdentity;
}
// Instantiated here, so that the header needs no module.
template const TypedValue& Tally::SourceOf(const Decoration*);
template const TypedValue& Tally::SourceOf(const DecorationCoating*);
template const TypedValue& Tally::SourceOf(const Dressing*);
template const TypedValue& Tally::SourceOf(const Room*);
template const TypedValue& Tally::SourceOf(const WallBackground*);
template const TypedValue& Tally::SourceOf(const WallCoating*);

const TypedValue& Tally::CoatingSourceOf(const Ground* ground) {
    // A missing ground and a slot without a current record both give NoIdentity.
    return ground ? SourceOf(ground->GetGroundCoatingSlot().CurrentRecord().Get()) : NoIdentity;
}

const TypedValue& Tally::FoldedSpeciesOf(const Fish& fish) {
    auto& species = SourceOf(&fish);
    // Two different bred species share the folded entry, while a species of another kind keeps its
    // own.
    return species.GetKind() == IdentityKind::BredSpecies ? FoldedIdentity() : species;
}

void Tally::OnRecordAdded(const Shared& record, const Amount&) {
    auto tank = dynamic_cast<const ITank*>(&record);
    if (!tank) return;
    AddIf(FreshTanksAdded, tank->GetWaterType() == WaterType::Fresh);
    AddIf(SaltTanksAdded, tank->GetWaterType() == WaterType::Salt);
}

void Tally::OnTankListCounted(std::size_t tanks) {
    // Keeps the largest count: 3, 7 and 5 tanks in turn leave 7.
    if (tanks > 0) values_[MostTanks] = std::max(values_[MostTanks], BigInteger::FromUnsigned(tanks));
}

void Tally::OnTankPresented(const ITank* tank) {
    // A built-in tank goes into both, under its identity here and into TanksCopied below. Null
    // goes into neither.
    AddIfBuiltIn(BuiltInTanksCopied, tank);
    AddIf(TanksCopied, tank);
}

void Tally::OnGroundMaterialPainted(const Ground* ground, const IIdentified& material) {
    if (ground) Add(GroundMaterialsPainted, material.GetIdentity());
}

void Tally::OnDecorationShown(const ModuleLink<DecorationData>* link) {
    // Uses the same id as OnDecorationStepped, so the two events are recorded in one place.
    if (link) Add(DecorationsStepped, link->GetOrCreate()->GetIdentity());
}

void Tally::OnColourSlotsEdited(std::span<const std::uint8_t> tinted, std::span<const std::uint8_t> weighted, const AmountSlots& cost) {
    if (!tinted.empty() || !weighted.empty()) values_.countedEdits.Add(cost);
    // Needs both spans at MaxCount, while one slot in either is enough to count the edit and its
    // cost above.
    AddIf(AllKindsEdited, tinted.size() == ColourSlotEntry::MaxCount && weighted.size() == ColourSlotEntry::MaxCount);
}

void Tally::OnFishBred(const ModuleLink<FishData>& species) {
    Add(FishBred);
    AddIf(FishBredFully, species.GetOrCreate()->waterTypes == WaterTypes::Both);
}

void Tally::OnSetupRoomChosen(const ModuleLink<RoomData>* link) {
    if (link) Add(SetupRoomsChosen, link->GetIdentity());
}

void Tally::AddSharedItem(TallySet id, const IIdentified* item) {
    // The set is given the identity's text here, whereas Add hands over the identity itself as a
    // key.
    if (item) values_[id].AddText(item->GetIdentity().GetText());
}

void Tally::AddIfBuiltIn(TallyKeyedCounter id, const ITank* tank) {
    if (tank && tank->GetOrigin() == TankOrigin::BuiltIn) Add(id, tank->GetIdentity());
}

void Tally::AddFish(TallyKeyedCounter bySpecies, TallyCounter bred, const Fish& fish) {
    Add(bySpecies, FoldedSpeciesOf(fish));
    AddIf(bred, fish.GetData().IsBred());
}

}
