#include "geometry/SubtractiveRandom.h"
#include "geometry/index/KdTreeSearch.h"
#include <gtest/gtest.h>

namespace game {
namespace {

using engine::Vector3;

/// Whole coordinates, so that points coincide and lie exactly on radii, faces and partitions.
Vector3 GridPoint(SubtractiveRandom& random, const Vector3& size) {
    return {float(random.Next(int(size.x))), float(random.Next(int(size.y))), float(random.Next(int(size.z)))};
}

void ExpectPlainAnswers(KdTreeSearch& search, const PointKdTree& tree, const Vector3& point) {
    KdBox box{point - Vector3(3, 1, 2), point + Vector3(2, 4, 0)};
    std::vector<int> inRadius, inBox;
    std::vector<float> distances;
    for (int i = 0; i < tree.Count(); ++i) {
        auto& other = tree.Points()[std::size_t(i)];
        distances.push_back((other - point).SqrMagnitude());
        if (distances.back() <= 25) inRadius.push_back(i);
        if (Vector3::Min(other, box.min) == box.min && Vector3::Max(other, box.max) == box.max) inBox.push_back(i);
    }

    std::vector<int> found;
    search.WithinRadius(tree, point, 5, found);
    std::ranges::sort(found);
    EXPECT_EQ(found, inRadius);
    found.clear();
    search.WithinBox(tree, box.min, box.max, found);
    std::ranges::sort(found);
    EXPECT_EQ(found, inBox);

    // The seven nearest, farthest first, and the nearest once more behind them.
    auto expected = distances;
    std::ranges::sort(expected, std::greater());
    expected.erase(expected.begin(), expected.end() - std::min(7, tree.Count()));
    if (!expected.empty()) expected.push_back(expected.back());
    std::vector<float> foundDistances;
    found.clear();
    search.KNearest(tree, point, 7, found, &foundDistances);
    search.Nearest(tree, point, found, &foundDistances);
    ASSERT_EQ(foundDistances, expected);
    for (std::size_t i = 0; i < found.size(); ++i) EXPECT_EQ(distances.at(std::size_t(found[i])), expected[i]);
}

TEST(PointKdTree, AnswersAsAPlainSearchDoes) {
    struct Cloud {
        int count;
        Vector3 size;
    };
    SubtractiveRandom random(3);
    PointKdTree tree(4);
    KdTreeSearch search(1);
    for (auto [count, size] :
         {Cloud{600, {20, 20, 20}}, {0, {5, 5, 5}}, {1, {5, 5, 5}}, {50, {1, 1, 1}}, {300, {30, 1, 30}}, {5, {9, 9, 9}}}) {
        SCOPED_TRACE(count);
        std::vector<Vector3> points;
        for (int i = 0; i < count; ++i) points.push_back(GridPoint(random, size));
        tree.Build(points);
        for (int i = 0; i < 40; ++i) ExpectPlainAnswers(search, tree, GridPoint(random, size + Vector3(8, 8, 8)) - Vector3(4, 4, 4));
    }
    std::vector<int> found;
    EXPECT_THROW(search.KNearest(tree, {}, 0, found), ArgumentRangeError);
}

TEST(PointKdTree, SplitsTheWidestAxisAndFollowsEditsAtARebuild) {
    PointKdTree tree({{4, 0, 0}, {3, 4, 4}, {1, 0, 0}, {0, 0, 0}});
    EXPECT_TRUE(tree.Root().partitionAxis == &Vector3::x);
    EXPECT_EQ(tree.Root().partitionCoordinate, 2);
    EXPECT_TRUE(std::ranges::equal(tree.IndicesOf(tree.Root()), std::vector{3, 2, 1, 0}));
    EXPECT_TRUE(tree.Node(tree.Root().negativeChild).IsLeaf());

    tree.SetCount(5);
    tree.EditPoints()[4] = {0, 0, 9};
    tree.Rebuild(1);
    EXPECT_TRUE(tree.Root().partitionAxis == &Vector3::z);
    EXPECT_FALSE(tree.Node(tree.Root().negativeChild).IsLeaf());
}

TEST(FloatKeyHeap, ABoundedHeapKeepsTheSmallestKeysAndTheLaterOfEquals) {
    BoundedMaxHeap<char> heap(3);
    for (auto [object, key] : {std::pair{'a', 4.0f}, {'b', 9}, {'c', 1}, {'d', 9}, {'e', 10}}) heap.PushObject(object, key);
    EXPECT_EQ(heap.HeadObject(), 'd');
    heap.PushObject('f', 2);
    EXPECT_TRUE(heap.CheckOrder());
    std::vector<char> objects;
    heap.Drain(objects);
    EXPECT_EQ(objects, (std::vector{'a', 'f', 'c'}));
    EXPECT_THROW(heap.PopObject(), ArgumentError);
}

TEST(FloatKeyHeap, GrowingHeapsPopInTheirOrder) {
    FloatMinHeap rising(1);
    FloatMaxHeap falling;
    for (float key : {3.0f, 0.0f, 5.0f, 1.0f, 4.0f, 2.0f}) {
        rising.PushKey(key);
        falling.PushKey(key);
    }
    for (int i = 0; i < 6; ++i) {
        EXPECT_EQ(rising.PopKey(), float(i));
        EXPECT_EQ(falling.PopKey(), float(5 - i));
    }
}

}
}
