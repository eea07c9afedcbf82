/*
 * Checks array edits that return a new array and moves that change the array in place. Each result
 * is compared with the whole expected content, so a lost or misplaced neighbour also shows. The
 * holders get a shorter check of how they print, store a value and start out empty.
 */
#include "base/ArrayEdit.h"
#include "base/ValueHolders.h"
#include <gtest/gtest.h>

namespace game {

using Array = std::vector<int>;

TEST(ArrayEditTest, EditsAndForgivesAMissingEntry) {
    const Array a{1, 2, 3, 2};
    // The last argument of Concat caps how many elements come from the second array: 1 takes only
    // the 8, and 5 takes both. Insert pulls its index into range, so -5 means the front and 50 the
    // end, while RemoveAt ignores an index outside the array, including 4, the size itself.
    const std::pair<Array, Array> cases[] = {
        {ArrayEdit::Concat(a, {8, 9}, 1), {1, 2, 3, 2, 8}},
        {ArrayEdit::Concat(a, {8, 9}, 5), {1, 2, 3, 2, 8, 9}},
        {ArrayEdit::Concat({}, a, 0), a},
        {ArrayEdit::AppendAll(a, {8, 9}), {1, 2, 3, 2, 8, 9}},
        {ArrayEdit::Insert(a, -5, 7), {7, 1, 2, 3, 2}},
        {ArrayEdit::Insert(a, 2, 7), {1, 2, 7, 3, 2}},
        {ArrayEdit::Insert(a, 50, 7), {1, 2, 3, 2, 7}},
        {ArrayEdit::AppendCopyOfLast(a), {1, 2, 3, 2, 2}},
        {ArrayEdit::AppendCopyOfLast(Array()), {0}},
        {ArrayEdit::RemoveAt(a, 1), {1, 3, 2}},
        {ArrayEdit::RemoveAt(a, -1), a},
        {ArrayEdit::RemoveAt(a, 4), a},
        {ArrayEdit::Remove(a, 2), {1, 3, 2}},
        {ArrayEdit::Remove(a, 9), a},
    };
    for (auto& [result, expected] : cases) EXPECT_EQ(result, expected);

    Array moved{1, 2, 3};
    ArrayEdit::MoveTowardStart(moved, 2);
    EXPECT_EQ(moved, (Array{1, 3, 2}));
    ArrayEdit::MoveTowardEnd(moved, 0);
    EXPECT_EQ(moved, (Array{3, 1, 2}));
    // Index 0 is already at the start and 2 at the end, and -1 and 3 lie outside, so nothing
    // moves.
    for (int index : {-1, 0, 3}) ArrayEdit::MoveTowardStart(moved, index);
    for (int index : {-1, 2, 3}) ArrayEdit::MoveTowardEnd(moved, index);
    EXPECT_EQ(moved, (Array{3, 1, 2}));
}

enum class Shade : std::uint8_t { Light, Dark };

TEST(ValueHoldersTest, AByteIsShownByItsNameOrItsNumber) {
    EXPECT_EQ(ByteEnumHolder<Shade>{Shade::Dark}.ToString(), "Dark");
    // No enumerator has the value 7, so the number is printed instead.
    EXPECT_EQ(ByteEnumHolder<Shade>{static_cast<Shade>(7)}.ToString(), "7");
    EXPECT_EQ(New<IntHolder>(3)->value, 3);
    EXPECT_FALSE(New<ClearedHolder>()->object);
}

}
