/*
 * Follows shared tanks from one player to another: Ann publishes, Bob subscribes and refreshes,
 * and the copied tanks appear in his game. Other tests refuse, fail or throw at chosen calls,
 * damage the published files or let requests overlap. They then check the answer codes along with
 * what is left behind: items in the workshop, links to Ann's tanks, open queries and reported
 * errors.
 */
#include "SteamFixture.h"
#include "engine/assets/ImageConversion.h"
#include "state/target/TargetRef.h"
#include "steam/workshop/LocalWorkshopItem.h"

namespace game {

using testing::ElementsAre;
using Code = WorkshopSubmitCode;
namespace fs = std::filesystem;

namespace {

/// Ann has a stocked tank, and Bob is another player.
struct WorkshopTest : SteamTest {
    /// Ann publishes her tank and Bob subscribes to it.
    PublishedFileId Share() {
        auto item = ann.Publish({.tank = tank, .data = {.title = "Reef"}, .allowsCopies = true}).id;
        // Subscribes directly in Bob's client, so his service knows nothing of the item until its
        // next refresh.
        bob.client->subscribed[item] = ItemStateBits::Installed;
        return item;
    }
    std::vector<WorkshopTankEntry> BobsEntries() {
        bob.Await(bob.steam->Refresh({}));
        return bob.game->GetWorkshopTanks().Entries().ToArray();
    }
    std::vector<LocalItemState> BobsStates() const {
        std::vector<LocalItemState> states;
        // The cast to a reference throws if an item is of another type, so a wrong type can't pass
        // unnoticed.
        for (auto& item : bob.steam->LocalItems()) states.push_back(dynamic_cast<LocalWorkshopItem&>(*item).State());
        return states;
    }

