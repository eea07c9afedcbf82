#pragma once
#include <cstdint>
#include <vector>

namespace game {

class PartGenerator;

/// A stretch of a ring's levels. An end outside 0 to 1 runs off the ring, and leaves no point there.
struct LevelInterval {
    static constexpr float PastBack = -1;
    static constexpr float PastBelly = 2;

    float start = 0;
    float end = 0;

    bool operator==(const LevelInterval&) const = default;
};

/// Where a ring crosses a generator's hole.
enum class HoleEdge : std::uint8_t {
    /// Through the middle: the stretch has no points.
    None,
    /// Along the front edge or the rear edge: the stretch keeps its points, for the skin before or behind the hole.
    FirstRing,
    LastRing
};

/// What a point is to the stretch that was cut there.
enum class CutRole : std::uint8_t {
    None,
    Start,
    End,
    /// The whole of a stretch without length.
    Single
};

struct RingPoint {
    float level = 0;
    /// The generator whose cut made or marked the point. Only such a point has a role or an edge.
    PartGenerator* owner = nullptr;
    CutRole role = CutRole::None;
    HoleEdge edge = HoleEdge::None;
    /// In the builder; -1 until the vertex is added.
    int vertexIndex = -1;

    bool operator==(const RingPoint&) const = default;
};

/// The points of the body's flank at one x, by ascending level.
class BodyRing {
public:
    BodyRing() = default;
    /// Spreads that many points, at least two, evenly from level 0 to level 1.
    explicit BodyRing(int resolution);

    std::vector<RingPoint> points;

    int LastIndex() const { return static_cast<int>(points.size()) - 1; }
    const RingPoint& operator[](int index) const { return points.at(static_cast<std::size_t>(index)); }

    /// Returns the first point that reaches the level, within 0.001; the last when none does.
    int FindIndex(float level) const;
    /// `NextCutStart` and `NextCutEnd` return the first point with that role from `from` on, or a single point after `from`; the last when
    /// there is none.
    int NextCutStart(int from) const { return NextCut(CutRole::Start, from); }
    int NextCutEnd(int from) const { return NextCut(CutRole::End, from); }

    /// Gives a stretch to a generator: puts a point at each of its ends, and removes or marks those between them.
    /// An interval that runs off both ends empties the ring.
    void AddInterval(LevelInterval interval, PartGenerator& owner, HoleEdge edge);

private:
    int NextCut(CutRole role, int from) const;
    void Insert(int index, const RingPoint& point);
    void Remove(int first, int end);
    bool RemoveIfAt(int index, float level);
};

}
