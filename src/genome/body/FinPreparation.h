#pragma once
#include "genome/anatomy/FishPart.h"
#include "genome/body/BodySurface.h"
#include "rendering/BodyDetail.h"

namespace game {

/// Sets the `layout` of a soft fin: ties it to the surface's design, and decides how finely it is meshed for a fish of that size.
/// `detail` is the render profile's first row.
void PrepareFin(FishPart& fin, const BodySurface& surface, const BodyDetail& detail, float size);

}
