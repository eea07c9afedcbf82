#pragma once
#include "core/texts/LocalizedText.h"
#include "text/keys/KeyFamily.h"
#include <cstdint>

namespace game {

/// Where a stage is played. The numbers are stored.
enum class StageKind : std::int32_t {
    None,   ///< the current stage while the player plays none
    Tank,
    FirstDive,
    SecondDive
};

/// The name that players see.
inline Text NameOf(StageKind kind, ServiceContainer& context) {
    constexpr KeyFamily<StageKind> Names{"Stage"};
    return LocalizedText::Create(Names.Of(kind), context);
}

/// What a saved stage holds besides its times. The numbers are stored; any other one counts as TimesOnly.
enum class StageSnapshotCode : std::int32_t { TimesOnly, Tank, SecondDive, FirstDive };

constexpr StageSnapshotCode ToSnapshotCode(StageKind kind) {
    switch (kind) {
        case StageKind::Tank: return StageSnapshotCode::Tank;
        case StageKind::FirstDive: return StageSnapshotCode::FirstDive;
        case StageKind::SecondDive: return StageSnapshotCode::SecondDive;
        default: return StageSnapshotCode::TimesOnly;
    }
}

/// Returns the number under which the content keeps what the screens list for a stage, or 0 if there is nothing.
constexpr int ListCode(StageKind kind) {
    switch (kind) {
        case StageKind::Tank: return 5;
        case StageKind::FirstDive: return 7;
        case StageKind::SecondDive: return 6;
        default: return 0;
    }
}

/// Selects one of the content's stored tanks or dive sites for stages of one kind.
using StageSlotKey = std::uint8_t;
/// There is one stage of each kind, and it plays the first slot.
inline constexpr StageSlotKey PlayedSlotKey = 0;

}
