/*
 * Stores and reads the part of a save that identifies the game, under a version number of its own.
 * Write and Read share the templated field helpers, so a change to a helper reaches both
 * directions and keeps them in step. Read copes with older versions by adding or leaving out whole
 * groups of fields.
 */
#include "state/storage/IdentifiedRecordSnapshot.h"
#include "api/IReadSettings.h"
#include "base/EnumName.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "settings/options/ContentOptions.h"
#include "tank/readings/ParameterSets.h"

namespace game {

static_assert(SavedStateCount == EnumCount<SavedStateId>, "SavedStateCount in ISavedState.h doesn't name the last enumerator.");

namespace {
using enum SavedStateId;

// This is the order in the stream, so moving an entry would load existing saves into the wrong
// states. If the count is raised without a new entry here, the code still compiles and the end is
// filled with the enumerator of value 0.
constexpr std::array<SavedStateId, SavedStateCount> StoredOrder{FieldRules, Identities, Options, Upgrades,    Quotas, Journal,
                                                                Counters,   Countdowns, Steam,   GameService, Ui,     Preserved};

constexpr std::uint16_t FirstVersionWithNames = 2, FirstVersionWithLevels = 4, FirstVersionWithNestedFolder = 5;
/// How many of the player's choices each version held. The later versions hold no settings at all.
constexpr std::size_t ChoiceCounts[]{3, 4, 4, 9, 9, 9};
constexpr std::int32_t MaxFolderLength = 2048;

void HeadFields(auto& stream, auto& record) {
    stream.Fields(record.saveCount, record.mark, Limited(record.identity, Uuid::Length), record.accumulated);
    for (auto id : StoredOrder) stream.Fields(Limited(record.states[id], SavedStates::MaxLength(id)));
}

void NameFields(auto& stream, auto& record) {
    // every bred species of a full game has a name
    auto& limits = stream.Context().template Resolve<IReadSettings>();
    // The larger limit counts: with limits of 500 names and 800 bred species, 800 entries pass.
    const auto limit = std::max(limits.MaxNameEntries(), limits.MaxBredSpecies());
    stream.Fields(Limited(record.nameKeys, limit), Limited(record.nameTexts, limit));
}

auto LevelCategoriesField(auto& record) { return Limited(record.levelCategories, std::int32_t(ParameterSets::AllKinds().size())); }
auto LevelsField(auto& levels) { return Limited(levels, std::int32_t(ParameterSet().size())); }

OldSettings ReadOldSettings(DataReader& reader, std::uint16_t version) {
    auto& context = reader.Context();
    OldSettings settings;
    settings.contentState = reader.ReadBytes(context.Resolve<IContentOptions>().MaxStateLength());
    const auto parse = version < FirstVersionWithNestedFolder ? &StoragePath::FromLegacyBytes : &StoragePath::FromBytes;
    settings.folder = parse(context, reader.ReadBytes(MaxFolderLength));
    // The table covers versions 0 to 5, and the caller makes sure of that range. Version 2 gives 4
    // choices, version 3 gives 9.
    settings.choices.resize(ChoiceCounts[version]);
    for (auto& choice : settings.choices) choice = reader.ReadByte();
    return settings;
}

}

void IdentifiedRecordSnapshot::Write(DataWriter& writer) const {
    // Checked before the first write, because the loop below indexes levelValues by the number of
    // categories. Surplus values are not written.
    if (levelValues.size() < levelCategories.size()) throw IndexError("A set of parameters has no values.");
    writer.WriteVersion(CurrentVersion);
    HeadFields(writer, *this);
    NameFields(writer, *this);
    writer.Fields(LevelCategoriesField(*this));
    for (std::size_t index = 0; index < levelCategories.size(); ++index) writer.Fields(LevelsField(levelValues[index]));
}

IdentifiedRecordSnapshot IdentifiedRecordSnapshot::Read(DataReader& reader, std::uint16_t) {
    // The empty identity keeps the default from drawing a random one that HeadFields would
    // overwrite.
    IdentifiedRecordSnapshot record{.identity = {}, .version = reader.ReadVersion(CurrentVersion)};
    HeadFields(reader, record);
    if (record.version < std::size(ChoiceCounts)) record.oldSettings = ReadOldSettings(reader, record.version);
    if (record.version >= FirstVersionWithNames) NameFields(reader, record);
    if (record.version >= FirstVersionWithLevels) reader.Fields(LevelCategoriesField(record));
    // The number of sets isn't stored apart, so it is taken from the categories. Before version 4
    // there are none, and the loop does nothing.
    record.levelValues.resize(record.levelCategories.size());
    for (auto& levels : record.levelValues) reader.Fields(LevelsField(levels));
    return record;
}

}
