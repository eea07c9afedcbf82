#pragma once
#include "engine/scene/GameObject.h"
#include "rendering/filters/ImageFilterKind.h"

namespace game {

/// Draws each image of the camera on the same object through a shader of its own. Several filters work in component order.
///
///     auto tint = ImageFilters::AddTo(camera->GetGameObject(), "TintFilter");
///     tint->Set("strength", 0.5f);
///
/// The material lives while the component is enabled. Without its shader, a filter copies the image and logs one warning.
class ImageFilter : public engine::Component {
public:
    /// The kind must outlive the filter, as those in `ImageFilters` do.
    explicit ImageFilter(const ImageFilterKind& kind);

    const ImageFilterKind& Kind() const { return kind_; }
    virtual std::string ShaderName() const;
    /// These two are made at first use, and empty while there is no shader of that name.
    const Ref<engine::Shader>& GetShader();
    const Ref<engine::Material>& GetMaterial();

    /// These throw `ArgumentError` for a setting that this kind of filter doesn't have.
    void Set(engine::PropertyId setting, float value);
    void Set(engine::PropertyId setting, const engine::Vector4& value);
    void Set(engine::PropertyId setting, const engine::Color& value);
    void Set(engine::PropertyId setting, const Ref<engine::Texture>& value);
    /// Sets the value, or the texture, that a row's `example` names.
    void Set(const FilterSetting& setting);
    const engine::ShaderValues& Settings() const { return settings_; }
    /// Gives every setting its default.
    void Reset();

    /// Filters any texture, also while the component is disabled.
    void Apply(const Ref<engine::Texture>& source, const Ref<engine::RenderTexture>& destination);

    /// Disables the component if its shader is missing. Has the camera keep its depth if the shader reads it.
    void Start() override;
    void OnDisable() override;
    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

protected:
    /// Draws with the values and the pass that the kind chose. Filters of several draws override it.
    virtual void Draw(FilterStep& step, const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination);

    engine::ShaderValues settings_;

private:
    bool HasWhatItNeeds() const;
    bool HasShader();
    void WriteValues(FilterStep& step) const;
    void WarnOnce(const std::string& reason);

    const ImageFilterKind& kind_;
    Ref<engine::Shader> shader_;
    Ref<engine::Material> material_;
    bool warned_ = false;
};

/// Adds a filter of the class T, as a row's `add`.
template <class T> Ref<ImageFilter> AddFilter(engine::GameObject& object, const ImageFilterKind& kind) {
    return object.AddComponent<T>(kind);
}

namespace ImageFilterUtil {

/// The part after the decimal point, counted up from the next lower integer: 0.75 for -0.25.
inline float Frac(float x) { return x - std::floor(x); }
/// Whether images hold linear colours.
bool IsLinear();

}

}
