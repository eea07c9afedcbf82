#pragma once
#include <cstdint>

namespace game {

/// What a task is for. Several tasks may be of one kind.
enum class TaskKind : std::uint8_t { Idle, School, Avoid, BackOff, Graze, Chase, Flee, Cling, Rest, Visit, Feed, Startle };

inline constexpr int TaskKindCount = int(TaskKind::Startle) + 1;

}
