/*
 * Converts the set of sites to and from snapshots, and sorts lists of sites.
 */
#include "modules/dives/DiveSiteSet.h"
#include "records/catalogue/SortByText.h"

namespace game {

std::vector<DiveSiteSnapshot> DiveSiteSet::ToSnapshots() const {
    std::vector<DiveSiteSnapshot> snapshots;
    for (auto& site : Items()) snapshots.push_back(DiveSiteSnapshot::FromRecord(site));
    return snapshots;
}

void DiveSiteSet::LoadSnapshots(const Ref<IGameState>& owner, const std::vector<DiveSiteSnapshot>& snapshots) {
    std::vector<DiveSite::Snapshot> sites;
    // A snapshot may hold no site, but the base class takes bare record snapshots, so empty ones
    // are dropped here.
    for (auto& snapshot : snapshots)
        if (snapshot.site) sites.push_back(*snapshot.site);
    KeyedRecordSet::LoadSnapshots(owner, sites);
}

void SortDiveSites(std::vector<Ref<DiveSite>>& sites, SortCode code, ServiceContainer& context) {
    auto nameOf = [](const DiveSite& site) { return site.Name().GetText(); };
    auto keyOf = [](const DiveSite& site) { return TextFactory::FromPlainString(std::string(site.GetIdentity().GetKey())); };
    // Just these two codes choose a direction; with any other, even a descending one, the keys are
    // sorted in ascending order.
    if (code == SortCode::GivenNameAscending || code == SortCode::GivenNameDescending)
        SortByText(sites, DirectionOf(code), context, nameOf);
    else SortByText(sites, SortDirection::Ascending, context, keyOf);
}

}
