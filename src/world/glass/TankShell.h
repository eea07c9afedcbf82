#pragma once
#include "engine/view/Camera.h"
#include "world/WallSide.h"
#include "world/glass/ShellPiece.h"

namespace game {

class AppearanceEntry;
class SceneHost;
class WallBackgroundDefinition;
class WallPictureLoad;

/// The glass box around a tank's water: five outer panes, four wall panels that face inwards, and twenty strips for the glass's edges.
/// A wall panel is a mirror until it gets a background. The pieces are children of the host, and go with it.
class TankShell : public virtual Shared {
public:
    /// Throws `ArgumentError` for a host without a volume.
    explicit TankShell(SceneHost& host);
    ~TankShell() override;

    /// The glass that a tank of this size needs; at least 0.4.
    static float GlassThicknessForSize(const engine::Vector3& size);
    /// Returns 0.5 without a host or a volume.
    static float GlassThicknessFor(const SceneHost* host);

    /// Hides the panes that face the camera, and the wall panels that it sees from outside.
    void UpdateVisibility();
    void SetVisible(bool visible);
    void SetCamera(engine::Camera& camera) { camera_ = &camera; }
    void SetStyle(bool night);
    /// Sets the surroundings that the panes reflect. An empty texture means those of the day.
    void SetGlassTexture(const Ref<engine::Texture>& texture);
    /// Destroys materials, meshes and side copies, and releases the pictures. The shell is of no use afterwards.
    void Dispose();

    const ShellPiece& GetOuterPane(WallSide side) const { return outerPanes_.at(std::size_t(side)); }
    const ShellPiece& GetWallPanel(WallSide side) const { return walls_.at(std::size_t(side)).panel; }
    float GetWallAspect(WallSide side) const { return GetWallPanel(side).aspect; }
    bool HasBackground(WallSide side) const { return GetWallPanel(side).isBacked; }

    /// A stock picture shows once it has loaded; if that fails, the wall stays as it is. All walls with a picture show the same one.
    void SetBackground(const WallBackgroundDefinition& definition, WallSide side);
    /// Makes the wall a mirror again, and drops a picture that is still loading.
    void ClearBackground(WallSide side);
    /// Gives the four vertices of a wall panel's mesh a vertical gradient.
    static void SetGradientColours(engine::Mesh& mesh, const engine::Color& top, const engine::Color& bottom);

    /// Lets up to two coatings grow on the walls that have no background. A first weight up to 0.001 clears them.
    void ApplyCoatings(const Ref<AppearanceEntry>& first, float firstWeight, const Ref<AppearanceEntry>& second, float secondWeight);
    void ClearCoatings();

    // The side copies continue a background to the left and to the right, for the water's surface to mirror.
    /// Creates the copies at first use.
    void CopyPanelToSideCopies(const ShellPiece& panel);
    /// Shows a relief wall in them. Does nothing while there are none.
    void SetSideCopyContent(const Ref<engine::Mesh>& mesh, const Ref<engine::Material>& material);

private:
    struct Wall {
        ShellPiece panel;
        Ref<engine::Material> mirrorMaterial;   ///< empty while the wall has a background
        Ref<WallPictureLoad> loadingPicture;
        Ref<WallPictureLoad> shownPicture;
    };

    Wall& WallAt(WallSide side) { return walls_.at(std::size_t(side)); }
    void BuildPieces();
    template <class Visit> void ForEachPiece(Visit visit);

    void MakeWallReflective(Wall& wall);
    void RemoveReflection(Wall& wall);
    /// Whether the water colours a picture, as it does with all that stands in the tank.
    enum class WaterTint : bool { No, Yes };
    void ApplyImageBackground(const Ref<engine::Texture>& texture, const std::array<engine::Vector2, 4>& uvs, WallSide side,
                              WaterTint tint);
    void LoadImageBackground(const WallBackgroundDefinition& definition, WallSide side);
    /// Shows the material on the wall panel, and darkens the pane behind it.
    void BackWall(WallSide side, const Ref<engine::Material>& material);
    /// Releases the shared material's texture once no wall shows it.
    void DropUnusedPicture();
    void ShowInSideCopies(const Ref<engine::Mesh>& mesh, const Ref<engine::Material>& material);
    void DestroySideCopies();

    SceneHost& host_;
    Ref<engine::Camera> camera_;
    std::vector<ShellPiece> outerPanes_;   ///< by side, then the bottom
    std::array<Wall, 4> walls_;
    std::vector<ShellPiece> edgeStrips_;
    std::vector<Ref<engine::GameObject>> sideCopies_;

    Ref<engine::Material> glassMaterial_;
    std::vector<Ref<engine::Material>> edgeMaterials_;   ///< of a strip's front, then of its back
    Ref<engine::Material> backedMaterial_;
    Ref<engine::Material> gradientMaterial_;
    Ref<engine::Material> imageMaterial_;
    Ref<engine::Material> coatingOverlayMaterial_;

    bool coatingOn_ = false;
    bool isVisible_ = true;
};

}
