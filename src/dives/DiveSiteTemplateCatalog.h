#pragma once
#include "engine/scene/Component.h"
#include <array>
#include <functional>
#include <optional>

namespace game {

class SceneSettings;

/// The templates of one kind of dive site.
struct DiveSiteTemplateList {
    std::vector<Ref<SceneSettings>> templates;   ///< the standard one, then its variants
    Ref<engine::Object> companion = {};          ///< goes to the build together with the template
};

enum class DiveSiteCategory : std::uint8_t { FreshWater = 1, SaltWater = 2 };

/// Holds the templates of all dive sites, and picks one by a driver's kind and seed. A scene has one catalogue.
class DiveSiteTemplateCatalog : public engine::Component {
public:
    static constexpr std::int32_t SiteKindCount = 8;
    static constexpr std::int32_t SpecialKind = 500;
    /// Those of the kinds 0 to 7, of the special kind, and of all other kinds.
    using Lists = std::array<DiveSiteTemplateList, SiteKindCount + 2>;

    struct Pick {
        Ref<SceneSettings> settings;
        Ref<engine::Object> companion;
    };

    /// `createLists` runs when a template is first needed.
    explicit DiveSiteTemplateCatalog(std::function<Lists()> createLists);
    ~DiveSiteTemplateCatalog() override;
    /// Empty when the scene has none.
    static Ref<DiveSiteTemplateCatalog> Instance();

    /// Creates the lists, unless they exist. The operations below call it.
    void EnsureReady();
    DiveSiteTemplateList& GetEntry(std::int32_t kind);
    /// A negative seed gives the standard template, and so does a list without variants. Other seeds cycle through the variants.
    /// Returns nothing for an empty list.
    std::optional<Pick> TryPick(std::int32_t kind, std::int32_t seed);
    Ref<SceneSettings> GetDefaultTemplate();
    /// Empty for a kind that takes the default list.
    static std::optional<DiveSiteCategory> GetKindCategory(std::int32_t kind);

private:
    std::function<Lists()> createLists_;   ///< empty once it has run
    Lists lists_;
};

}
