/*
 * Saves and loads a game's lists, and adapts such a bundle for copying or sending. Writing and
 * reading share one field list, so the stored order is groups, species, tanks in both directions.
 * The other methods work in memory: one copies pictures between slots and leaves the bundle as it
 * is, two cut it down in place.
 */
#include "state/collections/SnapshotBundle.h"
#include "api/IReadSettings.h"
#include <cctype>

namespace game {

static bool EqualsIgnoringCase(std::string_view first, std::string_view second) {
    // The parameters are unsigned char because std::tolower is undefined for negative values other
    // than EOF.
    auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return std::equal(first.begin(), first.end(), second.begin(), second.end(), isSame);
}

static void Fields(auto& stream, auto& bundle) {
    auto& limits = stream.Context().template Resolve<IReadSettings>();
    stream.Fields(Limited(bundle.groups, limits.MaxDecorationGroups()), Limited(bundle.species, limits.MaxBredSpecies()),
                  Limited(bundle.tanks, limits.MaxTanks()));
}

Outcome SnapshotBundle::CopyBetweenSlots(ServiceContainer& context, SaveSlot from, SaveSlot to) const {
    Outcome first;
    for (auto& tank : tanks) {
        for (auto& wall : tank.records.wallBackgrounds) {
            auto copied = wall.RelocatePicture(context, from, to);
            // Once a failure is held, later results no longer replace it.
            if (first.Succeeded()) first = copied;
        }
    }
    return first;
}

void SnapshotBundle::KeepSnapshotNamed(const TypedValue& identity) {
    // The resize below would otherwise create a tank in an empty list.
    if (tanks.empty()) return;
    auto isWanted = [&](const TankSnapshot& tank) { return EqualsIgnoringCase(tank.identity.GetText(), identity.GetText()); };
    // With tanks A, B, C and B wanted, the erase leaves B, C and the resize leaves B; without a
    // match A stays.
    if (auto wanted = std::find_if(tanks.begin(), tanks.end(), isWanted); wanted != tanks.end()) tanks.erase(tanks.begin(), wanted);
    tanks.resize(1);
}

void SnapshotBundle::ClearFirstWaterHistory() {
    if (tanks.empty()) return;
    if (auto& equipment = tanks.front().equipment; equipment && equipment->water) equipment->water->ClearHistories();
}

void SnapshotBundle::Write(DataWriter& writer) const { Fields(writer, *this); }

SnapshotBundle SnapshotBundle::Read(DataReader& reader, std::uint16_t) {
    SnapshotBundle bundle;
    Fields(reader, bundle);
    return bundle;
}

}
