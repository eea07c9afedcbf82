/*
 * Keeps the masks in a table by id. The constructor fills it from the rows and adds the built-in
 * entries, which get their textures later through `SetBuiltInTexture`. `FindEntry` warns once for
 * each id that is missing.
 */
#include "rendering/baking/MaterialLibrary.h"
#include "base/StringUtil.h"
#include "core/values/HashText.h"
#include "engine/assets/loading/Resources.h"
#include "engine/system/Debug.h"

namespace game {

using namespace engine;

MaterialLibrary::MaterialLibrary(std::span<const Row> rows) {
    for (auto& row : rows) entries_.Add(row.id, row.entry);
    // Id 4 gets channel 4 % 3 = 1, green. As the rows are already in, a row with one of these ids
    // makes this line throw.
    for (std::uint64_t id = 0; id < 2 * BuiltInChannels; ++id) entries_.Add(id, {.channel = int(id % BuiltInChannels)});
}

Ref<MaterialLibrary> MaterialLibrary::Instance() { return Resources::Load<MaterialLibrary>(ResourceName); }

void MaterialLibrary::Reset() { Object::Destroy(Instance()); }

std::uint64_t MaterialLibrary::HashName(std::string_view name) {
    if (name.empty()) return 0;
    std::string bytes;
    for (auto unit : StringUtil::ToUtf16(name)) {
        bytes += char(unit & 0xFF);
        bytes += char(unit >> 8);
    }
    auto digits = HashText::Compute(bytes, HashKind::Sha256);
    auto littleEndianWord = [&](std::size_t index) {
        std::uint64_t word = 0;
        // Two hex digits make a byte, and the first byte is the lowest: digits that begin with
        // 0102 give a word that ends in 0x0201.
        for (std::size_t i = 0; i < 8; ++i) word |= std::stoull(digits.substr(16 * index + 2 * i, 2), nullptr, 16) << 8 * i;
        return word;
    };
    // The word with index 2 takes no part. Mixing it in would change the ids that designs hold.
    return littleEndianWord(0) ^ littleEndianWord(1) ^ littleEndianWord(3);
}

const MaterialEntry* MaterialLibrary::FindEntry(std::uint64_t id) const {
    auto entry = entries_.TryGetValue(id);
    if (!entry && reportedIds_.insert(id).second)
        Debug::LogWarning("The material library has no entry " + std::to_string(id) + ". Layers that use it are left out.");
    return entry;
}

void MaterialLibrary::SetBuiltInTexture(std::uint64_t firstId, const Ref<Texture>& texture) {
    for (auto id = firstId; id < firstId + BuiltInChannels; ++id) entries_.Get(id).texture = texture;
}

}
