/*
 * Fits boxes, spheres and meshes to selected triangles and checks the result by geometry rather
 * than by stored values. Fit adds a spec to the set, selects the whole shape and lets the set fit
 * it; DistanceOutside then tells whether a point escaped. Further tests cover selections that are
 * flat, empty or invalid, and the grouping and averaging of normals on which fitting can rest.
 */
#include "engine/scene/Random.h"
#include "geometry/fitting/ColliderSetAsset.h"
#include "geometry/fitting/FacetGroup.h"
#include "geometry/fitting/SelectionGeometry.h"
#include "support/SceneTest.h"
#include <numeric>

namespace game {

using namespace engine;

namespace {

using Kind = ColliderSpecKind;

/// A mesh of which every triangle is selected.
struct Shape {
    std::vector<Vector3> vertices;
    std::vector<std::int32_t> triangles;

    // The hull brings its own vertices and triangles, so the order of the given points is lost.
    static Shape HullOf(const std::vector<Vector3>& points) {
        auto hull = BuildHullTriangles(std::vector<Vector3D>(points.begin(), points.end()));
        return {hull.vertices, hull.indices};
    }
    static Shape Box(const Vector3& size, const Quaternion& rotation = {}, const Vector3& centre = {}) {
        std::vector<Vector3> corners;
        // The three low bits of i choose the side on each axis: 5 is binary 101 and gives +x, -y,
        // +z.
        for (int i = 0; i < 8; ++i)
            corners.push_back(centre + rotation * Vector3::Scale(size / 2, Vector3(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1)));
        return HullOf(corners);
    }
};

/// The largest component comes first.
Vector3 Sorted(Vector3 size) {
    // Three swaps are enough for three values: (2, 3, 5) becomes (3, 2, 5), then (3, 5, 2), then
    // (5, 3, 2). A fitted box may have its sides on other axes than the original, so sizes are
    // compared in this order.
    if (size.x < size.y) std::swap(size.x, size.y);
    if (size.y < size.z) std::swap(size.y, size.z);
    if (size.x < size.y) std::swap(size.x, size.y);
    return size;
}

/// Returns how far the point lies outside the spec's fitted shape.
float DistanceOutside(const ColliderSpec& spec, const Vector3& point) {
    auto outsideBox = [&](const Vector3& centre, const Vector3& size, const Vector3& position, const Quaternion& rotation) {
        // Turns the point into the box's own space, where the box lies along the axes.
        // ClosestPoint returns a point inside unchanged, so the distance is then 0.
        auto local = Quaternion::Inverse(rotation) * (point - position);
        return Vector3::Distance(local, Bounds{centre, Vector3::Max(size, -size) / 2}.ClosestPoint(local));
    };
    switch (spec.kind) {
        case Kind::FittedBox: return outsideBox(spec.boxBounds.center, spec.boxBounds.Size(), spec.childPosition, spec.childRotation);
        // This box has no position of its own: its centre is given in the turned space, so only
        // the rotation is undone.
        case Kind::NormalBox: return outsideBox(spec.normalBoxCentre, spec.normalBoxSize, {}, spec.normalBoxRotation);
        // Negative for a point inside. The radius gets a small allowance in proportion to its
        // size.
        case Kind::Sphere: return Vector3::Distance(point, spec.sphere->centre) - spec.sphere->radius * 1.0006f;
        default: break;
    }
    auto& mesh = spec.kind == Kind::HullMesh ? *spec.hullMesh : *spec.shellMesh;
    // A point is inside a convex mesh if it is in front of no face, so the largest signed distance
    // decides. Starting below any distance keeps a negative result for points well inside.
    auto farthest = -Mathf::Infinity;
    auto triangles = mesh.Triangles();
    for (std::size_t i = 0; i < triangles.size(); i += 3) {
        auto corner = [&](std::size_t offset) { return mesh.Vertices()[std::size_t(triangles[i + offset])]; };
        Plane plane(Vector3::Cross(corner(1) - corner(0), corner(2) - corner(0)), corner(0));
        farthest = std::max(farthest, plane.GetDistanceToPoint(point));
    }
    return farthest;
}

}

struct ColliderFittingTest : SceneTest {
    Ref<ColliderSpec> Fit(const Shape& shape, Kind kind, bool onChild = false, BoxFitMethod method = BoxFitMethod::MinimumVolume) {
        auto spec = set->AddSpec({.kind = kind, .onChild = onChild});
        spec->boxFitMethod = method;
        spec->selection.resize(shape.triangles.size() / 3);
        // Selects triangles 0, 1, 2 and so on, one for every three indices.
        std::iota(spec->selection.begin(), spec->selection.end(), 0);
        set->FitSpec(*spec, shape.vertices, shape.triangles);
        return spec;
    }
    // A selection without a usable shape is reported in the log rather than thrown, so tests
    // compare this count before and after a fit.
    int ErrorCount() const { return world.log.Count(LogKind::Error); }

