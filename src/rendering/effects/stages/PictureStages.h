#pragma once
#include "rendering/effects/stages/EffectFrame.h"

/// The stages that remember nothing between frames. Each does nothing unless the settings ask for it.
namespace game::PictureStages {

/// Brings a supersampled source to the camera's size.
void ResolveSupersampling(EffectFrame& frame);
void Pixelate(EffectFrame& frame);
/// Draws the soft outline into the source, if this is its time.
void DrawOutline(const EffectFrame& frame, OutlineTiming now);
/// Always runs: draws the source, with all that the other stages have prepared, into the destination.
void Composite(EffectFrame& frame, const EffectFrame::Target& destination);

}
