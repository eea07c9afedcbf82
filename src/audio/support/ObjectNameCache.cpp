/*
 * Remembers the first name seen of each object or clip in one table keyed by address, which
 * FirstName fills and sweeps.
 */
#include "audio/support/ObjectNameCache.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/GameObject.h"
#include <unordered_map>

namespace game::ObjectNameCache {

namespace {
struct Entry {
    WeakRef<engine::Object> object;   ///< tells a freed object from a new one at the same address
    std::string name;
};

const std::string& FirstName(engine::Object& object, const std::string& presentName) {
    static constexpr std::size_t MinSweepSize = 64;
    // References to elements of this map survive rehashing, so names handed out earlier stay valid
    // while it grows.
    static std::unordered_map<const engine::Object*, Entry> names;
    static std::size_t sweepSize = MinSweepSize;
    if (names.size() >= sweepSize) {
        std::erase_if(names, [](auto& pair) { return !pair.second.object.Peek(); });
        // With 100 survivors the next sweep comes at 200 entries, which keeps sweeps rare.
        sweepSize = std::max(MinSweepSize, 2 * names.size());
    }
    auto& entry = names[&object];
    if (!entry.object.Peek()) entry = {&object, presentName};
    return entry.name;
}
}

const std::string& Get(engine::GameObject& object) { return FirstName(object, object.name); }
const std::string& Get(engine::AudioClip& clip) { return FirstName(clip, clip.name); }

}
