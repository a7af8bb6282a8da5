/*
 * Runs the downloader against scripted server answers and compares what ends up in the cache with
 * what the callbacks reported. A test sets up the answers, calls Start, lets the stage's time pass
 * and then reads Completions, Errors and Progress, which the callbacks fill. The cases cover
 * storing, checking, unpacking, retrying and giving up.
 */
#include "base/text.h"
#include "client/features/script_rendering/files/tessaline_downloader.h"
#include "client/features/script_rendering/files/test/script_game.h"
#include "engine/device/crc32c.h"
#include "engine/testing/device/recording_log.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

struct DownloadsTest : ScriptGame {
  void Start(std::vector<DownloadInfo> list) {
    // Tests write only the path of an address; the server is put in front here.
    for (DownloadInfo& each : list) each.RemotePath = Server + each.RemotePath;
    _downloader.Initialize(
        std::move(list), Cached("game"), [this] { ++Completions; },
        [this](const std::string& error) { Errors.push_back(error); },
        [this](int done, int all) { Progress.emplace_back(done, all); });
  }

  // These add up over all Start calls of a test, so a test that starts several downloads has to
  // clear what it compares each time.
  int Completions = 0;
  std::vector<std::string> Errors;
  std::vector<std::pair<int, int>> Progress;

 private:
  TessalineDownloader& _downloader = MakePart<TessalineDownloader>();
};

TEST_F(DownloadsTest, StoresChecksAndUnpacks) {
  // The "./" entry is a folder and must not show up as a file, while "sub/b" needs its folder
  // created.
  const std::string archive = Packed({{"./", ""}, {"main.tessaline", "scene"}, {"sub/b", "b"}});
  Serve("/a%20b.bin", "plain");
  Serve("/font", "font");
  Serve("/main.tgz", archive);
  // The unpacked file has to replace this one.
  Files().Write(Cached("game/main.tessaline"), "old");
  // No entry has a LocalName, so the names come from the addresses, and "a%20b.bin" is stored as
  // "a b.bin". The checksum is "0", left out and real in turn; the first two mean unchecked.
  Start({{.RemotePath = "/a%20b.bin", .FileSize = 5, .CrcCompressed = "0"},
         {.RemotePath = "/font", .LocalPath = Cached("fonts"), .FileSize = 2},
         {.RemotePath = "/main.tgz",
          .Compressed = true,
          .FileSize = 3,
          .CrcCompressed = std::to_string(ExtendCrc32c(0, archive))}});
  TheStage.WaitUntil([&] { return Completions > 0; });
  EXPECT_THAT(CachedFiles(), ElementsAre("fonts/font", "game/a b.bin", "game/main.tessaline", "game/sub/b"));
  EXPECT_EQ(Files().Read(Cached("game/main.tessaline")), "scene");
  // Progress adds the listed sizes, not the bytes received: 5, then 5 + 2, then 7 + 3. The body
  // "font" has four bytes but counts as 2.
  EXPECT_THAT(Progress, ElementsAre(Pair(5, 10), Pair(7, 10), Pair(10, 10)));
  EXPECT_EQ(*TheStage.Backend().Sent()[0].Headers.Find("Accept-Encoding"), "identity");
  EXPECT_EQ(Completions, 1);
  EXPECT_THAT(Errors, IsEmpty());
}

