#include "records/RecordParts.h"
#include <gtest/gtest.h>

namespace game {
namespace {

struct Part : virtual Shared {
    explicit Part(int kind) : kind(kind) {}
    int Kind() const { return kind; }
    int kind;
};
struct Rule final : Part {
    using Part::Part;
};

TEST(RecordPartsTest, TheFirstPartOfTheKindCounts) {
    auto first = New<Rule>(2);
    const std::vector<Ref<Part>> parts{nullptr, New<Part>(1), first, New<Rule>(2)};
    EXPECT_EQ(RecordParts::FindByKind<Rule>(parts, 2), first);
    EXPECT_FALSE(RecordParts::FindByKind<Rule>(parts, 3));
    EXPECT_THROW(RecordParts::FindByKind<Rule>(parts, 1), CastError);
}

}
}