    Ref<ColliderSetAsset> set = New<ColliderSetAsset>();
};

TEST_F(ColliderFittingTest, EveryShapeHoldsItsPoints) {
    std::vector<Vector3> cloud(40);
    std::ranges::generate(cloud, [] { return Random::InsideBounds({{3, -2, 5}, {4, 1, 2}}); });
    // Three uneven angles, so that no side of the box lies along an axis.
    const Quaternion turned = Quaternion::Euler(25, 40, 70);
    const std::pair<const char*, Shape> shapes[] = {
        {"cloud", Shape::HullOf(cloud)},
        {"turned box", Shape::Box({5, 3, 2}, turned, {1, 2, 3})},
        {"shallow patch", {{{0, 0, 0}, {1, 0.03f, 0}, {0, 0.05f, 1}, {1, 0, 1}}, {0, 2, 1, 1, 2, 3}}},
        {"triangle that faces down", {{{0, 0, 0}, {1, 0, 0}, {0, 0, 1}}, {0, 1, 2}}},
    };
    for (auto& [name, shape] : shapes) {
        std::vector<Ref<ColliderSpec>> specs;
        for (auto method : {BoxFitMethod::FixedAxes, BoxFitMethod::MinimumVolume, BoxFitMethod::FacetAligned})
            specs.push_back(Fit(shape, Kind::FittedBox, true, method));
        for (auto kind : {Kind::FittedBox, Kind::NormalBox, Kind::Sphere}) specs.push_back(Fit(shape, kind));
        specs.push_back(Fit(shape, Kind::NormalBox, true));
        // The patch and the single triangle are left out, as they have too little depth for a
        // hull.
        if (shape.vertices.size() > 4) specs.push_back(Fit(shape, Kind::HullMesh));
        for (auto& spec : specs)
            for (auto& point : shape.vertices) EXPECT_LT(DistanceOutside(*spec, point), 0.0001f) << name << ": " << spec->name;
    }
    // Shapes that are nearly or wholly flat must be fitted without a complaint too.
    EXPECT_EQ(ErrorCount(), 0);
}

TEST_F(ColliderFittingTest, ATurnedBoxIsFoundAgain) {
    const Vector3 size(5, 3, 2);
    for (auto& angles : {Vector3(0, 0, 0), Vector3(25, 40, 70), Vector3(90, 10, 0), Vector3(3, 200, 91)}) {
        auto box = Shape::Box(size, Quaternion::Euler(angles), {10, 0, -4});
        for (auto method : {BoxFitMethod::MinimumVolume, BoxFitMethod::FacetAligned}) {
            auto spec = Fit(box, Kind::FittedBox, true, method);
            EXPECT_LT(Vector3::Distance(Sorted(spec->boxBounds.Size()), size), 0.02f) << int(method) << " at " << angles.x;
            // The centre of the bounds is in the child's space; the child's rotation and position
            // bring it back to that of the mesh.
            EXPECT_LT(Vector3::Distance(spec->childPosition + spec->childRotation * spec->boxBounds.center, {10, 0, -4}), 0.01f);
        }
    }

    // of a flat selection too, whichever way it faces
    Shape sheet{{{0, 0, 0}, {4, 0, 3}, {-1.5f, 0, 2}, {2.5f, 0, 5}}, {0, 1, 2, 1, 3, 2}};
    EXPECT_LT(Vector3::Distance(Sorted(Fit(sheet, Kind::FittedBox, true)->boxBounds.Size()), {5, 2.5f, 0}), 0.02f);
    // A box along the normal takes its depth from the set, as a flat selection has none. Half of
    // 0.5 gives the 0.25 below.
    set->thickness = 0.5f;
    auto spec = Fit(sheet, Kind::NormalBox, true);
    EXPECT_LT(Vector3::Distance(Sorted(spec->normalBoxSize), {5, 2.5f, 0.5f}), 0.02f);
    EXPECT_NEAR((spec->normalBoxRotation * spec->normalBoxCentre).y, 0.25f, 0.0001f);   // behind the sheet, which faces down
}

TEST_F(ColliderFittingTest, AMeshStandsForTheHullOrForThickTriangles) {
    auto box = Shape::Box({2, 2, 2});
    auto spec = Fit(box, Kind::HullMesh);
    // Kept here so that the set can still be asked about this mesh once the spec has replaced it.
    auto hull = spec->hullMesh;
    EXPECT_EQ(hull->name, "Collider 1");
    EXPECT_EQ(hull->VertexCount(), 8);
    // Six faces of two triangles.
    EXPECT_EQ(spec->hullTriangleCount, 12);
    EXPECT_FALSE(spec->tooLargeForConvex || spec->inflate);
    EXPECT_TRUE(set->UsesMesh(hull));

    spec->kind = Kind::ShellMesh;
    spec->selection = {0};
    set->thickness = 0.25f;
    set->FitSpec(*spec, std::vector<Vector3>{{0, 0, 0}, {3, 0, 0}, {0, 2, 0}}, std::vector{0, 1, 2});
    // Fitting the spec as another kind lets go of the mesh of the former kind.
    EXPECT_FALSE(set->UsesMesh(hull));
    EXPECT_EQ(spec->shellMesh->Triangles(), (std::vector{0, 1, 2, 3, 4, 5}));
    // Vertices 3 to 5 repeat the corners, moved against the normal by the thickness. The triangle
    // faces +z, so corner 1 goes to z = -0.25.
    EXPECT_EQ(spec->shellMesh->Vertices().at(4), Vector3(3, 0, -0.25f));

    // Points on a sphere are all corners of their hull, which therefore has about 2 * 200 - 4 =
    // 396 triangles. That is too many for a convex collider, and the fit turns on inflate by
    // itself.
    std::vector<Vector3> ball(200);
    std::ranges::generate(ball, Random::OnUnitSphere);
    spec = Fit(Shape::HullOf(ball), Kind::HullMesh);
    EXPECT_TRUE(spec->tooLargeForConvex && spec->inflate);
}

TEST_F(ColliderFittingTest, ASelectionWithoutAShapeIsRefused) {
    // In turn: points in one line with a repeat, a single triangle, two vertices at one place, and
    // no selection at all.
    const Shape line{{{0, 0, 0}, {1, 1, 1}, {2, 2, 2}, {2, 2, 2}}, {0, 1, 2, 1, 2, 3}};
    const Shape flat{{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}}, {0, 1, 2}};
    const Shape point{{{1, 2, 3}, {1, 2, 3}}, {0, 1, 0, 1, 1, 1}};
    for (auto& shape : {line, flat, point, Shape()}) {
        for (auto kind : {Kind::FittedBox, Kind::HullMesh, Kind::Sphere, Kind::ShellMesh, Kind::NormalBox}) {
            for (auto method : {BoxFitMethod::FixedAxes, BoxFitMethod::MinimumVolume, BoxFitMethod::FacetAligned}) {
                auto errors = ErrorCount();
                auto spec = Fit(shape, kind, true, method);
                // The condition counts as 0 or 1, so exactly one error is expected for an empty
                // selection or a hull without volume, and none otherwise.
                EXPECT_EQ(ErrorCount() - errors, shape.vertices.empty() || kind == Kind::HullMesh);
                // One sum covers many fields, because a NaN or an infinity in any of them leaves
                // the total not finite.
                auto sum = spec->boxBounds.center + spec->boxBounds.extents + spec->normalBoxCentre + spec->normalBoxSize;
                EXPECT_TRUE(std::isfinite(sum.Sum() + spec->childRotation.w + spec->normalBoxRotation.w));
                if (spec->sphere) EXPECT_TRUE(std::isfinite(spec->sphere->radius));
                // Even points in one place give a sphere; only an empty selection leaves it unset.
                EXPECT_EQ(spec->sphere.has_value(), kind == Kind::Sphere && !shape.vertices.empty());
                if (spec->hullMesh) EXPECT_EQ(spec->hullMesh->VertexCount(), 0);
            }
        }
    }
}

