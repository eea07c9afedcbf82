#pragma once
#include "engine/scene/Object.h"
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {

/// Keeps the textures that were released last, so that a tank that is shown again soon needn't paint them again.
/// An asset without textures is quickly made, and isn't kept.
class AssetCache : public virtual game::Shared {
public:
    /// How many bytes of pixels are kept without a user. The device may hold as much again, and a third for the mipmaps.
    std::size_t limit = 64 << 20;

    /// Returns the asset, which `get` may have to make: then the textures made meanwhile count as its own.
    Ref<Object> Fetch(const std::string& address, const std::function<Ref<Object>()>& get);
    /// Keeps an asset that has lost its last user, and frees those that were released first while there are too many.
    void Keep(const std::string& address, Ref<Object> asset);

private:
    struct Entry {
        std::string address;
        Ref<Object> asset;
    };

    std::vector<Entry> released_;   ///< in the order of their release
    std::size_t releasedBytes_ = 0;
    std::map<std::string, std::size_t> textureBytes_;
};

}
