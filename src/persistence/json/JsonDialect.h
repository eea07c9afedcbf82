#pragma once
#include <cstdint>

namespace game {

enum class JsonDialect : std::uint8_t {
    Standard,   ///< compact JSON, for exchange with other programs
    Display     ///< indented; numbers are floats and may be Infinity; a \u escape is read as the markup "&#x...;"
};

}
