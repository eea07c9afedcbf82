/*
 * Answers questions about a tank from its records and its host: what can still be added, its size,
 * light and water, and how its scene is limited. The record is reached through Tank(), which
 * throws once it is gone, while a missing host is normal and has a fallback answer. The counts of
 * the dressing are a cache: isDirty_ asks for a recount, which needs a host that is ready, and
 * otherwise the last counts stand. Saving writes those counts, and restoring attaches the tank's
 * contents before it reads them.
 */
#include "scenes/tank/TankContent.h"
#include "api/IGameApi.h"
#include "api/IGameStateService.h"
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

// What a tank answers, and what it saves. `TankContentScene.cpp` builds and changes its scene.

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

// Compares identities through each record's link, so three fish of one entry and one of another
// give 3 for the first entry.
int CountOfEntry(const auto& list, const IIdentified& entry) {
    auto isOfEntry = [&](auto& record) { return record->GetLink()->GetIdentity() == entry.GetIdentity(); };
    return int(std::ranges::count_if(list.Items().ToArray(), isOfEntry));
}

float WaterValue(const ITank& tank, ParameterKind kind) { return float(tank.GetEquipment().GetWaterBody().Value(kind)); }

/// NaN gives the range's minimum.
float Within(const FloatRange& range, float value) { return std::isnan(value) ? range.minimum : range.Clamp(value); }

}

// The scene model receives this object while it is still being constructed, so it can't rely on
// members that are declared after it.
TankContent::TankContent(const ServiceSetup<TankModule>& setup)
    : SceneBehaviour(setup), tank_(&setup.record), sceneModel_(New<TankSceneModel>(*this)) {}
TankContent::~TankContent() = default;

// Throws `std::bad_cast` for a tank whose service is of another class.
TankContent& TankContent::Of(const ITank& tank) { return dynamic_cast<TankContent&>(tank.GetService()); }

ITank& TankContent::Tank() const {
    if (auto tank = tank_.Peek()) return *tank;
    throw NullReferenceError("The tank of this content is gone.");
}

ITankSceneModel& TankContent::SceneModel() { return *sceneModel_; }
SourceLights TankContent::CreateLights(int limit) { return sceneModel_->BuildFixtures(limit); }

// The host

Ref<SceneHost> TankContent::GetHost() const { return Alive(host_) ? host_.Lock() : nullptr; }
// A host is set as soon as Attach runs, long before its parts are there, so its presence alone is
// not enough. OnHostCleared takes isComplete_ back to false.
bool TankContent::HostReady() const { return GetHost() && isComplete_; }

HostState TankContent::GetHostState() const {
    auto host = GetHost();
    // A tank that is not shown has no scene to fill, so the scene sets it no limit.
    if (!host) return HostState::HasRoom;
    // The vertices are asked about first: a host that is over both limits reports TooManyVertices.
    if (host->Contents().IsOverObjectVertexBudget()) return HostState::TooManyVertices;
    return host->Contents().CanAddObject() ? HostState::HasRoom : HostState::TooManyObjects;
}

int TankContent::FishLimit() {
    auto world = FindObjectOfType<WorldManager>();
    const int limit = world ? world->Options().Values().fishLimit : 0;
    return limit > 0 ? limit : HostContents::MaxCreatures;   // 0 until the options have been applied
}

// Counts the creatures in the scene, not the fish in the records, which may be more. With a limit
// of 20 and 23 creatures the result is 0, not -3, and the cast keeps the subtraction signed.
// Without a host the answer is 1, which callers read as not full.
int TankContent::GetFreeCapacity() const {
    auto host = GetHost();
    return host ? std::max(FishLimit() - int(host->Contents().Creatures().size()), 0) : 1;
}

PictureRule TankContent::ImageRule(bool isUnscaled) const {
    auto host = GetHost();
    // Only the scale follows the wall's aspect; width and height stay at 1024. Without a host
    // there is no wall to measure, and the scale is 1.
    return {.scale = isUnscaled || !host ? 1 : host->Surround().GetWallAspect(), .width = PictureSide, .height = PictureSide};
}

