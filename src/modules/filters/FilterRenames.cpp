/*
 * Translates former identities of filters and media into present ones. A table gives each former
 * model name a kind and a size class; RenameKind and SizeClassOf look up the same identity there,
 * and each takes one half of the answer. A key that matches no row counts as current.
 */
#include "modules/filters/FilterRenames.h"
#include "base/EnumName.h"
#include "base/OneOf.h"

namespace game {

namespace {
using enum WaterFilterKindCode;
using enum WaterFilterSizeClass;

struct FormerModel {
    std::string_view name;
    WaterFilterKindCode kind;
    WaterFilterSizeClass size;
};

// clang-format off
constexpr FormerModel FormerModels[]{
    {"CanisterSmall",  CanisterFilter, SmallTank},
    {"CanisterMedium", CanisterFilter, MediumTank},
    {"CanisterLarge",  CanisterFilter, LargeTank},
    {"SpongeSmall",    SpongeFilter,   SmallTank},
    {"SpongeMedium",   SpongeFilter,   MediumTank},
    {"SpongeLarge",    SpongeFilter,   LargeTank},
    {"PowerSmall",     PowerFilter,    SmallTank},
    {"PowerMedium",    PowerFilter,    MediumTank},
    {"PowerLarge",     PowerFilter,    LargeTank},
    {"SkimmerSmall",   ProteinSkimmer, SmallTank},
    {"SkimmerMedium",  ProteinSkimmer, MediumTank},
    {"SkimmerLarge",   ProteinSkimmer, LargeTank},
};
// clang-format on

const FormerModel* FindFormer(const TypedValue& model) {
    for (auto& former : FormerModels)
        if (former.name == model.GetKey()) return &former;
    return nullptr;
}
}

// The key "CanisterLarge" becomes "CanisterFilter", and SizeClassOf gives LargeTank for it. The
// new key is in no row, so a second call changes nothing, but the size must be read before the
// rename.
TypedValue WaterFilterRenames::RenameKind(const TypedValue& model) {
    auto former = FindFormer(model);
    return former ? TypedValue(IdentityKind::WaterFilterModel, std::string(EnumName(former->kind))) : model;
}

WaterFilterSizeClass WaterFilterRenames::SizeClassOf(const TypedValue& model, WaterFilterSizeClass fallback) {
    auto former = FindFormer(model);
    return former ? former->size : fallback;
}

// Two former resins merge into one, so the old name can't be recovered afterwards.
TypedValue FilterMediumRenames::Apply(const TypedValue& medium) {
    if (!IsOneOf<std::string_view>(medium.GetKey(), {"OrganicResin", "ScavengerResin"})) return medium;
    return {medium.GetKind(), std::string(EnumName(FilterMediumKind::RefreshableResin))};
}

}
