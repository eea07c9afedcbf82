#pragma once
#include "rendering/stock/RenderStock.h"

namespace game::FreeSwimmerStock {

inline constexpr const char* SandTiger = "SandTiger";
inline constexpr const char* PygmySandTiger = "PygmySandTiger";
inline constexpr const char* DriftingSandTiger = "DriftingSandTiger";
inline constexpr const char* SeabedSandTiger = "SeabedSandTiger";
inline constexpr const char* WavingSandTiger = "WavingSandTiger";

/// Adds the `CreatureWorld` with five kinds of one free swimmer. Needs `RenderStock`. Calling it again does nothing.
void AddToScene(RenderQuality quality = RenderQuality::Full);

}
