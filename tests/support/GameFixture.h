#pragma once
#include "api/IGameState.h"
#include "api/IOperationCosts.h"
#include "api/IRecordService.h"
#include "api/ITally.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/money/AmountSlots.h"
#include "records/naming/FieldTextRules.h"
#include "support/CountedErrors.h"

namespace game {

/// A game with its services, whose player has money, and whose prices can be set.
struct GameFixture {
    struct Costs : IOperationCosts {
        Amount CostOf(PricedChange, const Shared&) const override { return cost; }
        Amount cost{AmountKind::Ten, 5};
    };
    struct Game : IGameState, ITally {
        explicit Game(ServiceContainer& context) : context(context) {}
        ServiceContainer& Context() const override { return context; }
        AmountSlots& GetAmounts() override { return amounts; }
        ITally& GetTally() override { return *this; }
        int CountOf(RecordKind) const override { return 3; }
        void SetMark(std::uint8_t code) override { mark = code; }
        void OnRecordAdded(const Shared&, const Amount& price) override { spent.AddInPlace(price); }
        void OnRecordRemoved(const Shared&, const Amount& refund) override { spent.SubtractInPlace(refund); }
        ServiceContainer& context;
        AmountSlots amounts{{AmountKind::Ten, 100}};
        Amount spent{AmountKind::Ten, 0};   ///< prices minus refunds, as reported to the tally
        int mark = 0;
    };

    GameFixture() {
        services.Register<IErrorReporter>(reporter);
        services.Register<IOperationCosts>(costs);
        services.Register<IFieldTextRules>(New<FieldTextRules>(services));
        services.Register<ModuleLinks>(New<ModuleLinks>(services));
    }
    int Money() const { return int(game->amounts.Get(AmountKind::Ten)->ToInt64()); }

    Ref<CountedErrors> reporter = New<CountedErrors>();
    Ref<Costs> costs = New<Costs>();
    ServiceContainer services;
    Ref<Game> game = New<Game>(services);
};

/// Implements the common part of a module's service; Interface is M::Service.
template <class Interface> struct FakeRecordService : Interface {
    const TypedValue& GetIdentity() const override { return identity; }
    bool Test(ItemKind) const override { return false; }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Undecided; }
    int Choice() const override { return choice; }
    Bytes ExportState() const override { return state; }
    void RestoreState(const Bytes& saved, std::uint16_t version) override {
        state = saved;
        stateVersion = version;
    }
    TypedValue identity;
    int choice = 0, stateVersion = -1;
    Bytes state;
};

/// A catalogue of module M that tests fill with Put. Its services are of type S.
template <class M, class S> struct FakeCatalogue final : IModuleContent<M> {
    std::optional<TypedValue> Find(const TypedValue& identity) const override {
        return GetData(identity) ? std::optional(identity) : std::nullopt;
    }
    Ref<typename M::Data> GetData(const TypedValue& identity) const override {
        for (auto& entry : entries)
            if (entry->identity == identity) return entry;
        return nullptr;
    }
    Ref<typename M::Service> CreateService(typename M::Record&, int choice) override {
        return Make(TypedValue(M::Identity, std::to_string(++createdServices)), choice);
    }
    Ref<typename M::Service> RestoreService(typename M::Record&, const TypedValue& identity) override { return Make(identity, 0); }
    std::int32_t MaxStateLength() const override { return 4; }

    Ref<typename M::Data> Put(std::string name, Amount price) {
        auto entry = New<typename M::Data>();
        entry->identity = {M::Source, name};
        entry->nameKey = name;
        entry->price = std::move(price);
        entries.push_back(entry);
        return entry;
    }
    std::vector<Ref<typename M::Data>> entries;
    int createdServices = 0;

private:
    static Ref<S> Make(const TypedValue& identity, int choice) {
        auto service = New<S>();
        service->identity = identity;
        service->choice = choice;
        return service;
    }
};

}
