#pragma once
#include <cstdint>

namespace game {

/// Whether an item meets a condition.
enum class Verdict : std::uint8_t { Rejected, Accepted, Undecided };

}
