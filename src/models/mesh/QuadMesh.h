#pragma once
#include "geometry/noise/NoiseSource.h"
#include "models/mesh/NoisePass.h"
#include "models/mesh/UvIsland.h"
#include <optional>
#include <set>
#include <unordered_map>

namespace game {

class SubtractiveRandom;

/// How `QuadMesh::ExtrudeFace` places the cap.
struct Extrusion {
    engine::Vector3 offset;
    engine::Vector3 secondOffset = offset;
    float twistDegrees = 0;   ///< about the y axis, before the cap is turned
    bool newGroup = false;    ///< the four sides become a face group
    /// Where the cap faces. Without one it faces along the offset, unless that points into the face.
    std::optional<engine::Vector3> direction = {};
    bool bendBase = true;   ///< turns the old corners about the origin, half as far as the cap
};

struct SurfacePoint {
    engine::Vector3 position;
    engine::Vector3 normal;
};

/// A surface of quads in plain arrays, and the operations that sculpt it. Recipes name elements by index and saved tanks hold only seeds,
/// so the order in which an operation makes elements never changes. An index that is out of range throws `IndexError`.
class QuadMesh {
public:
    /// Subdivisions up to this number, counted from the first, also split the face groups.
    int groupDepth = 1;
    /// For a recipe that sets the second normals itself: `RecalculateNormals` then adds to them, and doesn't reset them.
    bool keepsSecondNormals = false;

    int VertexCount() const { return int(vertices_.size()); }
    int FaceCount() const { return int(faces_.size()); }
    int SubdivisionCount() const { return subdivisionCount_; }
    /// A change through these two doesn't mark the normals stale.
    QuadVertex& Vertex(int index);
    std::span<QuadVertex> Vertices() { return vertices_; }
    const QuadVertex& Vertex(int index) const;
    std::span<const QuadVertex> Vertices() const { return vertices_; }
    const QuadFace& Face(int index) const;
    const std::vector<QuadFace>& Faces() const { return faces_; }
    /// Finds a copy of a face again after others have been removed. Returns -1 when the face itself is gone.
    int IndexOfFace(const QuadFace& face) const;
    const MeshEdge& Edge(int index) const;
    const std::vector<MeshEdge>& Edges() const { return edges_; }
    const std::vector<FaceGroup>& Groups() const { return groups_; }
    const std::vector<UvIsland>& Islands() const { return islands_; }

    engine::Vector3 FaceCentre(const QuadFace& face) const { return MeanOf(face, &QuadVertex::position); }
    engine::Vector3 FaceNormal(const QuadFace& face) const { return NormalOf(face, &QuadVertex::position); }
    engine::Vector3 SecondFaceCentre(const QuadFace& face) const { return MeanOf(face, &QuadVertex::secondPosition); }
    engine::Vector3 SecondFaceNormal(const QuadFace& face) const { return NormalOf(face, &QuadVertex::secondPosition); }
    /// Negative behind the plane. `normal` must have length 1.
    float DistanceToPlane(int vertex, const engine::Vector3& point, const engine::Vector3& normal) const;
    /// Consumes three random numbers. The normals must be current.
    SurfacePoint RandomPoint(const QuadFace& face, SubtractiveRandom& random) const;

    // Lattices. Each replaces the mesh, with all faces in one group. Counts below 1 become 1. Every lattice point gets a vertex, also the
    // inner ones that no face uses: point (i, j, k) is vertex (i * (segmentsY + 1) + j) * (segmentsZ + 1) + k.

    void BuildBox(const engine::Vector3& centre, const engine::Vector3& halfExtents, int segmentsX, int segmentsY, int segmentsZ);
    /// The lines may come in any order. Throws `ArgumentError` for fewer than two on an axis.
    void BuildBoxFromGridLines(std::vector<float> xs, std::vector<float> ys, std::vector<float> zs);
    /// A box of one segment in z whose front leans back. The back is locked, and so are the front's sides in x and its foot in y.
    /// `data.y` of the front falls from 1 at the foot to 0 at the top.
    void BuildWedge(const engine::Vector3& centre, const engine::Vector3& halfExtents, int segmentsX, int segmentsY);

    // Adding faces. Each drops the islands.

    /// Replaces the face by four sides and a cap, which is the last face afterwards. Later faces move down by one index.
    void ExtrudeFace(int face, const Extrusion& extrusion);
    void ExtrudeFaceBy(int face, const engine::Vector3& offset, bool newGroup) {
        ExtrudeFace(face, {.offset = offset, .newGroup = newGroup});
    }
    /// Replaces two faces that look at each other by a tube between them. Does nothing when they are the same.
    void BridgeFaces(int first, int second);
    /// Replaces the mesh by one copy for each offset, without locks. In the arguments, vertex v of copy i is i * VertexCount() + v, and
    /// face f is i * FaceCount() + f. Each weld group becomes its first vertex, at the group's mean.
    /// Returns for each copy where its vertices went. Throws `ArgumentError` for a vertex in two groups, unless it is the first of both.
    std::vector<std::vector<int>> ReplicateAndWeld(std::span<const engine::Vector3> offsets, std::span<const std::vector<int>> weldGroups,
                                                   const std::set<int>& skippedFaces);

