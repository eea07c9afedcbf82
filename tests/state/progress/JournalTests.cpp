#include "api/VideoDescription.h"
#include "records/catalogue/SkipWatch.h"
#include "state/operations/OperationTexts.h"
#include "state/progress/ProgressFixture.h"
#include <set>

using namespace game;
using enum NoticeStatus;

namespace {

struct Clip final : VideoClipEntry {
    explicit Clip(ClipKind kind) : kind(kind) {}
    ClipKind Kind() const override { return kind; }
    const VideoDescription* GetInfo() override { return nullptr; }
    ClipKind kind;
};
struct Videos final : IVideoClipService {
    Ref<VideoClipEntry> CreateEntry(ClipKind kind) override { return New<Clip>(kind); }
    std::vector<Ref<VideoClipEntry>> GetEntries() override { return {CreateEntry(ClipKind::Fish), CreateEntry(ClipKind::Ground)}; }
};

using JournalTest = ProgressFixture;

TEST_F(JournalTest, ReadsEveryVersion) {
    // clang-format off
    // the version, the notices, the next tip, the milestones
    const auto before = BytesOf("\3" "\1\0\0\0\6" "\7\0\0\0" "\1\0\0\0\x16\0\0\0");
    const auto current = BytesOf("\3" "\2\0\0\0\5\0" "\4\0\0\0" "\3\0\0\0\x31\0\0\0\x12\0\0\0\x63\0\0\0");
    const auto withoutMilestones = BytesOf("\3" "\1\0\0\0\5" "\4\0\0\0" "\0\0\0\0");
    const auto cleared = BytesOf("\3" "\0\0\0\0" "\7\0\0\0" "\0\0\0\0");
    struct Case {
        Bytes saved, expected;
        bool isSkipped = false;
        int errors = 0;
    };
    for (auto& test : std::vector<Case>{
             {BytesOf("\0" "\1\0\0\0\5"), BytesOf("\3" "\1\0\0\0\5" "\0\0\0\0" "\0\0\0\0")},
             {BytesOf("\1" "\1\0\0\0\5" "\4\0\0\0"), withoutMilestones},
             {BytesOf("\2" "\2\0\0\0\5\5" "\4\0\0\0"), withoutMilestones},
             {current, current},
             {{}, cleared},
             {{4, 1, 2}, before, true},
             {BytesOf("\3" "\1\0\0\0\5" "\7\0\0\0" "\2\0\0\0\1\0\0\0"), cleared, true, 1},
         }) {
        // clang-format on
        GetJournal().RestoreState(before);
        const SkipWatch watch;
        GetJournal().RestoreState(test.saved);
        EXPECT_EQ(GetJournal().ExportState(), test.expected);
        EXPECT_EQ(watch.SawSkip(), test.isSkipped);
        EXPECT_EQ(Errors(), expectedErrors += test.errors);
    }

    const auto group = GetJournal().GetGroup(MilestoneGroupKind::DressingGroup);
    EXPECT_EQ(group.Undiscovered().size(), 2u);
    GetJournal().RestoreState(current);
    EXPECT_EQ(group.Discovered(), std::vector{Milestone::AdjustDressingBrush});
    EXPECT_EQ(group.Undiscovered(), std::vector{Milestone::StrewDressing});
}

TEST_F(JournalTest, ShowsEachNoticeOnce) {
    EXPECT_EQ(GetJournal().TryMarkNotice(Notice::FishVideo), NotShown);   // there is no video, so it stays unseen
    services.Register<IVideoClipService>(New<Videos>());
    EXPECT_EQ(GetJournal().TryMarkNotice(Notice::FishVideo), Shown);
    EXPECT_EQ(GetJournal().TryMarkNotice(Notice::Walk), Shown);
    EXPECT_EQ(GetJournal().TryMarkNotice(Notice(200)), NotShown);
    Reload();
    for (auto notice : {Notice::FishVideo, Notice::Walk}) EXPECT_EQ(GetJournal().TryMarkNotice(notice), NotShown);
    BeginGame(GameKind::Staged);
    EXPECT_EQ(GetJournal().TryMarkNotice(Notice::FrontView), NotShown);

    EXPECT_EQ(ui->videos, std::vector{ClipKind::Fish});
    ASSERT_EQ(ui->messages.size(), 1u);
    EXPECT_TRUE(ui->messages[0].starts_with("Swim through the tank"));
}

TEST_F(JournalTest, TipsGoRoundInOrder) {
    auto next = [&](TipMode mode = TipMode::InOrder) { return GetJournal().TipText(mode)->GetString(); };
    const auto first = next();
    EXPECT_TRUE(first.starts_with("Fish give off ammonia."));
    Reload();
    std::set tips{first};
    for (int count = 1; count < 19; ++count) tips.insert(next());
    EXPECT_EQ(tips.size(), 19u);
    EXPECT_TRUE(tips.contains(next(TipMode::Random)));

    auto status = [&](OperationKind kind) { return OperationTexts::StatusText(kind, services)->GetString(); };
    EXPECT_EQ(status(OperationKind::Plain), "");
    EXPECT_EQ(status(OperationKind::WithTip), "Did you know? " + first);
    states->game = nullptr;
    EXPECT_EQ(status(OperationKind::WithTip), "");

    GetJournal().RestoreState(BytesOf("\1\0\0\0\0\xFF\xFF\xFF\xFF"));   // the next tip is -1
    EXPECT_FALSE(GetJournal().TipText(TipMode::InOrder));
    EXPECT_EQ(next(), first);
    EXPECT_FALSE(Journal(*game, game->GetTally().Values(), {}).TipText(TipMode::InOrder));
}

TEST_F(JournalTest, ListsTheEntriesOfTheHelp) {
    ASSERT_EQ(GetJournal().GetEntries(HelpPage::Guide).size(), 1u);
    services.Register<IVideoClipService>(New<Videos>());
    BeginGame(GameKind::Simulation);
    const auto page = GetJournal().GetEntries(HelpPage::Guide);
    ASSERT_EQ(page.size(), 3u);
    EXPECT_EQ(page[1].As<VideoEntry>()->clip->Kind(), ClipKind::Ground);
    EXPECT_FALSE(page[1].As<TipEntry>());
    EXPECT_EQ(page[2].Kind(), HelpEntryKind::Tip);
    EXPECT_NE(page[1].GetIdentity(), page[2].GetIdentity());
    EXPECT_EQ(GetJournal().GetEntries(HelpPage::Tips).data(), page.data());
    EXPECT_TRUE(GetJournal().GetEntries(HelpPage(3)).empty());

    std::vector<int> groups;
    for (auto& entry : GetJournal().GetEntries(HelpPage::Milestones)) groups.push_back(int(entry.As<GroupEntry>()->group));
    EXPECT_EQ(groups, (std::vector{1, 2, 3, 4, 5, 6, 8, 7, 9, 10, 0}));
}

TEST(VideoDescription, HasOnlyTheTextsWithANumber) {
    const auto text = TextFactory::FromPlainString("a");
    const VideoDescription description(text, {1, 2}, {text, text, text});
    EXPECT_EQ(description.Count(), 2u);
    EXPECT_EQ(description.GetValue(1), 2);
    EXPECT_EQ(description.GetText(2)->GetString(), "");
    EXPECT_EQ(VideoDescription(text, text).Count(), 1u);
}

}
