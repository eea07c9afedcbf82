/*
 * Keeps the running canvases in drawing order and takes them through each frame: fitting, pointer
 * events, refreshing and drawing. The list is sorted after `LateUpdate`, and drawing and hit tests
 * both rely on that order, from opposite ends. Refreshing only changes data that the canvases
 * hold, and rendering commits it to their meshes, so a frame that isn't drawn leaves its changes
 * waiting for the next one that is.
 */
#include "engine/ui/InterfaceSystem.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/view/Camera.h"
#include "engine/view/ViewSystem.h"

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
    // The stable sort leaves canvases of equal order in their present sequence.
    if (!std::ranges::is_sorted(canvases_, {}, &Canvas::order)) std::ranges::stable_sort(canvases_, {}, &Canvas::order);
    RefreshCanvases();
    if (!fonts_) return;
    // Glyphs that were found before the atlas was emptied have other places now. It doubles its size until all texts fit.
    constexpr int MaxRounds = 4;
    // The version is noted before the refresh. If filling the texts empties the atlas again, the
    // numbers differ once more and another round follows; after the last round a remaining
    // difference is dealt with in the next frame.
    for (int round = 0; round < MaxRounds && atlasVersion_ != fonts_->AtlasVersion(); ++round) {
        atlasVersion_ = fonts_->AtlasVersion();
        for (auto canvas : canvases_) canvas->MarkTextsChanged();
        RefreshCanvases();
    }
}

void InterfaceSystem::RefreshCanvases() {
    for (auto canvas : canvases_) Debug::Contain(typeid(*canvas), [&] { canvas->Refresh(); });
}

/// Whether a camera has painted over what the canvases drew in the previous frame.
static bool IsScreenRepainted() {
    auto view = World::Current().FindSystem<ViewSystem>();
    return view && std::ranges::any_of(view->cameras, [](auto camera) { return IsRunning(*camera) && camera->Target() == RenderTarget(); });
}

void InterfaceSystem::OnRender() {
    if (!World::Current().DrawsThisFrame() || canvases_.empty()) return;
    auto& graphics = GraphicsSystem::Current();
    auto saved = graphics.state;
    graphics.state = {};
    if (!IsScreenRepainted()) graphics.Clear(Color::black, {});
    // Committing comes before the blur because it updates `ShowsGlass`. The blur comes before the
    // first canvas is drawn, so the glass shows the screen without this frame's interface.
    for (auto canvas : canvases_) Debug::Contain(typeid(*canvas), [&] { canvas->mesh_.Commit(); });
    Debug::Contain(typeid(*this), [this] { BlurScreen(); });

    auto& screen = *graphics.ScreenTexture();
    graphics.state = {.projection = Matrix4x4::Ortho(0, float(screen.Width()), 0, float(screen.Height()), -1, 1)};
    for (auto canvas : canvases_)
        Debug::Contain(typeid(*canvas), [&] { canvas->mesh_.Draw(fonts_ ? fonts_->Atlas() : nullptr, blurredScreen_); });
    graphics.state = saved;
}

void InterfaceSystem::BlurScreen() {
    if (std::ranges::none_of(canvases_, [](auto canvas) { return canvas->mesh_.ShowsGlass(); })) return;
    constexpr int Shrinking = 8;
    enum Pass { Shrink, Horizontal, Vertical };
    auto& screen = GraphicsSystem::Current().ScreenTexture();
    // A screen of 1920 x 1080 gives 240 x 135. The lower limit of 1 keeps a screen of under 8
    // pixels from giving an empty texture.
    RenderTextureDescriptor small{.width = std::max(screen->Width() / Shrinking, 1), .height = std::max(screen->Height() / Shrinking, 1)};
    if (!blurredScreen_) {
        blurMaterial_ = New<Material>(Shader::Find("interface/Blur"));
        blurredScreen_ = New<RenderTexture>(small);
        blurredScreen_->wrapMode = TextureWrapMode::Clamp;
    }
    if (blurredScreen_->Descriptor() != small) blurredScreen_->SetDescriptor(small);
    auto other = RenderTexture::GetTemporary(small);
    // Each pass reads one texture and writes another, so the second one goes through `other` and
    // the third ends in `blurredScreen_`, which the canvases read.
    Graphics::Blit(screen, blurredScreen_, blurMaterial_, Shrink);
    Graphics::Blit(blurredScreen_, other, blurMaterial_, Horizontal);
    Graphics::Blit(other, blurredScreen_, blurMaterial_, Vertical);
    RenderTexture::ReleaseTemporary(other);
}

}
