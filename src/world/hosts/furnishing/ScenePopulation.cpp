/*
 * Turns placement rules into items that wait to be settled, each with a record of what settling
 * needs. `Apply` handles one rule: its listed placements if it has any, otherwise a number of
 * random attempts. Both ways end in `CreateComposite` or `CreateModel`, which give the new item a
 * handler that parks it before the caller's own handler is told. The random way fills its record
 * step by step from the shared `random_`, so a draw that is added, dropped or moved changes what
 * is drawn afterwards, in later rules too.
 */
#include "world/hosts/furnishing/ScenePopulation.h"
#include "core/values/SeededRandom.h"
#include "world/items/CompositeItem.h"
#include "world/items/ModelObject.h"

namespace game {

using namespace engine;

namespace {

/// An item waits this far above the volume, where no drop meets it.
constexpr float WaitingHeight = 10'000;
// In a dive site this replaces the largest size that the library gives for a model.
constexpr float LargestDiveSiteModel = 1000;

// `choices` must not be empty, which the callers check beforehand. The result refers into the
// list.
template <class T> const T& Pick(const std::vector<T>& choices, int selector) { return choices[IndexForVariant(selector, choices.size())]; }

}

// Members are initialised in the order in which the class declares them, so `library_` must stay
// declared ahead of `modelKeys_`. A volume 60 wide and 30 deep gives a `floorSize_` of 30, which
// is read only once.
ScenePopulation::ScenePopulation(PlacementSceneHost& host, SeededRandom& random, bool mirrored, ScenePartReadyHandler ready)
    : host_(host),
      random_(random),
      mirrored_(mirrored),
      ready_(std::move(ready)),
      library_(ModelLibrary::GetInstance()),
      modelKeys_(library_->GetModelKeys()),
      floorSize_(std::min(host.GetVolumeBounds().Size().x, host.GetVolumeBounds().Size().z)) {}

// The records point to `rule`, which must therefore outlive `parts`.
void ScenePopulation::Apply(const PlacementRule& rule, std::vector<PendingPart>& parts) {
    auto isScanTarget = rule.kind == PlacementKind::ScanTarget;
    if (rule.candidates.empty() || (isScanTarget && !host_.AllowsScanTargets())) return;

    for (int index = 0; index < int(rule.explicitPlacements.size()); ++index) {
        // The host judges by the index in the list, so inserting a placement shifts the answer for
        // those behind it.
        if (isScanTarget && !host_.AllowsPlacement(index)) continue;
        auto& listed = rule.explicitPlacements[std::size_t(index)];
        PlacementRecord record{.rule = &rule,
                               .isExplicit = true,
                               .selector = listed.selector,
                               .seed = listed.seed,
                               .size = listed.scale,
                               .target = listed.position,
                               .rotation = listed.rotation};
        if (auto item = CreateListed(record)) parts.push_back({item, record});
    }
    // A list rules out random placements even if none of its items was created. Nothing has been
    // drawn from `random_` up to here.
    if (!rule.explicitPlacements.empty()) return;

    for (int attempt = 0; attempt < rule.count; ++attempt) {
        // Each attempt takes this draw, even for a `skipBelow` of 0. With 0.2, a draw of 0.15
        // leaves the item out and one of 0.6 creates it.
        if (!(random_.NextFloat01() > rule.skipBelow)) continue;
        PlacementRecord record{.rule = &rule};
        if (auto item = CreateRandom(record)) parts.push_back({item, record});
    }
}

Ref<PlacedItem> ScenePopulation::CreateListed(const PlacementRecord& record) {
    auto& candidate = Pick(record.rule->candidates, record.selector);
    if (auto composite = std::get_if<Ref<CompositeDefinition>>(&candidate)) return CreateComposite(*composite, record);
    auto model = ModelOf(candidate, record.selector);
    return model ? CreateModel(*model, record) : nullptr;
}

Ref<PlacedItem> ScenePopulation::CreateRandom(PlacementRecord& record) {
    auto& rule = *record.rule;
    record.selector = random_.NextInt();
    record.seed = random_.NextInt();
    record.region = host_.GetRegion(rule.region);
    record.target = PlacedItem::RandomDropPoint(record.region, 0, random_);
    // Mirroring comes after the draw, so it doesn't change which numbers are taken. The region has
    // to move along, as the item is later dropped within it: a centre at x 12 goes to -12.
    if (mirrored_) {
        record.target.x = -record.target.x;
        record.region.center.x = -record.region.center.x;
    }

    auto& candidate = Pick(rule.candidates, record.selector);
    if (auto composite = std::get_if<Ref<CompositeDefinition>>(&candidate)) {
        record.size = DrawScale(rule) * floorSize_;
        record.rotation = DrawRotation(rule.rotationMode);
        return CreateComposite(*composite, record);
    }
    auto model = ModelOf(candidate, std::nullopt);
    // The attempt ends with its selector, seed and drop point drawn, but without the draws for
    // size and rotation.
    if (!model) return {};
    DrawSizeAndRotation(*model, record);
    return CreateModel(*model, record);
}

Ref<PlacedItem> ScenePopulation::CreateComposite(const Ref<CompositeDefinition>& definition, const PlacementRecord& record) {
    if (!Alive(definition)) return {};
    auto item = CompositeItem::Create(host_, *definition, record.size);
    item->Register(HandlerFor(record), CreationPosition(record), record.rotation, &host_);
    return item;
}

Ref<PlacedItem> ScenePopulation::CreateModel(const Model& model, const PlacementRecord& record) {
    return library_->GenerateModel({.variant = model.variant.value_or(record.seed),
                                    .size = record.size,
                                    .key = model.key,
                                    .position = CreationPosition(record),
                                    .rotation = record.rotation,
                                    .owner = &host_,
                                    .ready = HandlerFor(record)});
}

std::optional<ScenePopulation::Model> ScenePopulation::ModelOf(const PlacementCandidate& candidate, std::optional<int> selector) {
    auto source = std::get_if<ModelSource>(&candidate);
    if (source && source->names.empty()) return {};
    // A listed placement uses its one selector for both the candidate and the name, while a random
    // one draws the name separately.
    auto& name = source ? Pick(source->names, selector ? *selector : random_.NextInt()) : std::get<std::string>(candidate);

    // Without a separator `find` returns `npos`, and the whole name is the key.
    Model model{.key = name.substr(0, name.find(ModelNames::VariantSeparator)), .variant = {}};
    if (std::ranges::find(modelKeys_, model.key) == modelKeys_.end()) return {};
    // A plain name goes by its variant, but the names of a `ModelSource` do so only with
    // `usesVariants`. Otherwise `variant` stays empty, and `CreateModel` falls back on the seed.
    if (auto index = library_->IndexOfVariant(model.key, name); index >= 0 && (!source || source->usesVariants)) model.variant = index;
    return model;
}

void ScenePopulation::DrawSizeAndRotation(const Model& model, PlacementRecord& record) {
    auto limits = library_->GetModelInfo(model.key);
    if (host_.GetKind() == HostKind::DiveSite) limits.maxSize = LargestDiveSiteModel;
    auto scale = DrawScale(*record.rule);
    auto isPlant = library_->HasRiggedDefinition(model.key);
    // A scale of 0.5 on a floor of 30 asks for 15, which limits of 2 and 10 would cut to 10. The
    // size of a composite isn't clamped.
    record.size = Mathf::Clamp(scale * (isPlant ? host_.GetVolumeBounds().Size().y : floorSize_), limits.minSize, limits.maxSize);
    record.rotation = isPlant ? Quaternion::Euler(0, random_.NextFloat01() * 360, 0) : DrawRotation(record.rule->rotationMode);
}

float ScenePopulation::DrawScale(const PlacementRule& rule) { return Mathf::Lerp(rule.scaleMin, rule.scaleMax, random_.NextFloat01()); }

// Takes no draw for `None`, two for `QuarterTurns` and three for the other modes.
Quaternion ScenePopulation::DrawRotation(RotationMode mode) {
    if (mode == RotationMode::None) return Quaternion::identity;
    if (mode == RotationMode::QuarterTurns) {
        // A draw of 7 leaves 3 quarters, which is 270 degrees.
        auto quarters = random_.NextInt() % 4;
        return Quaternion::Euler(float(quarters) * 90, random_.NextFloat01() * 360, 0);
    }
    auto tilt = mode == RotationMode::SmallTilt ? 5.0f : 360.0f;
    // `x` and `y` are drawn in statements of their own, since C++ doesn't fix the order in which
    // the arguments of a call are evaluated.
    auto x = random_.NextFloat01() * tilt;
    auto y = random_.NextFloat01() * 360;
    return Quaternion::Euler(x, y, random_.NextFloat01() * tilt);
}

Vector3 ScenePopulation::CreationPosition(const PlacementRecord& record) const {
    // Under a top height of 40, an item of size 15 waits at 10055. A listed one is created at its
    // target, as settling doesn't drop it.
    return record.isExplicit ? record.target : Vector3(0, host_.GetTopHeight() + record.size + WaitingHeight, 0);
}

/// An item waits outside the host's contents, still and bare: a member plant would follow the ground down into the way of the others.
ScenePartReadyHandler ScenePopulation::HandlerFor(const PlacementRecord& record) const {
    // Holds copies rather than references, so that it still works once the record and the
    // population are gone.
    return [ready = ready_, position = CreationPosition(record), rotation = record.rotation](const Ref<ScenePart>& part) {
        auto item = As<PlacedItem>(part);
        item->SetHostPaused(true);
        item->SetPose(position, rotation);
        item->OnHostCleared();
        ready(part);
    };
}

}
