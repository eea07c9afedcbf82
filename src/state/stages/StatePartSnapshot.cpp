#include "state/stages/StatePartSnapshot.h"
#include "api/IReadSettings.h"

namespace game {

static void PartFields(auto& stream, auto& part, auto& stageCodes) {
    auto& limits = stream.Context().template Resolve<IReadSettings>();
    const auto limit = limits.MaxPartEntries();
    stream.Fields(part.currentKind, Limited(part.tanks, limit), Limited(part.diveSites, limit), Limited(part.species, limit));
    stream.Fields(Limited(stageCodes, limits.MaxPartStages()));
}

void StatePartSnapshot::Write(DataWriter& writer) const {
    std::vector<StageSnapshotCode> codes;
    for (auto& stage : stages) codes.push_back(stage.code);
    PartFields(writer, *this, codes);
    for (auto& stage : stages) StageSnapshot::Fields(writer, stage);
}

StatePartSnapshot StatePartSnapshot::Read(DataReader& reader, std::uint16_t) {
    StatePartSnapshot part;
    std::vector<StageSnapshotCode> codes;
    PartFields(reader, part, codes);
    for (auto code : codes) StageSnapshot::Fields(reader, part.stages.emplace_back(StageSnapshot{.code = code}));
    return part;
}

}
