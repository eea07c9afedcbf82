#include "support/GameScreensTest.h"
#include "ui/controllers/CareController.h"
#include "ui/controllers/DeviceController.h"
#include "ui/picking/PickerRequest.h"
#include "ui/screens/devices/DevicePages.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace game {
namespace {

struct DevicePageTest : GameScreensTest {
    /// A part of the interface as large as a page of the tank's details.
    Box AddPage() {
        constexpr float Width = 1250, Height = 710;
        ui->screens->CloseAll();
        engine::Object::Destroy(page);
        page = New<engine::GameObject>("Page", &canvas->GetTransform());
        page->AddComponent<HoverView>()->SetContext(services);
        return DialogPanel(*page, {.width = Width, .height = Height});
    }
    template <class T> std::vector<Ref<T>> Find() const {
        auto found = page->GetComponentsInChildren<T>();
        std::erase_if(found, [](auto& part) { return !part->IsActiveAndEnabled(); });
        return found;
    }
    /// Clicks the first button with this hover text.
    void PressSign(std::string_view hint) {
        Settle();
        for (auto& button : Find<ActionButtonView>()) {
            auto text = button->GetHoverText();
            if (text && text->GetString() == hint) {
                Click(button->GetGameObject());
                return Settle();
            }
        }
        ADD_FAILURE() << "There is no button “" << hint << "”.";
    }
    void Drag(const engine::GameObject& from, const engine::GameObject& to) {
        MoveTo(from);
        InterfaceTest::Press();
        MoveTo(to);
        Release();
        Settle();
    }
    template <class Link> void Pick(const Ref<Link>& link) {
        Ref request = dynamic_cast<PickerRequest<Link>*>(&ui->screens->OpenScreens().back()->GetRequest());
        ui->screens->OpenScreens().back()->Close();
        request->Answer(link);
        Settle();
    }

    /// Switches everything, and moves every slider that the player can move.
    void UseSwitchesAndSliders() {
        for (auto& view : Find<FlagToggleView>()) {
            const bool wasOn = view->GetSource()->IsOn();
            Click(view->toggle->GetGameObject());
            EXPECT_NE(view->GetSource()->IsOn(), wasOn) << view->GetHoverText()->GetString();
            Click(view->toggle->GetGameObject());
        }
        for (auto& editor : Find<ValueEditor>()) {
            if (!editor->GetHost()->IsEditable()) continue;
            const float former = editor->GetHost()->GetValue();
            auto area = AreaOf(*editor->slider);
            MoveTo(area.Center());
            InterfaceTest::Press();
            MoveTo({area.x + area.width * 0.3f, area.Center().y});
            Release();
            EXPECT_NE(editor->GetHost()->GetValue(), former) << editor->GetHoverText()->GetString();
        }
    }
    /// Fills two slots if there are as many, exchanges them, uses them, and empties one.
    template <class Device, class Item, class Link>
    void Use(const DeviceFacts<Device, Item>& facts, const Ref<Device>& device, const std::vector<Ref<Link>>& choices,
             std::string_view removeHint) {
        auto& slots = *facts.slots;
        auto items = [&] {
            auto all = slots.items(*device).ToArray();
            std::erase_if(all, [&](auto& item) { return slots.isFree && slots.isFree(*item); });
            return all;
        };
        DevicePanel<Device, Item>::AddTo(AddPage(), facts)->Show(tank, device);
        const auto count = std::min(2, slots.count(*device));
        for (int i = 0; i < count; ++i) {
            Press(services.Resolve<ITextService>().Translate(std::string(slots.emptyKey)));
            Pick(choices[std::size_t(i) + 1]);
        }
        auto filled = items();
        ASSERT_EQ(filled.size(), count);
        if (slots.swap) {
            auto handles = Find<DragSource>();
            Drag(handles[0]->GetGameObject(), handles[1]->GetGameObject());
            EXPECT_THAT(items(), ElementsAre(filled[1], filled[0]));
        }
        UseSwitchesAndSliders();
        PressSign(removeHint);
        EXPECT_EQ(items().size(), count - 1);
    }

