#pragma once
#include "modules/decorations/DecorationGroup.h"
#include "modules/decorations/IDecorationGroupContent.h"
#include "support/FakeTank.h"
#include "support/GameFixture.h"

namespace game {

struct FakeDecorationCoatingService : FakeRecordService<IDecorationCoatingService> {
    void SetShare(float value) override { share = value; }
    float share = 0;
};

/// Records its calls. It throws for the saved state {255}, and its action fails if `actionFails` is set.
struct FakeDecorationService : FakeRecordService<IDecorationService> {
    using CoatingChange = std::pair<IDecorationCoatingService*, IDecorationCoatingService*>;

    void RestoreState(const Bytes& saved, std::uint16_t version) override {
        if (saved == Bytes{255}) throw DataFormatException("The state is broken.");
        FakeRecordService::RestoreState(saved, version);
    }
    void SetSize(float value) override { size = value; }
    void OnCoatingChanged(IDecorationCoatingService* old, IDecorationCoatingService* coating) override { coatingChange = {old, coating}; }
    Ref<IDecorationService> CopyFor(Decoration& duplicate) const override {
        auto copy = New<FakeDecorationService>();
        copy->identity = duplicate.NewIdentity();
        copy->state = state;
        return copy;
    }
    engine::Vector2 GetExtent() const override { return {}; }
    bool IsAdjustable() const override { return true; }
    AdjustStatus CheckAdjust(std::optional<float> step) const override { return step ? AdjustStatus::Done : AdjustStatus::Refused; }
    AdjustStatus Adjust(std::optional<float> step) override { return CheckAdjust(step); }
    PricedCode CheckAction() const override { return PricedCode::Done; }
    Result<float> RunAction() override { return actionFails ? Result<float>(Outcome::FromMessage("It broke off.", 0)) : 1.5f; }
    WaterEffect ComputeWaterEffect() const override { return {}; }

    float size = 0;
    CoatingChange coatingChange;
    bool actionFails = false;
};

/// Groups of these data have sizes from 1 to 4, and log the changes of their members.
struct FakeGroupData : DecorationGroupData {
    explicit FakeGroupData(const DecorationGroup& group) {
        identity = group.GetIdentity();
        size = {.range = {1, 4}, .initial = 2};
    }
    void OnRecordAdded(IDecorationService&) override { log += "+"; }
    void OnRecordRemoved(IDecorationService&) override { log += "-"; }
    void OnRecordReplaced(IDecorationService&, IDecorationService&) override { log += "="; }
    Ref<DecorationGroupData> DataForCopy(DecorationGroup& copy) const override { return New<FakeGroupData>(copy); }
    std::string log;
};

/// A tank of 100 litres and two models. The fern is a plant with sizes from 1 to 4 there, and comes coated with moss.
/// The rock has the size 2 in every tank.
struct DecorationFixture : GameFixture {
    struct GroupContent : IDecorationGroupContent {
        Ref<DecorationGroupData> CreateData(DecorationGroup& group) override { return New<FakeGroupData>(group); }
        Ref<DecorationGroupData> RestoreData(DecorationGroup& group) override { return CreateData(group); }
    };
    struct Rule : IRecordListRule<DecorationModule>, IRecordSetRule<DecorationModule> {};

    DecorationFixture() {
        services.Register<IDecorationGroupContent>(New<GroupContent>());
        for (auto& coating : {moss, rust}) {
            coating->shareRange = {0, 1};
            coating->defaultShare = 0.5f;
        }
        fern->size = {.range = {1, 4}, .initial = 2, .referenceLitres = 100};
        fern->decorationClass = DecorationClass::Plant;
        fern->canCarryCoating = true;
        fern->coatings = {moss, rust};
        fern->defaultCoating = moss;
        rock->size = {.range = {2, 2}, .initial = 2};
        rock->defaultCoating = moss;
    }
    DecorationSeed SeedOf(const Ref<DecorationLink>& link) const { return DecorationSeed::Of(link, 0, tank->shape); }
    Ref<Decoration> Make(const DecorationSeed& seed) const { return New<Decoration>(game, seed, tank->shape); }
    Ref<Decoration> Make(const Ref<DecorationData>& model) { return Make(SeedOf(LinkTo(model))); }
    static FakeDecorationService& ServiceOf(const Ref<Decoration>& decoration) {
        return static_cast<FakeDecorationService&>(decoration->GetService());
    }

    Ref<FakeContent<DecorationModule, FakeDecorationService>> models = AddContent<DecorationModule, FakeDecorationService>();
    Ref<FakeContent<DecorationCoatingModule, FakeDecorationCoatingService>> coatings =
        AddContent<DecorationCoatingModule, FakeDecorationCoatingService>();
    Ref<DecorationData> fern = models->Put("fern", {AmountKind::Ten, 10}), rock = models->Put("rock", {AmountKind::Unit, 25});
    Ref<DecorationCoatingData> moss = coatings->Put("moss"), rust = coatings->Put("rust", {AmountKind::Ten, 40});
    Ref<FakeTank> tank = New<FakeTank>();
    Rule rule;
    DecorationSet set{services, rule, rule};
};

}