TEST_F(ColliderFittingTest, ASelectionThatDoesNotFitTheMeshChangesNothing) {
    auto spec = Fit(Shape::Box({1, 1, 1}), Kind::Sphere);
    auto sphere = spec->sphere;
    std::vector vertices{Vector3(), Vector3(1, 0, 0), Vector3(0, Mathf::Infinity, 0)};
    // Two triangles exist. -1 and 2 lie outside them, 1 names the missing vertex 3, and the
    // largest int would overflow if multiplied by three before the check.
    for (auto selected : {-1, 1, 2, std::numeric_limits<int>::max()}) {
        spec->selection = {selected};
        EXPECT_THROW(set->FitSpec(*spec, vertices, std::vector{0, 1, 1, 0, 1, 3}), IndexError) << selected;
    }
    spec->selection = {0};
    // This triangle is in range but uses the vertex at infinity.
    EXPECT_THROW(set->FitSpec(*spec, vertices, std::vector{0, 1, 2}), ArgumentError);
    // The checks come before the first change, so the earlier fit survives the refused ones.
    EXPECT_EQ(spec->sphere, sphere);
}

TEST_F(ColliderFittingTest, NormalsAreGroupedWithoutRegardToFrontAndBack) {
    auto facet = [](const Vector3& normal, float area) {
        MeshFacet result({}, {}, {});
        // Normal and area are set by hand, so they need not agree with the corners.
        result.normal = normal.Normalized();
        result.area = area;
        return result;
    };
    auto groups =
        GroupFacets({facet({0, 1, 0}, 1), facet({-1, 0.2f, 0}, 1), facet({1, 0, 0}, 3), facet({0, 0, 1}, 2), facet({0, 1, 1}, 0.5f)});
    ASSERT_EQ(groups.size(), 3u);
    // The facet that faces almost the opposite way joins the largest one: 3 + 1. It is turned
    // round before it is averaged in, so the group still points along +x.
    EXPECT_EQ(groups[0].TotalArea(), 4);
    EXPECT_GT(groups[0].Normal().x, 0.99f);
    EXPECT_EQ(groups[1].TotalArea(), 2.5f);   // the slanting one is as far from both: the larger group is first
    EXPECT_EQ(groups[2].Normal(), Vector3::up);

    MeshFacet corner({0, 0, 0}, {1, 0, 0}, {0, 1, 0});
    EXPECT_EQ(corner.normal, Vector3::forward);
    EXPECT_EQ(corner.area, 0.5f);
}

