#include "tank/storage/TankFile.h"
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

/// At most one for each side of a tank: a picture takes a moment to decode.
static auto StoredPictures(auto& file) { return Limited(file.wallPictures, 4); }

void TankFile::Write(DataWriter& writer) const {
    writer.Fields(tank);
    if (!wallPictures.empty()) writer.Fields(PicturesVersion, StoredPictures(*this));
}

TankFile TankFile::Read(DataReader& reader, std::uint16_t) {
    TankFile file;
    reader.Fields(file.tank);
    if (reader.Remaining() == 0) return file;
    if (reader.ReadByte() != PicturesVersion) throw UnsupportedVersionException();
    reader.Fields(StoredPictures(file));
    return file;
}

}
