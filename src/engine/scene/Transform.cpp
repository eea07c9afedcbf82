#include "engine/scene/Transform.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"
#include <algorithm>

namespace engine {

static bool IsNumber(float sum) {
    if (std::isfinite(sum)) return true;
    Debug::LogError("A transform was given something that is no number.");
    return false;
}

static float Inverse(float scale) { return std::abs(scale) > 1e-20f ? 1 / scale : 0; }

void Transform::SetLocalPosition(const Vector3& position) {
    if (!IsNumber(position.Sum())) return;
    localPosition_ = position;
    Changed();
}

void Transform::SetLocalRotation(const Quaternion& rotation) {
    auto square = Quaternion::Dot(rotation, rotation);
    if (!IsNumber(square)) return;
    // small errors add up when a rotation is turned further in every frame
    localRotation_ = std::abs(square - 1) > 1e-6f ? rotation.Normalized() : rotation;
    Changed();
}

void Transform::SetLocalScale(const Vector3& scale) {
    if (!IsNumber(scale.Sum())) return;
    localScale_ = scale;
    Changed();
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

void Transform::Changed() {
    if (stale_) return;
    stale_ = true;
    for (auto& child : children_) child->GetTransform().Changed();
}

void Transform::Refresh() const {
    if (!stale_) return;
    auto own = Matrix4x4::TRS(localPosition_, localRotation_, localScale_);
    toWorld_ = parent_ ? parent_->LocalToWorldMatrix() * own : own;
    rotation_ = parent_ ? parent_->Rotation() * localRotation_ : localRotation_;
    stale_ = false;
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
    auto fromParent = (parent_ ? parent_->InverseTransformPoint(point) : point) - localPosition_;
    return Vector3::Scale(Quaternion::Inverse(localRotation_) * fromParent, Vector3::Each(Inverse, localScale_));
}

Matrix4x4 Transform::WorldToLocalMatrix() const {
    auto turnedBack = Quaternion::Inverse(localRotation_);
    auto turnAndShift = Matrix4x4::TRS(turnedBack * -localPosition_, turnedBack, Vector3::one);
    auto own = Matrix4x4::TRS({}, {}, Vector3::Each(Inverse, localScale_)) * turnAndShift;
    return parent_ ? own * parent_->WorldToLocalMatrix() : own;
}

Vector3 Transform::LossyScale() const {
    auto& world = LocalToWorldMatrix();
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

std::vector<Ref<GameObject>>& Transform::Siblings() const { return parent_ ? parent_->children_ : World::Current().roots_; }

void Transform::SetParent(Transform* parent, bool worldPositionStays) {
    if (parent == parent_) return;
    auto& object = GetGameObject();
    if (parent && parent->IsChildOf(*this)) throw game::ArgumentError("A scene object can't go below itself.");
    if (parent && parent->IsDestroyed()) throw game::InvalidOperationError("The new parent is destroyed.");
    World::Current().RequireMainThread();
    auto position = Position();
    auto rotation = Rotation();
    auto scale = LossyScale();
    auto wasActive = object.IsActiveInHierarchy();

    Ref<GameObject> self(&object);
    std::erase(Siblings(), self);
    parent_ = parent;
    Siblings().push_back(self);
    Changed();
    if (worldPositionStays) {
        SetPositionAndRotation(position, rotation);
        SetLocalScale(Vector3::one);
        SetLocalScale(Vector3::Scale(scale, Vector3::Each(Inverse, LossyScale())));
    }
    if (wasActive != object.IsActiveInHierarchy()) object.SettleAll();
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
        if (auto found = child->GetTransform().Find(path.substr(name.size() + 1))) return found;
    }
    return nullptr;
}

bool Transform::IsChildOf(const Transform& other) const {
    for (auto above = this; above; above = above->parent_)
        if (above == &other) return true;
    return false;
}

int Transform::SiblingIndex() const {
    auto& siblings = Siblings();
    auto own = std::find_if(siblings.begin(), siblings.end(), [this](auto& object) { return &object->GetTransform() == this; });
    return int(own - siblings.begin());
}

void Transform::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    auto from = siblings.begin() + SiblingIndex();
    if (from == siblings.end()) return;
    auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
    if (from < to) std::rotate(from, from + 1, to + 1);
    else std::rotate(to, from, from + 1);
}
void Transform::SetAsLastSibling() { SetSiblingIndex(int(Siblings().size()) - 1); }

}
