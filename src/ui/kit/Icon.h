#pragma once
#include <cstdint>
#include <string>

namespace game {

/// The signs of the interface: characters of the icon font. A screen that needs another one adds it here.
enum class Icon : std::uint16_t {
    None = 0,
    Alert = 0xF028,
    ArrowDown = 0xF045,
    ArrowUp = 0xF05D,
    Check = 0xF12C,
    ChevronDown = 0xF140,
    Close = 0xF156,
    Fish = 0xF23A,
    Flask = 0xF093,
    Flower = 0xF24A,
    Food = 0xF25A,
    Heart = 0xF2D1,
    Leaf = 0xF32A,
    Lightbulb = 0xF335,
    Magnify = 0xF349,
    Thermometer = 0xF50F,
    Water = 0xF58C,
};

/// Returns the character in UTF-8, or an empty string for `None`.
std::string TextOf(Icon icon);

}
