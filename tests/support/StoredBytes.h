#pragma once
#include "base/Bytes.h"

namespace game {

/// The bytes of a string literal, zeros among them.
template <std::size_t N> Bytes BytesOf(const char (&literal)[N]) { return {literal, literal + N - 1}; }

}
