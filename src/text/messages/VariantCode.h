/*
 * Maps a stored choice between two variants to its text key and localized text.
 */
#pragma once
#include "core/texts/LocalizedText.h"
#include <cstdint>

namespace game {

/// Which of two variants was chosen. The numbers are fixed.
enum class VariantCode : std::uint8_t { NotSet, First, Second };

constexpr std::string_view TextKeyOf(VariantCode code) {
    switch (code) {
        case VariantCode::NotSet: return "Common.NotSet";
        case VariantCode::First: return "Common.FirstChoice";
        case VariantCode::Second: return "Common.SecondChoice";
    }
    // Reached only by a number outside the enumerators, such as 3 cast to the type.
    return "Common.Empty";
}
inline Text TextOf(VariantCode code, ServiceContainer& context) { return LocalizedText::Create(TextKeyOf(code), context); }

}