    SteamPlayer bob{workshop, 2, folder.path / "bob"};
    Ref<ITank> tank = TankModel::Create(ann.game, ann.StockedConfig());
};

}

TEST_F(WorkshopTest, ASubscriberGetsTheSameTankUnderFreshIdentitiesUntilTheyUnsubscribe) {
    auto item = Share();
    EXPECT_TRUE(ann.steam->IsMyItem(*tank));
    // Publishing has put a question to Ann. Answering yes opens the page of the new item.
    ann.ui->questions.at(0)(true);
    EXPECT_THAT(ann.app->openedAddress, testing::EndsWith("/" + std::to_string(item)));

    auto entries = BobsEntries();
    ASSERT_EQ(entries.size(), 1u);
    auto copy = entries[0].tank;
    EXPECT_EQ(entries[0].item.title, "Reef");
    EXPECT_EQ(copy->GetOrigin(), TankOrigin::SharedCopyable);
    EXPECT_EQ(copy->GetShape(), tank->GetShape());
    // The fish still link to the same identity as in Ann's tank; the tank itself gets a new one.
    EXPECT_EQ(copy->GetFish().Items()[0]->GetLink()->GetIdentity(), tank->GetFish().Items()[0]->GetLink()->GetIdentity());
    EXPECT_NE(copy->GetIdentity(), tank->GetIdentity());
    // A second refresh must return the same object. A new copy each time would make a target set
    // on the old one useless.
    EXPECT_EQ(BobsEntries().at(0).tank, copy);
    EXPECT_TRUE(bob.game->GetWorkshopTanks().OwnEntries().empty());

    // Playtime follows the target: tracking is stopped for all items before it starts for the new
    // one.
    bob.game->SetTarget(TargetRef::ForTank(copy), TargetNotice::Announce);
    EXPECT_THAT(bob.client->calls, ElementsAre("Stop tracking", "Track " + std::to_string(item)));
    EXPECT_EQ(bob.Await(bob.steam->GetSubscriptions().UnsubscribeAsync(item)), UnsubscribeCode::Unsubscribed);
    EXPECT_TRUE(bob.game->GetWorkshopTanks().Entries().IsEmpty());
    EXPECT_NE(bob.game->GetTarget().GetTank(), copy);
    EXPECT_EQ(bob.Await(bob.steam->GetSubscriptions().UnsubscribeAsync(item)), UnsubscribeCode::NotSubscribed);
}

TEST_F(WorkshopTest, AnUpdateCutsLongTextsAndLeavesEmptyOnesAlone) {
    auto item = ann.Publish({tank, {.title = std::string(200, 't'), .description = "Calm", .visibility = WorkshopVisibility::Private}}).id;
    // This reference stays valid, because later updates assign to the same map element.
    auto& stored = workshop.items.at(item);
    EXPECT_EQ(stored.changeNote, std::nullopt);
    // Title, description and visibility are left out here and must keep their earlier values. The
    // note is cut from 9000 to 8000 characters, as the title was from 200 to 128.
    EXPECT_EQ(ann.Publish({.tank = tank, .data = {.changeNote = std::string(9000, 'n')}, .item = item}).code, Code::Ok);
    EXPECT_EQ(stored.changeNote.value().size(), 8000u);
    auto known = ann.steam->GetMyItems().Find(tank->GetIdentity());
    EXPECT_EQ(known->title, std::string(128, 't'));
    EXPECT_EQ(known->description, "Calm");
    EXPECT_EQ(known->visibility, WorkshopVisibility::Private);

    // The upload itself isn't affected. Without the details, the tank stays linked but its item is
    // known only as a placeholder.
    ann.client->refusedCall = "CreateDetailsQuery";
    ann.Publish({.tank = tank, .item = item});
    EXPECT_EQ(ann.steam->GetMyItems().Find(tank->GetIdentity())->kind, WorkshopItemKind::Placeholder);
}

TEST_F(WorkshopTest, AFailedUploadLeavesNoHalfMadeItemAndLosesNoLink) {
    struct Case {
        const char* call;
        std::optional<CallAnswer> failure;   ///< without one, the call is refused
        Code code;
    };
    const Case cases[] = {{"CreateItem", {}, Code::CreateRefused},
                          {"CreateItem", CallAnswer{.ioFailure = true}, Code::CreateIoFailure},
                          {"CreateItem", CallAnswer{.result = SteamResult::LimitExceeded}, Code::LimitExceeded},
                          {"StartItemUpdate", {}, Code::UpdateRefused},
                          {"SetItemTitle", {}, Code::ContentRefused},
                          {"SetItemContent", {}, Code::ContentRefused},
                          {"SetItemPreview", {}, Code::ContentRefused},
                          {"SubmitItemUpdate", {}, Code::SubmitRefused},
                          {"SubmitItemUpdate", CallAnswer{.ioFailure = true}, Code::UpdateIoFailure},
                          {"SubmitItemUpdate", CallAnswer{.result = SteamResult::LockingFailed}, Code::UpdateLockingFailed}};
    // An item that already exists shows whether a failure harms it or its link.
    auto item = Share();
    for (auto& [call, failure, code] : cases) {
        SCOPED_TRACE(int(code));
        // A case without an answer is refused at the call, and one with an answer fails later, in
        // the callback. Exactly one of the two names is set in each round.
        ann.client->refusedCall = failure ? "" : call;
        ann.client->failedCall = failure ? call : "";
        ann.client->failure = failure.value_or(CallAnswer());
        EXPECT_EQ(ann.Publish({tank, {.title = "New"}}).code, code);
        // Updating an existing item creates nothing, so the failures of `CreateItem` can't occur
        // there.
        if (call != std::string_view("CreateItem"))
            EXPECT_EQ(ann.Publish({.tank = tank, .data = {.title = "New"}, .item = item}).code, code);
        // From `StartItemUpdate` on, a new item had already been created when the upload failed.
        // It must be deleted again, and the tank must stay linked to the earlier item.
        EXPECT_THAT(workshop.items, ElementsAre(testing::Key(item)));
        EXPECT_EQ(ann.steam->GetMyItems().Find(tank->GetIdentity())->id, item);
        EXPECT_FALSE(fs::exists(folder.path / "ann/data/Upload"));
    }
    EXPECT_EQ(ann.services.errors->reports, 0);
}

TEST_F(WorkshopTest, NothingIsPublishedBeyondTheLimitOrWithoutItsFiles) {
    // Puts a file where the data folder should be, so the upload folder can't be made inside it.
    ASSERT_TRUE(FileOps::WriteFile(folder.path / "ann/data", Bytes{1}, 0));
    EXPECT_EQ(ann.Publish({tank}).code, Code::ContentNotPrepared);
    MyItems::Links links;
    for (int i = 1; i <= 50; ++i) {
        links.tanks.push_back(std::to_string(i));
        links.items.push_back(PublishedFileId(i));
    }
    ann.steam->GetMyItems().ReplaceLinks(links);
    // The folder is still blocked, yet the answer is about the limit. The number of items is
    // therefore checked before any content is prepared.
    EXPECT_EQ(ann.Publish({tank}).code, Code::TooManyItems);
    EXPECT_TRUE(workshop.items.empty());
}

TEST_F(WorkshopTest, ALinkIsDroppedOnlyByACompleteListThatLacksIt) {
    auto item = Share();
    for (auto call : {"CreatePublishedItemsQuery", "SendQuery", "GetQueryResult", ""}) {
        ann.client->refusedCall = call;
        // The last round refuses nothing and has the query answered with a failure instead.
        ann.client->failedCall = *call ? "" : "SendQuery";
        ann.Await(ann.steam->Refresh({}));
        EXPECT_TRUE(ann.steam->IsMyItem(*tank)) << call;
        // Queries must be released on the failing paths too.
        EXPECT_TRUE(ann.client->openQueries.empty());
    }
    ann.client->failedCall = "";
    // Now the list arrives in full and lacks the item, so the link goes.
    workshop.items.erase(item);
    ann.Await(ann.steam->Refresh({}));
    EXPECT_FALSE(ann.steam->IsMyItem(*tank));
}

TEST_F(WorkshopTest, RequestsThatOverlapAreEachAnsweredInAnyOrder) {
    for (bool newestFirst : {false, true}) {
        ann.client->answersNewestFirst = newestFirst;
        auto other = ann.EmptyTank();
        auto first = ann.steam->GetUploads().SubmitAsync({tank, {.title = "First"}});
        auto second = ann.steam->GetUploads().SubmitAsync({other, {.title = "Second"}});
        // Moves the uploads part of the way, so that the refresh below overlaps with them. Its
        // list may be older than the links they make, and must not remove them.
        ann.manager->Update();
        ann.manager->Update();
        // Its list is made before the second item exists.
        auto refresh = ann.steam->Refresh({});
        // A second refresh during the first gets an answer of its own, with the same code.
        EXPECT_EQ(ann.Await(ann.steam->Refresh({})), ann.Await(refresh));
        EXPECT_EQ(workshop.items.at(ann.Await(first).id).details.title, "First");
        EXPECT_EQ(workshop.items.at(ann.Await(second).id).details.title, "Second");
        EXPECT_TRUE(ann.steam->IsMyItem(*tank) && ann.steam->IsMyItem(*other));
    }
}

TEST_F(WorkshopTest, AnExceptionIsReportedAndBlocksNoLaterRequest) {
    ann.client->throwingCall = "CreateItem";
    EXPECT_EQ(ann.Publish({tank}).code, Code::Failed);
    // This call throws only after the item has been uploaded. Publishing still succeeds and the
    // link is kept, so the second error is reported without failing the request.
    ann.client->throwingCall = "CreateDetailsQuery";
    auto item = Share();
    EXPECT_TRUE(ann.steam->IsMyItem(*tank));
    EXPECT_EQ(ann.Errors(), 2);

    for (auto call : {"CreatePublishedItemsQuery", "GetItemInstallFolder"}) {
        bob.client->throwingCall = call;
        EXPECT_EQ(bob.Await(bob.steam->Refresh({})), QueryCode::Failed);
    }
    struct Listener : virtual Shared {
        void Throw() { throw InvalidOperationError("The listener broke down."); }
    };
    auto listener = New<Listener>();
    bob.steam->LocalItems().Changes().Add(Bind<&Listener::Throw>(listener.Get()));
    bob.client->throwingCall = "UnsubscribeItem";
    // The listener throws when the local items change, but the refresh is still answered as
    // complete.
    EXPECT_EQ(bob.Await(bob.steam->Refresh({})), QueryCode::Complete);
    EXPECT_EQ(bob.Await(bob.steam->GetSubscriptions().UnsubscribeAsync(item)), UnsubscribeCode::Failed);
    // Two failed refreshes, one listener and one failed unsubscription make four.
    EXPECT_EQ(bob.Errors(), 4);
}

TEST_F(WorkshopTest, AnItemLeavesOnlyWhenUnsubscribingSucceedsAndARunningRefreshDoesNotBringItBack) {
    auto item = Share();
    BobsEntries();
    auto& subscriptions = bob.steam->GetSubscriptions();
    bob.client->failedCall = "UnsubscribeItem";
    EXPECT_EQ(bob.Await(subscriptions.UnsubscribeAsync(item)), UnsubscribeCode::Failed);
    EXPECT_EQ(subscriptions.Items().Count(), 1);

    bob.client->failedCall = "";
    // The client drops the subscription only when its answer runs, so the refresh started next
    // still sees the item as subscribed. Its result must not add the item again.
    auto leaving = subscriptions.UnsubscribeAsync(item);
    subscriptions.Refresh([](QueryCode) {});
    EXPECT_EQ(bob.Await(leaving), UnsubscribeCode::Unsubscribed);
    EXPECT_TRUE(subscriptions.Items().IsEmpty());
}

TEST_F(WorkshopTest, ItemsThatAreNotThereYetAreDownloaded) {
    using enum LocalItemState;
    bob.client->subscribed = {{1, 4 | 8}, {2, 16}, {3, 32}, {4, 0}, {5, 4}};
    // Publishes and subscribes to one more item and then erases its record. The folder stays on
    // disk, so this item still gives the single entry, though without details.
    workshop.items.erase(Share());
    EXPECT_EQ(BobsEntries().size(), 1u);
    // The states follow the ids in ascending order, so the shared item, with the highest id, comes
    // last.
    EXPECT_THAT(BobsStates(), ElementsAre(NeedsUpdate, Downloading, DownloadPending, Unreadable, NoDetails));
    // Item 2 is being downloaded already and isn't requested again.
    EXPECT_THAT(bob.client->calls, ElementsAre("Download 1", "Download 3"));
}

TEST_F(WorkshopTest, AStrangersFolderGivesNoTankWhenDamagedAndCannotChooseIdentities) {
    auto item = Share();
    auto contents = workshop.FolderOf(item);
    for (auto name : {"Origin", "Tank"}) {
        auto whole = FileOps::ReadFile(contents / name, 0).Value();
        // A file that is one byte short must give no tank, just like a missing one. The whole file
        // is put back at the end of the round, so the next round tests a single damaged file.
        fs::resize_file(contents / name, whole.size() - 1);
        EXPECT_TRUE(BobsEntries().empty());
        fs::remove(contents / name);
        EXPECT_TRUE(BobsEntries().empty());
        ASSERT_TRUE(FileOps::WriteFile(contents / name, whole, 0));
    }

    const StoragePath path(StorageRoot::None, {contents.string()});
    auto holder = ItemFolder(bob.services, path).ReadTank().value();
    // A key like this would lead out of the folder if it were used in a path. The tank must get an
    // identity that doesn't contain it.
    holder.snapshot.identity = {holder.snapshot.identity.GetKind(), "../../outside"};
    ASSERT_TRUE(New<FileStore>(bob.services, StreamMode::CompressedEnciphered, path)->Save(holder, {"Tank"}).outcome);
    // The file claims to belong to item 999, but the entry must carry the id that Bob subscribed
    // to.
    ASSERT_TRUE(New<FileStore>(bob.services, StreamMode::Enciphered, path)->Save(WorkshopItemOrigin{1, 1, 999}, {"Origin"}).outcome);
    auto entry = BobsEntries().at(0);
    EXPECT_EQ(entry.item.id, item);
    EXPECT_THAT(entry.tank->GetIdentity().GetKey(), testing::Not(testing::HasSubstr("outside")));
}

TEST_F(WorkshopTest, APreviewLosesQualityUntilItFits) {
    auto picture = New<engine::Texture2D>(32, 32);
    // The multiplication scatters the colours, so the picture compresses badly and a lower quality
    // makes it smaller.
    for (int i = 0; i < 32 * 32; ++i) picture->SetPixel32(i % 32, i / 32, engine::Color32::FromPacked(std::uint32_t(i) * 2654435761u));
    auto best = engine::ImageConversion::EncodeToJPG(*picture, 100);
    // The limit itself is allowed: a picture of exactly that size keeps quality 100. One byte less
    // brings it down to 90.
    EXPECT_EQ(EncodePreviewJpeg(*picture, best.size(), 16), best);
    EXPECT_EQ(EncodePreviewJpeg(*picture, best.size() - 1, 16), engine::ImageConversion::EncodeToJPG(*picture, 90));
    // No quality fits into 20 bytes, so the result is a blank block whose length is the last
    // argument.
    EXPECT_EQ(EncodePreviewJpeg(*picture, 20, 16), Bytes(16));
}

}
