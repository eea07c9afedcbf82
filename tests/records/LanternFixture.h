#pragma once
#include "Lanterns.h"
#include "support/GameFixture.h"

namespace game {

/// A fixture in which lanterns are sold at 30.
struct LanternFixture : GameFixture {
    LanternFixture() { services.Register<IModuleContent<LanternModule>>(catalogue); }
    Ref<Lantern> MakeLantern(const std::string& name = "") {
        auto lantern = New<Lantern>(game, Lantern::Seed::Of(services.Resolve<ModuleLinks>().Get<LanternModule>(paper)));
        lantern->Name().SetText(TextFactory::FromPlainString(name));
        return lantern;
    }
    Ref<Catalogue<LanternModule, PlainService<IRecordService>>> catalogue = New<Catalogue<LanternModule, PlainService<IRecordService>>>();
    Ref<LanternData> paper = catalogue->Put("paper", {AmountKind::Ten, 30});
};

/// Allows, refuses or fails as told, and remembers what it was told of.
struct LanternRule : IRecordListRule<LanternModule>, IRecordSetRule<LanternModule> {
    using Codes = LanternModule;
    using Item = Ref<Lantern>;
    Codes::AddCode CanAdd(const Item&) override { return Ask("CanAdd"), add; }
    Codes::RemoveCode CanRemove(const Item&) override { return Ask("CanRemove"), remove; }
    Codes::ReplaceCode CanReplace(const Item&, const Item&) override { return Ask("CanReplace"), replace; }
    MoveOutcome CanMove(const Item&, const Item&) override { return Ask("CanMove"), move; }
    int MaxCount(const Item&) override { return maxCount; }
    void OnAdded(const Item& item, const Ref<Shared>&) override { Tell("added " + NameOf(item)); }
    void OnRemoved(const Item& item, int at) override { Tell("removed " + NameOf(item) + " from " + std::to_string(at)); }
    void OnReplaced(const Item& old, const Item& item) override { Tell("replaced " + NameOf(old) + " by " + NameOf(item)); }
    void OnBought(const Item& item, const Ref<Shared>&) override { Tell("bought " + NameOf(item)); }
    void OnSold(const Item& item) override { Tell("gave up " + NameOf(item)); }

    static std::string NameOf(const Item& item) { return item->Name().GetText()->GetString(); }
    void Ask(const std::string& question) {
        if (failsAt == question) throw Error(question);
    }
    void Tell(const std::string& news) {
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
