/*
 * Puts five kinds of free swimmer into the scene, built from one shape and one set of colours. A
 * row of the table becomes a profile, the profile gets an asset with a prefab, and the prefab
 * builds the rig and its components. The kinds differ in name, range of sizes and three traits,
 * which the wander and the body read from the profile while they run.
 */
#include "creatures/free/stock/FreeSwimmerStock.h"
#include "creatures/free/CreatureWorld.h"
#include "creatures/free/HingeFlap.h"
#include "creatures/free/MotionBank.h"
#include "creatures/prefabs/AddRegistry.h"
#include "creatures/swimmers/BodySkinMaterial.h"
#include "creatures/swimmers/stock/SwimmerRig.h"
#include "creatures/swimmers/stock/SwimmerStock.h"
#include "rendering/RenderManager.h"

namespace game::FreeSwimmerStock {

using namespace engine;

namespace {

// A literal type, so that the table can be constexpr. CreateProfile copies a row into the object
// that the creatures refer to.
struct FreeSwimmerFacts {
    const char* name;
    float minSize;   ///< centimetres
    float maxSize;
    Undulation undulation = Undulation::Sideways;
    bool turnsGently = false;
    bool bottomDweller = false;
};

// A trait that isn't named keeps its default, and no row names more than one. The sizes are the
// ends of the growth: at 0.5 the drifting kind is 325 cm long.
constexpr FreeSwimmerFacts Kinds[] = {
    {.name = SandTiger, .minSize = 200, .maxSize = 300},
    {.name = PygmySandTiger, .minSize = 150, .maxSize = 200},
    {.name = DriftingSandTiger, .minSize = 250, .maxSize = 400, .turnsGently = true},
    {.name = SeabedSandTiger, .minSize = 200, .maxSize = 320, .bottomDweller = true},
    {.name = WavingSandTiger, .minSize = 200, .maxSize = 300, .undulation = Undulation::UpAndDown},
};

// clang-format off
constexpr SwimmerProfile Fin = {{0.03f, 0.036f, 0.04f, 0.042f, 0.041f, 0.039f, 0.035f, 0.03f, 0.025f, 0.02f, 0.015f}};

// Measured in body lengths, as the root's scale is the length of the creature. The greatest
// half-width, 0.068, makes one of 250 units 34 units wide.
constexpr SwimmerShape Shape = {
    .bodyLength = 0.96f,
    .halfWidth  = {{0.05f, 0.066f, 0.068f, 0.066f, 0.06f, 0.05f, 0.04f, 0.03f, 0.021f, 0.012f, 0.004f}},
    .halfHeight = {{0.032f, 0.045f, 0.055f, 0.06f, 0.057f, 0.05f, 0.041f, 0.032f, 0.023f, 0.014f, 0.006f}},
    .crest      = {{0.01f, 0.02f, 0.03f, 0.035f, 0.04f, 0.125f, 0.04f, 0.085f, 0.02f, 0.035f, 0.05f}},
    .keel       = {{0.01f, 0.02f, 0.03f, 0.035f, 0.035f, 0.03f, 0.055f, 0.025f, 0.03f, 0.075f, 0.02f}},
    .front = {.place = 0.24f, .length = 0.16f, .direction = {1, -0.25f, -0.5f}, .across = {0.3f, 0, 1}, .halfWidth = Fin,
              .halfThickness = 0.007f},
    .back = {.place = 0.5f, .length = 0.09f, .direction = {1, -0.4f, -0.8f}, .across = {0.3f, 0, 1}, .halfWidth = Fin,
             .halfThickness = 0.005f},
    .eye = {0.05f, 0.018f, -0.075f}, .eyeRadius = 0.011f,
};

constexpr SwimmerColours Colours = {
    .back = {0.42f, 0.34f, 0.25f}, .belly = {0.93f, 0.89f, 0.8f}, .fin = {0.45f, 0.37f, 0.28f}, .finEdge = {0.6f, 0.52f, 0.42f},
    .marking = {0.16f, 0.11f, 0.08f}, .markingEdge = {0.25f, 0.18f, 0.13f}, .iris = {0.55f, 0.6f, 0.35f},
    .maze = 0.08f, .freckles = 0.9f, .finRays = 5,
};
// clang-format on

constexpr float JawAngle = 22;
/// The thrust of a free swimmer is meant for large animals, and for water that brakes strongly.
constexpr SwimmerRig::WaterDrag Drag{.linear = 30, .angular = 8};

/// The pectoral fins paddle, and the pelvic fins only lean.
constexpr BankSettings FinBanks[SwimmerRig::FinCount] = {
    {.maxAngle = 25, .gain = 0.5f, .smoothing = 90, .mode = BankMode::Paddling},
    {.maxAngle = 25, .gain = 0.5f, .smoothing = 90, .mode = BankMode::PaddlingReversed},
    {.maxAngle = 20, .gain = 0.3f, .smoothing = 60, .mode = BankMode::Sideways},
    {.maxAngle = 20, .gain = 0.3f, .smoothing = 60, .mode = BankMode::Upwards},
};

// The fins and the jaw are looked up in the parts before Assemble moves these into the body, so
// that call has to stay last. The creature is added before the fins because each MotionBank keeps
// a reference to it.
void Build(GameObject& root, const Ref<CreatureProfile>& profile) {
    auto parts = SwimmerRig::BuildBody(root, Shape, Drag);
    auto skin = SwimmerRig::AddSkin(root, parts);
    auto creature = root.AddComponent<CreatureRoot>(profile);
    // finSegments holds indices into the segments, in the order of FinBanks, which needs a row for
    // each. A bone without a blend passes on an empty one, which MotionBank allows.
    for (std::size_t fin = 0; fin < parts.finSegments.size(); ++fin) {
        auto& bone = parts.segments[std::size_t(parts.finSegments[fin])]->GetGameObject();
        bone.AddComponent<MotionBank>(*creature, FinBanks[fin], bone.GetComponent<TwoParentBlend>());
    }
    // The rig has to list the jaw as its last segment. The wander moves it through the flap that
    // Assemble passes on.
    auto flap = parts.segments.back()->GetGameObject().AddComponent<HingeFlap>(JawAngle);
    creature->Assemble(std::move(parts), std::move(skin), std::move(flap));
}

Ref<CreatureProfile> CreateProfile(const FreeSwimmerFacts& facts) {
    auto profile = New<CreatureProfile>();
    profile->name = facts.name;
    // Built from the name, which therefore has to be set first. Two kinds of the same name would
    // share a key.
    profile->assetKey = "freeSwimmers/" + profile->name;
    profile->minSize = facts.minSize;
    profile->maxSize = facts.maxSize;
    profile->undulation = facts.undulation;
    profile->turnsGently = facts.turnsGently;
    profile->bottomDweller = facts.bottomDweller;
    return profile;
}

Ref<SpeciesAsset> CreateAsset(const Ref<CreatureProfile>& profile, RenderQuality quality) {
    auto asset = SwimmerStock::CreateModel(Shape, Colours, quality);
    // The closure holds its own reference to the profile, which so lives for as long as the prefab
    // can build from it.
    asset->prefab = New<Prefab>(profile->name, [profile](GameObject& root) { Build(root, profile); });
    return asset;
}

}

void AddToScene(RenderQuality quality) {
    // The RenderManager must exist by now, as its instance is dereferenced. The last closure
    // captures the quality by value, so it doesn't depend on this call's parameter.
    AddRegistry<CreatureWorld>(Kinds, PrefabSettings::AmongScenery(*RenderManager::Instance()), CreateProfile,
                               [=](auto&, auto& profile) { return CreateAsset(profile, quality); });
}

}
