#include "state/collections/ListPart.h"
#include "api/IUiService.h"
#include "state/collections/SnapshotBundle.h"

namespace game {

ListPart::ListPart(IGameState& owner)
    : owner_(owner), collections_(owner, IsUnstaged(owner.Kind()) ? Admission::Open : Admission::Closed), groups_(owner.Context(), *this) {}

void ListPart::Start() {
    if (collections_.IsOpen()) owner_.Context().Resolve<IUiService>().ShowHome(owner_);
}

void ListPart::CollectIdentified(IdentifiedSet& found) {
    Tanks().ForEach(&ITank::CollectIdentified, found);
    Groups().ForEach(&DecorationGroup::CollectIdentified, found);
    Species().ForEach(&SpeciesLink::CollectIdentified, found);
}

SnapshotBundle ListPart::CreateSnapshot() const {
    return {.groups = groups_.ToSnapshots(), .species = collections_.Species().ToTexts(), .tanks = collections_.Tanks().GetSnapshots()};
}

void ListPart::Restore(const SnapshotBundle& saved) {
    if (!collections_.IsOpen()) return;
    Groups().LoadSnapshots(&owner_, saved.groups);
    Species().LoadTexts(owner_, saved.species);
    Tanks().Restore(&owner_, saved.tanks);
}

}
