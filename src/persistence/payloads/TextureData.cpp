/*
 * Writes and reads a texture's stored form, a payload header followed by its fields.
 */
#include "persistence/payloads/TextureData.h"
#include <limits>

namespace game {

// Serves writer and reader alike, which keeps their field order identical; reordering the list
// changes the file format.
static void Fields(auto& stream, auto& data) {
    stream.Fields(data.option, data.isOpaque, data.width, data.height, Limited(data.bytes, std::numeric_limits<std::int32_t>::max()));
}
void TextureData::Write(DataWriter& writer) const {
    writer.WriteHeader(PayloadKind::Texture, Version);
    Fields(writer, *this);
}
TextureData TextureData::Read(DataReader& reader, std::uint16_t) {
    reader.ReadHeader(PayloadKind::Texture, Version);
    TextureData data;
    Fields(reader, data);
    return data;
}

}
