#include "../ContentFixture.h"
#include "modules/dives/DiveSite.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct DiveSiteContentTest : testing::Test, ContentFixture {};

TEST_F(DiveSiteContentTest, ListsThreeSitesNamedAfterTheirWaters) {
    std::string names;
    for (auto& link : Links().List<DiveSiteModule>()) names += link->GetIdentity().GetKey() + " " + link->GetDisplayName() + ";";
    EXPECT_EQ(names, "1 River;2 Lake;3 Lagoon;");
}

}
