/*
 * Checks that items in an AttachedItems list point back to their owner exactly as long as they are
 * in it. The pointer is a plain one, so it has to be cleared on replacement, removal and
 * destruction of the owner.
 */
#include "records/containers/AttachedItems.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Filter;
struct Medium : virtual Shared {
    void Attach(Filter* value) { filter = value; }
    Filter* filter = nullptr;
};
struct Filter {
    AttachedItems<Filter, Medium> media{*this};
};

TEST(AttachedItems, KnowTheirRecordWhileTheyAreInIt) {
    auto wool = New<Medium>(), carbon = New<Medium>(), peat = New<Medium>();
    auto expect = [&, line = 0](Filter* inWool, Filter* inCarbon, Filter* inPeat) mutable {
        ++line;
        EXPECT_EQ(wool->filter, inWool) << line;
        EXPECT_EQ(carbon->filter, inCarbon) << line;
        EXPECT_EQ(peat->filter, inPeat) << line;
    };
    {
        Filter filter;
        filter.media.SetAll({wool, carbon});
        expect(&filter, &filter, nullptr);
        EXPECT_TRUE(filter.media.Replace(wool, peat));
        EXPECT_FALSE(filter.media.Replace(wool, carbon));
        expect(nullptr, &filter, &filter);
        // The new item takes the place of the old one instead of going to the end.
        EXPECT_EQ(filter.media.Items().ToArray(), (std::vector{peat, carbon}));
        // Peat is in both the old and the new list and must still be attached afterwards.
        filter.media.SetAll({peat, wool});
        expect(&filter, nullptr, &filter);
        EXPECT_TRUE(filter.media.Remove(peat));
        EXPECT_FALSE(filter.media.Remove(peat));
        expect(&filter, nullptr, nullptr);
    }
    // The media outlive the filter, whose destruction must leave no dangling pointers.
    expect(nullptr, nullptr, nullptr);
}

}
