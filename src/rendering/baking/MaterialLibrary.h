#pragma once
#include "base/Map.h"
#include "engine/assets/Texture2D.h"
#include "rendering/baking/MaterialEntry.h"
#include <unordered_set>

namespace game {

/// The masks that skins are painted with, by id. `stock/Masks.h` names those of the game.
/// Ids 0 to 2 and 3 to 5 are always present: red, green and blue of the two textures of scales that a bake lends to the library.
class MaterialLibrary : public engine::Object {
public:
    struct Row {
        std::uint64_t id = 0;
        MaterialEntry entry;
    };

    static constexpr auto ResourceName = "MaterialLibrary";

    /// Throws `DuplicateKeyError` when an id occurs twice, or is one of 0 to 5.
    explicit MaterialLibrary(std::span<const Row> rows);

    /// Returns the current world's library, or an empty reference when none is registered under `ResourceName`.
    static Ref<MaterialLibrary> Instance();
    /// Destroys the library, so that the next `Instance` loads it again.
    static void Reset();

    /// Returns the id of a mask's name; 0 for an empty one. Designs hold these ids, so the hash may never change.
    static std::uint64_t HashName(std::string_view name);
    /// The mask of a new marking: a spot.
    static constexpr std::uint64_t FirstWellKnownId() { return 0xf2cd2e28275875b0; }
    /// A mask that is white all over.
    static constexpr std::uint64_t SecondWellKnownId() { return 0xc62d1a5f1cc9ff50; }
    /// The mask of strokes along an outline.
    static constexpr std::uint64_t ThirdWellKnownId() { return 0x81738a702522814b; }

    /// Returns null for an unknown id, and logs a warning the first time. The entry lives as long as the library.
    const MaterialEntry* FindEntry(std::uint64_t id) const;
    bool Contains(std::uint64_t id) const { return entries_.ContainsKey(id); }
    int Count() const { return entries_.Count(); }
    /// The rows' ids in their order, then 0 to 5.
    std::vector<std::uint64_t> GetIds() const { return entries_.KeysToArray(); }
    /// A list for the caller's use; the library neither fills nor reads it.
    std::vector<Ref<engine::Texture2D>>& GetTextureList() { return textureList_; }

    /// The texture of the entries 0 to 2.
    const Ref<engine::Texture>& FirstTexture() const { return entries_.Get(0).texture; }
    void SetFirstTexture(const Ref<engine::Texture>& texture) { SetBuiltInTexture(0, texture); }
    /// The texture of the entries 3 to 5.
    const Ref<engine::Texture>& SecondTexture() const { return entries_.Get(BuiltInChannels).texture; }
    void SetSecondTexture(const Ref<engine::Texture>& texture) { SetBuiltInTexture(BuiltInChannels, texture); }

private:
    static constexpr std::uint64_t BuiltInChannels = 3;

    void SetBuiltInTexture(std::uint64_t firstId, const Ref<engine::Texture>& texture);

    Map<std::uint64_t, MaterialEntry> entries_;
    std::vector<Ref<engine::Texture2D>> textureList_;
    mutable std::unordered_set<std::uint64_t> reportedIds_;
};

}
