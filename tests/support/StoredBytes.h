#pragma once
#include "base/Bytes.h"

namespace game {

/// Returns the bytes of a string literal, including embedded zeros but not the terminator.
template <std::size_t N> Bytes BytesOf(const char (&literal)[N]) { return {literal, literal + N - 1}; }

}
