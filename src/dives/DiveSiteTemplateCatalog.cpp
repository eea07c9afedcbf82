/*
 * Chooses the scene template of a dive site by kind and seed. The lists are made on first use, and
 * `GetEntry` maps a kind to its list for both `TryPick` and `GetDefaultTemplate`.
 */
#include "dives/DiveSiteTemplateCatalog.h"
#include "core/SceneInstance.h"
#include "engine/scene/World.h"
#include "world/hosts/furnishing/SceneSettings.h"

namespace game {

using namespace engine;

namespace {

constexpr std::int32_t FirstSaltWaterKind = 4;
constexpr std::int32_t UnknownKind = -1;

bool IsSiteKind(std::int32_t kind) { return kind >= 0 && kind < DiveSiteTemplateCatalog::SiteKindCount; }

}

DiveSiteTemplateCatalog::DiveSiteTemplateCatalog(std::function<Lists()> createLists) : createLists_(std::move(createLists)) {}

DiveSiteTemplateCatalog::~DiveSiteTemplateCatalog() = default;

Ref<DiveSiteTemplateCatalog> DiveSiteTemplateCatalog::Instance() { return SceneInstance<DiveSiteTemplateCatalog>::Find(); }

void DiveSiteTemplateCatalog::EnsureReady() {
    // The function is dropped only after it has returned, so one that throws is tried again on the
    // next call.
    if (!createLists_) return;
    lists_ = createLists_();
    createLists_ = {};
}

DiveSiteTemplateList& DiveSiteTemplateCatalog::GetEntry(std::int32_t kind) {
    EnsureReady();
    if (IsSiteKind(kind)) return lists_[std::size_t(kind)];
    // The special kind's list follows those of the site kinds; other kinds share the last list.
    return kind == SpecialKind ? lists_[SiteKindCount] : lists_.back();
}

std::optional<DiveSiteTemplateCatalog::Pick> DiveSiteTemplateCatalog::TryPick(std::int32_t kind, std::int32_t seed) {
    auto& [templates, companion] = GetEntry(kind);
    if (templates.empty()) return {};
    auto variants = templates.size() - 1;
    // The first template serves negative seeds, or stands alone. Otherwise the seed picks among
    // the rest: with 4 templates, seed 7 gives 7 % 3 + 1 = 2.
    return Pick{templates[seed < 0 || variants == 0 ? 0 : std::size_t(seed) % variants + 1], companion};
}

Ref<SceneSettings> DiveSiteTemplateCatalog::GetDefaultTemplate() {
    auto& templates = GetEntry(UnknownKind).templates;
    return templates.empty() ? nullptr : templates.front();
}

std::optional<DiveSiteCategory> DiveSiteTemplateCatalog::GetKindCategory(std::int32_t kind) {
    if (!IsSiteKind(kind) && kind != SpecialKind) return {};
    return kind < FirstSaltWaterKind ? DiveSiteCategory::FreshWater : DiveSiteCategory::SaltWater;
}

}
