#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/RenderTexture.h"
#include "engine/graphics/Graphics.h"
#include <optional>

namespace engine {
class GameObject;
}

namespace game {

class ImageFilter;

/// Something that can be set on a filter, with a value. Flags, counts and modes are numbers too.
struct FilterSetting {
    engine::PropertyId id;
    engine::Vector4 value;
    bool isTexture = false;
    std::string_view resource = {};   ///< in an `example`, the name of the texture in `Resources`

    FilterSetting(const char* name, float x = 0, float y = 0, float z = 0, float w = 0) : id(name), value(x, y, z, w) {}
    static FilterSetting Texture(const char* name, std::string_view resource = {}) {
        FilterSetting setting(name);
        setting.isTexture = true;
        setting.resource = resource;
        return setting;
    }
};

/// Multiplies settings that are percentages.
inline constexpr float Percent = 0.01f;

/// One render step of a filter: what is set on it, and the values that its shader gets.
class FilterStep {
public:
    engine::ShaderValues& settings;
    engine::Material& material;
    const float width;   ///< of the source, in pixels
    const float height;
    int pass = engine::Graphics::AllPasses;
    bool copiesSource = false;   ///< the destination gets the source unchanged, and the shader isn't used
    std::string problem;         ///< why the filter can't work with its settings: the source is copied, and this is logged once

    FilterStep(engine::ShaderValues& settings, engine::Material& material, const engine::Texture& source)
        : settings(settings), material(material), width(float(source.Width())), height(float(source.Height())) {}

    float operator[](engine::PropertyId setting) const { return settings.GetFloat(setting); }
    engine::Vector4 Vector(engine::PropertyId setting) const { return settings.GetVector(setting); }
    /// The count that the settings `preset` and `customCount` choose. A preset is the count itself, except the one that means the other.
    float Count(int customPreset) const { return (*this)["preset"] == float(customPreset) ? (*this)["customCount"] : (*this)["preset"]; }
    /// Sends a setting under its own name.
    void Send(engine::PropertyId setting) {
        Send(setting, Vector(setting));
        material.SetTexture(setting, settings.GetTexture(setting));
    }
    void Send(engine::PropertyId uniform, float value) { material.SetFloat(uniform, value); }
    void Send(engine::PropertyId uniform, const engine::Vector4& value) { material.SetVector(uniform, value); }
};

/// What differs between image filters: a row of one of the tables that `ImageFilters` lists.
///
///     {.name = "TintFilter", .settings = {{"colour", 1, 0.5f, 0.2f, 1}, {"strength", 0.35f}}, .needs = {"strength"}},
struct ImageFilterKind {
    std::string_view name;
    std::vector<FilterSetting> settings;   ///< with their defaults
    /// Settings that show what the filter does, if it does nothing by default.
    std::vector<FilterSetting> example = {};
    std::string_view shader = {};   ///< if empty, `filters/` and the name without its "Filter"
    /// The source is copied unless each of these settings is a number above 0 or a texture.
    std::vector<engine::PropertyId> needs = {};
    /// The setting whose number is the pass: a mode, or a flag. Without one, all passes are drawn.
    std::optional<engine::PropertyId> pass = {};
    /// Whether each pass is followed by the same for linear colours. Only one of the two is drawn.
    bool hasLinearPasses = false;
    /// Sends the shader its values, and may choose another pass. Without it, the shader gets every setting under its own name.
    void (*write)(FilterStep& step) = nullptr;
    /// What an `AnimatedFilter` does to its settings in each frame.
    void (*animate)(engine::ShaderValues& settings, float seconds) = nullptr;
    /// Adds a component of another class than `ImageFilter`, such as `AddFilter<SeparableBlurFilter>`.
    Ref<ImageFilter> (*add)(engine::GameObject& object, const ImageFilterKind& kind) = nullptr;
};

}
