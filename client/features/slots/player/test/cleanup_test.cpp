/*
 * Checks which files of slot games the clean-up deletes and which it spares, using real folders
 * below the stage's root. A test records the known games, the size limit and the unpack folder in
 * the book, lays out archives and unpacked games, and then starts the clean-up through the game
 * loader. Results are read from the folders that remain and from the clean-up's log lines, whose
 * order also shows the order of its steps. Policies, the size limit and the selected game's own
 * list are separate reasons for a deletion.
 */
#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>
#include <set>

#include "client/core/assets/cache/cache_entry.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/player/slot_cleanup_service.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"
#include "client/features/slots/player/test/player_stage.h"
#include "engine/files/path.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::slots {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;

// Allows the deletion of folders by name.
struct NamePolicy final : ISlotCleanupPolicy {
  bool CanDeleteCompressedAsset(const std::string& path) const override { return Archives.contains(FileNameOf(path)); }
  bool CanDeleteDecompressedAsset(const std::string& path) const override {
    return Unpacked.contains(FileNameOf(path));
  }
  // Folder names, not paths. Both sets start empty, so a fresh policy permits nothing.
  std::set<std::string> Archives, Unpacked;
};

// The stage must stay the first member, because the other members are initialized from it.
class CleanupTest : public testing::Test {
 protected:
  static constexpr std::int64_t kMiB = 1 << 20;

  CleanupTest() {
    // Two policies are bound, and this one refuses everything. Deletions still happen in the
    // tests, so the consent of one policy is enough.
    stage.Container().Instance(std::make_shared<NamePolicy>()).As<ISlotCleanupPolicy>();  // allows nothing
    stage.Container().Instance(policy).As<ISlotCleanupPolicy>();
  }

  // The file is sparse, so it takes no space.
  void AddArchive(const std::string& game, std::int64_t bytes, int accessDay = 1) {
    // The file lies two levels down, so the size of a game must be summed through its subfolders.
    const std::string folder = archives + "/" + game, file = folder + "/pack/1.cache";
    files.Write(file, "");
    std::filesystem::resize_file(file, bytes);
    // The access time goes on the game's folder, in days since 1970, and the modification time
    // stays as it is. It is set last, after the folder's content has been written.
    const timespec times[] = {{.tv_sec = accessDay * 86400}, {.tv_nsec = UTIME_OMIT}};
    ASSERT_EQ(utimensat(AT_FDCWD, folder.c_str(), times, 0), 0);
  }
  std::vector<std::string> NamesIn(const std::string& folder) const {
    std::vector<std::string> names;
    for (const std::string& each : files.ListFolders(folder)) names.push_back(FileNameOf(each));
    return names;
  }
  // Keeps the clean-up's own debug lines and cuts off level and tag, so the tests compare bare
  // messages.
  std::vector<std::string> Lines() {
    constexpr std::string_view kPrefix = "[Debug]SGM:Cleanup:";
    std::vector<std::string> lines;
    for (const std::string& each : stage.Platform().Log->Texts(LogKind::Log)) {
      if (each.starts_with(kPrefix)) lines.push_back(each.substr(kPrefix.size()));
    }
    return lines;
  }
  void DeleteOld() { stage.Get<IUnifiedGameLoader>().ClearAllGameAssets(); }

  PlayerStage stage;
  ScriptedFiles& files = *stage.Platform().Files;
  ISlotsAssetsConfigurationWriteModel& book = stage.Get<ISlotsAssetsConfigurationWriteModel>();
  const std::shared_ptr<NamePolicy> policy = std::make_shared<NamePolicy>();
  const std::string archives = stage.Cache->RootDirectory() + "/SlotAssets";
  const std::string unpacked = stage.Platform().Root / "unpacked";
};

// The first run has no unpack folder set and the second names one that does not exist. A game is
// known in both, so the missing archive folder is covered too.
TEST_F(CleanupTest, MissingFoldersAreNoError) {
  book.SetAllAssets({"alpha"});
  DeleteOld();
  book.SetDecompressRootLocation(unpacked);
  DeleteOld();
  EXPECT_THAT(Lines(), ElementsAre("start cleanup", "start cleanup"));
}

TEST_F(CleanupTest, DeletesWhatAPolicyAllowsButNoArchiveBeforeTheGamesAreKnown) {
  for (const std::string game : {"alpha", "other", "removed"}) {
    AddArchive(game, 1);
    files.Write(unpacked + "/" + game + "/reels", "x");
  }
  policy->Archives = {"removed"};
  policy->Unpacked = {"other", "removed"};
  book.SetDecompressRootLocation(unpacked);

  // No game names are known yet, so the archive of "removed" stays although the policy allows its
  // deletion. Unpacked folders do not wait for the names.
  DeleteOld();
  EXPECT_THAT(NamesIn(archives), ElementsAre("alpha", "other", "removed"));
  EXPECT_THAT(NamesIn(unpacked), ElementsAre("alpha"));

  book.SetAllAssets({"alpha", "other"});
  DeleteOld();
  EXPECT_THAT(NamesIn(archives), ElementsAre("alpha", "other"));
  EXPECT_THAT(Lines(), ElementsAre("start cleanup", "Deleting uncompressed assets " + unpacked + "/other",
                                   "Deleting uncompressed assets " + unpacked + "/removed", "start cleanup",
                                   "Deleting old zips: " + archives + "/removed"));
}

