/*
 * Writes and reads the settings file through one shared list of fields, so that both directions
 * keep the same order and limits. The version comes first and decides whether fields follow. The
 * folder passes through the list as bytes, and is converted before writing and after reading.
 */
#include "settings/player/PlayerSettingsRecord.h"
#include "settings/options/ContentOptions.h"

namespace game {
namespace {

constexpr std::int32_t MaxPageLength = 65536, MaxFolderLength = 2048, MaxNames = 256;

void Fields(auto& stream, auto& record, Bytes& folder) {
    auto maxStateLength = stream.Context().template Resolve<IContentOptions>().MaxStateLength();
    auto& units = record.units;
    stream.Fields(Limited{record.contentState, maxStateLength}, Limited{record.optionsPage, MaxPageLength},
                  Limited{folder, MaxFolderLength});
    // This order is the file's format: swapping two fields would give stored files a different
    // meaning.
    stream.Fields(units.length, units.volume, units.temperature, units.salinity, record.language, units.carbonateHardness,
                  units.generalHardness, units.concentration, units.light);
    stream.Fields(Limited{record.namedSlots, MaxNames}, Limited{record.slotNames, MaxNames});
    // The loader looks up a name for each slot by position. Two slots with one name would make it
    // read past the end; surplus names are ignored.
    if (record.slotNames.size() < record.namedSlots.size()) throw DataFormatException("A named slot has no name.");
}

}

void PlayerSettingsRecord::Write(DataWriter& writer) const {
    writer.WriteVersion(SaveVersion);
    // Converted first, because the limit counts bytes: 2048 still fit, 2049 don't.
    auto folderBytes = folder.ToBytes(writer.Context());
    // A path too long for the file is forgotten, rather than keeping all the other settings from being saved.
    if (std::ssize(folderBytes) > MaxFolderLength) folderBytes = StoragePath().ToBytes(writer.Context());
    Fields(writer, *this, folderBytes);
}

PlayerSettingsRecord PlayerSettingsRecord::Read(DataReader& reader, std::uint16_t) {
    PlayerSettingsRecord record;
    record.version = reader.ReadVersion(SaveVersion);
    // A record of version 9, for example, comes back with that version and otherwise default
    // values.
    if (record.version < FirstVersion) return record;
    Bytes folderBytes;
    Fields(reader, record, folderBytes);
    record.folder = StoragePath::FromBytes(reader.Context(), folderBytes);
    return record;
}

}
