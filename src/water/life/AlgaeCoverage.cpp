#include "water/life/AlgaeCoverage.h"
#include "base/Numbers.h"

namespace game {

namespace {
/// The summed amount and room of several kinds of algae. The minimum amount of each kind (its trace) does not count as coverage.
struct Algae {
    double amount = 0, room = 0, traces = 0;
    void Add(const Algae& other) {
        amount += other.amount;
        room += other.room;
        traces += other.traces;
    }
    double Coverage() const { return room > traces ? Clamp01((amount - traces) / (room - traces)) : 0; }
};
}

bool AlgaeCoverage::IsUpToDate(Parameters parameters, const TotalAlgaeRoom& room) const {
    for (auto& kind : AlgaeKinds)
        if (parameters[std::size_t(kind.amount)].Value() != amounts_[std::size_t(kind.kind)]) return false;
    return room.Amounts() == rooms_;
}

void AlgaeCoverage::Update(Parameters parameters, const TotalAlgaeRoom& room, DailyChanges& dailyChanges) {
    if (IsUpToDate(parameters, room)) return;
    auto update = [&](ParameterKind coverage, SourceKind source, double value) {
        dailyChanges.Record(coverage, source, parameters[std::size_t(coverage)].Apply(value, ChangeMode::Set));
    };

    Algae all, soft, coralline;
    std::array<Algae, AlgaeSites.size()> sites{};
    for (auto& kind : AlgaeKinds) {
        Algae one{parameters[std::size_t(kind.amount)].Value(), room.Get(kind.site), 1};
        amounts_[std::size_t(kind.kind)] = one.amount;
        update(kind.coverage, kind.family->source, one.Coverage());
        (kind.family == &SoftAlgae ? soft : coralline).Add(one);
        sites[std::size_t(kind.site)].Add({one.amount, 0, one.traces});
    }
    update(SoftAlgae.coverage, SoftAlgae.source, soft.Coverage());
    update(Coralline.coverage, Coralline.source, coralline.Coverage());
    for (auto& site : AlgaeSites) {
        auto& algae = sites[std::size_t(site.site)];
        algae.room = room.Get(site.site);   // counted once, although several kinds share it
        update(site.coverage, SourceKind::Algae, algae.Coverage());
        all.Add(algae);
    }
    rooms_ = room.Amounts();
    update(ParameterKind::AlgaeCoverage, SourceKind::Algae, all.Coverage());
}

}
