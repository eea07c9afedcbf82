/*
 * Finds, draws, stores and deletes the thumbnails of designs, tanks and dive sites. For a design
 * the name decides the store: DesignStore sends marked names to the slot's own store and others to
 * the shared one, and loading, checking and deleting by name go through it. A design is drawn only
 * when its store yields no texture, and saved only if MayStore agrees. Pruning works the other way
 * round, from the names that the game still has.
 */
#include "scenes/pictures/ContentPictures.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/assets/Sprite.h"
#include "engine/scene/World.h"
#include "genome/FishDesignRegistry.h"
#include "rendering/RenderManager.h"
#include "scenes/dives/SceneDiveSite.h"
#include "scenes/tank/SceneTank.h"
#include "state/collections/IdentityCategory.h"
#include "state/slots/SlotStores.h"

namespace game {

using namespace engine;

namespace {

/// Earlier games kept the species' thumbnails among those of their tanks.
constexpr std::uint16_t FirstVersionWithSharedStore = 10;

/// What a world without graphics renders is blank, and must not take a thumbnail's place.
bool MayStore() { return World::Current().drawMode != DrawMode::Off && RenderManager::Instance()->IsThumbnailStoreEnabled(); }

SlotStores& StoresOf(ServiceContainer& context) { return context.Resolve<IGameStateService>().Stores(); }

/// Tanks and dive sites share one store, in which their names start differently.
template <class Content> void PruneThumbnails(IGameState& game, IdentityCategory category) {
    std::vector<std::string> kept;
    for (auto& identity : CollectIdentities(game, category)) kept.push_back(Content::NameOf(identity));
    // The pattern keeps the deletion to one kind of content. Without the prefix, pruning the tanks
    // would delete the pictures of dive sites too, as none of their names is in `kept`.
    const auto files = std::string(Content::NamePrefix) + FileName::SearchPattern(TextureKind::Extension);
    std::ignore = SceneTank::ThumbnailStoreOf(game).DeleteAllExcept(kept, files);
}

}

TextureStore& ContentPictures::DesignStore(const IGameState& game, std::string_view name) const {
    auto& stores = StoresOf(context_);
    return RenderManager::NameHasMarker(name) ? stores.BredSpeciesThumbnailStore(game.Slot()) : stores.SharedStore();
}

Ref<Sprite> ContentPictures::GetDesignThumbnail(const Ref<FishDesign>& design, const IGameState& game) const {
    auto& store = DesignStore(game, design->name);
    // A failed load counts as a missing picture. With the store disabled nothing is loaded, and
    // the design is drawn at each call.
    auto texture = RenderManager::Instance()->IsThumbnailStoreEnabled() ? store.Load(design->name).value.value_or(nullptr) : nullptr;
    if (!texture) {
        texture = Thumbnails::RenderDesignThumbnail(design);
        // A picture that may not be stored is still returned to the caller.
        if (MayStore()) std::ignore = store.Save(texture, design->name);
    }
    return New<Sprite>(texture, Rect{0, 0, float(texture->Width()), float(texture->Height())});
}

// Where nothing may be stored, no design needs a picture; otherwise the same ones would be drawn
// at each request without ever being done. A failed look into the store counts as missing.
bool ContentPictures::NeedsPicture(const FishDesign& design, const IGameState& game) const {
    return MayStore() && !DesignStore(game, design.name).Exists(design.name).ValueOr(false);
}

std::vector<Ref<FishDesign>> ContentPictures::ListSpeciesWithoutPicture(const IGameState& game) const {
    std::vector<Ref<FishDesign>> designs;
    auto registry = FishDesignRegistry::Instance();
    for (auto& key : registry->GetAll())
        if (auto design = registry->FindByName(key); NeedsPicture(*design, game)) designs.push_back(design);
    return designs;
}

// True means drawn, not stored: if saving fails, the design needs its picture again next time.
bool ContentPictures::EnsureDesignThumbnail(const Ref<FishDesign>& design, const IGameState& game) const {
    if (!NeedsPicture(*design, game)) return false;
    // Called for its side effect of drawing and storing. Nobody else gets the texture, so it is
    // destroyed here.
    Object::Destroy(GetDesignThumbnail(design, game)->texture);
    return true;
}

void ContentPictures::DeleteTankPicture(const IGameState& game, const TypedValue& tank) const {
    std::ignore = SceneTank::ThumbnailStoreOf(game).Delete(SceneTank::NameOf(tank));
}

void ContentPictures::DeleteDiveSitePicture(const IGameState& game, const TypedValue& site) const {
    std::ignore = SceneTank::ThumbnailStoreOf(game).Delete(SceneDiveSite::NameOf(site));
}

void ContentPictures::DeleteDesignPicture(const IGameState& game, const std::string& name) const {
    std::ignore = DesignStore(game, name).Delete(name);
}

void ContentPictures::PrunePictures(IGameState& game) const {
    auto& stores = StoresOf(context_);
    // The stores go by slot, and this game's lists don't name what belongs to the game set aside,
    // whose pictures would be deleted as leftovers.
    if (stores.HasKeptGame(game.Slot())) return;

    PruneThumbnails<SceneTank>(game, IdentityCategory::Tanks);
    PruneThumbnails<SceneDiveSite>(game, IdentityCategory::DiveSites);

    // Bred species have a store to themselves, so no file pattern is needed here.
    std::vector<std::string> species;
    for (auto& identity : CollectIdentities(game, IdentityCategory::Species)) species.push_back(identity.GetKey());
    std::ignore = stores.BredSpeciesThumbnailStore(game.Slot()).DeleteAllExcept(species);
}

// From version 10 on the shared store is emptied whole. For version 9 the pictures lie among those
// of the tanks, so they are deleted one by one under the catalogue's names and the tanks keep
// theirs.
void ContentPictures::DeleteSpeciesPictures(const IGameState& game, std::uint16_t version) const {
    auto& stores = StoresOf(context_);
    if (version >= FirstVersionWithSharedStore) {
        std::ignore = stores.SharedStore().DeleteAllExcept({});
    } else {
        for (auto& key : FishDesignRegistry::Instance()->GetAll()) std::ignore = stores.TankThumbnailStore(game.Slot()).Delete(key);
    }
}

void ContentPictures::DeleteBredFishPictures(const IGameState& game) const {
    std::ignore = StoresOf(context_).BredSpeciesThumbnailStore(game.Slot()).DeleteAllExcept({});
}

}
