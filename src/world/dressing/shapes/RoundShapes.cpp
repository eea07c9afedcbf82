/*
 * Builds cones, rosettes, stalks and stars from rings of computed vertices. Each builder makes its
 * triangle list once, then for each point draws sizes, looks for room and pushes the vertices in
 * the order that the list's indices assume; changing one side without the other breaks the mesh.
 * Cones, rosettes and stalks are pushed folded up at or near their root, with the directions and
 * lengths of their spread in the extra texture coordinates. Stars are pushed at full size.
 */
#include "engine/physics/Collider.h"
#include "world/dressing/shapes/ScatterShapes.h"

namespace game {

using namespace engine;

namespace {

/// Returns the level unit vector at this step of a full turn, which starts at z.
Vector3 Around(int step, int steps) {
    // Step 1 of 4 gives (1, 0, 0). The step that equals `steps` comes back to the start, which
    // closes the seam of a stalk. `steps` must not be 0.
    auto angle = 2 * Mathf::PI * float(step) / float(steps);
    return {std::sin(angle), 0, std::cos(angle)};
}

/// Returns the texture coordinate that lies `radius` from the middle in that direction.
Vector2 OnDisc(const Vector3& direction, float radius) { return {direction.x * radius + 0.5f, direction.z * radius + 0.5f}; }

// Only tilts. A turn about the normal has to be multiplied on the right, as the cones do.
Quaternion StandOn(const Vector3& normal) { return Quaternion::FromToRotation(Vector3::up, normal); }

/// Whether a stalk of this length would touch something with its tip or its middle.
bool StalkHitsSolid(const ScatterBatch& batch, const ScatterInstance& point, float length, float radius) {
    return batch.HitsSolid(point.position + point.normal * length, radius) ||
           batch.HitsSolid(point.position + point.normal * length / 2, radius);
}

bool ConeHasRoom(const ScatterBatch& batch, const ScatterInstance& point, float height) {
    // The sphere spans the middle half of the height: for a height of 4 it reaches from 1 to 3
    // above the root, and so leaves the ground at the root alone.
    if (batch.HitsSolid(point.position + point.normal * height / 2, height / 4)) return false;
    auto& ground = batch.GroundCollider();
    // The ray starts 10 behind the root and ends at the cone's height, so for a height of 2 it is
    // 12 long. Where the ground has no collider, the sphere alone decides.
    return !ground || !ground->Raycast(Ray(point.position - point.normal * 10, point.normal), height + 10);
}

/// Each spoke has an upper, a lower and a rim vertex; they follow the upper and the lower centre.
std::vector<std::int32_t> RosetteTriangles(int spokes) {
    std::vector<std::int32_t> triangles;
    for (int spoke = 0; spoke < spokes; ++spoke) {
        auto upper = 2 + 3 * spoke;
        auto lower = upper + 1;
        auto rim = upper + 2;
        // Adding `spokes` before the modulo keeps spoke 0 from going negative. With 5 spokes its
        // neighbour is spoke 4, whose upper vertex is 14.
        auto lastUpper = 2 + 3 * ((spoke + spokes - 1) % spokes);
        auto lastLower = lastUpper + 1;
        auto lastRim = lastUpper + 2;
        // Two fans around the centres 0 and 1. They wind in opposite ways, so one faces up and the
        // other down.
        triangles.insert(triangles.end(), {0, lastUpper, upper, 1, lower, lastLower});
        // The upper side of the outer band; the next line closes its lower side. Both share the
        // rim vertices.
        triangles.insert(triangles.end(), {lastUpper, lastRim, upper, upper, lastRim, rim});
        triangles.insert(triangles.end(), {lastLower, lower, lastRim, lower, rim, lastRim});
    }
    return triangles;
}

struct RosetteVertex {
    // In radii, since BuildRosettes multiplies it by a vector as long as the radius.
    float height;
    float side;    ///< 1 faces up, -1 down
    float reach;   ///< as a fraction of the radius
    Vector3 outwards;
};

std::vector<RosetteVertex> RosetteVertices(int spokes) {
    // The centres have no reach, so their outward direction adds no length and their texture
    // coordinate is the middle.
    std::vector<RosetteVertex> vertices{{0.1f, 1, 0, Vector3::one}, {-0.1f, -1, 0, Vector3::one}};
    for (int spoke = 0; spoke < spokes; ++spoke) {
        auto level = Around(spoke, spokes);
        auto raised = level + Vector3(0, 0.1f, 0);
        // Upper, lower, rim: RosetteTriangles and the modulo in BuildRosettes count on this order
        // and on three vertices per spoke.
        vertices.insert(vertices.end(), {{0.1f, 1, 0.5f, raised}, {0.1f, -1, 0.5f, raised}, {0, 1, 1, level}});
    }
    return vertices;
}

struct Lathe {
    int sides;
    // Runs from 0 at the foot to 1 at the tip, where the radius is 0 and closes the stalk.
    std::vector<Vector2> profile;   ///< the way along the stalk, and the radius there
};

// clang-format off
Lathe LatheOf(LatheProfile profile) {
    if (profile == LatheProfile::Tapered)
        return {5, {{0, 1}, {0.2f, 0.9f}, {0.4f, 0.66f}, {0.6f, 0.4f}, {0.8f, 0.35f}, {0.99f, 0.15f}, {1, 0}}};
    if (profile == LatheProfile::Bulbed)
        return {7, {{0, 0.5f}, {0.1f, 0.6f}, {0.3f, 0.7f}, {0.5f, 0.6f}, {0.7f, 0.5f}, {0.75f, 0.75f}, {0.85f, 1}, {0.96f, 0.5f}, {1, 0}}};
    Lathe pointed{5, {}};
    // Eleven rows in a straight taper: step 3 gives a radius of 0.7 at 0.3 of the way.
    for (int step = 0; step <= 10; ++step) pointed.profile.emplace_back(float(step) / 10, 1 - float(step) / 10);
    return pointed;
}
// clang-format on

std::vector<std::int32_t> LatheTriangles(const Lathe& lathe) {
    std::vector<std::int32_t> triangles;
    for (int row = 1; row < int(lathe.profile.size()); ++row) {
        for (int column = 1; column <= lathe.sides; ++column) {
            // A row has one vertex more than sides, because the seam needs the texture coordinates
            // 0 and 1 at the same place. With 5 sides, row 1 and column 1 give vertex 7 above
            // vertex 1, and the triangles (6, 1, 7) and (1, 6, 0).
            auto vertex = row * (lathe.sides + 1) + column;
            auto below = vertex - (lathe.sides + 1);
            triangles.insert(triangles.end(), {vertex - 1, below, vertex, below, vertex - 1, below - 1});
        }
    }
    return triangles;
}

struct StarRing {
    float textureRadius;
    float reach;    ///< in radii of the stalk
    float height;   ///< as a fraction of the star's size
    float crown;    ///< 0 on the stalk, 1 at the mouth, 2 at the tips
};

constexpr int StarSpokes = 5;
// From the foot to the tips. The rows' order is the order of the vertices within a spoke.
constexpr StarRing StarRings[] = {{0, 1.3f, 0, 0}, {0.02f, 0.8f, 0.55f, 0}, {0.07f, 1.2f, 0.82f, 1}, {0.5f, 7, 1, 2}};

std::vector<std::int32_t> StarTriangles() {
    constexpr int Rings = std::size(StarRings);
    std::vector<std::int32_t> triangles;
    for (int spoke = 0; spoke < StarSpokes; ++spoke) {
        // Starts at 1, as each quad joins a ring to the one before it. Spoke 0 and ring 1 give
        // vertex 1 beside 17, and the triangles (17, 1, 0) and (0, 16, 17).
        for (int ring = 1; ring < Rings; ++ring) {
            auto vertex = Rings * spoke + ring;
            auto beside = Rings * ((spoke + StarSpokes - 1) % StarSpokes) + ring;
            triangles.insert(triangles.end(), {beside, vertex, vertex - 1, vertex - 1, beside - 1, beside});
        }
    }
    return triangles;
}

}

void BuildCones(ScatterBatch& batch, const ConeFacts& facts) {
    std::vector<std::int32_t> triangles;
    // Vertex 0 is the point at the root, and the sides count from 1. Side 0 joins the last to the
    // first: with 4 sides it is (4, 1, 0).
    for (int side = 0; side < facts.sides; ++side) triangles.insert(triangles.end(), {side == 0 ? facts.sides : side, side + 1, 0});
    auto cellSize = facts.atlas.CellSize();

    batch.ForEachPoint([&](const ScatterInstance& point, SeededRandom& random) {
        auto colour = batch.DrawColour(random);
        // About one cone in ten is a large one.
        auto size = random.NextFloat01() > 0.9f ? point.scale * facts.largeFactor : point.scale;
        // Noted before the test for room, so the size of a refused cone counts too. The other
        // builders here do the same.
        batch.NoteSize(size);
        auto height = Mathf::Lerp(facts.minHeight, facts.maxHeight, random.NextFloat01()) * size;
        if (!ConeHasRoom(batch, point, height)) return;

        // One cell for the whole cone. A cell at (0.5, 0) with size 0.5 puts the cone's middle at
        // (0.75, 0.25).
        auto cell = facts.atlas.Origin(random.Range(0, facts.atlas.Count()));
        auto rotation = StandOn(point.normal) * Quaternion::Euler(0, float(random.Range(0, 360)), 0);
        // Shared by the cone's vertices, which stray from it by at most 40 degrees.
        auto phase = random.Range(0, 360);
        auto addVertex = [&](const Vector3& outwards, const Vector4& unfolding) {
            auto uv = OnDisc(outwards, 0.5f);
            batch.positions.push_back(point.position);
            batch.normals.push_back(rotation * Vector3::up);
            batch.colours.push_back(colour);
            batch.uvs[0].emplace_back(cell.x + uv.x * cellSize.x, cell.y + uv.y * cellSize.y,
                                      float(random.Range(-40, 40) + phase) * Mathf::Deg2Rad);
            batch.uvs[1].push_back(unfolding);
        };
        batch.BeginPiece(triangles);
        // Must be pushed first, as the triangles expect it at index 0. Its zero unfolding keeps it
        // at the root.
        addVertex({}, {});
        for (int side = 0; side < facts.sides; ++side) {
            auto outwards = Around(side, facts.sides);
            // The direction is a unit vector, and the size travels beside it. With size and height
            // both 1 the side opens at 45 degrees.
            addVertex(outwards, Vector4((rotation * (outwards * size + Vector3::up * height)).Normalized(), size));
        }
    });
}

void BuildRosettes(ScatterBatch& batch, const RosetteFacts& facts) {
    auto triangles = RosetteTriangles(facts.spokes);
    auto vertices = RosetteVertices(facts.spokes);
    batch.needsTangents = true;

    batch.ForEachPoint([&](const ScatterInstance& point, SeededRandom& random) {
        // Walls are allowed, and overhangs up to 30 degrees beyond them.
        if (point.normal.y < -0.5f) return;
        auto radius = (random.NextFloat01() * 0.4f + 0.6f) * point.scale;
        batch.NoteSize(radius);
        auto rotation = StandOn(point.normal);
        // Raised by a tenth of the scale, which is clear of level ground, and narrower than the
        // claimed radius.
        BoxVolume disc{point.position + point.normal * 0.1f * point.scale, {0.8f * radius, 0.01f * point.scale, 0.8f * radius}, rotation};
        if (batch.IsClaimed(point.position, radius) || batch.HitsSolid(disc)) return;

        // Claimed only after both tests, so a refused rosette blocks nobody.
        batch.Claim(point.position, radius);
        batch.BeginPiece(triangles);
        // Its length is the radius, which turns the vertices' relative heights into real ones.
        auto up = rotation * Vector3::up * radius;
        // A spoke waves between two lifts.
        Vector2 lifts;
        for (std::size_t index = 0; index < vertices.size(); ++index) {
            auto& vertex = vertices[index];
            // Indices 2, 5, 8 and so on begin a spoke. Its three vertices share the two lifts, so
            // that they stay together; the two centres come before the first draw.
            if (index % 3 == 2) lifts = Vector2{random.NextFloat01(), random.NextFloat01()} * 0.75f;
            // For an outward (0, 0, 1) and a lift of 0.75 this gives (0, 0.6, 0.8) before the
            // rotation.
            auto lifted = [&](float lift) { return (rotation * (vertex.outwards + Vector3::up * lift)).Normalized(); };
            batch.positions.push_back(point.position + up * vertex.height);
            batch.normals.push_back(up * vertex.side);
            batch.uvs[0].emplace_back(OnDisc(vertex.outwards, vertex.reach / 2));
            batch.uvs[1].emplace_back(lifted(lifts.x), vertex.reach * radius);
            batch.uvs[2].emplace_back(lifted(lifts.y));
        }
    });
}

void BuildLathes(ScatterBatch& batch, const LatheFacts& facts, bool markers) {
    auto lathe = LatheOf(facts.profile);
    auto triangles = LatheTriangles(lathe);

    batch.ForEachPoint([&](const ScatterInstance& point, SeededRandom& random) {
        // Varies by about a tenth: a thickness of 0.05 at scale 2 gives roughly 0.09 to 0.11.
        auto radius = float(random.Range(90, 110)) * facts.thickness * 0.01f * point.scale;
        batch.NoteSize(point.scale);
        if (facts.tests && StalkHitsSolid(batch, point, point.scale, radius)) return;

        // Goes by the point's index, not by the stalks built. If such a point was refused above,
        // its marker is missing too.
        if (markers && batch.IndexOf(point) % 20 == 0) batch.AddMarker(point.position + point.normal * point.scale, point.scale);
        auto phase = random.NextFloat01();
        auto colour = batch.DrawColour(random);
        if (facts.oneColour) colour = batch.FirstColour();
        // Alpha carries the phase, so it is set after the colour has been chosen.
        colour.a = phase;
        auto rotation = StandOn(point.normal);
        batch.BeginPiece(triangles);
        for (auto& [along, girth] : lathe.profile) {
            // Includes the closing column. A tapered stalk has 7 rows of 6, which makes 42
            // vertices.
            for (int column = 0; column <= lathe.sides; ++column) {
                // The whole stalk sits on one spot, sunk a little into the ground. Its shape lies
                // in the texture coordinates: girth and height in the first set, the direction
                // outwards in the second.
                batch.positions.push_back(point.position - point.normal * point.scale * 0.025f);
                batch.colours.push_back(colour);
                batch.uvs[0].emplace_back(float(column) / float(lathe.sides), along, girth * radius, along * point.scale);
                // The root makes the last value rise fastest near the foot: a quarter of the way
                // up it is 0.5 already.
                batch.uvs[1].emplace_back(rotation * Around(column, lathe.sides), std::sqrt(along));
                batch.uvs[2].emplace_back(point.normal, 1);
            }
        }
    });
}

void BuildStars(ScatterBatch& batch) {
    auto triangles = StarTriangles();
    batch.ForEachPoint([&](const ScatterInstance& point, SeededRandom& random) {
        // Leaves out overhangs, but not upright walls.
        if (point.normal.y < 0) return;
        auto size = float(random.Range(80, 120)) * point.scale * 0.01f;
        batch.NoteSize(size);
        auto radius = (random.NextFloat01() * 0.02f + 0.09f) * size;
        // Respects room that others have claimed, but claims none, so stars may stand close
        // together.
        if (batch.IsClaimed(point.position, radius) || StalkHitsSolid(batch, point, size, radius)) return;

        auto colour = batch.DrawColour(random);
        auto rotation = StandOn(point.normal);
        batch.BeginPiece(triangles);
        for (int spoke = 0; spoke < StarSpokes; ++spoke) {
            auto level = Around(spoke, StarSpokes);
            auto outwards = rotation * level;
            for (auto& ring : StarRings) {
                // Uses the level direction, so the texture does not change with the slope. The
                // position takes the rotated one.
                auto uv = OnDisc(level, ring.textureRadius);
                // With size 1 and radius 0.1 the tips lie 0.35 from the axis at height 1, and the
                // foot 0.065 from it at height 0.
                batch.positions.push_back(point.position + outwards * (ring.reach * radius / 2) + point.normal * (ring.height * size));
                batch.colours.push_back(colour);
                batch.uvs[0].emplace_back(uv.x, uv.y, ring.reach * radius, ring.height * size);
                batch.uvs[1].emplace_back(point.normal);
                batch.uvs[2].emplace_back(outwards, ring.crown);
                batch.uvs[3].emplace_back(point.position);
            }
        }
    });
}

}
