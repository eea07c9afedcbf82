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
        Amount spent{AmountKind::Ten, 0};   ///< as far as the tally heard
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

/// Does the common part of any module's services: Interface is M::Service.
template <class Interface> struct PlainService : Interface {
    const TypedValue& GetIdentity() const override { return identity; }
    bool Test(std::uint8_t code) const override { return code == 1; }
    Verdict TestWith(std::uint8_t, const Shared*) const override { return Verdict::Undecided; }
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

/// A catalogue of module M, in which things can be put, and whose services are of the type S.
template <class M, class S> struct Catalogue final : IModuleContent<M> {
    std::optional<TypedValue> Find(const TypedValue& identity) const override {
        return things.ContainsKey(identity) ? std::optional(identity) : std::nullopt;
    }
    Ref<typename M::Data> GetData(const TypedValue& identity) const override {
        auto thing = things.TryGetValue(identity);
        return thing ? *thing : nullptr;
    }
    Ref<typename M::Service> CreateService(typename M::Record&, int choice) override {
        return Make(TypedValue(M::Identity, std::to_string(++made)), choice);
    }
    Ref<typename M::Service> RestoreService(typename M::Record&, const TypedValue& identity) override { return Make(identity, 0); }
    std::int32_t MaxStateLength() const override { return 4; }

    Ref<typename M::Data> Put(std::string name, Amount price) {
        auto thing = New<typename M::Data>();
        thing->identity = {M::Source, name};
        thing->nameKey = name;
        thing->price = std::move(price);
        things.Set(thing->identity, thing);
        return thing;
    }
    Map<TypedValue, Ref<typename M::Data>> things;
    int made = 0;

private:
    static Ref<S> Make(const TypedValue& identity, int choice) {
        auto service = New<S>();
        service->identity = identity;
        service->choice = choice;
        return service;
    }
};

}
