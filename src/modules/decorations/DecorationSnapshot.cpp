/*
 * Writes and reads decorations and groups, which nest in each other, by mutual recursion. The
 * public methods start at depth 0; a decoration passes its depth on unchanged to its group, and a
 * group passes one more to its members. Both directions apply the same limits on depth and member
 * count, and both must handle the fields in the same order. Failures are thrown as exceptions.
 */
#include "modules/decorations/DecorationSnapshot.h"
#include "api/IReadSettings.h"

namespace game {
namespace {

// Decorations and groups contain each other. `depth` is the number of groups around the object.
void WriteDecoration(DataWriter& writer, const DecorationSnapshot& decoration, int depth);
DecorationSnapshot ReadDecoration(DataReader& reader, std::uint16_t version, int depth);

void RequireRoomForGroup(int depth) {
    // Depths 0 to 15 pass, which allows 16 groups inside each other; the next one throws.
    if (depth >= MaxGroupDepth) throw DataFormatException("Groups of decorations are nested too deeply.");
}

void RequireKnown(std::uint16_t version) {
    // Older versions are accepted, and ValueFields allows for the fields that they lack.
    if (version > SaveVersion) throw UnsupportedVersionException();
}

std::int32_t MaxMembers(ServiceContainer& context) { return context.Resolve<IReadSettings>().MaxDecorations(); }

/// The fields that follow the model or the group.
void ValueFields(auto& stream, auto& decoration) {
    // Shared by writing and reading, so the two can't drift apart. Stress and tag carry the range
    // of versions in which they are missing.
    stream.Fields(Finite(decoration.size), decoration.state, Optional(decoration.coating), decoration.State(stream),
                  MissingIn{{0, 9}, Finite(decoration.stress)}, MissingIn{{0, 11}, decoration.tag});
}

void WriteGroup(DataWriter& writer, const DecorationGroupSnapshot& group, int depth) {
    RequireRoomForGroup(depth);
    // The reader enforces the same limit, so without this test a group could be written that can't
    // be read back.
    if (std::ssize(group.records) > MaxMembers(writer.Context())) throw DataFormatException("A group has too many decorations.");
    writer.Grouped().Add(group.records.size());
    writer.Fields(group.name, group.identity, std::int32_t(group.records.size()));
    for (auto& member : group.records) WriteDecoration(writer, member, depth + 1);
}

DecorationGroupSnapshot ReadGroup(DataReader& reader, std::uint16_t version, int depth) {
    RequireRoomForGroup(depth);
    DecorationGroupSnapshot group;
    reader.Fields(group.name, group.identity);
    auto count = reader.ReadCount(MaxMembers(reader.Context()), 1, DataReader::NegativeCount::Throws);
    reader.Grouped().Add(count);
    for (; count > 0; --count) group.records.push_back(ReadDecoration(reader, version, depth + 1));
    return group;
}

void WriteDecoration(DataWriter& writer, const DecorationSnapshot& decoration, int depth) {
    // The flag tells the reader whether a whole group or only a source identity comes next.
    writer.Fields(decoration.name, decoration.identity, decoration.group.has_value());
    if (decoration.group) WriteGroup(writer, *decoration.group, depth);
    else writer.Fields(decoration.source);
    ValueFields(writer, decoration);
}

DecorationSnapshot ReadDecoration(DataReader& reader, std::uint16_t version, int depth) {
    DecorationSnapshot decoration;
    // Write doesn't store the version, so the caller supplies it and it is handed down to all
    // nested members.
    decoration.version = version;
    reader.Fields(decoration.name, decoration.identity);
    if (reader.ReadBool()) {
        decoration.group = ReadGroup(reader, version, depth);
        // A group's identity is stored only inside the group, so the source has to be filled in
        // from there.
        decoration.source = decoration.group->identity;
    } else {
        reader.Fields(decoration.source);
    }
    ValueFields(reader, decoration);
    return decoration;
}

}

// Written out, because clang 14 can't default the comparisons of types that contain each other.
bool DecorationGroupSnapshot::operator==(const DecorationGroupSnapshot& other) const {
    return name == other.name && identity == other.identity && records == other.records;
}

void DecorationGroupSnapshot::Write(DataWriter& writer) const { WriteGroup(writer, *this, 0); }

DecorationGroupSnapshot DecorationGroupSnapshot::Read(DataReader& reader, std::uint16_t version) {
    RequireKnown(version);
    return ReadGroup(reader, version, 0);
}

void DecorationSnapshot::Write(DataWriter& writer) const { WriteDecoration(writer, *this, 0); }

DecorationSnapshot DecorationSnapshot::Read(DataReader& reader, std::uint16_t version) {
    RequireKnown(version);
    return ReadDecoration(reader, version, 0);
}

}
