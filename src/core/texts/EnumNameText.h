#pragma once
#include "base/EnumName.h"
#include "core/texts/PlainText.h"

namespace game {

/// Returns the enumerator's name, or the number of a value without one, as a text that is not translated.
template <class E> Text EnumNameText(E value) {
    const auto name = EnumName(value);
    return TextFactory::FromPlainString(name.empty() ? std::to_string(int(value)) : std::string(name));
}

}
