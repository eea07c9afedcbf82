#pragma once
#include "api/CatalogueQuery.h"
#include "modules/decorations/DecorationGroup.h"
#include "modules/fish/SpeciesLink.h"
#include "records/catalogue/SortCode.h"
#include "records/catalogue/StatusRule.h"

namespace game {

// The lists that the player chooses fish and decorations from: catalogue entries, followed by the player's bred species or groups.

template <class Link> struct LinkListOptions {
    bool includeOwn = false;              ///< appends the player's own, if the game's options allow it
    std::optional<SortCode> sortCode{};   ///< without one the order is kept
    const IHostTank* tank = nullptr;      ///< the tank that the list is for, which decides the sizes that are sorted by
    Ref<Link> excluded{};
};

/// `CompleteFishLinks` and `CompleteDecorationLinks` append the player's own to `links`, sort, and return those that the rule accepts.
std::vector<Ref<SpeciesLink>> CompleteFishLinks(IGameState& game, std::vector<Ref<SpeciesLink>> links, const StatusRule& rule,
                                                const LinkListOptions<SpeciesLink>& options);
std::vector<Ref<DecorationLink>> CompleteDecorationLinks(IGameState& game, std::vector<Ref<DecorationLink>> links, const StatusRule& rule,
                                                         const LinkListOptions<DecorationLink>& options);

/// `ListFishLinks` and `ListDecorationLinks` return a completed list of the content's entries of this scope.
std::vector<Ref<SpeciesLink>> ListFishLinks(IGameState& game, CatalogueScope scope, const StatusRule& rule,
                                            const LinkListOptions<SpeciesLink>& options);
std::vector<Ref<DecorationLink>> ListDecorationLinks(IGameState& game, CatalogueScope scope, const StatusRule& rule,
                                                     const LinkListOptions<DecorationLink>& options);

/// Returns the links of the species that the rule accepts. Bred species get this game's links.
std::vector<Ref<SpeciesLink>> FilterFishLinks(IGameState& game, const std::vector<Ref<FishData>>& species, const StatusRule& rule);

}
