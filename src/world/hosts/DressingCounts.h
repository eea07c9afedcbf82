#pragma once
#include "base/Map.h"
#include "base/Ref.h"

namespace game {

class SceneHost;
class SurfaceScatterSettings;

/// The painted dressing of a whole scene: of its items, its ground and its relief wall.
namespace DressingCounts {

/// Whether any of them has anchors.
bool HasPlacedContent(const SceneHost& host);
/// Returns how many pieces of each dressing are shown. A dressing without pieces has no entry.
Map<Ref<SurfaceScatterSettings>, int> GetContentCounts(const SceneHost& host);

}

}
