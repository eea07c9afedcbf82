/*
 * Builds a service container and a small game upon it, for tests of code that buys, upgrades and
 * removes records. The constructor registers the common services; a test then adds the content its
 * modules need, and sets prices, money or permissions through the members. The game is its own
 * tally, so the purchases and refunds reported to it end up in its fields.
 */
#pragma once
#include "api/IOperationCosts.h"
#include "api/ITally.h"
#include "core/values/TimestampProvider.h"
#include "modules/decorations/DecorationGroupLinks.h"
#include "records/ReadLimits.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/money/AmountSlots.h"
#include "records/naming/FieldTextRules.h"
#include "support/CountedErrors.h"
#include "support/FakeContent.h"
#include "support/PartlessGame.h"

namespace game {

/// A game with its services, whose player has money, and whose prices can be set.
struct GameFixture {
    // Whatever the change and the record, the price is `cost`, which a test can set at any time.
    struct Costs : IOperationCosts {
        Amount CostOf(PricedChange, const Shared&) const override { return cost; }
        Amount cost{AmountKind::Ten, 5};
    };
    struct Game : PartlessGame, ITally {
        explicit Game(ServiceContainer& context) : context(context) {}
        ServiceContainer& Context() const override { return context; }
        AmountSlots& GetAmounts() override { return amounts; }
        ITally& GetTally() override { return *this; }
        OptionStatus CheckWallCoatings() const override { return wallCoatings; }
        OptionStatus CheckDiveSites() const override { return diveSites; }
        // One counter serves all kinds: the first two identities get the keys "1" and "2" even if
        // their kinds differ.
        TypedValue NewIdentity(IdentityKind kind) override { return {kind, std::to_string(++lastKey)}; }
        std::vector<std::string> NamesOf(RecordKind) const override { return names; }
        bool HoldsTank(const ITank&) const override { return false; }
        Ref<BredSpeciesLink> FindBredSpeciesLink(const TypedValue&) override { return {}; }
        DecorationGroupLinks& GetDecorationGroups() override { return decorationGroups; }
        const WaterBody* CurrentWater() const override { return currentWater; }
        void SetMark(std::uint8_t code) override { mark = code; }
        // A price of 5 and then a refund of 2 leave 3 in `spent`; `amounts` is not touched here.
        void OnRecordAdded(const Shared&, const Amount& price) override { spent.AddInPlace(price); }
        void OnRecordRemoved(const Shared&, const Amount& refund) override { spent.SubtractInPlace(refund); }
        // Each event adds its level, whatever the other arguments say.
        void OnListEvent(std::uint8_t, std::uint8_t level, const Amount&) override { upgradeLevels.push_back(level); }
        ServiceContainer& context;
        AmountSlots amounts{{AmountKind::Ten, 100}};
        DecorationGroupLinks decorationGroups;
        std::vector<std::string> names;
        Amount spent{AmountKind::Ten, 0};   ///< prices minus refunds, as reported to the tally
        std::vector<int> upgradeLevels;     ///< the levels bought, as reported to the tally
        const WaterBody* currentWater = nullptr;
        OptionStatus wallCoatings = OptionStatus::Allowed, diveSites = OptionStatus::Allowed;
        int mark = 0, lastKey = 0;
    };

    // The members below exist by now, as their initialisers run before this body, so `reporter`,
    // `costs` and `api` can be registered here and still be reached by a test.
    GameFixture() {
        services.Register<IErrorReporter>(reporter);
        services.Register<IGameApi>(api);
        services.Register<IReadSettings>(New<ReadLimits>(services));
        services.Register<IOperationCosts>(costs);
        services.Register<IFieldTextRules>(New<FieldTextRules>(services));
        services.Register<TimestampProvider>(New<TimestampProvider>());
        services.Register<ModuleLinks>(New<ModuleLinks>(services));
    }
    /// Registers and returns empty content for module M, with services of type S.
    template <class M, class S = FakeRecordService<typename M::Service>> Ref<FakeContent<M, S>> AddContent() {
        auto content = New<FakeContent<M, S>>();
        // One object is registered under both interfaces, so either leads to the content that the
        // test gets back.
        services.Register<IModuleContent<M>, ICatalogue<typename M::Data>>(content);
        return content;
    }
    /// Registers and returns an empty catalogue of items that are no records.
    template <class Data> Ref<FakeCatalogue<Data>> AddCatalogue(IdentityKind kind) {
        auto catalogue = New<FakeCatalogue<Data>>(kind);
        services.Register<ICatalogue<Data>>(catalogue);
        return catalogue;
    }
    template <class Data> Ref<ModuleLink<Data>> LinkTo(const Ref<Data>& data) { return services.Resolve<ModuleLinks>().Get(data); }
    // Reads the balance in `amounts`, 100 at the start, and not `spent`.
    int Money() const { return int(game->amounts.Get(AmountKind::Ten)->ToInt64()); }

    Ref<CountedErrors> reporter = New<CountedErrors>();
    Ref<Costs> costs = New<Costs>();
    Ref<FakeGameApi> api = New<FakeGameApi>();
    ServiceContainer services;
    // Declared after `services`, because the game keeps a reference to the container and has to be
    // released before it.
    Ref<Game> game = New<Game>(services);
};

}