RoomPlace TankContent::GetRoom() const {
    auto room = GetRoomContent();
    return room ? room->place : RoomPlace();
}

bool TankContent::IsRoomStepBlocked() const {
    auto host = GetHost();
    // Without a host there are no views to step through, which counts as blocked.
    return !host || !host->GetWorld().Rooms().CanCycleRoomViews();
}

void TankContent::CycleRoomViewNext() {
    if (auto host = GetHost()) host->GetWorld().Rooms().CycleRoomView(1);
}

void TankContent::CycleRoomViewPrevious() {
    if (auto host = GetHost()) host->GetWorld().Rooms().CycleRoomView(-1);
}

// The records

int TankContent::GetFishCount() const { return Tank().GetFish().Items().Count(); }
int TankContent::CountFishByName(const IIdentified& entry) const { return CountOfEntry(Tank().GetFish(), entry); }
int TankContent::CountDecorationsByName(const IIdentified& entry) const { return CountOfEntry(Tank().GetDecorations(), entry); }
int TankContent::CountRegulators() const { return Tank().GetRegulators().Items().Count(); }
// Counts the records, so fish that found no place in the scene count too, unlike in
// GetFreeCapacity.
bool TankContent::IsFishListFull() const { return GetFishCount() >= FishLimit(); }
bool TankContent::HasRoomForExtras() const { return !IsFishListFull() && GetHostState() == HostState::HasRoom; }

std::vector<Ref<KindSet>> TankContent::KindSetsFor(FilteredList list) const {
    return KindGroups::GetKindGroups(list, KindGroups::Eligibility::Of(Tank()));
}

SetCodes::AddCode TankContent::CanAdd(const Fish& fish) const {
    using enum SetCodes::AddCode;
    // Two limits apply, the scene's and the game's, and the lower one decides. Full comes before
    // the check of the size, so a fish that is too large for a full tank gives Full.
    if (IsFishListFull() || GetFishCount() >= Tank().Context().Resolve<IGameApi>().GetFishLimit()) return Full;
    // A fish of exactly the maximum size is still Ok. A larger one is only discouraged, not
    // refused.
    return fish.Size() > fish.SizeRange(Tank().Shape()).maximum ? Discouraged : Ok;
}

SetCodes::AddCode TankContent::CanAdd(const Decoration&) const {
    // Only the game's limit counts here. What the scene can show is limited separately, in
    // ShownDecorations.
    const bool hasRoom = Tank().GetDecorations().Items().Count() < Tank().Context().Resolve<IGameApi>().GetDecorationLimit();
    return hasRoom ? SetCodes::AddCode::Ok : SetCodes::AddCode::Full;
}

// The build and its light

Bounds TankContent::GetBounds() const {
    auto& shape = Tank().Shape();
    // Only a box has a depth of its own. Any other vessel is as deep as it is wide: 40 wide and 30
    // high gives 40 by 30 by 40.
    const Vector3 size(shape.Width(), shape.Height(), shape.Kind() == VesselKind::Box ? shape.Depth() : shape.Width());
    // Each side is limited by itself, so the proportions may change: 600 by 50 by 5 becomes 400 by
    // 50 by 10, with extents of 200, 25 and 5.
    const Vector3 shown(ShownSides.Clamp(size.x), ShownSides.Clamp(size.y), ShownSides.Clamp(size.z));
    if (shown != size) Debug::LogWarning(GetIdentity().GetText() + " is not shown in its own size.");
    return {.center = Vector3::zero, .extents = shown * 0.5f};
}

