#include "ui/views/GameSign.h"
#include "state/GameKindInfo.h"
#include <array>

namespace game {

GameSign GameSign::Of(GameKind kind, bool isChosen) {
    using enum Icon;
    // in the order of `GameKindInfo::IconIndex`
    constexpr std::array Signs{GameSign{Flower, Style::SoftInk}, GameSign{Flask, Style::SoftInk}, GameSign{Flag, Style::SoftInk},
                               GameSign{Flower, Style::Accent},  GameSign{Flask, Style::Accent},  GameSign{Flag, Style::Accent}};
    const auto variant = isChosen ? GameKindInfo::IconVariant::Second : GameKindInfo::IconVariant::First;
    return Signs.at(std::size_t(GameKindInfo::IconIndex(kind, variant)));
}

}
