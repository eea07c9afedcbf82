#include "../ContentFixture.h"
#include "modules/dressing/Dressing.h"
#include "modules/ground/Ground.h"
#include "modules/room/Room.h"
#include "modules/walls/WallCoating.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

constexpr int Price = 30;

enum class Owner { Accepts, Refuses, Throws };

template <class M> struct SpyRule final : IRecordSlotRule<M> {
    using Item = Ref<typename M::Record>;
    typename M::AddResult CanAddRecord(const Item&) override { return owner == Owner::Refuses ? M::AddResult::Refused : M::AddResults.ok; }
    void OnReplaced(const Item&, const Item&) override {
        if (owner == Owner::Throws) throw InvalidOperationError("The owner failed.");
        ++notifications;
    }
    Owner owner = Owner::Accepts;
    int notifications = 0;
};

template <class M> struct SlotExchange : testing::Test, ContentFixture {
    Ref<typename M::Record> Create(std::size_t entry) {
        auto link = Links().template List<M>().at(entry);
        link->GetOrCreate()->price = {AmountKind::Unit, Price};
        if constexpr (std::same_as<M, GroundModule>) return New<Ground>(game, GroundSeed{{link}});
        else return New<typename M::Record>(game, RecordSeed<M>::Of(link));
    }
    std::int64_t Money() const { return game->GetAmounts().Get(AmountKind::Unit)->ToInt64(); }
};
using SlotModules = testing::Types<WallCoatingModule, GroundModule, GroundCoatingModule, DressingModule, RoomModule>;
TYPED_TEST_SUITE(SlotExchange, SlotModules, );

TYPED_TEST(SlotExchange, MoneySlotAndOwnerAgree) {
    const struct {
        int money;
        Owner owner;
        RecordChangeCode result;
    } cases[]{
        {Price, Owner::Accepts, RecordChangeCode::Done},
        {Price - 1, Owner::Accepts, RecordChangeCode::NotPaid},
        {Price, Owner::Refuses, RecordChangeCode::Refused},
        {Price, Owner::Throws, RecordChangeCode::Failed},
    };
    for (auto& [money, owner, result] : cases) {
        SCOPED_TRACE(int(result));
        this->game = New<GameState>(this->services, GameKind::Simulation, 0);
        this->game->GetAmounts().Add({AmountKind::Unit, money});
        SpyRule<TypeParam> rule;
        rule.owner = owner;
        KeyedRecordSlot<TypeParam> slot(this->services, rule);
        auto old = this->Create(0), bought = this->Create(1);
        slot.SetCurrent(old);

        EXPECT_EQ(slot.Exchange(bought), result);
        const bool isDone = result == RecordChangeCode::Done;
        EXPECT_EQ(slot.CurrentRecord(), isDone ? bought : old);
        EXPECT_EQ(this->Money(), isDone ? 0 : money);
        EXPECT_EQ(rule.notifications, isDone ? 1 : 0);
    }
}

}