// The three archives count as 300, 150 and 100 MiB, together 550, and a total equal to the limit
// is allowed. At 549 deleting "old" leaves 250, which is enough. At 249 "recent" must go as well,
// and at 99 even the last one. A limit of 0 switches the check off.
TEST_F(CleanupTest, DeletesTheLeastRecentlyUsedArchivesAboveTheLimit) {
  book.SetAllAssets({"new", "old", "recent"});
  const struct {
    int Limit;
    std::vector<std::string> Left;
  } cases[] = {
      {0, {"new", "old", "recent"}},
      {550, {"new", "old", "recent"}},
      {549, {"new", "recent"}},
      {249, {"new"}},
      {99, {}},
  };
  for (const auto& each : cases) {
    // Written anew for each limit, because the round before may have deleted some of them.
    AddArchive("old", 300 * kMiB, 1);
    // Sizes are taken in whole MiB, rounded down. Rounded up, the total would be 551 and the
    // second case would delete "old".
    AddArchive("recent", 151 * kMiB - 1, 2);  // counts as 150
    AddArchive("new", 100 * kMiB, 3);
    book.SetMaxCacheSize(each.Limit);
    DeleteOld();
    EXPECT_THAT(NamesIn(archives), ElementsAreArray(each.Left)) << each.Limit;
  }
}

// No limit is set here, so the default of 500 applies. The policy's deletions come before the
// measuring: 300 + 250 = 550, and deleting "old" is enough. Had the 400 of "removed" been counted,
// 950 - 300 would still exceed 500 and "new" would be lost too.
TEST_F(CleanupTest, RemovedGamesDoNotCountTowardsTheLimit) {
  book.SetAllAssets({"new", "old"});
  policy->Archives = {"removed"};
  AddArchive("old", 300 * kMiB, 1);
  AddArchive("new", 250 * kMiB, 2);
  AddArchive("removed", 400 * kMiB, 3);
  DeleteOld();
  EXPECT_THAT(Lines(), ElementsAre("start cleanup", "Deleting old zips: " + archives + "/removed",
                                   "Cache size is 550 out of 500", "Deleting unused zips " + archives + "/old"));
}

TEST_F(CleanupTest, StopsAtAFileError) {
  // Some game must be known, or the archives would not be looked at.
  book.SetAllAssets({"alpha"});
  policy->Archives = {"a", "b", "c"};
  for (const std::string& game : policy->Archives) AddArchive(game, 1);
  files.Fail(ScriptedFiles::Action::Delete, "b");
  EXPECT_THROW(DeleteOld(), IoException);
  // "a" was deleted before the error and "c" was never tried, so a failed run leaves its earlier
  // deletions in place.
  EXPECT_THAT(NamesIn(archives), ElementsAre("b", "c"));
}

TEST_F(CleanupTest, DeletesTheSelectedGamesFilesAndNoOthers) {
  std::vector<std::string> cached;
  for (const std::string name : {"previous", "folder", "file", "absent"}) {
    const auto entry = std::make_shared<assets::CacheEntry>("http://cdn/" + name + ".zip");
    entry->SetGroup(book.CacheGroup());
    book.AddAsset(entry, unpacked + "/" + name, false);
    // Clearing the active list takes "previous" out of the selection, so its archive and its
    // folder must survive.
    if (name == "previous") book.ClearActiveAssets();
    // Already in the book but without files on disk: deleting it is no error and is still logged.
    if (name == "absent") continue;
    // The index in cached follows the loop: 0 is "previous", 1 "folder" and 2 "file".
    files.Write(cached.emplace_back(stage.Cache->GetCachePath(*entry)), "zip");
    files.Write(unpacked + "/" + name + (name == "file" ? "" : "/reels"), "x");
  }

  stage.Get<IUnifiedGameLoader>().ClearCurrentGameAssets();
  EXPECT_TRUE(files.Exists(cached[0]) && files.Exists(unpacked + "/previous"));
  for (const std::string& path : {cached[1], cached[2], unpacked + "/folder", unpacked + "/file"}) {
    EXPECT_FALSE(files.Exists(path)) << path;
  }
  const std::string line = "Deleting selected game assets " + unpacked;
  EXPECT_THAT(Lines(), ElementsAre(line + "/folder", line + "/file", line + "/absent"));
  // The files are gone, but the list of required assets keeps its entries.
  EXPECT_EQ(book.ActiveSlotRequiredAssets().size(), 3u);
}

// Entries are compared by pointer, not by address of the download. A second call replaces the
// provider's list and keeps the given order, and provider names are case-sensitive.
TEST_F(CleanupTest, SharedAssetsAreReplacedPerProvider) {
  const std::shared_ptr<assets::ICacheEntry> a = std::make_shared<assets::CacheEntry>("http://cdn/a.zip"),
                                             b = std::make_shared<assets::CacheEntry>("http://cdn/b.zip");
  book.AddSharedAssets({a}, "tolvar");
  book.AddSharedAssets({a}, "pellacor");
  book.AddSharedAssets({b, a}, "tolvar");
  EXPECT_THAT(book.GetSharedAssets("tolvar"), ElementsAre(b, a));
  EXPECT_THAT(book.GetSharedAssets("pellacor"), ElementsAre(a));
  EXPECT_THAT(book.GetSharedAssets("Tolvar"), ElementsAre());
}

}  // namespace
}  // namespace qs::slots
