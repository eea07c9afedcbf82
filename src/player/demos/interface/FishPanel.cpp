#include "player/demos/interface/FishPanel.h"
#include "engine/ui/canvas/Canvas.h"
#include "player/demos/interface/BuyDialog.h"
#include <numeric>

namespace game {

using namespace engine;

namespace {

constexpr int FishInShop = 10000;
struct FishKind {
    const char* name;
    const char* latin;
    Color color;
    float price;
};
// clang-format off
constexpr FishKind Kinds[] = {
    {"Lantern tetra",  "Hyphessobrycon lucerna",  Style::Hex(0x7FD7FF), 3.20f},
    {"Ruby tetra",     "Hyphessobrycon rubellus", Style::Hex(0xFF8C82), 2.80f},
    {"Moon angel",     "Pterophyllum lunare",     Style::Hex(0xE9E3C8), 14.50f},
    {"Masked catfish", "Corydoras larvatus",      Style::Hex(0xC9A77C), 5.90f},
    {"Sun discus",     "Symphysodon solaris",     Style::Hex(0xFFC46B), 38},
};
// clang-format on

const FishKind& KindOf(int fish) { return Kinds[std::size_t(fish) * 7 % std::size(Kinds)]; }
std::string NameOf(int fish) { return std::string(KindOf(fish).name) + " " + std::to_string(fish + 1); }
std::string PriceOf(const FishKind& kind) {
    char text[16];
    std::snprintf(text, sizeof text, "%.2f", double(kind.price));
    return text;
}

/// A row of the list.
struct FishRow : Component {
    Ref<TextGraphic> symbol;
    Ref<TextGraphic> name;
    Ref<TextGraphic> latin;
    Ref<TextGraphic> price;
    int fish = 0;

    void OnClicked() {
        BuyDialog::Open(GetGameObject().GetComponentInParent<Canvas>()->GetTransform(), NameOf(fish), PriceOf(KindOf(fish)));
    }
};

Ref<GameObject> MakeRow(Transform& content) {
    auto box = ListRow(content);
    auto row = box.Add<FishRow>();
    row->symbol = box.Symbol(Icon::Fish, Style::Ink, 30);
    auto names = box.Column({.spacing = 0, .extent = {.grow = 1}});
    row->name = names.Label(TextLook::Body);
    row->latin = names.Label(TextLook::Caption);
    row->price = box.Label(TextLook::Body);
    box.Object().GetComponent<Button>()->onClick.Add(Bind<&FishRow::OnClicked>(row.Get()));
    return &box.Object();
}

}

Ref<FishPanel> FishPanel::Open(Transform& canvas) {
    auto box = GlassPanel(*New<GameObject>("Fish", &canvas), {.width = 500}, {.left = true, .top = true, .bottom = true});
    auto panel = box.Add<FishPanel>();
    auto head = box.Row();
    head.Label(TextLook::Title, "Fish", {.grow = 1});
    panel->order = head.Choice({.width = 210});
    panel->order->AddOptions({"As they came", "By name", "Cheapest first"});
    panel->search = box.Field({});
    panel->search->placeholder->SetText("Search 10,000 fish");
    panel->list = box.List();
    return panel;
}

void FishPanel::Start() {
    list->createRow = MakeRow;
    list->bindRow = [this](GameObject& row, int index) { ShowRow(row, index); };
    search->onValueChanged.Add(Bind<&FishPanel::OnSearched>(this));
    order->onValueChanged.Add(Bind<&FishPanel::OnOrderChosen>(this));
    OnSearched({});
}

void FishPanel::OnSearched(const std::string& text) {
    fish_.resize(FishInShop);
    std::iota(fish_.begin(), fish_.end(), 0);
    std::erase_if(fish_, [&](int fish) { return NameOf(fish).find(text) == std::string::npos; });
    OnOrderChosen(order->Value());
}

void FishPanel::OnOrderChosen(int order) {
    if (order == 0) std::ranges::sort(fish_);
    if (order == 1) std::ranges::stable_sort(fish_, {}, [](int fish) { return std::string_view(KindOf(fish).name); });
    if (order == 2) std::ranges::stable_sort(fish_, {}, [](int fish) { return KindOf(fish).price; });
    list->SetCount(int(fish_.size()));
    list->SetOffset(0);
}

void FishPanel::ShowRow(GameObject& object, int index) const {
    auto row = object.GetComponent<FishRow>();
    auto& kind = KindOf(row->fish = fish_[std::size_t(index)]);
    row->symbol->SetColor(kind.color);
    row->name->SetText(NameOf(row->fish));
    row->latin->SetText(kind.latin);
    row->price->SetText(PriceOf(kind));
}

}
