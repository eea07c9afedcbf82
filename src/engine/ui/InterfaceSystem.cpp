#include "engine/ui/InterfaceSystem.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/ui/canvas/Canvas.h"

namespace engine {

InterfaceSystem::InterfaceSystem() = default;
InterfaceSystem::~InterfaceSystem() = default;

Fonts& InterfaceSystem::GetFonts() {
    if (!fonts_) fonts_ = std::make_unique<Fonts>();
    return *fonts_;
}

void InterfaceSystem::Add(Canvas& canvas) { canvases_.push_back(&canvas); }
void InterfaceSystem::Remove(Canvas& canvas) { std::erase(canvases_, &canvas); }

GameObject* InterfaceSystem::FindObjectAt(const Vector2& screenPoint) const {
    for (auto canvas = canvases_.rbegin(); canvas != canvases_.rend(); ++canvas)
        if (auto object = (*canvas)->FindObjectAt(screenPoint)) return object;
    return nullptr;
}

void InterfaceSystem::OnFrameBegin() {
    for (auto canvas : canvases_) canvas->Fit();
}

void InterfaceSystem::OnBeforeUpdate() { events.Update(); }

void InterfaceSystem::OnAfterLateUpdate() {
    std::ranges::sort(canvases_, {}, &Canvas::order);
    for (auto canvas : canvases_) canvas->Refresh();
    if (!fonts_) return;
    // Glyphs that were found before the atlas was emptied have other places now. It doubles its size until all texts fit.
    constexpr int MaxRounds = 4;
    for (int round = 0; round < MaxRounds && atlasVersion_ != fonts_->AtlasVersion(); ++round) {
        atlasVersion_ = fonts_->AtlasVersion();
        for (auto canvas : canvases_) canvas->MarkGlyphsChanged();
        for (auto canvas : canvases_) canvas->Refresh();
    }
}

void InterfaceSystem::OnRender() {
    if (!World::Current().DrawsThisFrame() || canvases_.empty()) return;
    auto& graphics = GraphicsSystem::Current();
    auto saved = graphics.state;
    graphics.state = {};
    if (std::ranges::any_of(canvases_, &Canvas::ShowsGlass)) BlurScreen();
    auto& screen = *graphics.ScreenTexture();
    graphics.state = {.projection = Matrix4x4::Ortho(0, float(screen.Width()), 0, float(screen.Height()), -1, 1)};
    for (auto canvas : canvases_)
        Debug::Contain(typeid(*canvas), [&] { canvas->Draw(fonts_ ? fonts_->Atlas() : nullptr, blurredScreen_); });
    graphics.state = saved;
}

void InterfaceSystem::BlurScreen() {
    constexpr int Shrinking = 8;
    auto& screen = GraphicsSystem::Current().ScreenTexture();
    auto width = std::max(screen->Width() / Shrinking, 1), height = std::max(screen->Height() / Shrinking, 1);
    if (!blurMaterial_) blurMaterial_ = New<Material>(Shader::Find("interface/Blur"));
    if (!blurredScreen_) blurredScreen_ = New<RenderTexture>(width, height, 0);
    if (blurredScreen_->Width() != width || blurredScreen_->Height() != height)
        blurredScreen_->SetDescriptor({.width = width, .height = height});
    blurredScreen_->wrapMode = TextureWrapMode::Clamp;
    auto other = RenderTexture::GetTemporary(width, height);
    Graphics::Blit(screen, blurredScreen_, blurMaterial_, 0);
    Graphics::Blit(blurredScreen_, other, blurMaterial_, 1);
    Graphics::Blit(other, blurredScreen_, blurMaterial_, 2);
    RenderTexture::ReleaseTemporary(other);
}

}
