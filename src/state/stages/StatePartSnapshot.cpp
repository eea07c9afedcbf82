/*
 * Writes and reads the saved part of a staged game, through shared templates that keep the order
 * of fields the same both ways. The sets and the stage codes come first, then the fields of each
 * stage, then an optional block of goals behind a version byte. Nothing else may follow in the
 * same data, because remaining bytes are taken for that block.
 */
#include "state/stages/StatePartSnapshot.h"
#include "api/IReadSettings.h"

namespace game {

static void PartFields(auto& stream, auto& part, auto& stageCodes) {
    auto& limits = stream.Context().template Resolve<IReadSettings>();
    const auto limit = limits.MaxPartEntries();
    stream.Fields(part.currentKind, Limited(part.tanks, limit), Limited(part.diveSites, limit), Limited(part.species, limit));
    // The number of codes is also the number of stages, and each code decides which fields its
    // stage has, so Read needs them before the first stage.
    stream.Fields(Limited(stageCodes, limits.MaxPartStages()));
}

/// What the divers of the stages have achieved stands at the end, because earlier games end without it.
enum GoalsVersion : std::uint8_t {
    CountedScans = 1,   ///< only the number of scanned things is known
    ListedScans,
};

static void GoalFields(auto& stream, auto& stage) {
    const auto limit = stream.Context().template Resolve<IReadSettings>().MaxPartEntries();
    stream.Fields(Limited(stage.observed, limit), Limited(stage.scans.scanned, limit), stage.scans.total);
}

/// The first things count as the scanned ones.
static void ReadCountedGoals(DataReader& reader, StageSnapshot& stage) {
    const auto limit = reader.Context().Resolve<IReadSettings>().MaxPartEntries();
    int scanned = 0;
    reader.Fields(Limited(stage.observed, limit), scanned, stage.scans.total);
    // A count of 3 gives the numbers 0, 1 and 2. A count above the limit is cut to it, and a
    // negative one gives none.
    for (int number = 0; number < std::min(scanned, limit); ++number) stage.scans.scanned.push_back(number);
}

void StatePartSnapshot::Write(DataWriter& writer) const {
    std::vector<StageSnapshotCode> codes;
    for (auto& stage : stages) codes.push_back(stage.code);
    PartFields(writer, *this, codes);
    for (auto& stage : stages) StageSnapshot::Fields(writer, stage);

    auto hasGoals = [](const StageSnapshot& stage) { return !stage.observed.empty() || stage.scans != ScanRecord(); };
    // With the block left out, Read finds nothing remaining and leaves the goals empty.
    if (std::ranges::none_of(stages, hasGoals)) return;
    writer.Fields(ListedScans);
    // Stages without goals are written too, since Read expects goal fields for each code.
    for (auto& stage : stages) GoalFields(writer, stage);
}

StatePartSnapshot StatePartSnapshot::Read(DataReader& reader, std::uint16_t) {
    StatePartSnapshot part;
    std::vector<StageSnapshotCode> codes;
    PartFields(reader, part, codes);
    for (auto code : codes) StageSnapshot::Fields(reader, part.stages.emplace_back(StageSnapshot{.code = code}));
    if (reader.Remaining() == 0) return part;
    const auto version = reader.ReadByte();
    if (version != CountedScans && version != ListedScans) throw UnsupportedVersionException();
    for (auto& stage : part.stages) {
        if (version == CountedScans) ReadCountedGoals(reader, stage);
        else GoalFields(reader, stage);
    }
    return part;
}

}
