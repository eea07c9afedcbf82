#pragma once
#include "ui/lists/RecordList.h"
#include "ui/picking/BreedRows.h"
#include "ui/screens/breeding/OffspringView.h"
#include "ui/screens/breeding/ParentView.h"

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
    void ShowParents(const Ref<BredSpeciesLink>& breed) {
        parents[0]->Show(breed ? breed->FirstParent() : nullptr);
        parents[1]->Show(breed ? breed->SecondParent() : nullptr);
    }
};

}
