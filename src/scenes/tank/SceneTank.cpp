#include "scenes/tank/SceneTank.h"
#include "api/IGameApi.h"
#include "api/IGameStateService.h"
#include "core/SceneInstance.h"
#include "models/scatter/ShapeRegistry.h"
#include "modules/decorations/Decoration.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/dressing/Dressing.h"
#include "modules/filters/WaterFilter.h"
#include "modules/fish/Fish.h"
#include "modules/fish/FishSet.h"
#include "modules/regulators/Regulator.h"
#include "modules/room/Room.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "rendering/RenderManager.h"
#include "scenes/catalogue/KindGroups.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/tank/TankSceneModel.h"
#include "scenes/tank/states/StateSlot.h"
#include "state/slots/SlotStores.h"
#include "tank/lighting/TankLighting.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "world/glass/HostSurround.h"
#include "world/hosts/DressingCounts.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/rooms/WorldRooms.h"

// What the rest of the game asks of a tank, and what it saves. `SceneTankParts.cpp` builds and changes its scene.

namespace game {

using namespace engine;

namespace {

/// The states of earlier files hold no counts.
constexpr std::uint16_t FirstVersionWithCounts = 9;
/// The sides of the tanks that a scene shows, in centimetres. They bound the memory that a ground takes.
constexpr FloatRange ShownSides{10, 400};
/// A filter below this level moves no water.
constexpr float LowestFlowLevel = 0.01f;
constexpr int PictureSide = 1024;

int CountOfEntry(const auto& list, const IIdentified& entry) {
    auto isOfEntry = [&](auto& record) { return record->GetLink()->GetIdentity() == entry.GetIdentity(); };
    return int(std::ranges::count_if(list.Items().ToArray(), isOfEntry));
}

float WaterValue(const ITank& tank, ParameterKind kind) { return float(tank.GetEquipment().GetWaterBody().Value(kind)); }

/// NaN gives the range's minimum.
float Within(const FloatRange& range, float value) { return std::isnan(value) ? range.minimum : range.Clamp(value); }

}

SceneTank::SceneTank(const ServiceSetup<TankModule>& setup)
    : SceneBehaviour(setup), tank_(&setup.record), sceneModel_(New<TankSceneModel>(*this)) {}
SceneTank::~SceneTank() = default;

SceneTank& SceneTank::Of(const ITank& tank) { return dynamic_cast<SceneTank&>(tank.GetService()); }

ITank& SceneTank::GetTank() const {
    if (auto tank = tank_.Peek()) return *tank;
    throw NullReferenceError("The tank of this service is gone.");
}

ITankSceneModel& SceneTank::SceneModel() { return *sceneModel_; }
SourceLights SceneTank::CreateLights(int limit) { return sceneModel_->BuildFixtures(limit); }

// The host

Ref<SceneHost> SceneTank::GetHost() const { return Alive(host_) ? host_.Lock() : nullptr; }
bool SceneTank::HostReady() const { return GetHost() && isComplete_; }

HostState SceneTank::GetHostState() const {
    auto host = GetHost();
    if (!host) return HostState::HasRoom;
    if (host->Contents().IsOverObjectVertexBudget()) return HostState::TooManyVertices;
    return host->Contents().CanAddObject() ? HostState::HasRoom : HostState::TooManyObjects;
}

int SceneTank::FishLimit() {
    auto world = SceneInstance<WorldManager>::Find();
    const int limit = world ? world->Options().Values().fishLimit : 0;
    return limit > 0 ? limit : HostContents::MaxCreatures;   // 0 until the options have been applied
}

int SceneTank::FreeCapacity() const {
    auto host = GetHost();
    return host ? std::max(FishLimit() - int(host->Contents().Creatures().size()), 0) : 1;
}

PictureRule SceneTank::ImageRule(bool isUnscaled) const {
    auto host = GetHost();
    return {.scale = isUnscaled || !host ? 1 : host->Surround().GetWallAspect(), .width = PictureSide, .height = PictureSide};
}

RoomPlace SceneTank::GetRoom() const {
    auto room = GetRoomEntry();
    return room ? room->place : RoomPlace();
}

bool SceneTank::IsRoomStepBlocked() const {
    auto host = GetHost();
    return !host || !host->GetWorld().Rooms().CanCycleRoomViews();
}

void SceneTank::CycleRoomViewNext() {
    if (auto host = GetHost()) host->GetWorld().Rooms().CycleRoomView(1);
}

void SceneTank::CycleRoomViewPrevious() {
    if (auto host = GetHost()) host->GetWorld().Rooms().CycleRoomView(-1);
}

// The records

int SceneTank::FishCount() const { return GetTank().GetFish().Items().Count(); }
int SceneTank::CountFishByName(const IIdentified& entry) const { return CountOfEntry(GetTank().GetFish(), entry); }
int SceneTank::CountDecorationsByName(const IIdentified& entry) const { return CountOfEntry(GetTank().GetDecorations(), entry); }
int SceneTank::CountRegulators() const { return GetTank().GetRegulators().Items().Count(); }
int SceneTank::RoomForFish() const {
    return std::max(std::min(FishLimit(), GetTank().Context().Resolve<IGameApi>().GetFishLimit()) - FishCount(), 0);
}
bool SceneTank::IsFishListFull() const { return FishCount() >= FishLimit(); }
bool SceneTank::HasRoomForExtras() const { return !IsFishListFull() && GetHostState() == HostState::HasRoom; }

std::vector<Ref<KindSet>> SceneTank::KindSetsFor(FilteredList list) const {
    return KindGroups::GetKindGroups(list, KindGroups::Eligibility::Of(GetTank()));
}

SetCodes::AddCode SceneTank::CanAdd(const Fish& fish) const {
    using enum SetCodes::AddCode;
    if (RoomForFish() == 0) return Full;
    return fish.GetData().Fits(fish.Size(), GetTank().Shape()) ? Ok : Discouraged;
}

SetCodes::AddCode SceneTank::CanAdd(const Decoration&) const {
    const bool hasRoom = GetTank().GetDecorations().Items().Count() < GetTank().Context().Resolve<IGameApi>().GetDecorationLimit();
    return hasRoom ? SetCodes::AddCode::Ok : SetCodes::AddCode::Full;
}

// The build and its light

Bounds SceneTank::GetBounds() const {
    auto& shape = GetTank().Shape();
    const Vector3 size(shape.Width(), shape.Height(), shape.Kind() == VesselKind::Box ? shape.Depth() : shape.Width());
    const Vector3 shown(ShownSides.Clamp(size.x), ShownSides.Clamp(size.y), ShownSides.Clamp(size.z));
    if (shown != size) Debug::LogWarning(GetIdentity().GetText() + " is not shown in its own size.");
    return {.center = Vector3::zero, .extents = shown * 0.5f};
}

ViewValues SceneTank::GetViewValues() const {
    auto& data = GetTank().GetData();
    auto& colours = GetTank().GetColourValues();
    auto& pair = GetTank().GetValuePair();
    return {.tintStrength = Within(data.colours->SecondRange(), colours.tintStrength),
            .tint = colours.colour,
            .baseThickness = Within(data.valuePair.secondRange, pair.baseThickness)};
}

AmbientLight SceneTank::GetAmbientLight() const {
    auto& bar = GetTank().GetLighting().GetBarLight();
    return {.intensity = bar.level.Get(), .colour = bar.colour.Get()};
}

bool SceneTank::HasLightDefinitions() const { return GetTank().GetLighting().Kind() == LightingKind::Lamps; }
WaterEffect SceneTank::ComputeWaterEffect() const { return MeasureTank(GetTank().Shape(), GetTank().GetLighting()); }
std::string SceneTank::DisplayText() const { return GetTank().Name().GetText()->GetString(); }
bool SceneTank::CanSave() const { return GetIdentity().GetKind() != IdentityKind::HandlerText; }

Ref<SurfaceScatterSettings> SceneTank::GetBrushSettings() const {
    if (auto& dressing = GetTank().GetDressingSlot().CurrentRecord())
        return dynamic_cast<const ScatterShapeEntry&>(dressing->GetData()).shape;
    return GetTank().Context().Resolve<SceneCatalogue>().GetWellKnownScatterShape()->shape;
}

const RoomEntry* SceneTank::GetRoomEntry() const {
    auto& room = GetTank().GetRoomSlot().CurrentRecord();
    return room ? dynamic_cast<const RoomEntry*>(&room->GetData()) : nullptr;
}

std::optional<Color> SceneTank::GetSurroundColour() const {
    auto& room = GetTank().GetRoomSlot().CurrentRecord();
    return room ? std::optional<Color>(room->colour.Get()) : std::nullopt;
}

// The water

bool SceneTank::IsActive() const { return GetTank().GetEquipment().IsRunning(); }
bool SceneTank::IsFreshWater() const { return GetTank().GetWaterType() == WaterType::Fresh; }
bool SceneTank::IsSaltWater() const { return GetTank().GetWaterType() == WaterType::Salt; }
float SceneTank::Ph() const { return WaterValue(GetTank(), ParameterKind::Ph); }
float SceneTank::GetFlowBase() const { return WaterValue(GetTank(), ParameterKind::Flow); }
float SceneTank::CoralStress() const { return float(GetTank().GetEquipment().GetWaterBody().Inputs().coralStress); }
float SceneTank::PlantStress() const { return float(GetTank().GetEquipment().GetWaterBody().Inputs().plantStress); }

CoatingValues SceneTank::GetCoatingValues() const {
    using enum ParameterKind;
    auto& tank = GetTank();
    return {.softAlgaeOnGlass = WaterValue(tank, GlassAlgaeCoverage),
            .softAlgaeInWater = WaterValue(tank, WaterAlgaeCoverage),
            .softAlgaeOnPlants = WaterValue(tank, PlantAlgaeCoverage),
            .softAlgaeOnHardscape = WaterValue(tank, HardscapeAlgaeCoverage),
            .corallineOnGlass = WaterValue(tank, GlassCorallineCoverage),
            .corallineOnHardscape = WaterValue(tank, HardscapeCorallineCoverage),
            .turbidity = WaterValue(tank, Tannin)};
}

FlowOutputs SceneTank::GetFlowOutputs() const {
    FlowOutputs outputs;
    for (auto& filter : GetTank().GetWaterFilters().Items()) {
        const bool isOn = filter->enabled.Get();
        if (isOn && filter->level.Get() < LowestFlowLevel) continue;
        const float level = isOn ? filter->level.Get() : 0;
        if (filter->GetData().kind == WaterFilterKindCode::PowerFilter) outputs.sidePumps.push_back(level);
        else if (filter->GetData().kind == WaterFilterKindCode::CanisterFilter) outputs.sideJets.push_back(level);
    }
    return outputs;
}

// The counts of the dressing

const PieceCounts& SceneTank::ScatterCounts() const {
    // A scene that is still loading has not built its dressing.
    if (!isDirty_ || !HostReady()) return scatterCounts_;
    scatterCounts_.Clear();
    for (auto [settings, count] : DressingCounts::GetContentCounts(*GetHost())) scatterCounts_.Set(settings->name, count);
    isDirty_ = false;
    return scatterCounts_;
}

Bytes SceneTank::ExportState() const {
    isDirty_ = true;
    auto& counts = ScatterCounts();
    return WriteState(GetTank().Context(), [&](DataWriter& writer) {
        writer.WriteInt(counts.Count());
        for (auto [key, count] : counts) writer.Fields(key, count);
    });
}

void SceneTank::RestoreState(const Bytes& state, std::uint16_t version) {
    // The water is restored before the tank is ready, and reads the records' effects.
    AttachContents();
    scatterCounts_.Clear();
    if (state.empty() || (version != 0 && version < FirstVersionWithCounts)) return;

    TryReadState(GetTank().Context(), state, GetIdentity(), [&](DataReader& reader) {
        for (auto entries = reader.ReadCount(INT32_MAX, 0, DataReader::NegativeCount::Throws); entries > 0; --entries) {
            auto key = reader.ReadString();
            const auto count = reader.ReadInt();
            if (ShapeRegistry::TryGet(key)) scatterCounts_.Set(std::move(key), std::clamp(count, 0, HostContents::VertexBudget));
        }
    });
}

// Thumbnails

TextureStore& SceneTank::ThumbnailStoreOf(const IGameState& game) {
    return game.Context().Resolve<IGameStateService>().Stores().TankThumbnailStore(game.Slot());
}

std::string SceneTank::NameOf(const TypedValue& tank) { return std::string(NamePrefix) + tank.GetFileName(); }

bool SceneTank::TryStoreThumbnail(const Ref<Texture2D>& thumbnail) {
    if (!Alive(thumbnail) || !RenderManager::Instance()->IsThumbnailStoreEnabled()) return false;
    return ThumbnailStoreOf(*GetTank().Owner()).Save(thumbnail, NameOf(GetIdentity())).outcome.Succeeded();
}

Ref<Texture2D> SceneTank::Thumbnail() const {
    return ThumbnailStoreOf(*GetTank().Owner()).Load(NameOf(GetIdentity())).value.value_or(nullptr);
}

}
