#include "content/tanks/BuiltInTankService.h"
#include "api/IGameApi.h"
#include "records/catalogue/KindSet.h"
#include "tank/collections/TankCollections.h"
#include "tank/lighting/TankLighting.h"

namespace game {

namespace {

using enum ItemKind;
using Kinds = std::vector<ItemKind>;

constexpr int FishWhenFull = 21, RecordsWithoutRoomForExtras = 4;
constexpr double BaseLight = 20, LightPerLamp = 10;
constexpr float ProgressStep = 0.005f;

std::vector<Ref<KindSet>> CreatureSets(WaterType water) {
    const Kinds freshFamilies{Tetra, Barb, Rasbora, Livebearer, Cichlid, Gourami, Catfish, Loach, Rainbowfish, Carp};
    const Kinds saltFamilies{Damselfish, Tang, Wrasse, Goby};
    // None of these is chosen at first: the built-in species pass as walkers and swimmers too.
    const Kinds others{Walker, SwimmingSpecies, BredFish, Crossbreed};

    const bool isFresh = water == WaterType::Fresh;
    auto offered = isFresh ? freshFamilies : saltFamilies;
    offered.push_back(OtherFish);
    return {New<KindSet>(KindGroup::Fish, offered, isFresh ? freshFamilies : Kinds()), New<KindSet>(KindGroup::OtherCreatures, others)};
}

std::vector<Ref<KindSet>> DecorationSets() {
    const Kinds hardscape{Stone, Wood, Ornament}, others{Bubbler, OtherDecoration};
    return {New<KindSet>(KindGroup::Hardscape, hardscape, hardscape), New<KindSet>(KindGroup::Living, Kinds{Plant, Coral}),
            New<KindSet>(KindGroup::OtherDecorations, others, others)};
}

int CountByName(const auto& list, const IIdentified& entry) {
    int count = 0;
    for (auto& record : list.Items()) count += record->GetLink()->GetIdentity().GetKey() == entry.GetIdentity().GetKey();
    return count;
}

}

void BuiltInTankService::SpanAdvanced(std::optional<TimeSpanKind>, std::function<void()> done) {
    if (done) done();
}

std::vector<Ref<KindSet>> BuiltInTankService::KindSetsFor(FilteredList list) const {
    switch (list) {
        case FilteredList::SpeciesCatalogue:
        case FilteredList::TankFish:
        case FilteredList::BredSpecies: return CreatureSets(GetRecord().GetWaterType());
        case FilteredList::DecorationCatalogue:
        case FilteredList::TankDecorations:
        case FilteredList::GroupMembers:
        case FilteredList::DecorationGroups: return DecorationSets();
        default: return {};
    }
}

int BuiltInTankService::CountFishByName(const IIdentified& entry) const { return CountByName(GetRecord().GetFish(), entry); }

int BuiltInTankService::CountDecorationsByName(const IIdentified& entry) const { return CountByName(GetRecord().GetDecorations(), entry); }

int BuiltInTankService::CountRegulators() const { return GetRecord().GetRegulators().Items().Count(); }

static SetCodes::AddCode CheckRoom(const auto& set, std::int32_t (IGameApi::*limit)() const) {
    const bool hasRoom = set.Items().Count() < (set.Context().template Resolve<IGameApi>().*limit)();
    return hasRoom ? SetCodes::Add.ok : SetCodes::Add.full;
}

SetCodes::AddCode BuiltInTankService::CanAdd(const Fish&) const { return CheckRoom(GetRecord().GetFish(), &IGameApi::GetFishLimit); }

SetCodes::AddCode BuiltInTankService::CanAdd(const Decoration&) const {
    return CheckRoom(GetRecord().GetDecorations(), &IGameApi::GetDecorationLimit);
}

bool BuiltInTankService::IsFishListFull() const { return GetRecord().GetFish().Items().Count() >= FishWhenFull; }

bool BuiltInTankService::HasRoomForExtras() const {
    return GetRecord().GetFish().Items().Count() + GetRecord().GetDecorations().Items().Count() < RecordsWithoutRoomForExtras;
}

bool BuiltInTankService::IsRoomStepBlocked() const { return !GetRecord().GetRoomSlot().HasCurrent(); }

BuiltInTankService::Progress BuiltInTankService::AdvanceProgress() {
    if (progress_ >= 1) return {.isDone = true, .fraction = 1};
    progress_ = std::min(progress_ + ProgressStep, 1.0f);
    return {.fraction = progress_};
}

WaterEffect BuiltInTankService::ComputeWaterEffect() const {
    const int lamps = GetRecord().GetLighting().GetLampList().Lamps().Items().Count();
    return {.algaeRoom = {.glass = 1.4, .water = 1.1}, .lightPerLitre = LightPerLamp * lamps + BaseLight};
}

}
