#pragma once
#include "base/Map.h"
#include "engine/scene/Component.h"
#include "genome/BredName.h"
#include "genome/FishDesign.h"
#include <functional>

namespace game {

/// A design matches when each of its three masks shares a bit with the filter's.
struct DesignFilter {
    std::int32_t firstMask = 0;
    std::int32_t secondMask = 0;
    std::int32_t suitedWaters = 0;
};

/// Two parents and the number that picks one of their children.
struct FishCross {
    Ref<FishDesign> first;
    Ref<FishDesign> second;
    std::int32_t number = 0;
};

/// Finds every fish design by text: a species by its key, a bred design by its name, from which it is bred again.
/// There is one in the scene; `SpeciesStock::AddToScene` puts it there.
class FishDesignRegistry : public engine::Component {
public:
    struct Entry {
        std::string key;
        Ref<FishDesign> design;
    };
    /// Returns the child. The same cross must give the same child in every run.
    using Breeder = std::function<Ref<FishDesign>(const FishCross&)>;

    /// Without a breeder, bred names find nothing.
    explicit FishDesignRegistry(std::vector<Entry> entries, Breeder breeder = {});

    /// Returns the scene's registry, or an empty reference.
    static Ref<FishDesignRegistry> Instance();
    static void ClearInstance();

    /// Returns an empty reference, and caches nothing, for an unknown key, a malformed bred name or an unknown parent.
    Ref<FishDesign> FindByName(std::string_view name);
    /// Finds a species by its design's name.
    Ref<FishDesign> FindByObjectName(std::string_view name) const;
    /// Returns nothing unless the name is well-formed and both parents are registered.
    std::optional<FishCross> ParseBredName(std::string_view name) const;
    /// The keys of the species, in the order of the entries.
    std::vector<std::string> GetAll() const { return byKey_.KeysToArray(); }
    std::vector<Ref<FishDesign>> GetMatching(const DesignFilter& filter) const;
    /// Destroys a cached bred design; the next request breeds it again.
    void RemoveBred(std::string_view name);

    /// Logs how many salt-water and fresh-water species have each bit of `firstFilterMask`.
    void Report() const;
    /// The lowest 22 bits of the mask that are set, ascending.
    static std::vector<std::int32_t> BitsOf(std::int32_t mask);

    /// Registers the entries. A design of which no body can be made, or whose names are unusable, is logged and left out.
    /// A missing design or a repeated name throws, and the entries before it stay. A second registry destroys itself.
    void Awake() override;

private:
    void Register(const Entry& entry);

    std::vector<Entry> entries_;   ///< until `Awake`
    Breeder breeder_;
    Map<std::string, Ref<FishDesign>> byKey_;
    Map<std::string, Ref<FishDesign>> byObjectName_;
    Map<std::string, Ref<FishDesign>> bredCache_;
};

}