ViewValues TankContent::GetViewValues() const {
    auto& data = Tank().GetData();
    auto& colours = Tank().GetColourValues();
    auto& pair = Tank().GetValuePair();
    // The stored values may lie outside the ranges that the tank's data gives, or be NaN, so each
    // one passes through Within. The colour is handed on as it is.
    return {.tintValue = Within(data.colours->SecondRange(), colours.second),
            .tint = colours.colour,
            .firstPairValue = Within(data.valuePair.firstRange, pair.first),
            .secondPairValue = Within(data.valuePair.secondRange, pair.second)};
}

AmbientLight TankContent::GetAmbientLight() const {
    auto& bar = Tank().GetLighting().GetBarLight();
    return {.intensity = bar.level.Get(), .colour = bar.colour.Get()};
}

bool TankContent::HasLightDefinitions() const { return Tank().GetLighting().Kind() == LightingKind::Lamps; }
WaterEffect TankContent::ComputeWaterEffect() const { return MeasureTank(Tank().Shape(), Tank().GetLighting()); }
std::string TankContent::GetDisplayText() const { return Tank().Name().GetText()->GetString(); }
bool TankContent::CanSave() const { return GetIdentity().GetKind() != IdentityKind::HandlerText; }

Ref<SurfaceScatterSettings> TankContent::GetBrushSettings() const {
    // The tank's own dressing decides, and without one the catalogue's well-known shape. The cast
    // is to a reference, so data of another class throws instead of falling back.
    if (auto& dressing = Tank().GetDressingSlot().CurrentRecord()) return dynamic_cast<const ScatterShapeEntry&>(dressing->GetData()).shape;
    return Tank().Context().Resolve<SceneCatalogue>().GetWellKnownScatterShape()->shape;
}

const RoomContent* TankContent::GetRoomContent() const {
    auto& room = Tank().GetRoomSlot().CurrentRecord();
    // Null means either no room or data of another class. The pointer leads into the record's
    // data, and the caller doesn't own it.
    return room ? dynamic_cast<const RoomContent*>(&room->GetData()) : nullptr;
}

std::optional<Color> TankContent::GetSurroundColour() const {
    auto& room = Tank().GetRoomSlot().CurrentRecord();
    // An empty result lets the caller tell a tank without a room from one whose room is black.
    return room ? std::optional<Color>(room->colour.Get()) : std::nullopt;
}

// The water

bool TankContent::IsActive() const { return Tank().GetEquipment().IsRunning(); }
bool TankContent::IsFreshWater() const { return Tank().GetWaterType() == WaterType::Fresh; }
bool TankContent::IsSaltWater() const { return Tank().GetWaterType() == WaterType::Salt; }
float TankContent::GetPh() const { return WaterValue(Tank(), ParameterKind::Ph); }
float TankContent::GetFlowBase() const { return WaterValue(Tank(), ParameterKind::Flow); }
float TankContent::GetCoralStress() const { return float(Tank().GetEquipment().GetWaterBody().Inputs().coralStress); }
float TankContent::GetPlantStress() const { return float(Tank().GetEquipment().GetWaterBody().Inputs().plantStress); }

CoatingValues TankContent::GetCoatingValues() const {
    using enum ParameterKind;
    auto& tank = Tank();
    // Algae in the water and turbidity are separate: the second is the tannin value alone.
    return {.softAlgaeOnGlass = WaterValue(tank, GlassAlgaeCoverage),
            .softAlgaeInWater = WaterValue(tank, WaterAlgaeCoverage),
            .softAlgaeOnPlants = WaterValue(tank, PlantAlgaeCoverage),
            .softAlgaeOnHardscape = WaterValue(tank, HardscapeAlgaeCoverage),
            .corallineOnGlass = WaterValue(tank, GlassCorallineCoverage),
            .corallineOnHardscape = WaterValue(tank, HardscapeCorallineCoverage),
            .turbidity = WaterValue(tank, Tannin)};
}

