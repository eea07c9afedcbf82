/*
 * Photographs each model in several variants and pastes the portraits into one large picture. For
 * each portrait a fresh item is built, dressed, moved to the thumbnail layer, measured and
 * rendered, and then switched off. `PartsOf` decides what counts as the model, so the layer and
 * the measured bounds cover the same meshes.
 */
#include "player/demos/decorations/ModelSheet.h"
#include "core/EngineObjects.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/TemporaryTexture.h"
#include "player/demos/decorations/BuildItem.h"
#include "player/demos/species/PortraitSheet.h"
#include "rendering/RenderManager.h"
#include "world/dressing/DressingObject.h"

namespace game {

using namespace engine;

namespace {

constexpr int Variants = 3;
constexpr int PortraitSide = 250;
/// Three portraits, and the gap to the next model.
constexpr Vector2 Cell{Variants * PortraitSide + 70, PortraitSide};
// Sizes are taken at 40% of the model's range: a range of 5 to 15 gives 9.
constexpr float ShareOfSizeRange = 0.4f;

/// Returns the item's own mesh and, if something grows on it, the mesh of that.
std::vector<const ScenePart*> PartsOf(const DressablePart& item) {
    std::vector<const ScenePart*> parts{&item};
    if (auto& pieces = item.Dressing().OwnObject()) parts.push_back(pieces.Get());
    return parts;
}

Bounds BoundsOf(const DressablePart& item) {
    // Starts at the item's position because `Encapsulate` can only grow the bounds. An empty box
    // at the origin would stretch them to there.
    Bounds bounds{item.GetPosition(), {}};
    for (auto part : PartsOf(item))
        for (auto& vertex : part->GetMeshFilter()->sharedMesh->Vertices()) bounds.Encapsulate(part->GetTransform().TransformPoint(vertex));
    return bounds;
}

/// Shows the model with its own dressing, from a little above.
Ref<Texture2D> RenderPortrait(const std::string& key, int variant) {
    auto info = ModelLibrary::GetInstance()->GetModelInfo(key);
    auto item = BuildItem({.variant = variant,
                           .size = Mathf::Lerp(info.minSize, info.maxSize, ShareOfSizeRange),
                           .key = key,
                           .rotation = Quaternion::Euler(-24, 0, 0) * Quaternion::Euler(0, -20, 0)});
    // Has to come before `PartsOf`, or the dressing's own object might be missing from the layer
    // and from the bounds.
    item->RebuildDressing();
    for (auto part : PartsOf(*item)) part->Visual()->SetLayer(RenderManager::Instance()->Profile().thumbnails.layer);

    // Tentacles unfold in their shader, beyond the vertices.
    auto margin = item->Dressing().OwnObject() ? 1.45f : 1.12f;
    auto bounds = BoundsOf(*item);
    TemporaryTexture picture({.width = PortraitSide, .height = PortraitSide, .depthBits = 24, .samples = 8});
    // The picture is square, so the larger of width and height sets the view's size, and neither
    // is cut off.
    Thumbnails::RenderView(margin * std::max(bounds.Size().x, bounds.Size().y), {bounds.center.x, bounds.center.y}, picture.Get());
    item->OnHostCleared();
    item->GetGameObject().SetActive(false);   // not destroyed, so that its look stays loaded for the models that share it
    return EngineObjects::ReadRenderTexture(picture.Get(), TextureFormat::RGBA32);
}

}

void WriteModelSheet(std::span<const std::string> keys, const std::filesystem::path& path) {
    // Rounds up: seven models need (7 + 2) / 3 = 3 rows.
    auto rows = (int(keys.size()) + ModelsInRow - 1) / ModelsInRow;
    PortraitSheet sheet(ModelsInRow * int(Cell.x), rows * int(Cell.y));
    for (int index = 0; index < int(keys.size()); ++index) {
        auto [row, column] = std::div(index, ModelsInRow);
        // A cell is 820 by 250 pixels. The model with index 4 is in row 1 and column 1, so its
        // centre is at (1230, 375).
        auto centre = Vector2::Scale({float(column) + 0.5f, float(row) + 0.5f}, Cell);
        for (int variant = 0; variant < Variants; ++variant) {
            auto portrait = RenderPortrait(keys[std::size_t(index)], variant);
            // The three variants lie at -250, 0 and 250 from the centre, which leaves 35 pixels
            // free at each end of the cell.
            sheet.Add(*portrait, centre + Vector2(float((variant - Variants / 2) * PortraitSide), 0));
            Object::Destroy(portrait);
        }
    }
    sheet.Write(path);
}

}
