#pragma once
#include "api/IModuleContent.h"
#include "api/kinds/FailureCode.h"
#include "persistence/streams/SaveVersion.h"
#include "persistence/streams/StoredObject.h"

namespace game {

/// The saved form of a record of module M: its own values and the common fields. The module lists the stored order:
///
///     static void Fields(auto& stream, auto& lantern) {
///         stream.Fields(lantern.identity, lantern.name, lantern.source, lantern.brightness, lantern.State(stream));
///     }
template <class M> struct RecordSnapshot : M::Values, StoredObject<RecordSnapshot<M>> {
    static constexpr FailureCode Failure = M::Failure;

    std::string name;
    TypedValue identity = TypedValue::DefaultOf(M::Identity);
    TypedValue source = TypedValue::DefaultOf(M::Source);   ///< the catalogue entry that the record was created from
    Bytes serviceState;
    std::uint16_t version = 0;   ///< the version of the file that it was read from; not stored

    bool operator==(const RecordSnapshot&) const = default;

    /// Returns the service state as a stored field, limited to the module's maximum length.
    auto State(auto& stream) { return Limited(serviceState, MaxStateLength(stream)); }
    auto State(auto& stream) const { return Limited(serviceState, MaxStateLength(stream)); }

    static void Fields(auto& stream, auto& record) { M::Fields(stream, record); }
    static RecordSnapshot Read(DataReader& reader, std::uint16_t version) {
        if (version > SaveVersion) throw UnsupportedVersionException();
        auto record = StoredObject<RecordSnapshot>::Read(reader, version);
        record.version = version;
        if constexpr (requires { M::Upgrade(record); }) M::Upgrade(record);
        return record;
    }

private:
    static std::int32_t MaxStateLength(auto& stream) { return stream.Context().template Resolve<IModuleContent<M>>().MaxStateLength(); }
};

}
