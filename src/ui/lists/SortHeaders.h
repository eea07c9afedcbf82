#pragma once
#include "ui/kit/Box.h"
#include "ui/lists/SortColumns.h"

namespace game {

/// The headers above a list. An arrow shows which one it is sorted by.
class SortHeaders final : public engine::Component {
public:
    static Ref<SortHeaders> AddTo(const Box& at);

    /// Called when the player clicks a header.
    std::function<void(SortColumn column)> clicked;

    void SetColumns(std::span<const SortColumn> columns);
    void ShowOrder(SortCode code);

private:
    struct Header;
    Ref<Header> AddHeader(SortColumn column);

    std::vector<Ref<Header>> headers_;
};

}
