#pragma once
#include "api/IGameState.h"
#include "modules/fish/BredSpeciesLink.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// Opens the workshop in which the player crosses two species and keeps the breeds that come of it.
struct PairWorkshopRequest final : ScreenRequest {
    const WeakRef<IGameState> game;
    Ref<BredSpeciesLink> composed;   ///< shown first, with its parents; may be null
    Ref<BredSpeciesLink> selected;   ///< selected first among the kept breeds; may be null

    explicit PairWorkshopRequest(IGameState& owner) : ScreenRequest(owner.Context(), ScreenId::PairWorkshop), game(&owner) {}
};

}
