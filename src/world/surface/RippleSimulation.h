#pragma once
#include "engine/graphics/ComputeShader.h"

namespace game {

/// A field of damped waves on the graphics device.
class RippleSimulation {
public:
    /// The field has about that many cells: whole groups of threads, and at least one.
    RippleSimulation(int cellsX, int cellsZ);
    RippleSimulation(const RippleSimulation&) = delete;
    RippleSimulation& operator=(const RippleSimulation&) = delete;

    /// The heights, in red.
    const Ref<engine::RenderTexture>& GetOutput() const { return output_; }

    /// A longer step counts as one of this length, or the waves would blow up.
    static constexpr float MaxStep = 0.05f;
    void Step(float deltaTime);
    /// `place` runs from -1 to 1 across the field. A negative strength pushes the water down. It moves with the next step.
    void Disturb(const engine::Vector2& place, float strength);
    /// Destroys the textures and the program. The simulation is of no use afterwards.
    void Release();

private:
    struct Kernel {
        int index = 0;
        engine::ComputeShader::GroupSize groupSize;
    };

    Kernel FindKernel(std::string_view name) const;
    void Dispatch(const Kernel& kernel);
    /// Gives the speeds all disturbances since the last call.
    void ApplyImpulses();

    const Ref<engine::ComputeShader> program_;
    const Kernel init_;
    const Kernel impulse_;
    const Kernel step_;
    const Kernel resolve_;
    Ref<engine::RenderTexture> firstState_;    ///< heights
    Ref<engine::RenderTexture> secondState_;   ///< speeds
    Ref<engine::RenderTexture> output_;
    std::vector<float> impulses_;   ///< three numbers each: a place and a strength
};

}
