#pragma once
#include <cstdint>

namespace game {

/// What the player is looking at. The numbers are fixed.
enum class TargetKind : std::uint8_t { None, Tank, DiveSite, ReadyMadeTank, SecondStageDiveSite, FirstStageDiveSite };

constexpr bool IsTank(TargetKind kind) { return kind == TargetKind::Tank || kind == TargetKind::ReadyMadeTank; }
constexpr bool IsFirstStageDiveSite(TargetKind kind) { return kind == TargetKind::FirstStageDiveSite; }
/// Includes the sites of both stages.
constexpr bool IsDiveSite(TargetKind kind) {
    return kind == TargetKind::DiveSite || kind == TargetKind::SecondStageDiveSite || IsFirstStageDiveSite(kind);
}

}
