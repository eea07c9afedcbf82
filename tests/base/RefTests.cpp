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

TEST(Ref, KeepsTheObjectUntilTheLastOneGoes) {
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

TEST(WeakRef, WatchesWithoutKeeping) {
    int alive = 0;
    auto fish = New<Fish>(alive, 7);
    WeakRef<Named> watch = fish.Get();
    EXPECT_EQ(watch->Name(), 7);
    fish = {};
    EXPECT_EQ(alive, 0);
    EXPECT_FALSE(watch.Lock());
    EXPECT_THROW(watch->Name(), NullReferenceError);
}

TEST(Ref, AConstructorMayHandOutItself) {
    struct Shy : Shared {
        Shy() : watch(this) { Ref<Shy> passing(this); }
        WeakRef<Shy> watch;
    };
    auto shy = New<Shy>();
    EXPECT_TRUE(shy->watch.Lock() == shy);
}

TEST(Ref, ADestructorCannotBeRevived) {
    struct Clinging : Shared {
        explicit Clinging(int& deaths) : deaths(deaths), watch(this) {}
        ~Clinging() override {
            ++deaths;
            Ref<Clinging> passing(this);
            EXPECT_FALSE(watch.Lock());
        }
        int& deaths;
        WeakRef<Clinging> watch;
    };
    int deaths = 0;
    New<Clinging>(deaths);
    EXPECT_EQ(deaths, 1);
}

TEST(Ref, AFailedConstructorLeavesNothingBehind) {
    struct Broken : Shared {
        explicit Broken(WeakRef<Broken>& watch) {
            watch = this;
            throw Error("broken");
        }
    };
    WeakRef<Broken> watch;
    EXPECT_THROW(New<Broken>(watch), Error);
    EXPECT_FALSE(watch.Lock());
}

}
