#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/LayerMask.h"

namespace game {

/// A debugging aid: names the colliders in the box that its object's position and scale describe.
class OverlapBoxProbe : public engine::Component {
public:
    bool showBox = false;
    engine::LayerMask layerMask = engine::LayerMask::All();

    /// Logs one line for each collider and returns their number.
    int LogOverlaps() const;
    void RunCheck() const { LogOverlaps(); }
    void ShowBox() { showBox = true; }

    void OnDrawGizmos() const;
};

}
