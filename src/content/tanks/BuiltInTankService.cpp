#include "content/tanks/BuiltInTankService.h"
#include "api/IGameApi.h"
#include "content/tanks/BuiltInKindSets.h"
#include "tank/collections/TankCollections.h"
#include "tank/lighting/TankLighting.h"

namespace game {

namespace {

constexpr int FishWhenFull = 21, RecordsWithoutRoomForExtras = 4;
constexpr double BaseLight = 20, LightPerLamp = 10;
constexpr float ProgressStep = 0.005f;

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
    return BuiltInKindSets::ForTank(list, GetRecord().GetWaterType());
}

int BuiltInTankService::CountFishByName(const IIdentified& entry) const { return CountByName(GetRecord().GetFish(), entry); }

int BuiltInTankService::CountDecorationsByName(const IIdentified& entry) const { return CountByName(GetRecord().GetDecorations(), entry); }

int BuiltInTankService::CountRegulators() const { return GetRecord().GetRegulators().Items().Count(); }

static int RoomIn(const auto& set, std::int32_t (IGameApi::*limit)() const) {
    return std::max((set.Context().template Resolve<IGameApi>().*limit)() - set.Items().Count(), 0);
}

int BuiltInTankService::RoomForFish() const { return RoomIn(GetRecord().GetFish(), &IGameApi::GetFishLimit); }

SetCodes::AddCode BuiltInTankService::CanAdd(const Fish&) const { return RoomForFish() > 0 ? SetCodes::Add.ok : SetCodes::Add.full; }

SetCodes::AddCode BuiltInTankService::CanAdd(const Decoration&) const {
    return RoomIn(GetRecord().GetDecorations(), &IGameApi::GetDecorationLimit) > 0 ? SetCodes::Add.ok : SetCodes::Add.full;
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
