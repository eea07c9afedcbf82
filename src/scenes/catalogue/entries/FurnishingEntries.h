#pragma once
#include "modules/dives/DiveSiteModule.h"
#include "modules/dressing/DressingData.h"
#include "modules/ground/GroundMaterialData.h"
#include "modules/room/Room.h"
#include "modules/walls/WallBackgroundData.h"
#include "scenes/catalogue/entries/SceneEntry.h"
#include "world/rooms/RoomDescription.h"

namespace game {

class GroundMaterial;
class SurfaceScatterSettings;
class WallBackgroundDefinition;
class WallModel;

/// A background of any of the four kinds; `kind` tells which.
struct WallBackgroundEntry final : SceneEntry<WallBackgroundData> {
    /// A gradient, a picture of the game or the player's own.
    WallBackgroundEntry(const std::string& key, const WallBackgroundDefinition& flat);
    /// A relief. The coatings are left to the table.
    WallBackgroundEntry(const std::string& key, const WallModel& relief);

    /// Backgrounds suit both types of water.
    bool Test(ItemKind tested) const override;
    Ref<engine::Texture> GetPicture(int choice) const override;

private:
    mutable Ref<engine::Texture> picture_;
};

struct GroundMaterialEntry final : UnfilteredEntry<GroundMaterialData> {
    GroundMaterialEntry(const std::string& key, const GroundMaterial& material);

    Ref<engine::Texture> GetPicture(int choice) const override;

private:
    mutable Ref<engine::Texture> picture_;
};

/// A kind of dressing.
struct ScatterShapeEntry final : SceneEntry<DressingData> {
    explicit ScatterShapeEntry(const Ref<SurfaceScatterSettings>& settings);
    ~ScatterShapeEntry() override;

    /// Plants suit fresh water, corals salt water, and lifeless things both.
    bool Test(ItemKind kind) const override;
    Ref<engine::Texture> GetPicture(int choice) const override;

    const Ref<SurfaceScatterSettings> shape;

private:
    mutable Ref<engine::Texture> picture_;
};

/// One stand of a room. `Key()` joins the room's name and the stand's index.
struct RoomEntry final : UnfilteredEntry<RoomData> {
    RoomEntry(const std::string& key, const RoomPlace& place);

    /// A stand suits only the tanks that fit on it.
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override;
    Ref<engine::Texture> GetPicture(int choice) const override;

    const RoomPlace place;
    const engine::Vector3 standSize;   ///< the largest tank that the stand takes: width, height, depth

private:
    mutable Ref<engine::Texture> picture_;
};

/// One of the eight dive sites.
struct FixedChoiceEntry final : SceneEntry<DiveSiteData> {
    explicit FixedChoiceEntry(DiveSiteCode site);

    bool Test(ItemKind kind) const override { return DiveSiteCodes::IsAllowed(code, kind); }
    Ref<engine::Texture> GetPicture(int choice) const override;

private:
    mutable Ref<engine::Texture> picture_;
};

}
