/*
 * Provides the surroundings for tests of lantern lists: a game with money, replaceable costs, an
 * error counter and a rule that can be told how to answer. Garden registers the services,
 * LanternRule plays both rule interfaces, and LanternSet joins them around a KeyedRecordSet. A
 * test sets the answers or failsAt, calls the set, and then looks at told, the reports, the money
 * and the order.
 */
#pragma once
#include "Lanterns.h"

namespace game {

/// A game with its services, whose player has money, and whose prices can be set.
struct Garden {
    struct Reporter : IErrorReporter {
        void Report(const std::type_info&, const std::exception_ptr&) noexcept override { ++reports; }
        int reports = 0;
    };
    struct Costs : IOperationCosts {
        // Every change costs the same, whatever it is; a test changes the price through the cost
        // field.
        Amount CostOf(PricedChange, const Shared&) const override { return cost; }
        Amount cost{AmountKind::Ten, 5};
    };
    struct Game : IGameState {
        explicit Game(ServiceContainer& context) : context(context) {}
        ServiceContainer& Context() const override { return context; }
        AmountSlots& GetAmounts() override { return amounts; }
        void SetMark(std::uint8_t code) override { mark = code; }
        ServiceContainer& context;
        AmountSlots amounts{{AmountKind::Ten, 100}};
        int mark = 0;
    };

    Garden() {
        services.Register<IErrorReporter>(reporter);
        services.Register<IOperationCosts>(costs);
    }
    Ref<Lantern> MakeLantern(const std::string& name = "") { return New<Lantern>(game, LanternSnapshot{name}); }
    // Relies on Ten being present in the amounts, which holds from the start with 100 of them.
    int Money() const { return int(game->amounts.Get(AmountKind::Ten)->ToInt64()); }

    Ref<Reporter> reporter = New<Reporter>();
    Ref<Costs> costs = New<Costs>();
    // Must stay before game, whose constructor takes a reference to it; members are also destroyed
    // in reverse, so the game goes first.
    ServiceContainer services;
    Ref<Game> game = New<Game>(services);
};

/// Allows, refuses or fails as told, and remembers what it was told of.
struct LanternRule : IRecordListRule<LanternModule>, IRecordSetRule<LanternModule> {
    using Codes = LanternModule;
    using Item = Ref<Lantern>;
    // The comma runs Ask first, so a failure is thrown before the prepared answer is returned. The
    // other questions work the same way.
    Codes::AddCode CanAdd(const Item&) override { return Ask("CanAdd"), add; }
    Codes::RemoveCode CanRemove(const Item&) override { return Ask("CanRemove"), remove; }
    Codes::ReplaceCode CanReplace(const Item&, const Item&) override { return Ask("CanReplace"), replace; }
    MoveOutcome CanMove(const Item&, const Item&) override { return Ask("CanMove"), move; }
    int MaxCount(const Item&) override { return maxCount; }
    void OnAdded(const Item& item, const Ref<Shared>&) override { Tell("added " + item->name); }
    void OnRemoved(const Item& item, int at) override { Tell("removed " + item->name + " from " + std::to_string(at)); }
    void OnReplaced(const Item& old, const Item& item) override { Tell("replaced " + old->name + " by " + item->name); }
    void OnItemRun(const Item& item, const Ref<Shared>&) override { Tell("bought " + item->name); }
    void OnItemRunWithCode(const Item& item) override { Tell("gave up " + item->name); }

    void Ask(const std::string& question) {
        // Needs the exact name of the question, unlike Tell, where the beginning is enough:
        // "removed" matches "removed b from 1".
        if (failsAt == question) throw Error(question);
    }
    void Tell(const std::string& news) {
        // Every text starts with the empty string, so without the first test each message would
        // throw. A message that fails is not remembered.
        if (!failsAt.empty() && news.starts_with(failsAt)) throw Error(news);
        told.push_back(news);
    }
    Codes::AddCode add{};
    Codes::RemoveCode remove{};
    Codes::ReplaceCode replace{};
    MoveOutcome move{};
    int maxCount = 100;
    std::string failsAt;
    std::vector<std::string> told;
};

struct LanternSet : Garden, LanternRule {
    using LanternRule::Item;
    std::vector<std::string> Order() const {
        std::vector<std::string> names;
        for (auto& item : set.Items()) names.push_back(item->name);
        return names;
    }
    // Both bases are constructed before this member and destroyed after it, so the services and
    // the rule exist as long as the set does.
    KeyedRecordSet<LanternModule> set{services, *this, *this};
};

}
