#pragma once
#include "base/EnumName.h"
#include "core/texts/PlainText.h"

namespace game {

/// Returns the enumerator's name as a text that is not translated.
template <class E> Text EnumNameText(E value) { return TextFactory::FromPlainString(std::string(EnumName(value))); }

}
