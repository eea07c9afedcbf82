/*
 * Finds the dressings of the scene and hands each build to the one builder that fits its shape.
 * The public build methods differ only in where the two colours come from; both end in BuildKind,
 * which fills a batch and finishes it into a mesh. Groups, copied meshes and unknown keys are
 * remembered between calls.
 */
#include "world/dressing/ScatterMeshService.h"
#include "core/SceneInstance.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "world/dressing/shapes/ScatterForms.h"

namespace game {

using namespace engine;

Ref<ScatterMeshService> ScatterMeshService::Instance() { return SceneInstance<ScatterMeshService>::Require(); }

const ScatterMeshService::SettingsList& ScatterMeshService::Collect(std::optional<SettingsList>& group,
                                                                    bool SurfaceScatterSettings::*isMember) const {
    // A filled list is final: a shape that is enabled or added later does not join it.
    if (group) return *group;
    // The emplace fills the optional even when no shape matches, so an empty group is not
    // collected again.
    std::ranges::copy_if(shapes, std::back_inserter(group.emplace()),
                         [&](auto& shape) { return shape && shape->enabled && (*shape).*isMember; });
    return *group;
}

Ref<SurfaceScatterSettings> ScatterMeshService::TryGetStored(const std::string& key) {
    auto settings = TryGet(key);
    // The insert reports true only for a new key, which limits the warning to once per key.
    if (!settings && unknownKeys_.insert(key).second) Debug::LogWarning("The dressing " + key + " is unknown, and is left out.");
    return settings;
}

ScatterResult ScatterMeshService::BuildForPlacement(const ScatterSet& set, const ScatterRequest& request) {
    auto& settings = *set.settings;
    return BuildKind(settings, {request, set.firstColour.value_or(settings.firstColour), set.secondColour.value_or(settings.secondColour)});
}

ScatterResult ScatterMeshService::BuildForDefinition(const SurfaceScatterSettings& settings, const ScatterRequest& request) {
    return BuildKind(settings, {request, settings.firstColour, settings.secondColour});
}

const ScatterMeshSet& ScatterMeshService::MeshesOf(ScatterForm form) {
    auto& meshes = madeMeshes_[form];
    // A maker that returns an empty set is asked again at the next call.
    if (meshes.empty() && meshSets.contains(form)) meshes = meshSets[form]();
    return meshes;
}

ScatterResult ScatterMeshService::BuildKind(const SurfaceScatterSettings& settings, ScatterBatch batch) {
    auto shape = ShapeOf(settings.form);
    // The shape holds one kind of facts, so at most one of these branches runs. For a null shape
    // none does, and the batch stays empty.
    if (auto copies = std::get_if<CopyFacts>(shape)) ScatterCopies(batch, *copies, MeshesOf(settings.form));
    if (auto strands = std::get_if<StrandFacts>(shape)) BuildStrands(batch, *strands);
    if (auto cones = std::get_if<ConeFacts>(shape)) BuildCones(batch, *cones);
    if (auto rosettes = std::get_if<RosetteFacts>(shape)) BuildRosettes(batch, *rosettes);
    if (auto lathes = std::get_if<LatheFacts>(shape)) BuildLathes(batch, *lathes, settings.placesMarkers);
    if (std::get_if<StarFacts>(shape)) BuildStars(batch);
    // Fewer than three vertices cannot form a triangle.
    return batch.VertexCount() > 2 ? batch.Finish() : ScatterResult{};
}

}
