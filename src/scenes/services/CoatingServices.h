#pragma once
#include "modules/decorations/DecorationCoating.h"
#include "modules/ground/GroundCoating.h"
#include "modules/walls/WallCoating.h"
#include "scenes/services/SceneBehaviour.h"
#include <functional>

namespace game {

/// Shows a coating's strength on what it covers. The service of the coated record sets it, and should hold itself weakly in it.
using CoatingView = std::function<void(float strength)>;

class SceneWallCoating final : public StatelessBehaviour<WallCoatingModule> {
public:
    using StatelessBehaviour::StatelessBehaviour;

    void SetStrength(float strength) override {
        if (view) view(strength);
    }

    CoatingView view;
};

class SceneDecorationCoating final : public StatelessBehaviour<DecorationCoatingModule> {
public:
    using StatelessBehaviour::StatelessBehaviour;

    void SetShare(float share) override {
        if (view) view(share);
    }

    CoatingView view;
};

/// Where a ground's coating lies is part of the ground's state.
using SceneGroundCoating = StatelessBehaviour<GroundCoatingModule>;

}
