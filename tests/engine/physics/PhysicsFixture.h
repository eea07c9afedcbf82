/*
 * Supplies what the physics tests share: a fresh world per test, builders for common objects, and
 * a matcher for vectors. The builders create objects in the current world, so PhysicsFixture has
 * to exist before they are called; members of a derived fixture may use them, because its base is
 * constructed first. Time advances through RunSteps alone, in frames of StepSeconds.
 */
#pragma once
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/World.h"
#include "support/TempFolder.h"
#include <gmock/gmock.h>

namespace engine {

inline constexpr float StepSeconds = 0.02f;
inline constexpr float NaN = std::numeric_limits<float>::quiet_NaN();

// GoogleTest finds this function through the namespace of Vector3 and uses it to print values in
// failure messages.
inline void PrintTo(const Vector3& v, std::ostream* out) { *out << "(" << v.x << ", " << v.y << ", " << v.z << ")"; }
// Compares the distance between the points, not the single components. A NaN in the vector makes
// the distance NaN, which fails the match.
inline auto IsNear(const Vector3& expected, float tolerance = 1e-3f) {
    return testing::ResultOf([=](const Vector3& v) { return Vector3::Distance(v, expected); }, testing::Le(tolerance));
}

inline Ref<GameObject> ObjectAt(const Vector3& position, Transform* parent = nullptr) {
    auto object = New<GameObject>("Thing", parent);
    // Set after the parent, so `position` is in world space for children as well.
    object->GetTransform().SetPosition(position);
    return object;
}

inline Ref<BoxCollider> AddBox(GameObject& object, const Vector3& size = Vector3::one) {
    auto box = object.AddComponent<BoxCollider>();
    box->SetSize(size);
    return box;
}

inline Ref<MeshCollider> AddHull(GameObject& object, const std::vector<Vector3>& points) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(points);
    auto hull = object.AddComponent<MeshCollider>();
    hull->SetSharedMesh(mesh);
    hull->SetConvex(true);
    return hull;
}

/// A static slab whose top is at height 0.
inline Ref<BoxCollider> Floor() { return AddBox(*ObjectAt({0, -5, 0}), {100, 10, 100}); }

/// A falling cube of side 1.
inline Ref<Rigidbody> Crate(const Vector3& position, Transform* parent = nullptr) {
    auto object = ObjectAt(position, parent);
    AddBox(*object);
    return object->AddComponent<Rigidbody>();
}

/// A cube of side 1 without gravity or drag.
inline Ref<Rigidbody> FloatingCrate(const Vector3& position, Transform* parent = nullptr) {
    auto body = Crate(position, parent);
    body->SetUseGravity(false);
    // Only the angular drag needs clearing, as a body's linear drag is 0 from the start.
    body->SetAngularDrag(0);
    return body;
}

inline Ref<Collider> ColliderOf(const Ref<Rigidbody>& body) { return body->GetGameObject().GetComponent<Collider>(); }

// Stays between 1.4 and 6.6 for x within ±60, well inside the terrain's height range of 0 to 10.
inline float HillHeight(float x, float z) { return 4 + 2 * std::sin(x * 0.11f) * std::cos(z * 0.17f) + x * 0.01f; }

/// A terrain of 120 by 60 about the origin.
inline Ref<TerrainCollider> Terrain(float (*height)(float x, float z) = HillHeight) {
    auto data = New<TerrainData>();
    data->SetSize({120, 10, 60});
    // The resolution counts samples per side, one more than there are cells; both loops below
    // therefore include `cells` and reach the far rim.
    auto cells = data->HeightmapResolution() - 1;
    // Row by row along z, with x running fastest. Heights are stored as fractions of the terrain's
    // height of 10, hence the division.
    std::vector<float> heights;
    for (int z = 0; z <= cells; ++z)
        for (int x = 0; x <= cells; ++x) heights.push_back(height(120.0f * x / cells - 60, 60.0f * z / cells - 30) / 10);
    data->SetHeights(heights);
    // A terrain extends from its corner towards +x and +z, so the corner goes to minus half its
    // size.
    auto terrain = ObjectAt({-60, 0, -30})->AddComponent<TerrainCollider>();
    terrain->SetTerrainData(data);
    return terrain;
}

/// A fresh world. A test fails if it leaves errors in the log that it hasn't announced.
struct PhysicsFixture : testing::Test {
    PhysicsFixture() { world.log.SetPrinted(false); }
    // Runs before the members are destroyed, so the log can still be read. A test that provokes
    // errors has to set expectedErrors to their exact number.
    ~PhysicsFixture() override { EXPECT_EQ(world.log.Count(LogKind::Error), expectedErrors); }
    void RunSteps(int count) { world.RunFrames(count, StepSeconds); }

    game::TempFolder folder;
    // Needs `folder` to be constructed before it and destroyed after it, which the order of
    // declaration ensures.
    World world{Application::Below(folder.path)};
    int expectedErrors = 0;
};

}
