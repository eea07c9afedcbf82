#pragma once
#include "base/Ref.h"
#include "core/values/TypedValue.h"
#include "persistence/payloads/TextureStore.h"

namespace engine {
class Sprite;
}

namespace game {

class FishDesign;
class IGameState;

/// Keeps the thumbnails of tanks and fish on the disk. Those of the catalogue's species are shared by all slots; those of tanks and
/// bred species belong to their game's. A thumbnail that can't be stored or deleted is no error: it is drawn again, or pruned later.
class ContentPictures {
public:
    explicit ContentPictures(ServiceContainer& context) : context_(context) {}

    /// Returns a new sprite of the stored thumbnail, which is drawn and stored first if need be. The caller destroys its texture.
    Ref<engine::Sprite> GetDesignThumbnail(const Ref<FishDesign>& design, const IGameState& game) const;
    /// Draws and stores the thumbnail unless it is stored. Returns whether it had to be drawn.
    bool EnsureDesignThumbnail(const Ref<FishDesign>& design, const IGameState& game) const;
    /// Returns the catalogue's designs for which that would draw.
    std::vector<Ref<FishDesign>> ListSpeciesWithoutPicture(const IGameState& game) const;

    void DeleteTankPicture(const IGameState& game, const TypedValue& tank) const;
    void DeleteDiveSitePicture(const IGameState& game, const TypedValue& site) const;
    void DeleteDesignPicture(const IGameState& game, const std::string& name) const;
    /// Deletes the thumbnails of tanks, dive sites and bred species that the game doesn't have. Does nothing in a slot with a game
    /// that was set aside.
    void PrunePictures(IGameState& game) const;
    /// Deletes the thumbnails of the catalogue's species, from where a game of this format keeps them.
    void DeleteSpeciesPictures(const IGameState& game, std::uint16_t version) const;
    void DeleteBredFishPictures(const IGameState& game) const;

private:
    bool NeedsPicture(const FishDesign& design, const IGameState& game) const;
    TextureStore& DesignStore(const IGameState& game, std::string_view name) const;

    ServiceContainer& context_;
};

}
