/*
 * Checks where entries lie on disk, what each deletion removes, and that no name leads out of the
 * cache folder. Most tests put files in place directly with Store, since a file at the right path
 * is enough to count as cached. They then compare the complete list of files left, so a deletion
 * that takes too much shows as well as one that takes too little.
 */
#include "client/core/assets/cache/crc_checker.h"
#include "client/core/assets/cache/test/cache_test.h"

namespace qs::assets {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CacheLayout : public CacheTest {
 protected:
  // The URL is the same throughout, so the path depends on group, name and version alone.
  static CacheEntry Named(std::string group, std::string name, std::uint64_t version = 1) {
    CacheEntry entry(UrlOf("any"), std::move(name), Hash128{0, version}, 0);
    entry.SetGroup(std::move(group));
    return entry;
  }
  // A version is written as 32 digits, so version 2 gives 31 zeros and a 2.
  static std::string Version(char digit) { return std::string(31, '0') + digit; }
  void Store(const CacheEntry& entry) { _files.Write(Caching().GetCachePath(entry), "content"); }
};

TEST_F(CacheLayout, NamesAnEntryAfterItsUrl) {
  // The name is the part after the last slash, up to its last dot. A query is therefore cut along
  // with the extension, but stays if there is no dot.
  for (const auto& [url, name] : {std::pair{"https://a.test/x/logo.png", "logo"},
                                  {"https://a.test/pack.tar.gz", "pack.tar"},
                                  {"https://a.test/plain?v=2", "plain?v=2"},
                                  {"https://a.test/logo.png?v=2", "logo"},
                                  {"https://a.test/x/", ""}}) {
    EXPECT_EQ(CacheEntry(url).Name(), name);
  }
  // Both have the name logo, so the hash must take in the query, or the two would share one file.
  EXPECT_NE(CacheEntry("https://a.test/logo.png?v=1").Hash(), CacheEntry("https://a.test/logo.png?v=2").Hash());
}

TEST_F(CacheLayout, StoresAFileByGroupNameAndVersion) {
  CacheEntry zip = Named("games", "tiles");
  zip.SetExtension("zip");
  for (const CacheEntry& each : {zip, Named("", "loose"), Named("games", ""), Named("", "")}) Store(each);
  EXPECT_EQ(Caching().RootDirectory(), _stage.Platform().Folders->Persistent + "/DefaultWebCache");
  // Empty parts are left out of the path, and without an extension of its own an entry gets
  // .cache.
  EXPECT_THAT(CacheFiles(), ElementsAre(Version('1') + ".cache", "games/" + Version('1') + ".cache",
                                        "games/tiles/" + Version('1') + ".zip", "loose/" + Version('1') + ".cache"));
}

TEST_F(CacheLayout, DeletesOnlyWhatIsAsked) {
  const CacheEntry current = Named("a", "one", 2), neighbour = Named("a", "two"), other = Named("b", "one");
  for (const CacheEntry& each : {Named("a", "one"), current, neighbour, other, Named("a", "")}) Store(each);
  // An unfinished download counts as old too: the list below no longer has it.
  _files.Write(Caching().GetCachePath(current) + ".download", "");

  Caching().DeleteOldVersions(current);
  EXPECT_THAT(FilesIn(Caching().RootDirectory() + "/a/one"), ElementsAre(Version('2') + ".cache"));
  // Version 9 was never stored; the version given here does not matter.
  Caching().ClearAllCachedVersions(Named("a", "one", 9));
  EXPECT_FALSE(Caching().IsCached(current));

  // These names resolve to a folder that other entries share.
  for (const char* name : {"", ".", "./", "a/..", "a/../"}) {
    // For such names, files lying directly in the folder go, but the folders of other entries
    // stay. Deleting the whole folder would take the neighbour as well, and for an empty group the
    // entire cache.
    Caching().ClearAllCachedVersions(Named("a", name));
    Caching().ClearAllCachedVersions(Named("", name));
    Caching().DeleteCacheGroup(name);
  }
  EXPECT_FALSE(Caching().IsCached(Named("a", "")));
  EXPECT_TRUE(Caching().IsCached(neighbour));

  Caching().DeleteCacheGroup("a");
  EXPECT_THAT(CacheFiles(), ElementsAre("b/one/" + Version('1') + ".cache"));
  Caching().DeleteFileFromCache(other);
  EXPECT_THAT(CacheFiles(), IsEmpty());
  Caching().ClearAll();
  EXPECT_FALSE(_files.Exists(Caching().RootDirectory()));
}

TEST_F(CacheLayout, RefusesNamesThatLeadOutside) {
  const std::string persistent = _stage.Platform().Folders->Persistent;
  _files.Write(persistent + "/saves/ledger", "precious");
  // Linux resolves a path with .. just through folders that exist. Without the root, these names
  // would lead nowhere and the test would prove little.
  _files.CreateFolder(Caching().RootDirectory());
  Serve("any", {.Body = "planted"});

  for (const std::string& name : {std::string(".."), std::string("../saves"), std::string("a/../../saves"), persistent,
                                  std::string("..\0a", 4)}) {
    EXPECT_THROW(Caching().DeleteCacheGroup(name), IoException) << name;
    for (const CacheEntry& entry : {Named(name, "saves"), Named("", name)}) {
      EXPECT_THROW(Caching().ClearAllCachedVersions(entry), IoException) << name;
      EXPECT_THROW(Caching().DeleteOldVersions(entry), IoException) << name;
      EXPECT_THROW(Caching().DeleteFileFromCache(entry), IoException) << name;
      EXPECT_TRUE(As<IoException>(FailureOf(Loader().DownloadAndLoad<std::string>(entry)))) << name;
    }
  }
  CacheEntry byExtension = Named("", "");
  // Behind the version, this climbs out of the folder and then the root, and names the ledger
  // itself.
  byExtension.SetExtension("x/../../saves/ledger");
  EXPECT_TRUE(As<IoException>(FailureOf(Loader().Download(byExtension))));

  EXPECT_EQ(Requests(), 0u);
  EXPECT_THAT(FilesIn(persistent), ElementsAre("saves/ledger"));
}

// The first value is the standard check value of CRC-32C. The large file then shows that reading
// in pieces gives the same sum as one pass over the bytes.
TEST_F(CacheLayout, ChecksAFileInPieces) {
  std::string bytes(700'001, '\0');
  for (std::size_t at = 0; at < bytes.size(); ++at) bytes[at] = static_cast<char>(at * at >> 7);
  const std::string path = _stage.Platform().Root / "large";
  _files.Write(path, bytes);
  const auto checker = Make<FastCrc32Checker>();
  EXPECT_EQ(checker->GetCrc("123456789"), 0xE3069283u);
  EXPECT_EQ(checker->GetCrcOfFile(path), checker->GetCrc(bytes));
  EXPECT_THROW(checker->GetCrcOfFile(path + "-missing"), IoException);
}

}  // namespace
}  // namespace qs::assets
