/*
 * Maps the identity text of each tank to the item published from it. An entry begins as little
 * more than an id, from stored links or a new upload, and the answer to a query fills in the rest.
 * That answer can come much later, so each callback holds a reference to this object and looks the
 * tank up by item id again, in case the links have changed.
 */
#include "steam/workshop/MyItems.h"
#include "steam/workshop/ItemFolder.h"
#include "steam/workshop/WorkshopQuery.h"

namespace game {

WorkshopItemInfo WorkshopItemInfo::From(const ItemDetails& details) {
    return {.id = details.id,
            .kind = details.tags.find(TankTag) == std::string::npos ? WorkshopItemKind::Plain : WorkshopItemKind::Tank,
            .title = details.title,
            .description = details.description,
            .visibility = FromSteamVisibility(details.visibility)};
}

MyItems::Links MyItems::CollectLinks() const {
    Links links;
    for (auto [tank, item] : items_) {
        // Placeholders are saved too, since only a plain item is known not to be a tank.
        if (item.kind == WorkshopItemKind::Plain || std::ssize(links.tanks) == MaxSavedLinks) continue;
        links.tanks.push_back(tank);
        links.items.push_back(item.id);
    }
    return links;
}

void MyItems::ReplaceLinks(const Links& links) {
    items_.Clear();
    // The shorter list decides: three tanks and two items give two links.
    for (std::size_t i = 0; i < std::min(links.tanks.size(), links.items.size()); ++i) items_.Set(links.tanks[i], {.id = links.items[i]});
}

void MyItems::RegisterCreatedItem(PublishedFileId item, const TypedValue& tank, bool allowsCopies) {
    // When an item is uploaded from another tank, its link moves; otherwise `TankOf` could still
    // find the old tank.
    if (auto earlier = TankOf(item)) items_.Remove(*earlier);
    items_.Set(tank.GetText(), {.id = item});
    auto client = link_.Client();
    if (!client) return;
    auto store = [self = Ref<MyItems>(this), item, allowsCopies](QueryCode code, const std::vector<ItemDetails>& results) {
        if (WasRefused(code)) return;
        // Without results the entry still becomes a tank, with an empty title.
        auto info = results.empty() ? WorkshopItemInfo() : WorkshopItemInfo::From(results.front());
        info.id = item;
        info.kind = WorkshopItemKind::Tank;
        info.allowsCopies = allowsCopies;
        self->Update(std::move(info));
    };
    RunQuery(*client, client->CreateDetailsQuery({&item, 1}), store);
}

void MyItems::Refresh(std::function<void(QueryCode)> done) {
    auto client = link_.Client();
    if (!client) return done(QueryCode::SteamUnavailable);
    // An item that is linked while the query runs may be missing from its answer, so only these can be found stale.
    std::vector<PublishedFileId> asked;
    for (auto [tank, item] : items_) asked.push_back(item.id);

    auto store = [self = Ref<MyItems>(this), asked, done](QueryCode code, const std::vector<ItemDetails>& results) {
        for (auto& details : results) self->Update(WorkshopItemInfo::From(details));
        for (auto item : asked) {
            // Only a complete answer proves an absence. If 7 and 8 were asked for and only 7 came
            // back, `Complete` drops the link to 8, while `Partial` keeps it.
            auto isGone = code == QueryCode::Complete && std::ranges::find(results, item, &ItemDetails::id) == results.end();
            if (auto tank = self->TankOf(item); tank && isGone) self->items_.Remove(*tank);
        }
        done(code);
    };
    // The low 32 bits of a Steam ID are the account number.
    RunQuery(*client, client->CreatePublishedItemsQuery(std::uint32_t(client->GetSteamId()), link_.appId), store);
}

std::optional<std::string> MyItems::TankOf(PublishedFileId item) const {
    for (auto [tank, linked] : items_)
        if (linked.id == item) return tank;
    return {};
}

void MyItems::Update(WorkshopItemInfo info) {
    if (auto tank = TankOf(info.id)) items_.Set(*tank, std::move(info));
}

}
