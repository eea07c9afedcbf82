#pragma once
#include "geometry/hull/HullMesh.h"
#include <optional>

namespace game {

/// How the corners of a face are listed. By default: counter-clockwise from outside, as indices of `GetHullPoints` from 0.
struct FaceIndexOptions {
    bool clockwise = false;
    bool fromOne = false;
    bool ofInputPoints = false;
};

/// Computes the convex hull of a set of points with the Quickhull method. Faces in one plane are merged into convex polygons.
/// It can be used again; the results hold until the next build.
class ConvexHullBuilder {
public:
    ConvexHullBuilder() = default;
    explicit ConvexHullBuilder(std::span<const Vector3D> points) { Build(points); }
    explicit ConvexHullBuilder(std::span<const double> coordinates) { BuildFromCoordinates(coordinates); }
    ConvexHullBuilder(const ConvexHullBuilder&) = delete;
    ConvexHullBuilder& operator=(const ConvexHullBuilder&) = delete;

    /// How far a point may lie outside and still be left out. Without one it follows from the size of the coordinates.
    std::optional<double> explicitTolerance;

    /// Throws ArgumentError, and leaves an empty hull, for fewer than four points, for points that lie in one plane, and for a
    /// coordinate that is no finite number. Flat input is common: callers catch it.
    void Build(std::span<const Vector3D> points);
    /// Builds the hull from x, y and z of one point after another, and throws like `Build`.
    void BuildFromCoordinates(std::span<const double> coordinates);
    /// Takes a given polyhedron instead. Each face lists three or more indices of the points, counter-clockwise.
    void SetHull(std::span<const Vector3D> points, std::span<const std::vector<int>> faces);
    /// Splits every face into triangles. Throws HullInternalError at a face that `SetHull` left without a neighbour.
    void Triangulate();

    double Tolerance() const { return tolerance_; }
    /// In the order of the input.
    std::vector<Vector3D> GetHullPoints() const;
    /// Writes x, y and z of one point after another, and returns the number of points. Throws IndexError without room for them.
    int GetHullPoints(std::span<double> coordinates) const;
    /// The index in the input of each of the hull's points.
    const std::vector<int>& GetVertexPointIndices() const { return pointIndices_; }
    int GetFaceCount() const { return int(faces_.size()); }
    std::vector<std::vector<int>> GetHullFaceIndices(const FaceIndexOptions& options = {}) const;
    /// Returns whether there is a closed, convex hull, and no point lies outside by more than ten times the tolerance.
    bool Validate(std::optional<double> pointTolerance = {}) const;

private:
    enum class MergeMode : std::uint8_t {
        TrustLargerFace,   ///< merges where the larger face says so, and marks a face that only the smaller one objects to
        EitherFace
    };

    void SetPoints(std::span<const Vector3D> points);
    /// Adds the face, and searches the others for the opposites of its edges.
    void AddLinked(HullFace* face);
    std::array<HullVertex*, 4> FindInitialCorners();
    void CreateInitialSimplex();
    HullVertex* NextPointToAdd() const;
    void AddPointToHull(HullVertex* eye);
    /// Deletes the faces that the eye sees, and collects the edges around them.
    void CalculateHorizon(const Vector3D& eye, HullFace* face, HullEdge* entry);
    void AddNewFaces(HullVertex* eye);
    bool MergeOneNeighbour(HullFace* face, MergeMode mode);
    void Reindex();
    bool IsClosedAndConvexAt(const HullFace& face) const;

    /// Gives the vertex to the face that it lies farthest above, or the first that it is `farEnough` above. One inside is dropped.
    void ClaimForFarthest(HullVertex* vertex, std::span<HullFace* const> faces, double farEnough);
    void Claim(HullVertex* vertex, HullFace* face);
    void Release(HullVertex* vertex);
    /// Hands the face's points to the heir where they lie outside of it, and the others to `unclaimed_`.
    void ReleaseAll(HullFace* face, HullFace* heir);

    std::vector<HullVertex> vertices_;
    HullMesh mesh_;
    std::vector<HullFace*> faces_;
    std::vector<int> pointIndices_;
    std::array<HullVertex*, 3> lowest_{}, highest_{};   ///< on each axis
    double longestExtent_ = 0;
    double tolerance_ = 0;

    /// The points that still lie outside, those of one face together.
    HullVertexChain claimed_;
    // While one point is added
    std::vector<HullVertex*> unclaimed_;
    std::vector<HullEdge*> horizon_;
    std::vector<HullFace*> newFaces_;
};

}
