#pragma once
#include "persistence/DataReader.h"
#include "persistence/DataWriter.h"

namespace game {

/// So much of one kind of something: of a stage, for instance.
struct KindedQuantity {
    std::uint8_t kind = 0;
    float value = 0;

    bool operator==(const KindedQuantity&) const = default;
    void Write(DataWriter& writer) const { writer.Fields(kind, Finite(value)); }
    static KindedQuantity Read(DataReader& reader, std::uint16_t) {
        KindedQuantity quantity;
        reader.Fields(quantity.kind, Finite(quantity.value));
        return quantity;
    }
};

}
