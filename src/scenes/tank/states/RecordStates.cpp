/*
 * Converts the saved states of fish, decorations, ground and relief walls to bytes and back. Each
 * Write puts the version first, and the matching Read takes the fields in the same order, checking
 * them as it goes. Field helpers shared by both directions keep the two in step. Anchors are cut
 * to the limits when written, but refused when they exceed them on reading. A failed check throws,
 * so a caller gets either a whole state or none.
 */
#include "scenes/tank/states/RecordStates.h"
#include "models/scatter/ShapeRegistry.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "world/dressing/PartDressing.h"

namespace game {

namespace {

// With these limits no state is longer than MaxSceneStateLength.
constexpr std::int32_t MaxDressings = 256, MaxAnchors = 100'000;
constexpr std::size_t MaxKeyLength = 256;
/// Far beyond every brush. A larger anchor would cost time, or grow pieces that hide the tank.
constexpr float MaxAnchorMeasure = 100;

// Bytes per saved item: an anchor has ten numbers of four bytes (3 + 1 + 1 + 1 + 1 + 3), a cell
// four. The largest ground therefore takes 400 * 400 * 16 + 100'000 * 40 = 6'560'000 bytes beside
// its keys and counts, which stays below the 8'388'608 of MaxSceneStateLength.
constexpr std::size_t AnchorLength = 40, CellLength = 16;
constexpr auto RefuseNegative = DataReader::NegativeCount::Throws;

// The stream may be a reader or a writer, so this one list sets the order for both. Reordering it
// would change the meaning of bytes already saved.
void PaletteFields(auto& stream, auto& palette) {
    stream.Fields(palette.red, palette.green, palette.blue, palette.yellow, palette.magenta, palette.cyan);
}

void AnchorFields(auto& stream, auto& anchor) {
    stream.Fields(anchor.position, anchor.radius, anchor.densityCap, anchor.seed, anchor.pieceScale, anchor.normal);
}

void CellFields(auto& stream, auto& cell) { stream.Fields(cell.height, cell.blend, cell.firstCoating, cell.secondCoating); }

void Require(bool condition, const char* complaint) {
    if (!condition) throw DataFormatException(complaint);
}

void RequireFiniteVector(const engine::Vector3& vector) {
    for (float number : {vector.x, vector.y, vector.z}) RequireFinite(number);
}

void ReadVersion(DataReader& reader, std::uint16_t newest) { Require(reader.ReadVersion(newest) > 0, "There is no version 0."); }

/// Leaves out what goes beyond the limits, so that the tank can still be saved.
void WriteAnchors(DataWriter& writer, const DressingSource& source) {
    auto dressingsLeft = std::min(source.Count(), MaxDressings);
    auto anchorsLeft = std::size_t(MaxAnchors);
    writer.WriteInt(dressingsLeft);
    for (auto [key, anchors] : source) {
        // The number of dressings is already written, so exactly that many must follow. With 300
        // dressings, 256 are announced and the loop returns at the 257th.
        if (dressingsLeft-- == 0) return;
        // The anchor limit is shared by all dressings. After one with 70'000 anchors, a second
        // with 50'000 keeps its first 30'000, and later ones are still written, with a count of 0.
        const auto count = std::min(anchors.size(), anchorsLeft);
        anchorsLeft -= count;
        writer.Fields(key, std::int32_t(count));
        for (auto& anchor : std::span(anchors).first(count)) AnchorFields(writer, anchor);
    }
}

DressingAnchorData ReadAnchor(DataReader& reader) {
    DressingAnchorData anchor;
    AnchorFields(reader, anchor);
    RequireFiniteVector(anchor.position);
    RequireFiniteVector(anchor.normal);
    RequireFinite(anchor.densityCap);
    // NaN fails these comparisons as well, so the two sizes need no RequireFinite. Both 0 and the
    // maximum are allowed.
    for (float measure : {anchor.radius, anchor.pieceScale})
        Require(measure >= 0 && measure <= MaxAnchorMeasure, "An anchor has an impossible size.");
    return anchor;
}

/// Of two lists with one key the later is kept.
DressingSource ReadAnchors(DataReader& reader) {
    DressingSource source;
    auto anchorsLeft = MaxAnchors;
    for (auto dressings = reader.ReadCount(MaxDressings, 1, RefuseNegative); dressings > 0; --dressings) {
        auto key = reader.ReadString();
        Require(key.size() <= MaxKeyLength, "The key of a dressing is too long.");
        // The vector gets its full size before any anchor is read. Passing AnchorLength lets
        // ReadCount refuse a count that the remaining data can't fill before memory is taken for
        // it.
        std::vector<DressingAnchorData> anchors(reader.ReadCount(anchorsLeft, AnchorLength, RefuseNegative));
        for (auto& anchor : anchors) anchor = ReadAnchor(reader);
        anchorsLeft -= std::int32_t(anchors.size());
        source.Set(std::move(key), std::move(anchors));
    }
    return source;
}

bool AreEqual(const DressingSource& a, const DressingSource& b) {
    return a.KeysToArray() == b.KeysToArray() && a.ValuesToArray() == b.ValuesToArray();
}

GroundGrid ReadGrid(DataReader& reader) {
    const auto columns = int(reader.ReadCount(GroundState::MaxSide, 0, RefuseNegative));
    const auto rows = int(reader.ReadCount(GroundState::MaxSide, 0, RefuseNegative));
    // The sides are read without a length check of their own, so their product is checked here,
    // before the grid is created. At most 400 * 400 cells are possible, which can't overflow an
    // int. A side of 0 needs no bytes and gives an empty grid.
    if (std::size_t(columns * rows) * CellLength > reader.Remaining()) throw EndOfDataError();

    GroundGrid grid(columns, rows);
    // Cells are taken row by row, so Cells() must list them in this order when the ground is
    // written.
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) CellFields(reader, grid.At(column, row));
    Require(grid.IsFinite(), "A number is infinite or NaN.");
    return grid;
}

}

