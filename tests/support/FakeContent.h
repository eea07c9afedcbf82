/*
 * Replaces the game's interface, catalogues and module services with objects whose answers a test
 * sets in public fields. A test fills a `FakeContent` with `Put`; lookups then go through the
 * entries, and services are made on request with the identity and choice that they are given. What
 * the code under test passes to a service stays in its fields, to be compared afterwards. Nothing
 * is checked or limited here, so the values arrive just as they were sent.
 */
#pragma once
#include "api/ICatalogue.h"
#include "api/IGameApi.h"
#include "api/IModuleContent.h"
#include "api/IRecordService.h"
#include "modules/IDeviceService.h"
#include "records/money/Amount.h"

namespace game {

/// Has the limits that a test sets, and remembers the last mark.
struct FakeGameApi final : IGameApi {
    void Start() override {}
    // The kind's number is the index, so the kinds must be numbered from zero without gaps, within
    // the size of `tankLimits`.
    std::int32_t GetTankLimit(GameKind kind) const override { return tankLimits[std::size_t(kind)]; }
    std::int32_t GetFishLimit() const override { return fishLimit; }
    std::int32_t GetDecorationLimit() const override { return decorationLimit; }
    std::int32_t GetGroundMaterialLimit() const override { return 2; }
    std::vector<StoredTank> GetStoredTanks(CatalogueScope) const override { return {}; }
    void InstallGameState(const Ref<IGameState>&, const Ref<IGameState>&, std::uint16_t, std::function<void()>) override {}
    void SetCurrentTarget(const TankOrRecordTarget&) override {}
    void OnEntryExpired(const TypedValue&, IGameState&) override {}
    void PublishPair(const TankOrRecordTarget&) override {}
    void OnBredSpeciesKept(const TypedValue&) override {}
    void OnBredSpeciesDropped(const TypedValue&) override {}
    void OnMarkChanged(std::uint8_t value) override { mark = value; }
    // Lists three values: if `AllGameKinds` grew, the limits of the further kinds would be zero
    // until a value was added here.
    std::array<std::int32_t, AllGameKinds.size()> tankLimits{10, 10, 10};
    std::int32_t fishLimit = 100, decorationLimit = 100;
    int mark = 0;
};

/// Implements the common part of a module's service; Interface is M::Service.
template <class Interface> struct FakeRecordService : Interface {
    const TypedValue& GetIdentity() const override { return identity; }
    bool Test(ItemKind) const override { return false; }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Undecided; }
    int Choice() const override { return choice; }
    void SetChoice(int value) override { choice = value; }
    Bytes ExportState() const override { return state; }
    // The version starts at -1, which no unsigned argument can produce, so -1 means that nothing
    // has been restored yet.
    void RestoreState(const Bytes& saved, std::uint16_t version) override {
        state = saved;
        stateVersion = version;
    }
    TypedValue identity;
    int choice = 0, stateVersion = -1;
    Bytes state;
};

/// The same for a device.
template <class Interface = IDeviceService> struct FakeDeviceService : FakeRecordService<Interface> {
    engine::Vector2 GetSize() const override { return {}; }
};

/// Remembers the last level and switch that it was notified of.
struct FakePoweredDeviceService : FakeDeviceService<IPoweredDeviceService> {
    void SetLevel(float value) override { level = value; }
    void SetEnabled(bool value) override { enabled = value; }
    // Stays at -1 until the first notification. `enabled` starts as true, so only a change to
    // false shows that `SetEnabled` was called.
    float level = -1;
    bool enabled = true;
};

/// A catalogue that tests fill with Put. `kind` is that of its entries' identities.
template <class Data> struct FakeCatalogue : ICatalogue<Data> {
    explicit FakeCatalogue(IdentityKind kind) : kind(kind) {}
    // Gives back the identity it was asked for if an entry has it, so both lookups agree on what
    // exists.
    std::optional<TypedValue> Find(const TypedValue& identity) const override {
        return GetData(identity) ? std::optional(identity) : std::nullopt;
    }
    // Searches in the order of `Put`. If two entries have the same identity, the first one wins
    // and the later one is found only through `entries`.
    Ref<Data> GetData(const TypedValue& identity) const override {
        for (auto& entry : entries)
            if (entry->identity == identity) return entry;
        return nullptr;
    }

    // The name serves as both identity and name key. The returned reference shares the stored
    // entry, so a test can fill in further fields after the call.
    Ref<Data> Put(std::string name, Amount price = {}) {
        auto entry = New<Data>();
        entry->identity = {kind, name};
        entry->nameKey = name;
        entry->price = std::move(price);
        entries.push_back(entry);
        return entry;
    }
    IdentityKind kind;
    std::vector<Ref<Data>> entries;
};

/// The catalogue and the content of module M. Its services are of type S.
template <class M, class S = FakeRecordService<typename M::Service>>
struct FakeContent final : FakeCatalogue<typename M::Data>, IModuleContent<M> {
    FakeContent() : FakeCatalogue<typename M::Data>(M::Source) {}
    // Ignores the query and returns every entry. `this->` is needed because the base class depends
    // on a template parameter, so a plain `entries` would not be found.
    std::vector<Ref<typename M::Data>> List(const CatalogueQuery&) const override { return this->entries; }
    // Takes a new identity from the record at each call. Only this path raises `createdServices`,
    // so a test can tell a created service from a restored one.
    Ref<typename M::Service> CreateService(typename M::Record& record, int choice) override {
        ++createdServices;
        return Make(record.NewIdentity(), choice);
    }
    // Keeps the given identity and starts with choice 0; a saved state arrives only when
    // `RestoreState` is called on the result.
    Ref<typename M::Service> RestoreService(typename M::Record&, const TypedValue& identity) override { return Make(identity, 0); }
    std::int32_t MaxStateLength() const override { return 4; }

    int createdServices = 0;

private:
    // Writes to the fields directly, so a type used as `S` needs an accessible `identity` and
    // `choice`, as `FakeRecordService` has.
    static Ref<S> Make(const TypedValue& identity, int choice) {
        auto service = New<S>();
        service->identity = identity;
        service->choice = choice;
        return service;
    }
};

}
