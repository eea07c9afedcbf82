#include "rendering/filters/ImageFilters.h"

namespace game {

using Table = std::vector<ImageFilterKind>;

static Table Join(std::initializer_list<Table> tables) {
    Table all;
    for (auto& table : tables) all.insert(all.end(), table.begin(), table.end());
    return all;
}

const Table& ImageFilters::All() {
    static const auto all = Join({ColourFilters(), BlurFilters(), LookupFilters(), StyleFilters(), MotionFilters()});
    return all;
}

const ImageFilterKind& ImageFilters::Find(std::string_view name) {
    auto& all = All();
    auto found = std::ranges::find(all, name, &ImageFilterKind::name);
    if (found == all.end()) throw ArgumentError("There is no image filter " + std::string(name) + ".");
    return *found;
}

Ref<ImageFilter> ImageFilters::AddTo(engine::GameObject& camera, std::string_view name) {
    auto& kind = Find(name);
    return kind.add ? kind.add(camera, kind) : AddFilter<ImageFilter>(camera, kind);
}

}
