#include "world/hosts/furnishing/EnvironmentSettings.h"
#include "engine/assets/Shader.h"
#include "world/ShaderGlobals.h"

namespace game {

using namespace engine;

EnvironmentSettings EnvironmentSettings::Lerp(const EnvironmentSettings& from, const EnvironmentSettings& to, float t) {
    if (t <= 0) return from;
    if (t >= 1) return to;
    auto blend = [&](auto field) { return from.*field + (to.*field - from.*field) * t; };
    return {
        .clearDistance = blend(&EnvironmentSettings::clearDistance),
        .fogDistance = blend(&EnvironmentSettings::fogDistance),
        .absorption = blend(&EnvironmentSettings::absorption),
        .firstColour = blend(&EnvironmentSettings::firstColour),
        .secondColour = blend(&EnvironmentSettings::secondColour),
        .waterShaderValue = blend(&EnvironmentSettings::waterShaderValue),
        .surfaceBlendNear = blend(&EnvironmentSettings::surfaceBlendNear),
        .surfaceBlendFar = blend(&EnvironmentSettings::surfaceBlendFar),
        .surfaceEffectDepth = blend(&EnvironmentSettings::surfaceEffectDepth),
        .surfaceEffectStrength = blend(&EnvironmentSettings::surfaceEffectStrength),
        .surfaceEffectValue = blend(&EnvironmentSettings::surfaceEffectValue),
    };
}

void EnvironmentSettings::PushToShaders(const EnvironmentSettings& settings) {
    Shader::SetGlobalFloat(ShaderGlobals::ClearDistance, settings.clearDistance);
    Shader::SetGlobalFloat(ShaderGlobals::FogDistance, settings.fogDistance);
    Shader::SetGlobalVector(ShaderGlobals::WaterAbsorption, Vector4(settings.absorption));
    Shader::SetGlobalColor(ShaderGlobals::UpperWaterColour, settings.firstColour);
    Shader::SetGlobalColor(ShaderGlobals::LowerWaterColour, settings.secondColour);
    Shader::SetGlobalFloat(ShaderGlobals::ShaftStrength, settings.waterShaderValue);
}

}
