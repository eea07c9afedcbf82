/*
 * Merges the styles of several designs into one list: an id is redirected if a remap names it,
 * resolved in its design, and matched against the styles found so far.
 */
#include "genome/skin/SkinStyleTable.h"
#include "genome/FishDesign.h"

namespace game {

StyleId SkinStyleTable::IndexOf(const FishDesign& design, StyleId id) {
    StyleKey key{&design, id};
    // Redirection goes one step; a target that is itself a key isn't followed.
    if (auto remap = std::ranges::find(remaps_, key, &Remap::key); remap != remaps_.end()) key = remap->target;
    if (!key.design) throw NullReferenceError("A style is redirected to no design.");
    auto style = key.design->GetSkinStyle(key.id);
    if (!style) return NoStyle;

    auto known = std::ranges::find_if(styles_, [&](const SkinStyle& other) { return other.Equals(*style); });
    auto index = StyleId(known - styles_.begin());
    if (known == styles_.end()) styles_.push_back(style->Clone());
    return index;
}

}
