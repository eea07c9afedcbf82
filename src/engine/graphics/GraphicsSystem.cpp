/*
 * Stands between a world's drawing and the shared device. Draws, clears and target copies reach
 * the device only while IsDrawing holds, so a world that doesn't draw opens no context through
 * them. They pass on a copy of the state in which the screen texture replaces an empty target, and
 * the state itself keeps its empty target.
 */
#include "engine/graphics/GraphicsSystem.h"
#include "engine/graphics/GraphicsDevice.h"

namespace engine {

GraphicsSystem::GraphicsSystem() : world_(World::Current()), screen_(New<RenderTexture>(1280, 720, 24)) { screen_->name = "Screen"; }

GraphicsSystem::~GraphicsSystem() = default;

bool GraphicsSystem::IsDrawing() const { return world_.drawMode != DrawMode::Off && !state.muted; }

RenderTexture& GraphicsSystem::TargetTexture() const {
    auto& target = state.target;
    return target.color ? *target.color : target.depth ? *target.depth : *screen_;
}

DrawState GraphicsSystem::DeviceState() const {
    auto resolved = state;
    // Applies only if both are empty. A target with just a depth texture must not gain the screen
    // as its colour.
    if (!resolved.target.color && !resolved.target.depth) resolved.target.color = screen_;
    return resolved;
}

void GraphicsSystem::Draw(std::span<const DrawCall> calls) {
    if (IsDrawing() && !calls.empty()) GraphicsDevice::Get().Draw(DeviceState(), globals, calls);
}

void GraphicsSystem::DrawDepth(std::span<const DrawCall> calls) {
    if (IsDrawing() && !calls.empty()) GraphicsDevice::Get().Draw(DeviceState(), globals, calls, DrawOutput::Depth);
}

void GraphicsSystem::Clear(std::optional<Color> color, std::optional<float> depth) {
    if (IsDrawing() && (color || depth)) GraphicsDevice::Get().Clear(DeviceState(), color, depth);
}

void GraphicsSystem::CopyTarget(RenderTexture* color, RenderTexture* depth) {
    if (IsDrawing()) GraphicsDevice::Get().CopyTarget(DeviceState(), color, depth);
}

void GraphicsSystem::ResizeScreen(int width, int height) {
    // Starts from the present descriptor, so that everything but the size is kept.
    auto descriptor = screen_->Descriptor();
    descriptor.width = width;
    descriptor.height = height;
    screen_->SetDescriptor(descriptor);
}

void GraphicsSystem::OnFrameEnd() {
    temporaries.EndFrame();
    // Asks IsOpen first, because Get would open a context just to free nothing.
    if (GraphicsDevice::IsOpen()) GraphicsDevice::Get().FreeReleased();
}

}
