#include "core/EngineObjectSlot.h"
#include "engine/assets/Texture2D.h"
#include <gtest/gtest.h>

using namespace game;
using engine::Texture2D;

namespace {

TEST(EngineObjectSlot, RecreatesADestroyedObjectAndReleasesOnce) {
    struct Slot final : EngineObjectSlot<Texture2D> {
        Ref<Texture2D> CreateObject() override { return New<Texture2D>(1, 1); }
        void Release(const Ref<Texture2D>&) override { ++released; }
        int released = 0;
    } slot;
    auto first = slot.EnsureObject();
    EXPECT_EQ(slot.EnsureObject(), first);
    engine::Object::Destroy(first);
    EXPECT_TRUE(engine::Alive(slot.EnsureObject()));
    slot.ReleaseObject();
    slot.ReleaseObject();
    EXPECT_EQ(slot.released, 1);
}

}
