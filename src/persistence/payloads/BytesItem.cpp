/*
 * Stores a byte block behind a payload header and reads both back in that order, up to 2^31 - 1
 * bytes.
 */
#include "persistence/payloads/BytesItem.h"
#include <limits>

namespace game {

void BytesItem::Write(DataWriter& writer) const {
    writer.WriteHeader(PayloadKind::Bytes, Version);
    writer.WriteBytes(data);
}
BytesItem BytesItem::Read(DataReader& reader, std::uint16_t) {
    reader.ReadHeader(PayloadKind::Bytes, Version);
    return {reader.ReadBytes(std::numeric_limits<std::int32_t>::max())};
}

}
