#pragma once
#include "ui/kit/Box.h"

namespace game {

/// A shop with 10,000 fish: what is typed filters them, and a click on one asks whether to buy it.
class FishPanel : public engine::Component {
public:
    Ref<engine::InputField> search;
    Ref<engine::Dropdown> order;
    Ref<engine::VirtualList> list;

    static Ref<FishPanel> Open(engine::Transform& canvas);
    void Start() override;

private:
    void OnSearched(const std::string& text);
    void OnOrderChosen(int order);
    void ShowRow(engine::GameObject& row, int index) const;

    std::vector<int> fish_;   ///< those in the list: their numbers in the shop
};

}
