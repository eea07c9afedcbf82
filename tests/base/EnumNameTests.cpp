/*
 * Checks the conversion between enumerators and their names, in both directions. Values without an
 * enumerator give an empty name, and only an exact name parses.
 */
#include "base/EnumName.h"
#include <cstdint>
#include <gtest/gtest.h>

using namespace game;

namespace {

// Compilers print an unnamed namespace differently, clang in parentheses like a cast.
enum class Sparse : std::int32_t { First = 1, Level2, Last = 63 };
enum class Narrow : std::uint8_t { Only };
enum Unscoped { Plain };

// True when the call compiles for T, so the assertion below can check that unscoped enums and
// plain integers are refused.
template <class T> constexpr bool HasEnumName = requires(T value) { EnumName(value); };
static_assert(HasEnumName<Sparse> && !HasEnumName<Unscoped> && !HasEnumName<int>);

TEST(EnumName, NamesEnumeratorsAndNoOtherValues) {
    EXPECT_EQ(EnumName(Sparse::First), "First");
    EXPECT_EQ(EnumName(Sparse::Level2), "Level2");
    EXPECT_EQ(EnumName(Sparse::Last), "Last");
    EXPECT_EQ(EnumName(Narrow::Only), "Only");
    // These values lie just outside the enumerators or in the gaps between them.
    for (int value : {-1, 0, 3, 62, 64}) EXPECT_EQ(EnumName(Sparse(value)), "") << value;
    EXPECT_EQ(EnumName(Narrow(48)), "");
}

TEST(EnumName, ParsesExactNamesOnly) {
    EXPECT_EQ(ParseEnumName<Sparse>("Last"), Sparse::Last);
    for (auto text : {"", "last", "3", "Sparse::Last"}) EXPECT_FALSE(ParseEnumName<Sparse>(text)) << text;
}

}
