#pragma once
#include "models/scatter/ShapeRegistry.h"
#include "world/dressing/shapes/ScatterShapes.h"
#include <set>

namespace game {

/// Knows the scene's dressings, and builds one mesh of all the pieces of a dressing that find room.
class ScatterMeshService : public ShapeRegistry {
public:
    using SettingsList = std::vector<Ref<SurfaceScatterSettings>>;

    /// Logs an error and returns an empty reference when the scene has none.
    static Ref<ScatterMeshService> Instance();

    /// The meshes of the forms whose pieces are copies. Each set is made when it is first needed.
    std::map<ScatterForm, std::function<ScatterMeshSet()>> meshSets;

    /// The enabled plants, and the enabled corals. Each list is collected at its first use.
    const SettingsList& FirstGroup() { return Collect(firstGroup_, &SurfaceScatterSettings::inFirstGroup); }
    const SettingsList& SecondGroup() { return Collect(secondGroup_, &SurfaceScatterSettings::inSecondGroup); }
    /// `TryGet` for a key from a saved tank. Logs a warning the first time that an unknown key is asked for.
    Ref<SurfaceScatterSettings> TryGetStored(const std::string& key);

    // The mesh belongs to the caller. An unknown form gives none.
    /// Takes the set's own colours where it has them.
    ScatterResult BuildForPlacement(const ScatterSet& set, const ScatterRequest& request);
    ScatterResult BuildForDefinition(const SurfaceScatterSettings& settings, const ScatterRequest& request);

private:
    ScatterResult BuildKind(const SurfaceScatterSettings& settings, ScatterBatch batch);
    const ScatterMeshSet& MeshesOf(ScatterForm form);
    const SettingsList& Collect(std::optional<SettingsList>& group, bool SurfaceScatterSettings::*isMember) const;

    std::optional<SettingsList> firstGroup_;
    std::optional<SettingsList> secondGroup_;
    std::map<ScatterForm, ScatterMeshSet> madeMeshes_;
    std::set<std::string> unknownKeys_;
};

}
