#include "rendering/filters/ImageFilter.h"
#include "engine/assets/loading/Resources.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/system/QualitySettings.h"
#include "engine/view/Camera.h"
#include "engine/view/TemporaryTexture.h"
#include "engine/view/ViewUniforms.h"

namespace game {

using namespace engine;

bool ImageFilterUtil::IsLinear() { return QualitySettings::activeColorSpace == ColorSpace::Linear; }

ImageFilter::ImageFilter(const ImageFilterKind& kind) : kind_(kind) { Reset(); }

void ImageFilter::Reset() {
    for (auto& setting : kind_.settings) {
        settings_.SetVector(setting.id, setting.value);
        settings_.SetTexture(setting.id, nullptr);
    }
}

std::string ImageFilter::ShaderName() const {
    if (!kind_.shader.empty()) return std::string(kind_.shader);
    return "filters/" + std::string(kind_.name.substr(0, kind_.name.rfind("Filter")));
}

const Ref<Shader>& ImageFilter::GetShader() {
    if (!shader_) shader_ = Shader::Find(ShaderName());
    return shader_;
}

const Ref<Material>& ImageFilter::GetMaterial() {
    if (Alive(material_)) return material_;
    material_ = nullptr;
    if (!GetShader()) return material_;
    material_ = New<Material>(shader_);
    material_->hideFlags = HideFlags::HideAndDontSave;
    return material_;
}

static void RequireSetting(const ImageFilterKind& kind, const ShaderValues& settings, PropertyId id) {
    if (!settings.Find(id)) throw ArgumentError(std::string(kind.name) + " has no setting " + id.Name() + ".");
}

void ImageFilter::Set(PropertyId setting, float value) { Set(setting, Vector4(value, 0)); }

void ImageFilter::Set(PropertyId setting, const Vector4& value) {
    RequireSetting(kind_, settings_, setting);
    settings_.SetVector(setting, value);
}

void ImageFilter::Set(PropertyId setting, const Color& value) { Set(setting, Vector4(value.r, value.g, value.b, value.a)); }

void ImageFilter::Set(PropertyId setting, const Ref<Texture>& value) {
    RequireSetting(kind_, settings_, setting);
    settings_.SetTexture(setting, value);
}

void ImageFilter::Set(const FilterSetting& setting) {
    if (setting.isTexture) Set(setting.id, Resources::Load<Texture>(setting.resource));
    else Set(setting.id, setting.value);
}

void ImageFilter::WarnOnce(const std::string& reason) {
    if (!warned_) Debug::LogWarning(std::string(kind_.name) + " " + reason + ".");
    warned_ = true;
}

bool ImageFilter::HasShader() {
    if (GetShader() && shader_->IsSupported()) return true;
    WarnOnce("is off because its shader is missing: " + ShaderName());
    return false;
}

void ImageFilter::Start() {
    if (!HasShader()) return SetEnabled(false);
    auto camera = GetGameObject().GetComponent<Camera>();
    if (camera && shader_->Uses(ViewUniforms::SceneDepth)) camera->depthTextureMode = DepthTextureMode::Depth;
}

void ImageFilter::OnDisable() {
    if (Alive(material_)) Object::DestroyImmediate(material_);
    material_ = nullptr;
}

void ImageFilter::Apply(const Ref<Texture>& source, const Ref<RenderTexture>& destination) {
    if (auto rendered = As<RenderTexture>(source)) return OnRenderImage(rendered, destination);
    TemporaryTexture copy({.width = source->Width(), .height = source->Height()});
    Graphics::Blit(source, copy.Get());
    OnRenderImage(copy.Get(), destination);
}

bool ImageFilter::HasWhatItNeeds() const {
    return std::ranges::all_of(kind_.needs,
                               [this](PropertyId id) { return settings_.GetFloat(id) > 0 || Alive(settings_.GetTexture(id)); });
}

void ImageFilter::WriteValues(FilterStep& step) const {
    if (kind_.pass) step.pass = settings_.GetInt(*kind_.pass);
    else if (kind_.hasLinearPasses) step.pass = 0;
    if (kind_.write) kind_.write(step);
    else
        for (auto& setting : kind_.settings) step.Send(setting.id);
    if (kind_.hasLinearPasses && ImageFilterUtil::IsLinear()) ++step.pass;
}

void ImageFilter::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    if (!GraphicsSystem::Current().IsDrawing()) return;
    if (!HasWhatItNeeds() || !HasShader()) return Graphics::Blit(source, destination);
    FilterStep step(settings_, *GetMaterial(), *source);
    WriteValues(step);
    if (step.copiesSource) return Graphics::Blit(source, destination);
    if (step.pass != Graphics::AllPasses && !shader_->FindPass(step.pass)) step.problem = "has no mode " + std::to_string(step.pass);
    if (step.problem.empty()) return Draw(step, source, destination);
    WarnOnce(step.problem);
    Graphics::Blit(source, destination);
}

void ImageFilter::Draw(FilterStep& step, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    Graphics::Blit(source, destination, material_, step.pass);
}

}
