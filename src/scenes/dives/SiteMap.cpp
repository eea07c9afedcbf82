/*
 * Paints a dive site's ground as a small shaded relief seen from above. Ground heights are sampled
 * on a grid, the items are raised on it as domes, and then the range of heights is taken. The
 * painting reads height and light for each pixel from that finished grid, and mixes the site's
 * water colours with them.
 */
#include "scenes/dives/SiteMap.h"
#include "dives/DiveLooks.h"
#include "dives/DiveSiteSceneHost.h"
#include "engine/assets/Texture2D.h"
#include "engine/physics/Collider.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/items/PlacedItem.h"

namespace game {

using namespace engine;

namespace {

constexpr int Side = 192;

/// The heights on a grid of the map's pixels, with one more row and column for the slopes.
class ReliefMap {
public:
    // The grid has 193 by 193 points for 192 by 192 pixels, so Light can read the neighbour at x +
    // 1 and z + 1 even in the last column and row.
    explicit ReliefMap(const DiveSiteSceneHost& host) : volume_(host.GetVolumeBounds()), heights_((Side + 1) * (Side + 1)) {
        auto& ground = *host.GetGround();
        for (int z = 0; z <= Side; ++z)
            for (int x = 0; x <= Side; ++x) At(x, z) = ground.SampleWorldHeight(XOf(x), ZOf(z), volume_);
        // Items go in before the lowest and highest points are sought, since an item may stand
        // above all the ground and Height must stay within 0 to 1.
        RaiseItems(host);
        lowest_ = *std::ranges::min_element(heights_);
        highest_ = *std::ranges::max_element(heights_);
    }

    /// From 0, the lowest place, to 1.
    float Height(int x, int z) const { return highest_ > lowest_ ? (At(x, z) - lowest_) / (highest_ - lowest_) : 0; }
    /// How much light falls there from the upper left, from 0 to 1.
    float Light(int x, int z) const {
        const float pixel = volume_.Size().x / Side;
        // The normal comes from the drop to the next point in x and in z. The upward part is 0.7
        // of a pixel's width instead of a whole one, which makes slopes look steeper than they
        // are.
        const Vector3 normal = Vector3(At(x, z) - At(x + 1, z), 0.7f * pixel, At(x, z) - At(x, z + 1)).Normalized();
        // Slopes turned away from the light give a negative product, which is cut to 0. Flat
        // ground gets about 0.68.
        return Mathf::Clamp01(Vector3::Dot(normal, Vector3(-1, 1.3f, 1).Normalized()));
    }

private:
    /// What stands on the ground shows as a rise of its own.
    void RaiseItems(const DiveSiteSceneHost& host) {
        for (auto& item : host.Contents().SceneObjects())
            for (auto& collider : item->Colliders()) Raise(collider->GetBounds());
    }
    void Raise(const Bounds& box) {
        // The wider half-width spans a square around the box. Pixels of it outside the ellipse are
        // sorted out below.
        const auto radius = std::max(box.extents.x, box.extents.z);
        const auto first = PixelOf(box.center - Vector3::one * radius), last = PixelOf(box.center + Vector3::one * radius);
        // An item may reach past the edge of the site, so the range is cut to the grid, extra row
        // and column included.
        for (int z = std::max(first.y, 0); z <= std::min(last.y, Side); ++z)
            for (int x = std::max(first.x, 0); x <= std::min(last.x, Side); ++x) {
                const Vector2 offset((XOf(x) - box.center.x) / box.extents.x, (ZOf(z) - box.center.z) / box.extents.z);
                // The share is 1 in the middle and 0 on the ellipse that fits the box. Halfway out
                // it is 0.75, so the dome there has about 0.87 of the box's half-height above its
                // centre.
                const auto share = 1 - offset.SqrMagnitude();
                // Taking the larger height keeps ground or an overlapping item that is already
                // higher.
                if (share > 0) At(x, z) = std::max(At(x, z), box.center.y + box.extents.y * std::sqrt(share));
            }
    }

    float XOf(int pixel) const { return volume_.Min().x + volume_.Size().x * float(pixel) / Side; }
    float ZOf(int pixel) const { return volume_.Min().z + volume_.Size().z * float(pixel) / Side; }
    struct Pixel {
        int x, y;
    };
    Pixel PixelOf(const Vector3& place) const {
        const auto offset = place - volume_.Min();
        return {int(offset.x / volume_.Size().x * Side), int(offset.z / volume_.Size().z * Side)};
    }
    // Rows of z follow one another, each Side + 1 long: x 2, z 1 is element 195.
    float& At(int x, int z) { return heights_[std::size_t(z * (Side + 1) + x)]; }
    float At(int x, int z) const { return heights_[std::size_t(z * (Side + 1) + x)]; }

    const Bounds volume_;
    std::vector<float> heights_;
    float lowest_ = 0, highest_ = 0;
};

}

Ref<Texture2D> DrawSiteMap(const DiveSiteSceneHost& host) {
    const ReliefMap relief(host);
    const auto& water = host.GetTemplate().normalLook;
    const auto deep = Color::Lerp(water.secondColour, water.firstColour, 0.35f);
    const auto shallow = Color::Lerp(water.firstColour, {0.93f, 0.88f, 0.72f}, 0.65f);
    auto map = New<Texture2D>(Side, Side);
    for (int z = 0; z < Side; ++z)
        for (int x = 0; x < Side; ++x) {
            // Brightness runs from 0.45 in full shade to 1.2 in full light, so shaded slopes keep
            // some colour.
            auto colour = Color::Lerp(deep, shallow, relief.Height(x, z)) * (0.45f + 0.75f * relief.Light(x, z));
            // Alpha is set after the colour has been scaled, so the shading cannot make the map
            // see-through.
            colour.a = 1;
            map->SetPixel(x, z, colour);
        }
    map->Apply();
    return map;
}

}
