#pragma once
#include "modules/decorations/DecorationData.h"
#include "scenes/catalogue/entries/SceneEntry.h"

namespace game {

class ModelLibrary;

/// A model of the model library as a decoration that can be bought. `Key()` is the model's key.
struct ModelEntry final : SceneEntry<DecorationData> {
    /// The coatings are left to the table.
    ModelEntry(const ModelLibrary& library, const std::string& key);

    /// Tests for one of the entry's types of water or groups.
    bool Test(ItemKind kind) const override;
    Ref<engine::Texture> GetPicture(int choice) const override;

    std::int32_t groups = 0;   ///< `ModelGroups`
    bool isYawOnly = false;    ///< a new item stands upright, turned only about the vertical
    bool isBubbles = false;    ///< its items are placed at the top of the water
};

}
