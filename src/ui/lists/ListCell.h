#pragma once
#include "ui/kit/Box.h"
#include "ui/lists/GraphicStyleBinding.h"
#include "ui/panels/HoverView.h"

namespace game {

class ListView;

/// Which parts a cell has, from left to right or from top to bottom.
struct CellParts {
    Extent picture = {};       ///< without a size: none
    bool hasDetails = false;   ///< a line below the title
    Icon sign = Icon::None;
    bool isTile = false;   ///< the picture above the title, for grids
};

/// One cell of a list. Its parts are filled again for each item that it shows; lists that need other parts derive a cell of their own.
class ListCell : public HoverView {
public:
    // Any part may be missing.
    Ref<GraphicStyleBinding> picture;
    Ref<TextLabel> title;
    Ref<TextLabel> details;
    Ref<engine::TextGraphic> sign;
    Ref<engine::GameObject> highlight;   ///< active while the item is chosen

    /// Builds the parts into a cell that a list has made.
    template <class Cell = ListCell> static Ref<Cell> AddTo(const Box& box, const CellParts& parts = {}) {
        auto cell = box.Add<Cell>();
        cell->Build(box, parts);
        return cell;
    }

    /// The place of its item in the list; -1 while it shows none.
    int GetIndex() const { return index_; }
    bool IsChosen() const { return isChosen_; }
    /// Lists call it whenever the choice changes, and for each item that the cell shows.
    virtual void SetChosen(bool isChosen);

protected:
    // For cells that handle drags, so that the list itself gets none.
    void BeginScrolling(const engine::PointerEvent& event) const;
    void Scroll(const engine::PointerEvent& event) const;
    bool IsOverList(const engine::PointerEvent& event) const;

private:
    friend class ListView;
    void Build(const Box& box, const CellParts& parts);
    void OnClick();

    ListView* list_ = nullptr;   ///< its owner
    int index_ = -1;
    bool isChosen_ = false;
};

}
