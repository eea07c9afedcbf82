/*
 * Holds what the gizmo's handles have in common: a table of name, colour, turn and draw order for
 * each id, the scene set-up made from it, the lit and unlit look, and the start of a drag. A press
 * goes through `BeginDrag` to the subclass's `Grab`, and later rays go through `Drag` to its
 * `Follow`. `Setup` must run before `ShowLit` and `Update`, as it creates the material that they
 * write to.
 */
#include "editing/gizmo/GizmoHandle.h"
#include "editing/gizmo/TransformGizmo.h"
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "rendering/ShaderNames.h"
#include "world/items/PlacedItem.h"

namespace game {

using namespace engine;

static constexpr float LitWidthFactor = 1.5f;
// For a ray direction of unit length, a cosine of 0.15 to the normal means that the ray lies
// within about 8.6 degrees of the handle's plane.
static constexpr float EdgeOnCosine = 0.15f;

struct GizmoHandle::Facts {
    const char* name;
    Color colour;
    Vector3 angles;
    int queueOffset;
};

const GizmoHandle::Facts& GizmoHandle::FactsOf(GizmoHandleId id) {
    // clang-format off
    static constexpr Facts Rows[] = {
        {.name = "RotateX", .colour = {1, 0, 0, 1},    .angles = {0, 90, 0},  .queueOffset = 3},
        {.name = "RotateY", .colour = {0, 1, 0, 1},    .angles = {90, 0, 0},  .queueOffset = 1},
        {.name = "RotateZ", .colour = {0, 0, 1, 1},    .angles = {0, 0, 0},   .queueOffset = 2},
        {.name = "MoveX",   .colour = {1, 0, 0, 1},    .angles = {0, 90, 0},  .queueOffset = 6},
        {.name = "MoveY",   .colour = {0, 1, 0, 1},    .angles = {-90, 0, 0}, .queueOffset = 4},
        {.name = "MoveZ",   .colour = {0, 0, 1, 1},    .angles = {0, 0, 0},   .queueOffset = 5},
        {.name = "MoveXY",  .colour = {1, 1, 0, 0.5f}, .angles = {0, 0, 0},   .queueOffset = 3},
        {.name = "MoveXZ",  .colour = {1, 0, 1, 0.5f}, .angles = {90, 0, 0},  .queueOffset = 1},
        {.name = "MoveYZ",  .colour = {0, 1, 1, 0.5f}, .angles = {0, -90, 0}, .queueOffset = 2},
    };
    // clang-format on
    auto index = std::size_t(id) - std::size_t(GizmoHandleId::RotateX);
    // Rows are in the order of the enum, so MoveX, which is 4, takes row 3. An id of 0 wraps round
    // to a huge unsigned index and fails here too.
    if (index >= std::size(Rows)) throw IndexError("The gizmo has no such handle.");
    return Rows[index];
}

GizmoHandle::GizmoHandle(GizmoHandleId id, TransformGizmo& gizmo) : gizmo_(gizmo), id_(id), facts_(FactsOf(id)) {}

void GizmoHandle::Setup(Ref<Mesh> mesh) {
    GetGameObject().name = facts_.name;
    GetTransform().SetLocalEulerAngles(facts_.angles);
    Show(std::move(mesh), Shaders::GizmoHandle, TransformGizmo::RenderQueueBase + facts_.queueOffset);
    GetMaterial().SetColor(ShaderProperties::HandleColour, facts_.colour);
    // Starts with the largest possible limit; `RingHandle::SetSize` replaces it.
    GetMaterial().SetFloat(ShaderProperties::HandleDepthLimit, std::numeric_limits<float>::max());
    GetGameObject().AddComponent<Rigidbody>()->SetKinematic(true);
}

void GizmoHandle::ShowLit(bool lit, float width) {
    auto& material = GetMaterial();
    material.SetFloat(ShaderProperties::HandleWidth, lit ? width * LitWidthFactor : width);
    // The row's alpha is kept, so a lit square stays half transparent.
    material.SetColor(ShaderProperties::HandleColour, lit ? Color(1, 1, 1, facts_.colour.a) : facts_.colour);
    material.renderQueue = lit ? TransformGizmo::LitRenderQueue : TransformGizmo::RenderQueueBase + facts_.queueOffset;
}

std::optional<float> GizmoHandle::DistanceTo(const Collider& collider, const Ray& ray) const {
    auto hit = collider.Raycast(ray, Mathf::Infinity);
    return hit ? std::optional(hit->distance) : std::nullopt;
}

bool GizmoHandle::IsEdgeOn(const Ray& ray) const { return std::abs(Vector3::Dot(GetTransform().Forward(), ray.direction)) < EdgeOnCosine; }

void GizmoHandle::BeginDrag(const Ray& ray) {
    auto target = gizmo_.GetTarget();
    grabbed_ = target;
    if (target) Grab(ray, *target);
}

void GizmoHandle::Drag(const Ray& ray) {
    auto target = gizmo_.GetTarget();
    // The comparison also fails once the grabbed item is gone. Without a target, `BeginDrag`
    // clears `grabbed_`, so a target that comes back is grabbed afresh instead of jumping by an
    // outdated offset.
    if (target && target == grabbed_.Lock()) Follow(ray, *target);
    else BeginDrag(ray);
}

void GizmoHandle::Update() { GetMaterial().SetVector(ShaderProperties::HandleCentre, Vector4(GetTransform().Position())); }

}
