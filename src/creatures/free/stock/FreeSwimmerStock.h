#pragma once
#include "rendering/stock/RenderStock.h"

namespace game::FreeSwimmerStock {

inline constexpr const char* Catshark = "Catshark";
inline constexpr const char* PygmyCatshark = "PygmyCatshark";
inline constexpr const char* DriftingCatshark = "DriftingCatshark";
inline constexpr const char* SeabedCatshark = "SeabedCatshark";
inline constexpr const char* WavingCatshark = "WavingCatshark";

/// Adds the `CreatureWorld` with five kinds of one free swimmer. Needs `RenderStock`. Calling it again does nothing.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
