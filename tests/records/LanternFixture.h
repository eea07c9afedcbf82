#pragma once
#include "Lanterns.h"
#include "support/GameFixture.h"

namespace game {

/// A fixture in which lanterns are sold at 30.
struct LanternFixture : GameFixture {
    Ref<Lantern> MakeLantern(const std::string& name = "") {
        auto lantern = New<Lantern>(game, Lantern::Seed::Of(LinkTo(paper)));
        lantern->Name().SetText(TextFactory::FromPlainString(name));
        return lantern;
    }
    Ref<FakeContent<LanternModule>> catalogue = AddContent<LanternModule>();
    Ref<LanternData> paper = catalogue->Put("paper", {AmountKind::Ten, 30});
};

/// A rule whose results and failures a test can set. Logs its notifications in `events`.
struct LanternRule : IRecordListRule<LanternModule>, IRecordSetRule<LanternModule> {
    using Codes = LanternModule;
    using Item = Ref<Lantern>;
    Codes::AddCode CanAdd(const Item&) override {
        ThrowIfFailingAt("CanAdd");
        return add;
    }
    Codes::RemoveCode CanRemove(const Item&) override {
        ThrowIfFailingAt("CanRemove");
        return remove;
    }
    Codes::ReplaceCode CanReplace(const Item&, const Item&) override {
        ThrowIfFailingAt("CanReplace");
        return replace;
    }
    MoveOutcome CanMove(const Item&, const Item&) override {
        ThrowIfFailingAt("CanMove");
        return move;
    }
    int MaxCount(const Item&) override { return maxCount; }
    void OnAdded(const Item& item, const Ref<Shared>&) override { Log("added " + NameOf(item)); }
    void OnRemoved(const Item& item, int at) override { Log("removed " + NameOf(item) + " from " + std::to_string(at)); }
    void OnReplaced(const Item& old, const Item& item) override { Log("replaced " + NameOf(old) + " by " + NameOf(item)); }
    void OnBought(const Item& item, const Ref<Shared>&) override { Log("bought " + NameOf(item)); }
    void OnSold(const Item& item) override { Log("sold " + NameOf(item)); }

    static std::string NameOf(const Item& item) { return item->Name().GetText()->GetString(); }
    void ThrowIfFailingAt(const std::string& check) {
        if (failsAt == check) throw Error(check);
    }
    void Log(const std::string& event) {
        if (!failsAt.empty() && event.starts_with(failsAt)) throw Error(event);
        events.push_back(event);
    }
    Codes::AddCode add{};
    Codes::RemoveCode remove{};
    Codes::ReplaceCode replace{};
    MoveOutcome move{};
    int maxCount = 100;
    std::string failsAt;
    std::vector<std::string> events;
};

struct LanternSet : LanternFixture, LanternRule {
    using LanternRule::Item;
    std::vector<std::string> Order() const {
        std::vector<std::string> names;
        for (auto& item : set.Items()) names.push_back(NameOf(item));
        return names;
    }
    KeyedRecordSet<LanternModule> set{services, *this, *this};
};

}
