#include "world/surface/RippleSimulation.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

namespace {

constexpr float Damping = 0.1f;
constexpr float Stiffness = 1;
constexpr float ImpulsePerStrength = 0.1f;
constexpr float MaxImpulse = 2;
constexpr std::size_t MaxImpulseNumbers = 96;   // as in the shader

int WholeGroups(int cells, int groupSize) { return std::max(cells / groupSize, 1) * groupSize; }

Ref<RenderTexture> CreateField(int width, int height) {
    auto field = New<RenderTexture>(
        RenderTextureDescriptor{.width = width, .height = height, .format = RenderTextureFormat::RFloat, .enableRandomWrite = true});
    field->wrapMode = TextureWrapMode::Clamp;
    field->Create();
    return field;
}

}

RippleSimulation::RippleSimulation(int cellsX, int cellsZ)
    : program_(New<ComputeShader>(Shader::Find(Shaders::Ripples))),
      init_(FindKernel("Init")),
      impulse_(FindKernel("Impulse")),
      step_(FindKernel("Step")),
      resolve_(FindKernel("Resolve")) {
    for (auto field : {&firstState_, &secondState_, &output_})
        *field = CreateField(WholeGroups(cellsX, init_.groupSize.x), WholeGroups(cellsZ, init_.groupSize.y));

    for (auto& kernel : {init_, impulse_, step_, resolve_}) {
        program_->SetTexture(kernel.index, ShaderProperties::RippleFirstState, firstState_);
        program_->SetTexture(kernel.index, ShaderProperties::RippleSecondState, secondState_);
        program_->SetTexture(kernel.index, ShaderProperties::RippleSlotOut, output_);
    }
    program_->SetFloat(ShaderProperties::RippleFirstConstant, Damping);
    program_->SetFloat(ShaderProperties::RippleSecondConstant, Stiffness);
    Dispatch(init_);
}

RippleSimulation::Kernel RippleSimulation::FindKernel(std::string_view name) const {
    auto index = program_->FindKernel(name);
    return {index, program_->GetKernelThreadGroupSizes(index)};
}

void RippleSimulation::Dispatch(const Kernel& kernel) {
    program_->Dispatch(kernel.index, secondState_->Width() / kernel.groupSize.x, secondState_->Height() / kernel.groupSize.y, 1);
}

void RippleSimulation::Step(float deltaTime) {
    ApplyImpulses();
    program_->SetFloat(ShaderProperties::RippleDeltaTime, deltaTime);
    Dispatch(step_);
    Dispatch(resolve_);
}

void RippleSimulation::Disturb(const Vector2& place, float strength) {
    auto impulse = Mathf::Clamp(strength * ImpulsePerStrength, -MaxImpulse, MaxImpulse);
    if (impulse == 0) return;   // it would end the list
    impulses_.insert(impulses_.end(), {place.x, place.y, impulse});
    if (impulses_.size() == MaxImpulseNumbers) ApplyImpulses();
}

void RippleSimulation::ApplyImpulses() {
    if (impulses_.empty()) return;
    program_->SetFloats(ShaderProperties::RippleImpulseData, impulses_);
    Dispatch(impulse_);
    impulses_.clear();
}

void RippleSimulation::Release() {
    for (auto& field : {firstState_, secondState_, output_}) Object::Destroy(field);
    Object::Destroy(program_);
}

}
