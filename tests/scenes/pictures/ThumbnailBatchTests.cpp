#include "rendering/stock/RenderStock.h"
#include "scenes/pictures/ThumbnailBatch.h"
#include "support/SceneTest.h"

namespace game {
namespace {

struct ThumbnailBatchTest : SceneTest {
    ThumbnailBatchTest() { RenderStock::AddToScene(RenderQuality::Small); }
};

TEST_F(ThumbnailBatchTest, PausesAfterEveryFiveThatHadToBeDrawn) {
    int asked = 0;
    auto batch = New<ThumbnailBatch>(14, [&](int index) {
        ++asked;
        if (index == 1) throw ArgumentError("No such design.");
        return index != 0;
    });
    batch->Start();
    batch->Start();
    EXPECT_EQ(batch->GetProgress(), 0.5f);
    world.RunFrame(0.02f);
    EXPECT_EQ(asked, 12);
    EXPECT_FALSE(batch->IsComplete());
    world.RunFrame(0.02f);
    EXPECT_TRUE(batch->IsComplete());
    EXPECT_EQ(asked, 14);
}

TEST_F(ThumbnailBatchTest, AnEmptyBatchIsComplete) {
    auto batch = New<ThumbnailBatch>(0, ThumbnailBatch::Ensure());
    EXPECT_TRUE(batch->IsComplete());
    EXPECT_EQ(batch->GetProgress(), 1);
}

}
}
