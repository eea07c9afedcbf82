#pragma once
#include "records/catalogue/CatalogueData.h"

namespace engine {
class Texture;
}

namespace game {

/// A catalogue entry that lists show with a picture.
class IPictured {
public:
    /// Returns the picture of one of the entry's variants. It is made at the first request and belongs to the content:
    /// the caller must not destroy it. That of a fish needs graphics.
    virtual Ref<engine::Texture> GetPicture(int choice) const = 0;

protected:
    ~IPictured() = default;
};

/// The number of variants that players are offered of a thing that is generated from a seed.
inline constexpr int SeededChoiceCount = 20;

/// The base of the scene's catalogue entries. ModuleData derives from CatalogueData.
template <class ModuleData> struct SceneEntry : ModuleData, IPictured {
    using Data = ModuleData;

    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Accepted; }
    /// The name by which the scene's registries know it.
    const std::string& Key() const { return this->identity.GetKey(); }
};

/// An entry that every filter lets through.
template <class ModuleData> struct UnfilteredEntry : SceneEntry<ModuleData> {
    bool Test(ItemKind) const override { return true; }
};

}
