#include "tank/storage/TankFile.h"
#include "api/IReadSettings.h"
#include "records/pictures/PictureFile.h"

namespace game {

/// Earlier games ignore whatever stands behind the tank. Hence the pictures have a version of their own.
static constexpr std::uint8_t PicturesVersion = 1;

static void PictureFields(auto& stream, auto& picture) { stream.Fields(picture.place, Limited(picture.file, PictureFile::MaxLength)); }

void TankFile::WallPicture::Write(DataWriter& writer) const { PictureFields(writer, *this); }

TankFile::WallPicture TankFile::WallPicture::Read(DataReader& reader, std::uint16_t) {
    WallPicture picture;
    PictureFields(reader, picture);
    return picture;
}

static auto StoredPictures(auto& stream, auto& file) {
    return Limited(file.wallPictures, stream.Context().template Resolve<IReadSettings>().MaxWallBackgrounds());
}

void TankFile::Write(DataWriter& writer) const {
    writer.Fields(tank);
    if (!wallPictures.empty()) writer.Fields(PicturesVersion, StoredPictures(writer, *this));
}

TankFile TankFile::Read(DataReader& reader, std::uint16_t) {
    TankFile file;
    reader.Fields(file.tank);
    if (reader.Remaining() == 0) return file;
    if (reader.ReadByte() != PicturesVersion) throw UnsupportedVersionException();
    reader.Fields(StoredPictures(reader, file));
    return file;
}

}
