#pragma once
#include "engine/assets/ShaderValues.h"
#include "engine/math/Shapes.h"
#include "engine/scene/LayerMask.h"
#include <deque>

namespace engine {

class Light;
class ReflectionProbe;
class Renderer;
class ViewSystem;

/// Chooses the light and the probe of each renderer in one render. Renderers with the same pair share their shader values.
class Lighting {
public:
    /// Reads the system's lights and probes as they are now.
    void Collect(const ViewSystem& view);
    /// The result is valid until `Release`.
    const ShaderValues& ValuesFor(const Renderer& renderer, const Bounds& bounds);
    /// Sets the strongest light of any layer and no probe: the lighting of draws that have no renderer.
    void SetDefaults(ShaderValues& values) const;
    /// Releases the probes' textures but keeps the allocated memory.
    void Release();

private:
    struct ProbeBox {
        const ReflectionProbe* probe;
        Bounds box;
    };
    struct Pair {
        const Light* light = nullptr;
        const ReflectionProbe* probe = nullptr;
        ShaderValues values;
    };

    const Light* StrongestLight(LayerMask layers) const;
    const ReflectionProbe* ProbeFor(const Renderer& renderer, const Bounds& bounds) const;

    std::vector<const Light*> lights_;
    std::vector<ProbeBox> probes_;
    std::deque<Pair> pairs_;   ///< a deque never moves its elements
    std::size_t pairsInUse_ = 0;
};

}
