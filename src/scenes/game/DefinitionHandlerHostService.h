#pragma once
#include "base/Bytes.h"
#include "core/values/TypedValue.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// Reads, writes and saves for the catalogue.
class DefinitionHandlerHostService final : public virtual Shared {
public:
    explicit DefinitionHandlerHostService(ServiceContainer& context) : context_(context) {}

    /// Saves the running game at once.
    void Save() const;
    static TypedValue MakeTextKey(std::string text) { return {IdentityKind::HandlerText, std::move(text)}; }
    /// The data must outlive the reader.
    DataReader OpenReader(std::span<const std::uint8_t> data) const { return {context_, data}; }
    DataWriter CreateWriter() const { return DataWriter(context_); }

private:
    ServiceContainer& context_;
};

}
