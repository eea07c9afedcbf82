#pragma once
#include "base/EnumName.h"
#include <cstdint>
#include <string>

namespace game {

/// Moods for `PresetLookupFilter` and `PresetStripLookupFilter`.
enum class LookupPreset : std::int32_t { None, Dawn, Lagoon, Faded, Moonlight };
/// A few colours that replace all others, for `PaletteLookupFilter`.
enum class PalettePreset : std::int32_t { None, PocketScreen, Arcade };

/// Under this name the preset's strip is found in `Resources`. None has no strip.
template <class Preset> std::string LookupResource(Preset preset) { return "filters/lookups/" + std::string(EnumName(preset)); }

}
