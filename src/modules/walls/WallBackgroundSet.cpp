/*
 * Finds, exchanges and loads the wall backgrounds of a tank. An exchange checks its input first,
 * then creates the new record and hands both to `Exchange`.
 */
#include "modules/walls/WallBackgroundSet.h"

namespace game {

Ref<WallBackground> WallBackgroundSet::FindByMountClass(MountClass mountClass) const {
    for (auto& wall : Items())
        if (wall->GetMountClass() == mountClass) return wall;
    return {};
}

std::pair<RecordChangeCode, Ref<WallBackground>> WallBackgroundSet::ReplaceWith(Item old, const WallBackgroundSeed& seed) {
    using enum RecordChangeCode;
    return Guarded(*this, std::pair(Failed, Item()), [&]() -> std::pair<RecordChangeCode, Item> {
        // The order matters: the two null checks must come before the lines that read `old` and
        // the link. The new record is created only after all four checks have passed.
        if (!old) return {NothingHeld, {}};
        if (!seed.link) return {NothingNew, {}};
        if (seed.values.mountClass != old->GetMountClass()) return {OtherMount, {}};
        if (seed.link == old->GetLink()) return {Same, {}};
        Item wall = New<WallBackground>(old->Owner(), seed);
        auto result = Exchange(old, wall);
        return {result, result == Done ? wall : Item()};
    });
}

void WallBackgroundSet::LoadSnapshots(const Ref<IGameState>& owner, std::vector<WallBackgroundSnapshot> snapshots) {
    // The list was passed by value, so this shortens only the local copy.
    std::erase_if(snapshots, [](auto& saved) { return saved.isNull; });
    KeyedRecordSet::LoadSnapshots(owner, snapshots);
}

}
