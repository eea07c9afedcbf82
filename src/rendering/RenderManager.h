#pragma once
#include "engine/assets/Sprite.h"
#include "engine/physics/PhysicMaterial.h"
#include "engine/view/Camera.h"
#include "engine/view/Light.h"
#include "rendering/GeneratedAssets.h"
#include "rendering/KeyedRefCache.h"
#include "rendering/RenderProfile.h"
#include "rendering/ShaderNames.h"
#include "rendering/baking/OffscreenRenderRig.h"
#include <mutex>
#include <unordered_set>

namespace game {

/// What everything that draws has in common: the profile, shared assets and keywords, the caches of generated assets, and a queue of
/// objects to destroy. There is one in the scene; `RenderStock::AddToScene` puts it there. Main thread only, but for `QueueDestroy`.
class RenderManager : public engine::Component {
public:
    /// Joins the parts of a cache key, and of the name of a bred fish or a model's variant.
    static constexpr char Marker = '&';

    // Set by `RenderStock`.
    Ref<RenderProfile> defaultProfile;   ///< stands in while none is active
    Ref<OffscreenRenderRig> textureRenderer;
    Ref<engine::Camera> thumbnailCamera;   ///< inactive between renders; its parent is the pivot that it turns around
    Ref<engine::Light> thumbnailLight;
    Ref<engine::Material> blitMaterial;      ///< recolours its source with a `ColorRemapPalette`
    Ref<engine::Material> drawMaterial;      ///< for `RenderTargetDraw`
    Ref<engine::Shader> replacementShader;   ///< draws the depth map from above
    Ref<engine::PhysicMaterial> defaultPhysicMaterial;

    // Set by the stock of the folders that own these things.
    Ref<engine::Material> skinTemplate;
    Ref<engine::Material> finTemplate;
    Ref<engine::Material> shadeProjectorMaterial;
    Ref<engine::Material> causticsProjectorMaterial;
    Ref<engine::Material> roomMaterialTemplate;
    Ref<engine::Material> roomExtraMaterial;
    Ref<engine::Material> outdoorsMaterial;
    Ref<engine::Texture> dayGlassTexture;
    Ref<engine::Texture> nightGlassTexture;
    Ref<engine::Object> defaultIconSource;   ///< with `defaultIconIndex`, the icon of an item that has none
    int defaultIconIndex = 0;
    Ref<engine::Sprite> defaultItemSprite;

    /// While on, breeding puts the two parents in the order of their names.
    bool breedingSwitch = true;

    // clang-format off
    engine::KeywordId surfaceDetailKeyword      = ShaderKeywords::SurfaceDetail;        ///< an option; off while a reflection renders
    engine::KeywordId lightEffectsKeyword       = ShaderKeywords::LightEffects;         ///< an option; off for thumbnails
    engine::KeywordId simpleShadingKeyword      = ShaderKeywords::SimpleShading;        ///< shading from the overhead depth map
    engine::KeywordId fineShadingKeyword        = ShaderKeywords::FineShading;          ///< the same, finer; at most one of the two is on
    engine::KeywordId diveSiteKeyword           = ShaderKeywords::DiveSite;             ///< on while a dive site is shown
    engine::KeywordId diveWaterKeyword          = ShaderKeywords::DiveWater;            ///< the same, but off for thumbnails
    engine::KeywordId outsideCaptureKeyword     = ShaderKeywords::OutsideCapture;       ///< off while a creature is captured
    engine::KeywordId thumbnailKeyword          = ShaderKeywords::Thumbnail;            ///< on while a thumbnail or view renders
    engine::KeywordId twoSidedReflectionKeyword = ShaderKeywords::TwoSidedReflection;   ///< on while such a surface renders its reflection
    engine::KeywordId oneSidedReflectionKeyword = ShaderKeywords::OneSidedReflection;
    engine::KeywordId roomOutsideViewKeyword    = ShaderKeywords::RoomOutsideView;      ///< on while the room is seen from no viewpoint
    // clang-format on

    explicit RenderManager(Ref<RenderProfile> profile = {}) : defaultProfile(std::move(profile)) {}

    /// Returns the scene's manager, or an empty reference.
    static Ref<RenderManager> Instance();

    /// Rounds to halves below 10, and to whole numbers from there on.
    static float RoundSize(float size);
    /// `Guppy&2`: the key of a design's textures.
    static std::string KeyFor(std::string_view name, int number);
    /// `Guppy&2&45` for a size of 4.5: the key of a design's meshes.
    static std::string SizedKeyFor(std::string_view name, int number, float size);
    static bool NameHasMarker(std::string_view name) { return name.find(Marker) != std::string_view::npos; }

    /// Falls back to the default profile. Returns an empty reference when there is neither.
    Ref<RenderProfile> GetActiveProfile();
    /// A different profile drops both caches. What they held stays usable for those who hold it.
    void SetActiveProfile(const Ref<RenderProfile>& profile);
    /// Throws `NullReferenceError` without a profile, as does everything that reads it.
    RenderProfile& Profile() { return *GetActiveProfile(); }
    bool IsThumbnailStoreEnabled() { return Profile().thumbnails.storeEnabled; }
    bool IsVariationEnabled() { return Profile().variationEnabled; }
    bool GetAuxiliarySwitch() { return Profile().auxiliarySwitch; }

    /// The caches are made at first use, with the profile's capacities. What they evict is destroyed.
    /// The references are valid until the profile changes.
    KeyedRefCache<MeshSet>& MeshSetCache();
    KeyedRefCache<DesignTextureSet>& TextureSetCache();
    void PurgeCaches();

    /// The object is destroyed by the next flush, within 60 frames. Thread-safe.
    void QueueDestroy(const Ref<engine::Object>& object);
    void FlushDestroyQueue();

    void Awake() override { PurgeCaches(); }
    void Update() override;

private:
    void OnMeshSetEvicted(const MeshSet& set);
    static void OnTextureSetEvicted(const DesignTextureSet& set);

    Ref<RenderProfile> activeProfile_;
    std::optional<KeyedRefCache<DesignTextureSet>> textureSetCache_;
    std::optional<KeyedRefCache<MeshSet>> meshSetCache_;
    int meshEvictions_ = 0;   ///< since unused assets were last unloaded

    std::mutex pendingLock_;
    std::vector<Ref<engine::Object>> pendingDestroy_;
    std::unordered_set<const engine::Object*> pendingSet_;
};

}
