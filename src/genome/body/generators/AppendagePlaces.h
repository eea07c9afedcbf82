#pragma once
#include "genome/FishDesign.h"
#include "genome/body/BodySurface.h"
#include "genome/body/ShapeUtil.h"

namespace game {

// Where an appendage lies on the body and on the skin. None of this needs a mesh.

/// Returns where its bones sit, with y pointing up: as many as `Appendage::GetAttachmentCount` says, a mirrored one second.
std::vector<engine::Vector3> GetAttachmentPoints(const Appendage& appendage, const BodySurface& surface);
/// Returns the shift that lays a flat appendage beside the unrolled body, in the skin's texture space. Zero for other kinds.
engine::Vector2 GetThumbnailOffset(const Appendage& appendage, const FishDesign& design);
/// Returns the rectangle that its widest cross-section would cover around the root, in the side view.
engine::Rect GetBaseRect(const Appendage& appendage);
/// Returns the lowest and the highest crossing of the side outline, if any. Behind the body, returns the values at its end.
std::optional<HeightRange> BodyHeightRangeAt(const FishDesign& design, float x);

}