FlowOutputs TankContent::GetFlowOutputs() const {
    FlowOutputs outputs;
    for (auto& filter : Tank().GetWaterFilters().Items()) {
        const bool isOn = filter->enabled.Get();
        // A filter that is on but below the lowest level is left out, while one that is off keeps
        // an entry of 0. Power filters that are on at 0.5, off, and on at 0.005 give the side
        // pumps 0.5 and 0.
        if (isOn && filter->level.Get() < LowestFlowLevel) continue;
        const float level = isOn ? filter->level.Get() : 0;
        if (filter->GetData().kind == WaterFilterKindCode::PowerFilter) outputs.sidePumps.push_back(level);
        else if (filter->GetData().kind == WaterFilterKindCode::CanisterFilter) outputs.sideJets.push_back(level);
    }
    return outputs;
}

// The counts of the dressing

const PieceCounts& TankContent::GetScatterCounts() const {
    // A scene that is still loading has not built its dressing.
    if (!isDirty_ || !HostReady()) return scatterCounts_;
    // The early return leaves isDirty_ set, so the recount happens at the first call after the
    // host has become ready. Until then the restored or last counts are the answer.
    scatterCounts_.Clear();
    for (auto [settings, count] : DressingCounts::GetContentCounts(*GetHost())) scatterCounts_.Set(settings->name, count);
    isDirty_ = false;
    return scatterCounts_;
}

Bytes TankContent::ExportState() const {
    // Forces a recount, so that the file holds the dressing as it now is. If no host is ready, the
    // counts in the cache are written, and saving a tank that is not shown doesn't lose them.
    isDirty_ = true;
    auto& counts = GetScatterCounts();
    return WriteState(Tank().Context(), [&](DataWriter& writer) {
        // The number of entries goes first, then a key and a count for each. RestoreState reads in
        // this same order, so the two must change together.
        writer.WriteInt(counts.Count());
        for (auto [key, count] : counts) writer.Fields(key, count);
    });
}

void TankContent::RestoreState(const Bytes& state, std::uint16_t version) {
    // The water is restored before the tank is ready, and reads the records' effects.
    AttachContents();
    // Cleared before the early return, so that an empty or earlier state doesn't leave the
    // previous counts in place.
    scatterCounts_.Clear();
    // Version 5 ends here, while 0 and 9 are read on.
    if (state.empty() || (version != 0 && version < FirstVersionWithCounts)) return;

    TryReadState(Tank().Context(), state, GetIdentity(), [&](DataReader& reader) {
        for (auto entries = reader.ReadCount(INT32_MAX, 0, DataReader::NegativeCount::Throws); entries > 0; --entries) {
            auto key = reader.ReadString();
            const auto count = reader.ReadInt();
            // Key and count have both been read by now, so an unknown shape is dropped without
            // shifting the entries after it. A count of -3 becomes 0, and one above the vertex
            // budget becomes the budget.
            if (ShapeRegistry::TryGet(key)) scatterCounts_.Set(std::move(key), std::clamp(count, 0, HostContents::VertexBudget));
        }
    });
}

// Thumbnails

TextureStore& TankContent::ThumbnailStoreOf(const IGameState& game) {
    return game.Context().Resolve<IGameStateService>().Stores().FirstRequestStore(game.Slot());
}

// Saving and loading both take the name from here. A change to it would hide the thumbnails that
// are already stored.
std::string TankContent::NameOf(const TypedValue& tank) { return std::string(NamePrefix) + tank.GetFileName(); }

bool TankContent::TryStoreThumbnail(const Ref<Texture2D>& thumbnail) {
    // A dead texture or a store that is switched off gives false before the store is touched.
    if (!Alive(thumbnail) || !RenderManager::Instance()->IsThumbnailStoreEnabled()) return false;
    return ThumbnailStoreOf(*Tank().Owner()).Save(thumbnail, NameOf(GetIdentity())).outcome.Succeeded();
}

Ref<Texture2D> TankContent::GetThumbnail() const {
    // Doesn't ask whether storing is enabled. A load without a value gives null.
    return ThumbnailStoreOf(*Tank().Owner()).Load(NameOf(GetIdentity())).value.value_or(nullptr);
}

}
