#pragma once
#include "rendering/ColorRemapPalette.h"
#include <optional>

namespace game {

/// A creature's variant, with the recolouring that goes along from one variant to the next.
/// While the active render profile has no variation, it is 0 and can't be stepped.
class ProfileStepValue {
public:
    explicit ProfileStepValue(std::int32_t value, std::optional<ColorRemapPalette> palette = {}) : value_(Gate(value)), palette_(palette) {}
    bool operator==(const ProfileStepValue&) const = default;

    static bool IsEnabled();
    static std::int32_t Gate(std::int32_t value) { return IsEnabled() ? value : 0; }

    std::int32_t GetValue() const { return value_; }
    const std::optional<ColorRemapPalette>& GetPalette() const { return palette_; }
    void SetPalette(std::optional<ColorRemapPalette> palette) { palette_ = palette; }

    /// `Next` and `Previous` wrap around at the ends of the integers, and drop the palette there.
    std::optional<ProfileStepValue> Next() const;
    std::optional<ProfileStepValue> Previous() const;

private:
    std::int32_t value_;
    std::optional<ColorRemapPalette> palette_;
};

}
