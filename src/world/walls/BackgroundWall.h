#pragma once
#include "engine/assets/loading/AssetHandle.h"
#include "world/dressing/StrewnPart.h"
#include "world/walls/BackgroundWallSettings.h"

namespace game {

class AppearanceEntry;
class IBackgroundWallOwner;
class WallModel;
class WallRelief;

/// A modelled wall in front of a tank's back glass. It is built once its settings have arrived.
class BackgroundWall : public StrewnPart {
public:
    /// Calls `ready` once, when the wall is built or its loading has failed, unless the wall or the host is destroyed first.
    /// Throws `NullReferenceError` without a model and `CastError` for a host that is no box of water, and then creates nothing.
    static Ref<BackgroundWall> Create(SceneHost& host, Ref<WallModel> entry, int seed, const DressingSource& records,
                                      ScenePartReadyHandler ready);
    /// For `Create`.
    BackgroundWall(SceneHost& host, Ref<WallModel> entry, int seed);
    ~BackgroundWall() override;

    const Ref<WallModel>& Entry() const { return entry_; }
    /// The same seed gives the same wall.
    int Seed() const { return seed_; }
    /// May be empty. The wall doesn't keep it alive.
    Ref<IBackgroundWallOwner> Owner() const;
    void SetOwner(const Ref<IBackgroundWallOwner>& owner);

    /// Builds the wall again for its model and its host's volume. Does nothing until its settings have arrived.
    void Rebuild();
    /// The z of the relief at the point's x and y; beside the wall, that of the nearest edge. Throws `NullReferenceError` while unbuilt.
    float DepthAt(const engine::Vector3& point) const;

    /// Casts one ray from the front for each anchor that the area has room for, 100 at most. `mirrored` exchanges left and right.
    void ScatterInEllipse(const SeedingRequest& request, const SeedingArea& area, SeededRandom& random, bool mirrored);
    void ClearScatterMeshes() override;

    // Coatings. They show while the wall is built and has an owner.
    /// Shows the owner's coating together with what grows on the wall.
    void ApplyOwnerAppearance();
    /// Sets what grows on the wall, the stronger growth first, each with the share that it covers. The material has room for two
    /// coatings, so the second growth shows only while the owner's coating covers nothing.
    void SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second, float secondAmount);

    // Highlights, as those of a placed item.
    void ShowMark(const engine::Vector3& point, float radius, float intensity);
    void ShowBlocked();
    void HideMark();

    void Release() override;

private:
    void OnSettingsLoaded(const engine::AssetHandle<BackgroundWallSettings>& load);
    void BuildMesh(SceneHost& host);
    void ApplySettings();
    void BuildCellColliders();
    /// Destroys what `Rebuild` has made. The settings and the anchors stay.
    void ReleaseRelief();
    void ScatterAlongRay(const engine::Ray& ray, const DressingStroke& stroke, std::vector<DressingAnchor>& anchors) override;

    WeakRef<IBackgroundWallOwner> owner_;
    const int seed_;
    const Ref<WallModel> entry_;
    engine::AssetHandle<BackgroundWallSettings> load_;
    Ref<BackgroundWallSettings> settings_;
    std::unique_ptr<WallRelief> relief_;

    struct Growth {
        Ref<AppearanceEntry> coating;
        float amount = 0;
    };
    std::array<Growth, 2> growth_;
};

}
