#pragma once
#include "engine/scene/World.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/text/Fonts.h"

namespace engine {

class Canvas;
class Material;
class RenderTexture;

/// A world's user interface. In each frame it
/// 1. fits the canvases to the screen,
/// 2. turns the input into calls to handlers, before the components' `Update`,
/// 3. arranges what has changed and builds the meshes, after their `LateUpdate`,
/// 4. blurs the screen once for the glass and draws the canvases, after the cameras, if the frame is drawn.
class InterfaceSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Interface;
    static InterfaceSystem& Current() { return World::Current().GetSystem<InterfaceSystem>(); }

    EventSystem events;

    InterfaceSystem();
    ~InterfaceSystem() override;

    /// Loaded at the first use.
    Fonts& GetFonts();

    /// The running canvases, the lowest first. Each adds and removes itself.
    const std::vector<Canvas*>& Canvases() const { return canvases_; }
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    /// Returns the topmost object at the point that takes the pointer, or null.
    GameObject* FindObjectAt(const Vector2& screenPoint) const;

    void OnFrameBegin() override;
    void OnBeforeUpdate() override;
    void OnAfterLateUpdate() override;
    void OnRender() override;

private:
    void RefreshCanvases();
    /// Draws the screen, as the cameras have left it, small and blurred, if a canvas shows glass.
    void BlurScreen();

    std::vector<Canvas*> canvases_;
    std::unique_ptr<Fonts> fonts_;
    std::uint32_t atlasVersion_ = 0;
    Ref<Material> blurMaterial_;
    Ref<RenderTexture> blurredScreen_;
};

}
