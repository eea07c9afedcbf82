/*
 * Supplies the stored tank, the two dive sites and the pictures of the stages, and measures how
 * closely a tank matches the stored layout. The methods that take a slot key answer for
 * `PlayedSlotKey` alone; other slots get nothing or an empty list. `EvaluateTankStage` joins two
 * measures: the similarity of the whole volume from `CompareNamedVolumeGrid`, and the share of
 * filled places from `FindPlaces`. The designed items and the pictures are kept in mutable members
 * after their first use, so const methods change state too.
 */
#include "scenes/game/SceneStageContent.h"
#include "base/EnumName.h"
#include "editing/layout/LayoutGrid.h"
#include "engine/assets/ImageConversion.h"
#include "engine/scene/World.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/dives/DiveSiteRef.h"
#include "scenes/catalogue/NamedAssetRegistry.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/dives/SiteFish.h"
#include "scenes/game/WorldBridge.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneTank.h"
#include "tank/ITank.h"
#include <fstream>

namespace game {

using namespace engine;

/// The site is named after its water.
static StageDiveSite CreateDiveSite(const Ref<IGameState>& owner, DiveSiteCode code) {
    // The link is found by the module's source and the code's name, while the text shown for the
    // site comes from `CodeText`. A record is created for the owner just to take the snapshot from
    // it. The species are resolved through the catalogue, so each key in `SiteLife` needs an entry
    // there.
    auto& context = owner->Context();
    auto link = context.Resolve<ModuleLinks>().Find<DiveSiteData>({DiveSiteModule::Source, std::string(DiveSiteCodes::CodeName(code))});
    auto site = New<DiveSiteRef>(DiveSite::Seed::Of(link), DiveSiteCodes::CodeText(code, context));
    StageDiveSite stored{.package = {DiveSiteSnapshot::FromRecord(site->CreateRecord(owner))}, .species = {}};
    for (auto key : SiteLife::SpeciesAt(code))
        stored.species.push_back(context.Resolve<SceneCatalogue>().creatures->Get({IdentityKind::Species, key}));
    return stored;
}

std::optional<StageTank> SceneStageContent::GetStoredTank(StageSlotKey key, const Ref<IGameState>& owner) const {
    auto entry = key == PlayedSlotKey ? StartingTanks::FindStageEntry(owner) : nullptr;
    if (!entry) return {};
    // The reader refers to the entry's bytes without owning them, so the holder is read completely
    // before this method returns.
    DataReader reader(context_, entry->tank);
    return StageTank{.holder = TankSaveHolder::Read(reader)};
}

std::optional<StageDiveSite> SceneStageContent::GetFirstStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const {
    if (key != PlayedSlotKey) return {};
    return CreateDiveSite(owner, DiveSiteCode::River);
}

std::optional<StageDiveSite> SceneStageContent::GetSecondStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const {
    if (key != PlayedSlotKey) return {};
    return CreateDiveSite(owner, DiveSiteCode::Lagoon);
}

// The lower of the two measures counts. With a similarity of 0.6 and 9 of 10 places taken, 0.6 /
// 0.8 gives 0.75, which is below 0.9, so the result is 0.75. With a similarity of 0.9 the first
// measure is 1.125, and the places hold the result at 0.9. The share of places also keeps it from
// exceeding 1. Without any places it is 0, and an unknown similarity gives no result at all.
std::optional<float> SceneStageContent::EvaluateTankStage(StageSlotKey key, const ITank& tank) const {
    const auto similarity = key == PlayedSlotKey ? CompareNamedVolumeGrid(tank) : std::nullopt;
    if (!similarity) return {};
    // The large plants alone make the layouts similar, so everything must stand in its place too.
    const auto places = FindPlaces(key, tank);
    const auto taken = std::ranges::count_if(places, &StagePlace::isTaken);
    return std::min(*similarity / PassingSimilarity, places.empty() ? 0 : float(taken) / float(places.size()));
}

/// The picture was taken through the front pane, from straight before the tank. Lengths are in centimetres. What is dropped from the list
/// stands where the pointer is, so the foot is marked and not the middle.
static Vector2 OnPicture(const Vector3& foot) {
    constexpr float Distance = 111, Height = -1, FieldOfView = 25, Aspect = 16.0f / 9;
    // This is the height that the camera sees at the foot's depth; multiplied by the aspect it is
    // the width. At z = 0 it is about 49.2, and the width about 87.5. A foot at x = 20, y = -1
    // thus lands at about (0.73, 0.5), as fractions of the picture with y growing upwards. A
    // larger z lies further from the camera and draws the point towards the middle.
    const float breadth = 2 * (Distance + foot.z) * std::tan(FieldOfView / 2 * Mathf::Deg2Rad);
    return {0.5f + foot.x / (breadth * Aspect), 0.5f + (foot.y - Height) / breadth};
}

std::vector<StagePlace> SceneStageContent::FindPlaces(StageSlotKey key, const ITank& tank) const {
    if (key != PlayedSlotKey) return {};
    // The list is fetched through the owner of the first tank asked about, and then serves every
    // later call. An empty answer is not kept, so the next call asks again.
    if (items_.empty()) items_ = StartingTanks::ListStageItems(tank.Owner());
    std::vector<StagePlace> places;
    // The places keep the order of `items_`, because the loops below use one index for both.
    for (auto& item : items_) places.push_back({item.model, OnPicture(item.foot)});

    struct Match {
        float distance;
        std::size_t place, decoration;
    };
    std::vector<Match> matches;
    auto& standing = tank.GetDecorations().Items();
    for (std::size_t index = 0; index < std::size_t(standing.Count()); ++index) {
        auto& decoration = *standing[int(index)];
        const auto& pose = SceneDecoration::Of(decoration).State().pose;
        // A decoration without a pose is skipped. Only the offset along the floor counts: 3 in x
        // and 4 in z make a distance of 5, which is within the reach of 8 whatever the height. One
        // decoration can match several places, and one place several decorations.
        for (std::size_t place = 0; pose && place < places.size(); ++place) {
            const auto offset = pose->position - items_[place].foot;
            const float distance = Vector2(offset.x, offset.z).Magnitude();
            if (distance <= PlaceReach && decoration.GetLink()->GetIdentity() == places[place].decoration->GetIdentity())
                matches.push_back({distance, place, index});
        }
    }
    // The nearest ones first, since several are of one model.
    std::ranges::stable_sort(matches, {}, &Match::distance);
    std::vector<bool> isUsed(std::size_t(standing.Count()));
    // Each place takes one decoration at most, and each decoration fills one place at most. Take
    // places at x = 0 and x = 6 with decorations of that model at x = 5 and x = 1: the two pairs
    // at distance 1 come first and fill both places, and the pairs at distance 5 are then passed
    // over.
    for (auto& match : matches) {
        if (places[match.place].isTaken || isUsed[match.decoration]) continue;
        places[match.place].isTaken = isUsed[match.decoration] = true;
    }
    return places;
}

Ref<Texture2D> SceneStageContent::GetPicture(StageKind kind) const {
    // This is a reference to the slot in the map, so assigning to it stores the picture. A picture
    // that can't be loaded leaves the slot null: the caller gets null, and the next call tries the
    // file again.
    auto& picture = pictures_.GetOrAdd(kind);
    if (picture) return picture;
    std::ifstream file(World::Current().application.dataPath / "pictures" / (std::string(EnumName(kind)) + ".jpg"), std::ios::binary);
    const Bytes bytes(std::istreambuf_iterator<char>(file), {});
    auto loaded = New<Texture2D>(1, 1);
    if (ImageConversion::LoadImage(*loaded, bytes)) picture = loaded;
    return picture;
}

std::optional<float> SceneStageContent::CompareNamedVolumeGrid(const ITank& tank) const {
    auto entry = StartingTanks::FindStageEntry(tank.Owner());
    if (!entry) return 0;
    // `Capture` takes no tank and so reads what the scene holds. This check has to come first, or
    // the layout of another or half-built tank could be compared.
    if (!SceneTank::Of(tank).HostReady()) return {};
    const auto reference = WorldBridge(context_).LoadVolumeGrid(entry->layoutGrid);
    const auto current = LayoutGrid::Capture();
    // A missing grid means that the similarity is unknown, which differs from the 0 that is
    // returned when there is no stage entry.
    if (!reference || !current) return {};
    return LayoutGrid::Similarity(*reference, *current);
}

}
