#pragma once
#include <cstdint>

namespace game {

enum class JsonDialect : std::uint8_t {
    Exchange,   ///< as other programs write and read it
    Display     ///< for people: a line for each member, short numbers that may be infinite, characters told by number stay so as markup
};

}