TEST_F(ColliderFittingTest, TheMeanNormalIgnoresSizeAndSnapsToAnAxis) {
    std::vector<Vector3> vertices{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {9, 0, 0}, {0, 0, 9}, {0.00005f, 0, 0}, {0.0002f, 0, 0}};
    std::vector triangles{0, 1, 2, 0, 3, 4, 0, 2, 1, 0, 5, 6};
    auto select = [&](std::vector<int> selection) { return SelectionGeometry(selection, vertices, triangles); };
    // The second triangle has 81 times the area of the first, yet both weigh the same. By area the
    // mean would point almost straight down.
    EXPECT_LT(Vector3::Distance(select({0, 1}).MeanFaceNormal(), Vector3(0, -1, 1).Normalized()), 0.00001f);
    // The mean is as near to down as to forward, and forward wins.
    EXPECT_EQ(select({0, 1}).MeanFaceAxis(), Vector3::forward);
    EXPECT_EQ(select({1}).MeanFaceAxis(), Vector3::down);
    // These two face opposite ways and cancel; up stands in, as it does for an empty selection.
    EXPECT_EQ(select({0, 2}).MeanFaceNormal(), Vector3::up);
    EXPECT_EQ(select({}).MeanFaceNormal(), Vector3::up);
    // Vertex 5 is 0.00005 from vertex 0 and merges with it, while vertex 6, at 0.0002, stays
    // apart.
    EXPECT_EQ(select({3}).UniquePoints(), (std::vector{vertices[0], vertices[6]}));
}

}
