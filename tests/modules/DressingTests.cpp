#include "modules/dressing/Dressing.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct DressingService : FakeRecordService<IDressingState> {
    DressingStatus CheckPlant() const override { return {}; }
    DressingStatus Plant() override { return {}; }
    DressingStatus CheckClear() const override { return {}; }
    DressingStatus Clear() override { return {}; }
    bool HasAny() const override { return false; }
    DressingStatus ClearAll() override { return {}; }
    WaterEffect ComputeWaterEffect() const override { return {}; }
    void OnDataChanged(const DressingData&, const DressingData& data) override {
        if (data.nameKey == "broken") throw Error("The change failed.");
        shown = data.nameKey;
    }
    std::string shown = "leaves";
};

struct DressingFixture : GameFixture, IRecordSlotRule<DressingModule> {
    DressingFixture() {
        for (auto name : {"leaves", "shells", "broken"}) catalogue->Put(name, {AmountKind::Ten, 30});
        catalogue->Put("pearls", {AmountKind::Ten, 101});
    }
    Ref<Dressing::Link> LinkNamed(std::string name) {
        return services.Resolve<ModuleLinks>().Find<DressingData>({IdentityKind::DressingShape, name});
    }
    Item CreateInitial() override { return New<Dressing>(game, Dressing::Seed::Of(LinkNamed("leaves"))); }
    DressingService& GetService() { return static_cast<DressingService&>(slot.CurrentRecord()->GetService()); }

    Ref<FakeContent<DressingModule, DressingService>> catalogue = AddContent<DressingModule, DressingService>();
    DressingSlot slot{services, *this};
};

struct FailingListener : virtual Shared {
    void OnChanged() {
        if (std::exchange(throws, false)) throw Error("The listener failed.");
    }
    bool throws = false;
};

TEST(Dressing, ChangesItsEntryForMoneyOrNotAtAll) {
    using enum RecordChangeCode;
    struct Case {
        const char* entry;
        RecordChangeCode result;
        bool listenerThrows = false;
    };
    for (auto& [entry, result, listenerThrows] : {Case{"shells", Done}, Case{"leaves", Same}, Case{"unknown", NothingNew},
                                                  Case{"pearls", NotPaid}, Case{"broken", Failed}, Case{"shells", Failed, true}}) {
        SCOPED_TRACE(entry);
        DressingFixture fixture;
        auto dressing = fixture.slot.CurrentRecord();
        auto listener = New<FailingListener>();
        dressing->ObservableLink().Subscribe(Bind<&FailingListener::OnChanged>(listener.Get()));
        listener->throws = listenerThrows;

        EXPECT_EQ(fixture.slot.ChangeLink(fixture.LinkNamed(entry)), result);
        std::string held = result == Done ? entry : "leaves";
        EXPECT_EQ(fixture.slot.CurrentRecord(), dressing);
        EXPECT_EQ(dressing->GetData().nameKey, held);
        EXPECT_EQ(fixture.GetService().shown, held);
        EXPECT_EQ(fixture.Money(), result == Done ? 70 : 100);
        EXPECT_EQ(fixture.game->spent.Value(), 100 - fixture.Money());
        EXPECT_EQ(fixture.reporter->reports, result == Failed ? 1 : 0);

        fixture.slot.SetCurrent({});
        EXPECT_EQ(fixture.slot.ChangeLink(fixture.LinkNamed(entry)), NothingHeld);
    }
}

TEST(Dressing, StoredBytes) {
    DressingFixture fixture;
    auto& slot = fixture.slot;
    slot.ChangeLink(fixture.LinkNamed("shells"));
    slot.CurrentRecord()->Name().SetText(TextFactory::FromPlainString("Bay"));
    fixture.GetService().state = {7};
    auto saved = slot.ToSnapshot();
    // clang-format off
    auto bytes = BytesOf("\x03" "Bay" "\x0A" "Dressing:1" "\x14" "DressingShape:shells" "\x01\0\0\0\x07");
    // clang-format on
    EXPECT_EQ(WriteToBytes(fixture.services, *saved), bytes);
    slot.LoadSnapshot(fixture.game, std::optional(ReadFromBytes<DressingSnapshot>(fixture.services, bytes, SaveVersion)));
    EXPECT_EQ(slot.ToSnapshot(), saved);

    saved->source = {IdentityKind::DressingShape, "gone"};
    slot.LoadSnapshot(fixture.game, saved);
    EXPECT_EQ(slot.CurrentRecord()->GetData().nameKey, "leaves");
    EXPECT_EQ(fixture.reporter->reports, 1);
}

}
