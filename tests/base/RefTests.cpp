#include "base/Ref.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Named : virtual Shared {
    virtual int Name() const = 0;
};
struct Fish : Named {
    explicit Fish(int& alive, int name = 1) : alive(alive), name(name) { ++alive; }
    ~Fish() override { --alive; }
    int Name() const override { return name; }
    int& alive;
    int name;
};

TEST(Ref, KeepsTheObjectUntilTheLastReferenceIsReleased) {
    int alive = 0;
    Ref<Named> kept;
    {
        auto fish = New<Fish>(alive, 7);
        kept = fish;
        EXPECT_TRUE(kept == fish);
    }
    EXPECT_EQ(alive, 1);
    EXPECT_EQ(kept->Name(), 7);
    EXPECT_EQ(As<Fish>(kept)->name, 7);
    kept = {};
    EXPECT_EQ(alive, 0);
    EXPECT_THROW(kept->Name(), NullReferenceError);
}

TEST(WeakRef, DoesNotKeepTheObjectAlive) {
    int alive = 0;
    auto fish = New<Fish>(alive, 7);
    WeakRef<Named> weak = fish.Get();
    EXPECT_EQ(weak->Name(), 7);
    fish = {};
    EXPECT_EQ(alive, 0);
    EXPECT_FALSE(weak.Lock());
    EXPECT_THROW(weak->Name(), NullReferenceError);
}

TEST(Ref, AConstructorMayReferenceThis) {
    struct SelfReferencing : Shared {
        SelfReferencing() : weak(this) { Ref<SelfReferencing> temporary(this); }
        WeakRef<SelfReferencing> weak;
    };
    auto object = New<SelfReferencing>();
    EXPECT_TRUE(object->weak.Lock() == object);
}

TEST(Ref, ADestructorCannotReviveItsObject) {
    struct Reviving : Shared {
        explicit Reviving(int& destructions) : destructions(destructions), weak(this) {}
        ~Reviving() override {
            ++destructions;
            Ref<Reviving> temporary(this);
            EXPECT_FALSE(weak.Lock());
        }
        int& destructions;
        WeakRef<Reviving> weak;
    };
    int destructions = 0;
    New<Reviving>(destructions);
    EXPECT_EQ(destructions, 1);
}

TEST(Ref, AFailedConstructorLeavesNothingBehind) {
    struct Broken : Shared {
        explicit Broken(WeakRef<Broken>& weak) {
            weak = this;
            throw Error("broken");
        }
    };
    WeakRef<Broken> weak;
    EXPECT_THROW(New<Broken>(weak), Error);
    EXPECT_FALSE(weak.Lock());
}

}
