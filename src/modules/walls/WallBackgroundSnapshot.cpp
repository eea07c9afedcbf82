/*
 * Writes and reads the saved form of a wall background, and handles the identity and the picture
 * file when a background changes its game or save slot. Writing and reading share `WallFields`,
 * which keeps their field order the same.
 */
#include "modules/walls/WallBackgroundSnapshot.h"

namespace game {

/// The fields that follow the kind.
static void WallFields(auto& stream, auto& wall) {
    stream.Fields(wall.mountClass, wall.name, wall.identity, wall.source, wall.State(stream));
    // Reading relies on the look being set before this call, because its alternative decides
    // whether two colours follow in the stream.
    if (auto colours = std::get_if<ColouredWall>(&wall.look)) stream.Fields(colours->first, colours->second);
    stream.Fields(MissingIn{{0, 3}, Optional(wall.coating)});
}

void WallBackgroundSnapshot::Write(DataWriter& writer) const {
    writer.Fields(isNull);
    if (isNull) return;
    writer.Fields(BackgroundKind());
    WallFields(writer, *this);
}

WallBackgroundSnapshot WallBackgroundSnapshot::Read(DataReader& reader, std::uint16_t version) {
    if (version > SaveVersion) throw UnsupportedVersionException();
    WallBackgroundSnapshot wall;
    wall.version = version;
    wall.isNull = reader.ReadBool();
    if (wall.isNull) return wall;
    // An unknown number becomes a plain wall: 9, for instance, falls to the default case of
    // `LookOf`.
    wall.look = LookOf(WallBackgroundKind(reader.ReadByte()));
    WallFields(reader, wall);
    return wall;
}

void WallBackgroundSnapshot::AdoptOwner(IGameState& owner) {
    if (BackgroundKind() == WallBackgroundKind::Picture) identity = owner.NewIdentity(IdentityKind::PictureWallBackground);
}

Outcome WallBackgroundSnapshot::RelocatePicture(ServiceContainer& context, SaveSlot from, SaveSlot to) const {
    if (BackgroundKind() != WallBackgroundKind::Picture) return Outcome::Success();
    return AssetSlotLoader(context, identity).CopyBetweenFolders(from, to);
}

}
