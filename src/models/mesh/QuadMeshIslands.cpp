// The texture layout: joining faces into islands, and packing the islands.
#include "models/mesh/QuadMesh.h"
#include "rendering/atlas/AtlasPacker.h"

namespace game {

using namespace engine;

namespace {

/// The top side is an island's first row line, the left side its first column line.
enum Side { Left, Bottom, Right, Top };
constexpr Side Sides[] = {Left, Bottom, Right, Top};

Side Opposite(Side side) { return Side((side + 2) % 4); }

UvIsland StackRows(const UvIsland& upper, const UvIsland& lower) {
    UvIsland both{.rows = upper.rows + lower.rows, .columns = upper.columns, .faces = upper.faces};
    both.faces.insert(both.faces.end(), lower.faces.begin(), lower.faces.end());
    return both;
}

UvIsland StackColumns(const UvIsland& left, const UvIsland& right) {
    UvIsland both{.rows = left.rows, .columns = left.columns + right.columns};
    both.faces.reserve(left.faces.size() + right.faces.size());
    for (int row = 0; row < both.rows; ++row) {
        for (int column = 0; column < left.columns; ++column) both.faces.push_back(left.FaceAt(row, column));
        for (int column = 0; column < right.columns; ++column) both.faces.push_back(right.FaceAt(row, column));
    }
    return both;
}

/// Starts with an island for each face, and joins those that share a side. The order of the joins decides the order of the faces
/// after the next subdivision, and with it the shapes of saved models.
class IslandJoiner {
public:
    explicit IslandJoiner(std::span<const QuadFace> faces) : faces_(faces) {
        islands_.reserve(2 * faces.size());
        for (auto& lookup : bySide_) lookup.reserve(faces.size());
        for (int face = 0; face < int(faces.size()); ++face) Add({.faces = {face}});
    }

    std::vector<UvIsland> Join() && {
        for (auto side : Sides) JoinAt(side);
        std::erase_if(islands_, IsMerged);
        return std::move(islands_);
    }

private:
    static bool IsMerged(const UvIsland& island) { return island.faces.empty(); }
    static int CellsAlong(const UvIsland& island, Side side) { return side == Top || side == Bottom ? island.columns : island.rows; }

    int VertexOn(const UvIsland& island, Side side, int along) const {
        if (side == Top || side == Bottom) return island.VertexAt(side == Top ? 0 : island.rows, along, faces_);
        return island.VertexAt(along, side == Left ? 0 : island.columns, faces_);
    }
    /// The two ends of the side, in their order.
    std::uint64_t KeyOf(const UvIsland& island, Side side) const {
        return std::uint64_t(VertexOn(island, side, 0)) << 32 | std::uint32_t(VertexOn(island, side, CellsAlong(island, side)));
    }
    /// Two sides can have the same ends and still take different ways between them.
    bool Touches(const UvIsland& island, Side side, const UvIsland& other) const {
        int cells = CellsAlong(island, side);
        if (cells != CellsAlong(other, side)) return false;
        for (int along = 0; along <= cells; ++along) {
            if (VertexOn(island, side, along) != VertexOn(other, Opposite(side), along)) return false;
        }
        return true;
    }

    void Add(UvIsland island) {
        for (auto side : Sides) bySide_[side].try_emplace(KeyOf(island, side), islands_.size());
        islands_.push_back(std::move(island));
    }
    void Remove(UvIsland& island) {
        for (auto side : Sides) bySide_[side].erase(KeyOf(island, side));
        island.faces = std::vector<int>();
    }

    bool TryMerge(UvIsland& probe, UvIsland& partner) {
        UvIsland both;
        if (&probe == &partner) return false;
        if (Touches(probe, Top, partner)) both = StackRows(partner, probe);
        else if (Touches(probe, Bottom, partner)) both = StackRows(probe, partner);
        else if (Touches(probe, Left, partner)) both = StackColumns(partner, probe);
        else if (Touches(probe, Right, partner)) both = StackColumns(probe, partner);
        else return false;
        Remove(probe);
        Remove(partner);
        Add(std::move(both));
        return true;
    }

    std::size_t NextAfter(std::size_t index) const {
        ++index;
        while (index < islands_.size() && IsMerged(islands_[index])) ++index;
        return index;
    }
    /// The last island is never the probe. The probe keeps its rank among the unmerged islands, so it passes one over when a partner
    /// before it goes.
    void JoinAt(Side side) {
        auto& partners = bySide_[Opposite(side)];
        std::size_t probe = islands_.empty() || !IsMerged(islands_.front()) ? 0 : NextAfter(0);
        for (; probe + 1 < islands_.size(); probe = NextAfter(probe)) {
            auto found = partners.find(KeyOf(islands_[probe], side));
            if (found == partners.end()) continue;
            auto partner = found->second;
            if (TryMerge(islands_[probe], islands_[partner]) && partner < probe) probe = NextAfter(probe);
        }
    }

    std::span<const QuadFace> faces_;
    std::vector<UvIsland> islands_;   ///< merged ones stay as empty entries, so that indices hold
    std::array<std::unordered_map<std::uint64_t, std::size_t>, 4> bySide_;
};

/// The packer counts in whole units, so the sizes are enlarged first: less far where their sum would pass its limit.
std::vector<Rect> Pack(std::vector<Vector2> sizes) {
    constexpr float Enlargement = 10000;
    constexpr float LargestSum = 16'000'000;
    Vector2 sum;
    for (auto& size : sizes) sum += size;
    float largest = std::max(sum.x, sum.y);
    float factor = largest * Enlargement > LargestSum ? LargestSum / largest : Enlargement;
    for (auto& size : sizes) size = Vector2::Max(size * factor, Vector2::one);
    return AtlasPacker::FindSmallestSize(sizes).placements;
}

}

void QuadMesh::BuildUvIslands() { islands_ = IslandJoiner(faces_).Join(); }

void QuadMesh::FinishUvLayout(int textureSize) {
    std::vector<Vector2> sizes;
    for (auto& island : islands_) sizes.push_back(island.Measure(faces_, vertices_));
    auto cells = Pack(std::move(sizes));
    Vector2 used;
    for (auto& cell : cells) used = Vector2::Max(used, {cell.XMax(), cell.YMax()});

    // A cell too narrow for two margins gets smaller ones, or its island would turn inside out.
    auto marginFor = [margin = 2 / float(textureSize)](float width) { return width > 2 * margin ? margin : width / 4; };
    for (std::size_t i = 0; i < islands_.size(); ++i) {
        Rect cell{cells[i].x / used.x, cells[i].y / used.y, cells[i].width / used.x, cells[i].height / used.y};
        Vector2 margin(marginFor(cell.width), marginFor(cell.height));
        auto& rect = islands_[i].atlasRect;
        rect = {cell.x + margin.x, cell.y + margin.y, cell.width - 2 * margin.x, cell.height - 2 * margin.y};
        for (auto& point : islands_[i].points) point = rect.Position() + Vector2::Scale(point, rect.Size());
    }
}

}
