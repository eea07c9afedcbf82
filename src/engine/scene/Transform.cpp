/*
 * Stores each pose relative to the parent and derives world values only when they are read.
 * Setters write local values and pass `dirty_` down to the children; `Refresh` pulls clean values
 * from the parent upwards. World-space setters convert into the parent's space and then use the
 * local setters. Changes to the hierarchy are counted separately, in `treeVersion_`, up to the
 * root.
 */
#include "engine/scene/Transform.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"
#include <algorithm>

namespace engine {

static bool CheckFinite(float sum) { return Debug::CheckFinite(sum, "A transform"); }

// A scale near zero gives 0 instead of infinity, so a flattened axis maps to 0 and the results
// stay finite.
static float Inverse(float scale) { return std::abs(scale) > 1e-20f ? 1 / scale : 0; }

void Transform::SetLocalPosition(const Vector3& position) {
    // One sum tests all three components, since a NaN or infinite component makes it non-finite.
    // The old value stays when the check fails.
    if (!CheckFinite(position.Sum())) return;
    localPosition_ = position;
    MarkDirty();
}

void Transform::SetLocalRotation(const Quaternion& rotation) {
    auto square = Quaternion::Dot(rotation, rotation);
    if (!CheckFinite(square)) return;
    // rounding errors accumulate when a rotation is multiplied every frame
    localRotation_ = std::abs(square - 1) > 1e-6f ? rotation.Normalized() : rotation;
    MarkDirty();
}

void Transform::SetLocalScale(const Vector3& scale) {
    if (!CheckFinite(scale.Sum())) return;
    localScale_ = scale;
    MarkDirty();
}

void Transform::SetLocalPositionAndRotation(const Vector3& position, const Quaternion& rotation) {
    SetLocalPosition(position);
    SetLocalRotation(rotation);
}

void Transform::SetPosition(const Vector3& position) { SetLocalPosition(parent_ ? parent_->InverseTransformPoint(position) : position); }
void Transform::SetRotation(const Quaternion& rotation) {
    SetLocalRotation(parent_ ? Quaternion::Inverse(parent_->Rotation()) * rotation : rotation);
}
void Transform::SetPositionAndRotation(const Vector3& position, const Quaternion& rotation) {
    SetPosition(position);
    SetRotation(rotation);
}

void Transform::LookAt(const Vector3& point, const Vector3& up) {
    auto direction = point - Position();
    if (direction.Normalized() != Vector3::zero) SetRotation(Quaternion::LookRotation(direction, up));
}

void Transform::MarkDirty() {
    // A dirty transform has only dirty descendants, because refreshing a child refreshes its
    // ancestors first. The walk can therefore stop here, which makes repeated setter calls cheap.
    if (dirty_) return;
    dirty_ = true;
    for (auto& child : children_) child->GetTransform().MarkDirty();
}

void Transform::Refresh() const {
    if (!dirty_) return;
    auto own = Matrix4x4::TRS(localPosition_, localRotation_, localScale_);
    toWorld_ = parent_ ? parent_->LocalToWorldMatrix() * own : own;
    // Composed apart from the matrix, because a non-uniformly scaled parent can add shear, and
    // then the rotation can't be read back from it.
    rotation_ = parent_ ? parent_->Rotation() * localRotation_ : localRotation_;
    dirty_ = false;
    ++version_;
}

void Transform::MarkTreeChanged() {
    for (auto transform = this; transform; transform = transform->parent_) ++transform->treeVersion_;
}

std::uint32_t Transform::Version() const {
    // Recomputing is what raises `version_`, so pending changes must be applied first. Several
    // setter calls between two reads count as one change.
    Refresh();
    return version_;
}

const Matrix4x4& Transform::LocalToWorldMatrix() const {
    Refresh();
    return toWorld_;
}
const Quaternion& Transform::Rotation() const {
    Refresh();
    return rotation_;
}

Vector3 Transform::InverseTransformPoint(const Vector3& point) const {
    // The outermost ancestor is undone first, then this transform's translation, rotation and
    // scale. At position 5 with scale 2 and no rotation, 9 becomes 4, then 2.
    auto fromParent = (parent_ ? parent_->InverseTransformPoint(point) : point) - localPosition_;
    return Vector3::Scale(Quaternion::Inverse(localRotation_) * fromParent, Vector3::Each(Inverse, localScale_));
}

Matrix4x4 Transform::WorldToLocalMatrix() const {
    auto inverseRotation = Quaternion::Inverse(localRotation_);
    auto inversePose = Matrix4x4::TRS(inverseRotation * -localPosition_, inverseRotation, Vector3::one);
    // The inverse scale needs its own matrix: it must apply after the inverse rotation, whereas
    // `TRS` scales first.
    auto own = Matrix4x4::TRS({}, {}, Vector3::Each(Inverse, localScale_)) * inversePose;
    return parent_ ? own * parent_->WorldToLocalMatrix() : own;
}

Vector3 Transform::LossyScale() const {
    auto& world = LocalToWorldMatrix();
    // Projects each transformed axis onto its purely rotated direction, which keeps the sign: a
    // local x scale of -2 without a parent gives -2. Under shear, the part across the axis is
    // dropped.
    auto along = [&](const Vector3& axis) { return Vector3::Dot(Rotation() * axis, world.MultiplyVector(axis)); };
    return {along(Vector3::right), along(Vector3::up), along(Vector3::forward)};
}

void Transform::TransformPoints(std::span<Vector3> points) const {
    auto& matrix = LocalToWorldMatrix();
    for (auto& point : points) point = matrix.MultiplyPoint3x4(point);
}
void Transform::InverseTransformPoints(std::span<Vector3> points) const {
    auto matrix = WorldToLocalMatrix();
    for (auto& point : points) point = matrix.MultiplyPoint3x4(point);
}

// The list depends on `parent_`, so `SetParent` gets the old list before it assigns the parent and
// the new one after.
std::vector<Ref<GameObject>>& Transform::Siblings() const { return parent_ ? parent_->children_ : World::Current().roots_; }

void Transform::SetParent(Transform* parent, bool worldPositionStays) {
    if (parent == parent_) return;
    auto& object = GetGameObject();
    // `IsChildOf` also counts the transform itself, so this rejects making it its own parent. The
    // checks come before any change, so a rejected call leaves the hierarchy as it was.
    if (parent && parent->IsChildOf(*this)) throw game::ArgumentError("A scene object can't become its own descendant.");
    if (parent && parent->IsDestroyed()) throw game::InvalidOperationError("The new parent is destroyed.");
    World::Current().RequireMainThread();
    // The world pose must be read while the old parent is still in place.
    auto position = Position();
    auto rotation = Rotation();
    auto scale = LossyScale();
    auto wasActive = object.IsActiveInHierarchy();

    // Holds a reference while the object is in neither sibling list.
    Ref<GameObject> self(&object);
    // Taken from the old root before the parent changes, so that an object that becomes a root
    // stays in its scene.
    object.scene_ = object.GetScene();
    if (!object.scene_->IsLoaded()) object.scene_ = World::Current().scenes.GetActiveScene();
    std::erase(Siblings(), self);
    if (parent_) parent_->MarkTreeChanged();
    parent_ = parent;
    Siblings().push_back(self);
    MarkTreeChanged();
    MarkDirty();
    if (worldPositionStays) {
        SetPositionAndRotation(position, rotation);
        // With a local scale of 1, `LossyScale` measures what the ancestors contribute along the
        // new axes. If they give 2 and the wanted scale is 3, the local scale becomes 1.5. The
        // rotation must be set before this.
        SetLocalScale(Vector3::one);
        SetLocalScale(Vector3::Scale(scale, Vector3::Each(Inverse, LossyScale())));
    }
    if (wasActive != object.IsActiveInHierarchy()) object.RefreshComponentStates();
    object.NotifyHierarchyChanged();
}

Transform& Transform::GetChild(int index) const {
    if (index < 0 || index >= ChildCount()) throw game::IndexError("There is no child at this index.");
    return children_[std::size_t(index)]->GetTransform();
}

Transform* Transform::Find(std::string_view path) const {
    auto name = path.substr(0, path.find('/'));
    for (auto& child : children_) {
        if (child->name != name || !Alive(child)) continue;
        if (name.size() == path.size()) return &child->GetTransform();
        // If the rest of the path isn't found below this child, the loop goes on to siblings of
        // the same name. For "Arm/Hand", `name` is "Arm" and the child searches for "Hand".
        if (auto found = child->GetTransform().Find(path.substr(name.size() + 1))) return found;
    }
    return nullptr;
}

bool Transform::IsChildOf(const Transform& other) const {
    for (auto ancestor = this; ancestor; ancestor = ancestor->parent_)
        if (ancestor == &other) return true;
    return false;
}

int Transform::SiblingIndex() const {
    auto& siblings = Siblings();
    auto own = std::find_if(siblings.begin(), siblings.end(), [this](auto& object) { return &object->GetTransform() == this; });
    // Equals the size of the list when the object isn't in it; `SetSiblingIndex` relies on this to
    // do nothing then.
    return int(own - siblings.begin());
}

void Transform::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    auto from = siblings.begin() + SiblingIndex();
    if (from == siblings.end()) return;
    auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
    // Shifts the objects in between by one place and keeps their order. In A B C D, moving A to 2
    // gives B C A D, and moving D to 1 gives A D B C.
    if (from < to) std::rotate(from, from + 1, to + 1);
    else std::rotate(to, from, from + 1);
    MarkTreeChanged();
}
void Transform::SetAsLastSibling() { SetSiblingIndex(int(Siblings().size()) - 1); }

}