DressingSource MergeAnchors(const PartDressing& shown, const DressingSource& stored) {
    auto merged = shown.Store();
    // Only keys that the registry doesn't know are carried over. A known dressing that is missing
    // from the shown part stays missing, so stored anchors don't bring it back.
    for (auto [key, anchors] : stored)
        if (!ShapeRegistry::TryGet(key)) merged.Set(key, anchors);
    return merged;
}

// Fish

void FishState::Write(DataWriter& writer) const {
    writer.Fields(Version, variant, palette.has_value());
    if (palette) PaletteFields(writer, *palette);
}

FishState FishState::Read(DataReader& reader) {
    ReadVersion(reader, Version);
    FishState state{.variant = reader.ReadInt()};
    // Without the flag no palette bytes follow, and the palette stays empty.
    if (!reader.ReadBool()) return state;

    auto& palette = state.palette.emplace();
    PaletteFields(reader, palette);
    // Each channel must lie from 0 to 1; NaN fails the test too.
    for (auto& colour : {palette.red, palette.green, palette.blue, palette.yellow, palette.magenta, palette.cyan})
        for (float channel : {colour.r, colour.g, colour.b, colour.a}) Require(channel >= 0 && channel <= 1, "A colour is out of range.");
    return state;
}

// Decorations

bool DecorationState::operator==(const DecorationState& other) const {
    // StateSlot compares with the default state to decide whether unread bytes are still exported,
    // so a new field has to be compared here as well.
    return variant == other.variant && pose == other.pose && AreEqual(anchors, other.anchors);
}

void DecorationState::Write(DataWriter& writer) const {
    writer.Fields(Version, variant, pose.has_value());
    if (pose) writer.Fields(pose->position, pose->angles);
    WriteAnchors(writer, anchors);
}

DecorationState DecorationState::Read(DataReader& reader) {
    ReadVersion(reader, Version);
    DecorationState state{.variant = reader.ReadInt()};
    if (reader.ReadBool()) {
        auto& pose = state.pose.emplace();
        reader.Fields(pose.position, pose.angles);
        RequireFiniteVector(pose.position);
        RequireFiniteVector(pose.angles);
    }
    // Anchors come last, after the optional pose, just as Write leaves them.
    state.anchors = ReadAnchors(reader);
    return state;
}

// The ground

bool GroundState::operator==(const GroundState& other) const {
    return cells == other.cells && textureOffset == other.textureOffset && AreEqual(anchors, other.anchors);
}

void GroundState::Write(DataWriter& writer) const {
    writer.Fields(Version, std::int32_t(cells.Columns()), std::int32_t(cells.Rows()));
    for (auto& cell : cells.Cells()) CellFields(writer, cell);
    writer.Fields(textureOffset);
    WriteAnchors(writer, anchors);
}

GroundState GroundState::Read(DataReader& reader) {
    ReadVersion(reader, Version);
    GroundState state{.cells = ReadGrid(reader)};
    auto& offset = state.textureOffset;
    reader.Fields(Finite(offset.x), Finite(offset.y), Finite(offset.z), Finite(offset.w));
    state.anchors = ReadAnchors(reader);
    return state;
}

// Relief walls

bool WallState::operator==(const WallState& other) const { return seed == other.seed && AreEqual(anchors, other.anchors); }

void WallState::Write(DataWriter& writer) const {
    writer.Fields(Version, seed);
    WriteAnchors(writer, anchors);
}

WallState WallState::Read(DataReader& reader) {
    ReadVersion(reader, Version);
    // The seed is stored directly after the version and may be any integer.
    WallState state{.seed = reader.ReadInt()};
    state.anchors = ReadAnchors(reader);
    return state;
}

}
