#pragma once
#include "api/IModuleContent.h"
#include "persistence/streams/SaveVersion.h"
#include "persistence/streams/StoredObject.h"

namespace game {

/// A record of module M as it is saved: its own values, and what every record has. The module lists the order of the stored fields:
///
///     static void Fields(auto& stream, auto& lantern) {
///         stream.Fields(lantern.identity, lantern.name, lantern.source, lantern.brightness, lantern.State(stream));
///     }
template <class M> struct RecordSnapshot : M::Values, StoredObject<RecordSnapshot<M>> {
    static constexpr std::uint8_t FailureCode = M::FailureCode;

    std::string name;
    TypedValue identity = TypedValue::DefaultOf(M::Identity);
    TypedValue source = TypedValue::DefaultOf(M::Source);   ///< the thing of the catalogue that the record was made from
    Bytes serviceState;
    std::uint16_t version = 0;   ///< that of the file it was read from; not stored

    bool operator==(const RecordSnapshot&) const = default;

    /// The state of the record's service as a field, no longer than the service would take back.
    auto State(auto& stream) { return Limited(serviceState, MaxStateLength(stream)); }
    auto State(auto& stream) const { return Limited(serviceState, MaxStateLength(stream)); }

    static void Fields(auto& stream, auto& record) { M::Fields(stream, record); }
    static RecordSnapshot Read(DataReader& reader, std::uint16_t version) {
        if (version > SaveVersion) throw UnsupportedVersionException();
        auto record = StoredObject<RecordSnapshot>::Read(reader, version);
        record.version = version;
        return record;
    }

private:
    static std::int32_t MaxStateLength(auto& stream) { return stream.Context().template Resolve<IModuleContent<M>>().MaxStateLength(); }
};

}
