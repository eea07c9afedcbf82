#include "state/stages/StatePartSnapshot.h"
#include "api/IReadSettings.h"

namespace game {

static void PartFields(auto& stream, auto& part, auto& stageCodes) {
    auto& limits = stream.Context().template Resolve<IReadSettings>();
    const auto limit = limits.MaxPartEntries();
    stream.Fields(part.currentKind, Limited(part.tanks, limit), Limited(part.diveSites, limit), Limited(part.species, limit));
    stream.Fields(Limited(stageCodes, limits.MaxPartStages()));
}

/// What the divers of the stages have achieved stands at the end, because earlier games end without it.
constexpr std::uint8_t GoalsVersion = 1;

static void GoalFields(auto& stream, auto& stage) {
    const auto limit = stream.Context().template Resolve<IReadSettings>().MaxPartEntries();
    stream.Fields(Limited(stage.observed, limit), stage.scans.scanned, stage.scans.total);
}

void StatePartSnapshot::Write(DataWriter& writer) const {
    std::vector<StageSnapshotCode> codes;
    for (auto& stage : stages) codes.push_back(stage.code);
    PartFields(writer, *this, codes);
    for (auto& stage : stages) StageSnapshot::Fields(writer, stage);

    auto hasGoals = [](const StageSnapshot& stage) { return !stage.observed.empty() || stage.scans != ScanCount(); };
    if (std::ranges::none_of(stages, hasGoals)) return;
    writer.Fields(GoalsVersion);
    for (auto& stage : stages) GoalFields(writer, stage);
}

StatePartSnapshot StatePartSnapshot::Read(DataReader& reader, std::uint16_t) {
    StatePartSnapshot part;
    std::vector<StageSnapshotCode> codes;
    PartFields(reader, part, codes);
    for (auto code : codes) StageSnapshot::Fields(reader, part.stages.emplace_back(StageSnapshot{.code = code}));
    if (reader.Remaining() == 0 || reader.ReadByte() != GoalsVersion) return part;
    for (auto& stage : part.stages) GoalFields(reader, stage);
    return part;
}

}
