/*
 * Pairs a byte block with the Write and Read that a store needs; both pass the same kind and
 * Version for the header.
 */
#pragma once
#include "api/kinds/FailureCode.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// A payload that holds a block of raw bytes.
struct BytesItem {
    static constexpr FailureCode Failure = FailureCode::Bytes;
    static constexpr std::uint16_t Version = 0;

    Bytes data;

    bool operator==(const BytesItem&) const = default;
    void Write(DataWriter& writer) const;
    static BytesItem Read(DataReader& reader, std::uint16_t);
};

}
