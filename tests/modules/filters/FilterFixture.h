/*
 * Gives the water filter tests a stocked game and short ways to make filters in it. The
 * constructor fills the media first and then the models, which link to the media that fit them;
 * afterwards both are looked up by the name of their kind. New filters take their seed from the
 * tank as it is at that moment, so a test that wants another tank must replace it before calling
 * SeedOf or Install.
 */
#pragma once
#include "base/EnumName.h"
#include "modules/filters/WaterFilter.h"
#include "support/FakeTank.h"
#include "support/GameFixture.h"
#include <gtest/gtest.h>

namespace game {

// A kind left out of this list gets no model in the fixture, and tests that loop over the list
// pass it by.
inline constexpr std::array AllFilterKinds{WaterFilterKindCode::ProteinSkimmer, WaterFilterKindCode::CanisterFilter,
                                           WaterFilterKindCode::PowerFilter, WaterFilterKindCode::SpongeFilter};

/// A game with every kind of filter and medium in its catalogue, each under the name of its kind, and a tank of 300 litres.
struct FilterFixture : testing::Test, GameFixture {
    using Service = FakePoweredDeviceService;

    FilterFixture() {
        // Numbers that name no kind have an empty EnumName and are skipped. A kind numbered 64 or
        // higher would not be reached.
        for (int number = 0; number < 64; ++number)
            if (auto kind = FilterMediumKind(number); !EnumName(kind).empty()) media->Put(std::string(EnumName(kind)))->kind = kind;
        for (auto kind : AllFilterKinds) {
            // The price shows up in tests that buy a filter: 100 - 30 leaves 70.
            auto model = models->Put(std::string(EnumName(kind)), {AmountKind::Ten, 30});
            model->kind = kind;
            for (auto fitting : FactsOf(kind).fittingMedia) model->media.push_back(LinkOf(fitting)->GetOrCreate());
        }
    }

    Ref<FilterMediumLink> LinkOf(FilterMediumKind kind) {
        return LinkTo(media->GetData({IdentityKind::FilterMedium, std::string(EnumName(kind))}));
    }
    WaterFilter::Seed SeedOf(WaterFilterKindCode kind) {
        return WaterFilter::Seed::Of(LinkTo(models->GetData({WaterFilterModule::Source, std::string(EnumName(kind))})), 0, tank->Shape());
    }
    /// Returns a new filter in the tank, with these media in its first slots.
    Ref<WaterFilter> Install(WaterFilterKindCode kind, std::initializer_list<FilterMediumKind> filling = {}) {
        auto filter = New<WaterFilter>(game, SeedOf(kind));
        filter->AttachToTank(*tank);
        int slot = 0;
        // Empty in the filling leaves a gap, as in {FinePad, Empty, BioBalls}. The filling must
        // not be longer than the filter's list of entries, which is indexed by slot.
        for (auto medium : filling) EXPECT_EQ(filter->ReplaceEntry(filter->Entries()[slot++], LinkOf(medium)), DetachCode::Done);
        return filter;
    }
    static std::vector<FilterMediumKind> KindsOf(const ObservableList<Ref<FilterMedium>>& list) {
        std::vector<FilterMediumKind> kinds;
        for (auto& medium : list) kinds.push_back(medium->Facts().kind);
        return kinds;
    }

    Ref<FakeCatalogue<FilterMediumData>> media = AddCatalogue<FilterMediumData>(IdentityKind::FilterMedium);
    Ref<FakeContent<WaterFilterModule, Service>> models = AddContent<WaterFilterModule, Service>();
    Ref<FakeTank> tank = New<FakeTank>(300);
};

}
