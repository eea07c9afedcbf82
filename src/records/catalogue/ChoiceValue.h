#pragma once
#include <cstdint>
#include <optional>

namespace game {

/// What stepping forward does at the last choice. The numbers are fixed.
enum class StepMode : std::uint8_t { Stop, Wrap = 3 };

/// One of the variants of a catalogue entry, and how many there are.
struct ChoiceValue {
    int index = 0;
    int count = 1;

    constexpr bool operator==(const ChoiceValue&) const = default;

    /// Returns nothing if there is no other choice to step to.
    constexpr std::optional<ChoiceValue> Next(StepMode mode) const {
        if (count < 2) return {};
        if (index < count - 1) return ChoiceValue{index + 1, count};
        if (mode == StepMode::Wrap) return ChoiceValue{0, count};
        return {};
    }
    /// Never wraps.
    constexpr std::optional<ChoiceValue> Previous() const {
        if (count < 2 || index <= 0) return {};
        return ChoiceValue{index - 1, count};
    }
};

}
