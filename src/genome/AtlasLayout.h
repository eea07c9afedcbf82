#pragma once

namespace game {

class FishDesign;

/// Gives every textured piece of the design a region of one square atlas, in proportion to its size, and sets `slotCount`.
/// The design's curves must be built.
void LayoutAtlas(FishDesign& design);

}
