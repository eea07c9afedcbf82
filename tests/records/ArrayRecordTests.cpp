/*
 * Tests a record made of a fixed row of parts, where one part can be exchanged for another against
 * money. Replace checks the request, settles the price and the refund, calls OnItemReplaced and
 * then notifies the subscribers. A failure in OnItemReplaced must undo everything, while a failing
 * subscriber is only reported. The fixture supplies the player's money, the sum spent and the
 * error reporter.
 */
#include "records/ArrayRecord.h"
#include "records/containers/SetCodes.h"
#include "support/GameFixture.h"
#include <gmock/gmock.h>

using namespace game;
using enum RecordChangeCode;

namespace {

struct Stone : IIdentified, ICollectsIdentified {
    Stone(std::string name, int price) : identity(IdentityKind::GroundMaterial, std::move(name)), price(price) {}
    const TypedValue& GetIdentity() const override { return identity; }
    Amount Price() const { return {AmountKind::Ten, price}; }
    Amount RefundValue() const { return {AmountKind::Ten, price / 2}; }
    void CollectIdentified(IdentifiedSet& found) override { found.Add(this); }
    TypedValue identity;
    int price;
};
// Tells the ArrayRecord template which types and kinds to use. Naming struct Path in the alias
// also declares it in the namespace, so it can be used before its definition below.
struct PathModule : SetCodes {
    using Record = struct Path;
    using Part = Stone;
    using Data = Stone;
    using Service = IRecordService;
    static constexpr RecordKind Kind = RecordKind::Ground;
    static constexpr IdentityKind Identity = IdentityKind::Ground;
};
struct Path : ArrayRecord<PathModule> {
    using ArrayRecord::ArrayRecord;
    // Runs when the new part is already in place but before any subscriber is told; both
    // expectations hold that order fixed.
    void OnItemReplaced(std::size_t index, const Part&, const Part& part) override {
        if (changeThrows) throw Error("The change failed.");
        EXPECT_EQ(Items().Value()[index], part);
        EXPECT_EQ(notifications, 0);
    }
    void OnChanged() {
        ++notifications;
        if (listenerThrows) throw Error("The listener failed.");
    }
    bool changeThrows = false, listenerThrows = false;
    int notifications = 0;
};

TEST(ArrayRecord, ExchangesAPartForMoney) {
    auto slate = New<Stone>("slate", 40), granite = New<Stone>("granite", 60), marble = New<Stone>("marble", 200);
    struct Case {
        std::size_t index;
        Ref<Stone> old, part;
        RecordChangeCode result;
        bool changeThrows = false, listenerThrows = false;
    };
    // The stones are compared before the index is looked at, so index 9 still gives Same or
    // NothingNew. Index 2 is just past the two parts. Marble at 200 is too dear even if the refund
    // of 20 were added to the 100.
    for (auto& [index, old, part, result, changeThrows, listenerThrows] : {
             Case{1, slate, granite, Done},
             Case{1, slate, granite, Done, false, true},
             Case{1, slate, granite, Failed, true},
             Case{1, slate, marble, NotPaid},
             Case{2, slate, granite, NotThere},
             Case{0, granite, slate, NotThere},
             Case{9, slate, slate, Same},
             Case{9, slate, {}, NothingNew},
         }) {
        GameFixture fixture;
        auto path = New<Path>(fixture.game, std::vector{slate, slate});
        path->changeThrows = changeThrows;
        path->listenerThrows = listenerThrows;
        path->Items().Subscribe(Bind<&Path::OnChanged>(path.Get()));
        EXPECT_EQ(path->Replace(index, old, part), result);
        auto isDone = result == Done;
        // Granite costs 60 and slate returns half of its 40, so 60 remain and the net 40 count as
        // spent.
        EXPECT_EQ(fixture.Money(), isDone ? 100 - 60 + 20 : 100);
        EXPECT_EQ(fixture.game->spent.Value(), isDone ? 60 - 20 : 0);
        EXPECT_EQ(path->notifications, isDone ? 1 : 0);
        // Both places start with the same stone object, so this also shows that only the place at
        // the index changes.
        EXPECT_THAT(path->GetIdentities(), testing::ElementsAre(slate->identity, (isDone ? granite : slate)->identity));
        EXPECT_EQ(fixture.reporter->reports, changeThrows || listenerThrows ? 1 : 0);
    }
}

TEST(ArrayRecord, IsNeverEmpty) {
    GameFixture fixture;
    EXPECT_THROW(New<Path>(fixture.game, std::vector<Ref<Stone>>()), ArgumentError);
}

}
