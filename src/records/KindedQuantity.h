#pragma once
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// A quantity of one kind, such as the progress of a stage.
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
