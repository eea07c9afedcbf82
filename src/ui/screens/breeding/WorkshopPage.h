#pragma once
#include "ui/lists/RecordList.h"
#include "ui/picking/BreedRows.h"
#include "ui/screens/breeding/OffspringView.h"
#include "ui/screens/breeding/ParentView.h"
#include "ui/service/UiService.h"

namespace game {

/// Base of the two workshop pages. Each shows a list of species, two parents and their child.
template <class Parent> class WorkshopPage : public ContextBehaviour {
public:
    // Parts of the prefab
    Ref<RecordList<SpeciesLink>> list;
    std::array<Ref<Parent>, 2> parents;
    Ref<OffspringView> child;

protected:
    void Build(const Box& page, const ListFacts<SpeciesLink>& rows) {
        constexpr float ListWidth = 480;
        auto column = page.Column({.extent = {.width = ListWidth}});
        auto side = page.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}});
        auto pair = side.Row();
        parents[0] = Parent::AddTo(pair);
        pair.Symbol(Icon::Plus);
        parents[1] = Parent::AddTo(pair);
        child = OffspringView::AddTo(side);
        list = RecordList<SpeciesLink>::AddTo(column, rows, true);
    }
    /// Two parents that are already shown keep their places: a breed has an order of its own.
    void ShowParents(const Ref<BredSpeciesLink>& breed) {
        std::array<Ref<SpeciesLink>, 2> pair;
        if (breed) pair = {breed->FirstParent(), breed->SecondParent()};
        if (parents[0]->Species() == pair[1] && parents[1]->Species() == pair[0]) std::swap(pair[0], pair[1]);
        for (std::size_t i = 0; i < pair.size(); ++i) parents[i]->Show(pair[i]);
    }
    void ShowNotice(std::string_view key) const {
        constexpr float ReadingTime = 5;
        Context().template Resolve<UiService>().dialogs->ShowNotice({.showNotices = true}, LocalizedText::Create(key, Context()),
                                                                    ReadingTime);
    }
};

}
