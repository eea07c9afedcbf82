#pragma once
#include "core/texts/ITextService.h"
#include "core/texts/LocalizedText.h"
#include <algorithm>
#include <span>

namespace game {

/// The sentence that players read for one of a module's results.
template <class Code> struct ResultText {
    Code code;
    std::string_view key;
};
/// Returns the result's sentence. One that a player can't do anything about has none of its own.
template <class Code> Text TextOf(Code code, std::span<const std::type_identity_t<ResultText<Code>>> texts, ServiceContainer& context) {
    auto row = std::find_if(texts.begin(), texts.end(), [&](auto& text) { return text.code == code; });
    return LocalizedText::Create(row == texts.end() ? "Action.NotNow" : row->key, context);
}

}
