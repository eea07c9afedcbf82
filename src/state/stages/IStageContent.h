#pragma once
#include "api/kinds/GameKind.h"
#include "engine/math/Vector.h"
#include "modules/decorations/DecorationSeed.h"
#include "modules/dives/DiveSiteSnapshot.h"
#include "state/stages/StageKind.h"
#include "tank/storage/TankSaveHolder.h"

namespace engine {
class Texture2D;
}

namespace game {

/// Where a decoration belongs in the tank of a stage.
struct StagePlace {
    Ref<DecorationLink> decoration;
    engine::Vector2 onPicture;   ///< where the picture of the finished tank shows it, from 0 to 1 from its lower left corner
    bool isTaken = false;        ///< whether a decoration of that model stands there
};

/// The tank that a stage is played in.
struct StageTank {
    TankSaveHolder holder;   ///< with the fish and decorations that the player gets to put in
    Ref<Shared> data{};      ///< whatever else the content's screens need to know of the stage
};

/// The dive site that a stage is played at.
struct StageDiveSite {
    DiveSitePackage package;
    std::vector<Ref<FishData>> species;   ///< what the player dives for
};

/// What the content provides for the stages of a game.
class IStageContent : public virtual Shared {
public:
    /// All three return nothing if the content has no such slot.
    virtual std::optional<StageTank> GetStoredTank(StageSlotKey key, const Ref<IGameState>& owner) const = 0;
    virtual std::optional<StageDiveSite> GetFirstStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const = 0;
    virtual std::optional<StageDiveSite> GetSecondStageDiveSite(StageSlotKey key, const Ref<IGameState>& owner) const = 0;

    /// Returns how far the player has come with a stage's tank: 1 or more finishes the stage. Returns nothing if it can't tell.
    virtual std::optional<float> EvaluateTankStage(StageSlotKey key, const ITank& tank) const = 0;
    /// Returns where the stage's decorations belong, and which of them the tank has there. Returns nothing if it can't tell.
    virtual std::vector<StagePlace> FindPlaces(StageSlotKey key, const ITank& tank) const = 0;
    /// Returns a picture of the tank as it is to be laid out, or of the dive site. Returns null if there is none.
    virtual Ref<engine::Texture2D> GetPicture(StageKind kind) const = 0;

    /// The maximum number of dive sites in a game of this kind.
    virtual std::int32_t GetDiveSiteLimit(GameKind kind) const = 0;
};

}