    Ref<engine::GameObject> page;
};

TEST_F(DevicePageTest, EachDeviceIsFilledReorderedSwitchedChangedAndEmptied) {
    auto filter = tank->GetWaterFilters().Items()[0];
    for (auto& medium : filter->Entries().ToArray()) filter->ResetEntry(medium);
    Use(DevicePanels::Filter, filter, filter->FittingMedia(), "Take it out");
    auto dosing = tank->GetDosingUnits().Items()[0];
    Use(DevicePanels::Dosing, dosing, dosing->CandidateEntries(), "Stop this treatment");
    auto changer = tank->GetWaterChangers().Items()[0];
    Use(DevicePanels::Changer, changer, changer->GetItemChoices(), "Delete this plan");

    for (auto& regulator : tank->GetRegulators().Items()) {
        DevicePanel<Regulator>::AddTo(AddPage(), DevicePanels::AnyRegulator)->Show(tank, regulator);
        Settle();
        UseSwitchesAndSliders();
        PressSign("Details");
        EXPECT_TRUE(IsShown("\nAdds ")) << "what it does, and how much";
    }
}

TEST_F(DevicePageTest, ThePageFollowsTheFiltersOfItsTank) {
    auto& filters = tank->GetWaterFilters();
    auto filtersPage = FiltersPage::AddTo(AddPage());
    auto shown = [&] {
        Settle();
        return Find<DevicePanel<WaterFilter, FilterMedium>>().size();
    };
    filtersPage->Show(tank);
    EXPECT_EQ(shown(), 1);
    EXPECT_TRUE(IsShown("Click to add a filter."));

    for (int i = 0; i < 4; ++i) filters.AddUnchecked(NewRecord<WaterFilterModule>(*tank));
    EXPECT_EQ(shown(), 5) << "also more than can be bought";
    EXPECT_FALSE(IsShown("Click to add a filter."));

    PressSign("Remove this filter with its media");
    const auto asked = filters.Items()[0];
    filters.RemoveUnchecked(asked);
    Press("Yes");
    EXPECT_EQ(shown(), 4) << "the filter was gone before the answer";
    PressSign("Remove this filter with its media");
    Press("Yes");
    EXPECT_EQ(shown(), 3);

    auto other = EmptyTank();
    filtersPage->Show(other);
    EXPECT_EQ(shown(), 0);
    filters.AddUnchecked(NewRecord<WaterFilterModule>(*tank));
    EXPECT_EQ(shown(), 0);
    filtersPage->Show(nullptr);
    EXPECT_EQ(shown(), 0);
    EXPECT_FALSE(IsShown("Click to add a filter."));
}

TEST_F(DevicePageTest, OnlyMediaOfTheSameFilterTakeTheirPlaces) {
    auto& filters = tank->GetWaterFilters();
    filters.AddUnchecked(NewRecord<WaterFilterModule>(*tank));
    for (auto& filter : filters.Items()) filter->ReplaceEntry(filter->Entries()[0], filter->FittingMedia()[1]);
    FiltersPage::AddTo(AddPage())->Show(tank);
    Settle();
    const auto first = filters.Items()[0], second = filters.Items()[1];
    const auto mediaOfFirst = first->Entries().ToArray(), mediaOfSecond = second->Entries().ToArray();
    auto handles = Find<DragSource>();
    auto isOf = [](auto& filter) {
        return [&filter](auto& handle) { return filter->Entries().Contains(As<FilterMedium>(handle->dragged)); };
    };
    auto one = *std::ranges::find_if(handles, isOf(first)), other = *std::ranges::find_if(handles, isOf(second));
    Drag(one->GetGameObject(), one->GetGameObject());
    Drag(one->GetGameObject(), other->GetGameObject());
    EXPECT_EQ(first->Entries().ToArray(), mediaOfFirst);
    EXPECT_EQ(second->Entries().ToArray(), mediaOfSecond);

    MoveTo(one->GetGameObject());
    InterfaceTest::Press();
    MoveTo(other->GetGameObject());
    scheduler->RunAll();
    EXPECT_TRUE(IsShown("Drop it here"));
    first->ResetEntry(As<FilterMedium>(one->dragged));
    Settle();
    EXPECT_FALSE(ui->screens->IsBlocking()) << "what is dragged was taken out";
    Release();
}

TEST_F(DevicePageTest, AFilterIsCleanedWithItsMedia) {
    auto filter = tank->GetWaterFilters().Items()[0];
    auto media = filter->FittingMedia();
    auto isRinsed = [](auto& medium) { return FactsOf(medium->GetOrCreate()->kind).care == MediumCare::Cleaning; };
    for (auto& medium : filter->Entries().ToArray()) filter->ReplaceEntry(medium, *std::ranges::find_if(media, isRinsed));
    tank->GetEquipment().GetWaterBody().RefreshOrPrime();   // from now on the filter gets dirty
    tank->GetEquipment().ConsumeSeconds(400 * std::int64_t(SecondsOf(TimeSpanKind::Day)));
    DevicePanel<WaterFilter, FilterMedium>::AddTo(AddPage(), DevicePanels::Filter)->Show(tank, filter);
    for (bool isMediumAlone : {false, true}) {
        if (isMediumAlone) filter->Entries()[0]->ShiftTime(-400 * int(SecondsOf(TimeSpanKind::Day)));
        filter->Entries().RaiseChanged();
        Settle();
        EXPECT_TRUE(filter->Status(tank->Now()).needsAttention);
        Press("Clean it");
        Settle();
        EXPECT_FALSE(filter->Status(tank->Now()).needsAttention);
    }
}

TEST_F(DevicePageTest, ASkimmerSaysHowWellItSkimsInTheTanksWater) {
    auto isSkimmer = [](auto& data) { return data.kind == WaterFilterKindCode::ProteinSkimmer; };
    auto skimmer = NewRecord<WaterFilterModule>(*tank, FirstLink<WaterFilterModule>(isSkimmer));
    tank->GetWaterFilters().AddUnchecked(skimmer);
    for (auto [salinity, text] : {std::pair(0, "at this salinity: 0"), std::pair(33, "at this salinity: 100")}) {
        tank->GetEquipment().GetWaterBody().Parameter(ParameterKind::Salinity).SetValue(salinity);
        DevicePanel<WaterFilter, FilterMedium>::AddTo(AddPage(), DevicePanels::Filter)->Show(tank, skimmer);
        PressSign("Details");
        EXPECT_TRUE(IsShown(text));
    }
}

/// With long texts in a small window.
TEST_F(DevicePageTest, NothingIsCutOff) {
    auto filter = tank->GetWaterFilters().Items()[0];
    auto media = filter->FittingMedia();
    auto isReplaced = [](auto& medium) { return FactsOf(medium->GetOrCreate()->kind).care == MediumCare::Replacing; };
    filter->ReplaceEntry(filter->Entries()[0], *std::ranges::find_if(media, isReplaced));
    constexpr int DaysUntilNearlyUsedUp = 35;
    tank->GetEquipment().ConsumeSeconds(DaysUntilNearlyUsedUp * std::int64_t(SecondsOf(TimeSpanKind::Day)));
    auto dosing = tank->GetDosingUnits().Items()[0];
    for (auto& choice : dosing->CandidateEntries()) dosing->AddChannel(New<DosingChannel>(choice));
    auto changer = tank->GetWaterChangers().Items()[0];
    for (auto& choice : changer->GetItemChoices()) changer->AddItem(New<WaterChangerPlan>(choice, changer->GetLitres()));
    FiltersPage::AddTo(AddPage())->Show(tank);
    EXPECT_THAT(FindFaults(), IsEmpty());
    RegulationPage::AddTo(AddPage())->Show(tank);
    EXPECT_THAT(FindFaults(), IsEmpty());
}

}
}
