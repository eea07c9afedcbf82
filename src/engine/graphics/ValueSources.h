#pragma once
#include "engine/assets/ShaderValues.h"
#include <array>

namespace engine {

/// The tables from which a draw or a dispatch takes its uniforms and keywords, the strongest first. Any of them may be null.
struct ValueSources {
    std::array<const ShaderValues*, 4> tables;

    /// Returns null if no table has the property.
    const ShaderValues::Value* Find(PropertyId id) const {
        for (auto table : tables)
            if (auto value = table ? table->Find(id) : nullptr) return value;
        return nullptr;
    }
    /// The keywords that are on in any table.
    KeywordSet Keywords() const {
        KeywordSet keywords;
        for (auto table : tables)
            if (table) keywords |= table->Keywords();
        return keywords;
    }
};

}