// One archive can hold several files of the manifest.
TEST_F(DownloadsTest, KeepsDownloadsOfOneAddressApart) {
  const std::string archive = Packed({{"a", std::string(50'000, 'a')}, {"b", "b"}});
  // Small chunks spread each answer over many steps, so the two downloads overlap and would mix if
  // they shared a file.
  TheStage.Backend().Answer("*", ScriptedAnswer{.Body = archive, .ChunkBytes = 50});
  Start({{.RemotePath = "/all.tgz", .Compressed = true}, {.RemotePath = "/all.tgz", .Compressed = true}});
  TheStage.WaitUntil([&] { return Completions > 0; });
  EXPECT_THAT(CachedFiles(), ElementsAre("game/a", "game/b"));
  // A mixed-up download could be repaired by a retry and still leave the right files; the count
  // rules that out.
  EXPECT_EQ(Requests(), 2u) << "a download had to be repeated";
}

TEST_F(DownloadsTest, TriesThreeTimes) {
  // The first attempt gets an error status, the second breaks off halfway, and the third gets the
  // whole body.
  TheStage.Backend().AnswerOnce("*", {.Status = 503});
  TheStage.Backend().AnswerOnce("*", {.Body = "whole", .Fault = Mishap::HalfBody});
  Serve("/a", "whole");
  Start({{.RemotePath = "/a"}});
  // Two waits of kRetryWaitTime, 2 seconds each, put the third attempt at 4 seconds at the
  // earliest. The half body must not be in the cache by then.
  TheStage.Wait(3.9f);
  EXPECT_EQ(Completions, 0);
  EXPECT_THAT(CachedFiles(), IsEmpty());
  TheStage.WaitUntil([&] { return Completions > 0; }, 1);
  EXPECT_EQ(Files().Read(Cached("game/a")), "whole");
  EXPECT_THAT(Errors, IsEmpty());
  EXPECT_THAT(TheStage.Platform().Log->Texts(LogKind::Warning),
              ElementsAre("Retrying download of file : " + Cached("game/a") + " retries  :1",
                          "Retrying download of file : " + Cached("game/a") + " retries  :2"));
}

// What does not arrive whole is reported once, and nothing of it stays in the cache.
TEST_F(DownloadsTest, ReportsWhatFailsForGood) {
  // The intact entry comes first, so a failure further on could leave it behind; the empty cache
  // shows that it does not.
  const std::string archive = Packed({{"good", "good"}, {"main", std::string(9'000, 'x')}});
  const struct {
    std::string Name;
    ScriptedAnswer Answer;
    std::string Crc;
    std::string Error;
    // The first attempt and two retries. It is 0 where the file name is refused before anything is
    // sent.
    std::size_t Attempts = 3;
  } cases[] = {
      {"a", {.Status = 404, .Body = "<html>"}, "", "HTTP error 404 => " + Server + "/a"},
      {"a", {.Body = "other"}, "123", "CRC failed for " + Cached("game/a")},
      {"a.tgz", {.Body = archive.substr(0, archive.size() - 20)}, "0", "Cannot unpack"},
      {"a.tgz", {.Body = Packed({{"good", "good"}, {"../evil", "evil"}})}, "", "leads out of"},
      {"a.zip", {.Body = archive}, "", "No zip extract implementation set"},
      {"..%2Fevil", {.Body = "evil"}, "", "is no file name", 0},
      {"..", {.Body = "evil"}, "", "leads out of", 0},
      {"", {.Body = "evil"}, "", "is no file name", 0},
  };
  for (const auto& each : cases) {
    // Requests are counted over the whole test, so each case needs the difference.
    const std::size_t before = Requests();
    Errors.clear();
    TheStage.Backend().Answer("*", each.Answer);
    // Only names starting with "a." are unpacked, so "a" is a plain file. The archives have a
    // checksum of "0" or none and therefore fail at unpacking, not at the check.
    Start({{.RemotePath = "/" + each.Name, .Compressed = each.Name.starts_with("a."), .CrcCompressed = each.Crc}});
    // Longer than the two retry waits together, and not cut short by the first error, so a second
    // report or a surplus request would show up.
    TheStage.Wait(5);
    EXPECT_THAT(Errors, ElementsAre(HasSubstr(each.Error))) << each.Name;
    EXPECT_EQ(Requests() - before, each.Attempts) << each.Name;
    EXPECT_THAT(CachedFiles(), IsEmpty()) << each.Name;
  }
  EXPECT_EQ(Completions, 0);
  // A file that fails for good adds nothing to the progress in any of the cases.
  EXPECT_THAT(Progress, IsEmpty());
}

}  // namespace
}  // namespace qs::script_rendering