    // Refining

    /// Splits every face into four. The old vertices keep their indices and places.
    void Subdivide();
    /// Moves each vertex by the share `amount`, 0 to 1, towards the mean of those that it shares a face with; one without faces
    /// towards the origin. Doesn't mark the normals stale.
    void Smooth(float amount);
    void ApplyNoise(const INoiseSource& noise, const NoisePass& pass);
    /// Does nothing unless noise, a change of the faces, or one of the moves below has marked the normals stale.
    void RecalculateNormals();

    // Moves, which ignore the locks and mark the normals stale

    void MoveEdge(int edge, const engine::Vector3& offset) { MoveEdge(edge, offset, offset); }
    void MoveEdge(int edge, const engine::Vector3& offset, const engine::Vector3& secondOffset);
    void MoveFace(int face, const engine::Vector3& offset) { MoveFace(face, offset, offset); }
    void MoveFace(int face, const engine::Vector3& offset, const engine::Vector3& secondOffset);
    /// About the face's centre.
    void ScaleFace(int face, const engine::Vector3& factor) { ScaleFace(face, factor, factor); }
    void ScaleFace(int face, const engine::Vector3& factor, const engine::Vector3& secondFactor);
    /// Cuts off what stands out furthest along the unit vector `direction`, among the places within `reach` of a vertex. It leaves a
    /// nearly flat face with sharp edges, `depth` below what was the highest place.
    void ChipOff(int vertex, const engine::Vector3& direction, float reach, float depth);
    /// Turns the positions about the axis through the model's origin: not at all at their lowest end, by the whole angle at the other.
    void Twist(const engine::Vector3& origin, const engine::Vector3& axis, float angleDegrees);

    // Deformers, which ignore the locks and leave the normals as they are

    void ScaleVertices(const engine::Vector3& pivot, const engine::Vector3& factor, std::span<const int> indices, bool alsoSecond);
    /// Bends the positions' height into an arc; the yaw chooses its side. Does nothing to vertices of one height.
    void BendVertices(const engine::Vector3& pivot, float yawDegrees, float bendDegrees, std::span<const int> indices);
    void BendAll(const engine::Vector3& pivot, float yawDegrees, float bendDegrees);
    /// Moves the mean of the vertices to the origin, and scales them so that the largest extent is `scale`. The same is done to the
    /// second positions, on their own. Returns the extents. A mesh without extent is not scaled.
    engine::Vector3 FitToScale(float scale);

    // Texture coordinates

    /// Joins neighbouring faces of the same orientation into islands. Best done before subdividing, which keeps the islands.
    void BuildUvIslands();
    /// Packs the islands into the unit square by their sizes, two texels from the edges of their cells.
    void FinishUvLayout(int textureSize);

private:
    using Channel = engine::Vector3 QuadVertex::*;
    using EdgeLookup = std::unordered_map<std::uint64_t, int>;   ///< from `MeshEdge::Key` to the index

    engine::Vector3 MeanOf(const QuadFace& face, Channel channel) const;
    engine::Vector3 NormalOf(const QuadFace& face, Channel channel) const;
    int AddEdge(int a, int b);
    int GetOrCreateEdge(EdgeLookup& lookup, int a, int b);
    /// Finds the corners from the edges, which are given in ring order.
    QuadFace MakeFace(const std::array<int, 4>& edges, int group = QuadFace::NoGroup) const;
    /// Takes the vertices of a lattice, and makes the faces of its surface.
    void BuildLattice(std::vector<QuadVertex> vertices, int segmentsX, int segmentsY, int segmentsZ);
    void AddCapVertices(const QuadFace& face, const Extrusion& extrusion);
    /// Appends the faces and groups of one copy of the original. `vertexMap` tells where the vertices of that copy are.
    void AddCopy(const QuadMesh& original, std::span<const int> vertexMap, const std::function<bool(int face)>& isSkipped,
                 EdgeLookup& lookup);
    /// Appends the four children of a face whose edges have been split.
    void SplitFace(const QuadFace& face, std::span<const MeshEdge> oldEdges, int firstMiddle, bool splitsGroups);
    void BuildNeighbourSets();
    void OnFacesChanged();

    std::vector<QuadVertex> vertices_;
    std::vector<MeshEdge> edges_;
    std::vector<QuadFace> faces_;
    std::vector<FaceGroup> groups_;
    std::vector<UvIsland> islands_;
    int subdivisionCount_ = 0;
    bool normalsValid_ = false;

    /// A vertex's part of `neighbours_`.
    struct NeighbourRange {
        int first = 0;
        int count = 0;
    };
    std::vector<NeighbourRange> neighbourRanges_;   ///< one for each vertex; empty while stale
    std::vector<int> neighbours_;
};

}
