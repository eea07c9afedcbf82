/*
 * Turns catalogue entries into the lists of links that a player picks from. Entries of a scope are
 * fetched, turned into links where needed, joined by the player's own ones, sorted, and then cut
 * down by a status rule. Callers that already have links can enter at the completing step, and
 * fish can also be filtered without own species, sorting or exclusion. No state is kept here: a
 * list is handed by value from step to step.
 */
#include "state/collections/LinkLists.h"
#include "api/IGameOptions.h"
#include "modules/decorations/DecorationSorting.h"
#include "modules/fish/FishSorting.h"
#include "state/collections/ListPart.h"

namespace game {

template <class Link> using Links = std::vector<Ref<Link>>;

template <class Link> static Links<Link> Accepted(Links<Link> links, const StatusRule& rule) {
    // Any verdict other than Accepted drops the link. Those that stay keep their order, so nothing
    // has to be sorted again afterwards.
    std::erase_if(links, [&](const Ref<Link>& link) { return rule.Evaluate(*link) != Verdict::Accepted; });
    return links;
}

template <class Link>
static Links<Link> SortAndFilter(IGameState& game, Links<Link> links, const StatusRule& rule, const LinkListOptions<Link>& options,
                                 void (*sort)(Links<Link>&, SortCode, const VesselSize*, ServiceContainer&)) {
    if (options.sortCode) sort(links, *options.sortCode, options.tank ? &options.tank->Shape() : nullptr, game.Context());
    // With the default options this is a null Ref, which matches no real link.
    std::erase(links, options.excluded);
    return Accepted(std::move(links), rule);
}

static Links<SpeciesLink> GetFishLinks(IGameState& game, const std::vector<Ref<FishData>>& species) {
    Links<SpeciesLink> links;
    for (auto& data : species) links.push_back(GetFishLink(game, data->GetIdentity()));
    return links;
}

Links<SpeciesLink> CompleteFishLinks(IGameState& game, Links<SpeciesLink> links, const StatusRule& rule,
                                     const LinkListOptions<SpeciesLink>& options) {
    // Own species join before the sort: with a sort code they mix with the catalogue's, without
    // one they stay at the end.
    if (options.includeOwn && game.GetOptions().CheckBreeding() == OptionStatus::Allowed) {
        auto& own = game.GetSpeciesSet().Items();
        links.insert(links.end(), own.begin(), own.end());
    }
    return SortAndFilter(game, std::move(links), rule, options, &SortSpecies);
}

Links<DecorationLink> CompleteDecorationLinks(IGameState& game, Links<DecorationLink> links, const StatusRule& rule,
                                              const LinkListOptions<DecorationLink>& options) {
    if (options.includeOwn && game.GetOptions().CheckStageOpen() == OptionStatus::Allowed) {
        auto& own = game.GetListPart().Groups().Items();
        links.insert(links.end(), own.begin(), own.end());
    }
    return SortAndFilter(game, std::move(links), rule, options, &SortDecorationLinks);
}

Links<SpeciesLink> ListFishLinks(IGameState& game, CatalogueScope scope, const StatusRule& rule,
                                 const LinkListOptions<SpeciesLink>& options) {
    auto listed = game.Context().Resolve<IModuleContent<FishModule>>().List({.scope = scope, .tank = options.tank});
    return CompleteFishLinks(game, GetFishLinks(game, listed), rule, options);
}

Links<DecorationLink> ListDecorationLinks(IGameState& game, CatalogueScope scope, const StatusRule& rule,
                                          const LinkListOptions<DecorationLink>& options) {
    // The rule goes into the query here and is applied again in SortAndFilter, because the groups
    // appended in between have not been through it.
    auto listed = game.Context().Resolve<ModuleLinks>().List<DecorationModule>({.scope = scope, .tank = options.tank}, rule);
    return CompleteDecorationLinks(game, std::move(listed), rule, options);
}

Links<SpeciesLink> FilterFishLinks(IGameState& game, const std::vector<Ref<FishData>>& species, const StatusRule& rule) {
    return Accepted(GetFishLinks(game, species), rule);
}

}
