#pragma once
#include "ui/kit/Box.h"
#include "ui/lists/SortColumns.h"

namespace game {

/// The headers above a list, of which one shows the list's order.
class SortHeaders final : public engine::Component {
public:
    static Ref<SortHeaders> AddTo(const Box& at);

    std::function<void(SortColumn column)> clicked;

    /// A list with one column has headers, too: its order can be turned round.
    void SetColumns(std::span<const SortColumn> columns);
    void ShowOrder(SortCode code);

private:
    struct Header {
        SortColumn column;
        Ref<TextButton> button;
        Ref<engine::TextGraphic> arrow;
    };
    std::vector<Header> headers_;
};

}
