#include "ui/kit/Icon.h"

namespace game {

std::string TextOf(Icon icon) {
    if (icon == Icon::None) return {};
    auto character = std::uint32_t(icon);
    return {char(0xE0 | character >> 12), char(0x80 | (character >> 6 & 63)), char(0x80 | (character & 63))};
}

}
