/*
 * Checks how downloads are shared, cancelled, resumed and cleaned up. Each test loads the same
 * 100,000-character text, which arrives over several frames, so that it can step in midway. The
 * results are judged by the number of requests, the files left in the cache and the type of the
 * failure. Unless a test says otherwise, resumption is off, and a failed or cancelled download
 * must leave nothing behind.
 */
#include <algorithm>
#include <filesystem>

#include "client/core/assets/cache/default_caching.h"
#include "client/core/assets/cache/quellstar_web_cache_reader.h"
#include "client/core/assets/cache/test/cache_test.h"
#include "client/core/network/web_request_exceptions.h"
#include "engine/testing/device/kill.h"

namespace qs::assets {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CacheDownload : public CacheTest {
 protected:
  // The text takes ten frames to arrive.
  CacheDownload() { Serve("terms.txt", {.Body = _text, .ChunkBytes = 10'000}); }

  // The task is ignored at once, since many tests let it fail or be cancelled without reading its
  // result.
  Task<std::string> Load(const CacheEntry& entry, CancellationToken cancellation = {}) {
    const auto task = Loader().DownloadAndLoad<std::string>(entry, {}, std::move(cancellation));
    task.Ignore();
    return task;
  }

  // Must stay above _entry, whose checksum is computed from it.
  const std::string _text = std::string(100'000, 't');
  const CacheEntry _entry = EntryOf("terms.txt", Crc32c(_text));
};

TEST_F(CacheDownload, DownloadsOnceAndThenReadsTheDisk) {
  EXPECT_EQ(Await(Loader().DownloadAndLoad<std::string>(_entry, Recorder())), _text);
  EXPECT_TRUE(std::ranges::is_sorted(_progress));
  // 0.99 is the point where the download is complete and loading from the file begins.
  EXPECT_THAT(_progress, testing::Contains(testing::FloatEq(0.99f)));
  EXPECT_FLOAT_EQ(_progress.back(), 1);

  _progress.clear();
  // A cached entry needs no frame at all: the task is done on return and has reported a single 1.
  EXPECT_TRUE(Loader().Read(_entry, Recorder()).IsDone());
  EXPECT_THAT(_progress, ElementsAre(1));
  EXPECT_EQ(Await(Load(_entry)), _text);
  EXPECT_EQ(Requests(), 1u);
}

TEST_F(CacheDownload, ServesTwentyCallersOfWhomEachCanCancelAlone) {
  // Each caller is once the one who stays. Round 0 keeps the first caller, and the later rounds
  // cancel it, which must not end the download it started for the others.
  for (int staying = 0; staying < 20; ++staying) {
    Caching().ClearAll();
    std::vector<CancellationSource> sources(20);
    std::vector<Task<std::string>> loads;
    for (const auto& source : sources) loads.push_back(Load(_entry, source.Token()));
    // Three frames in, the download is under way but not finished, so the cancellations hit it
    // midway.
    _stage.Step(3);
    for (int caller = 0; caller < 20; ++caller) {
      if (caller != staying) sources[caller].Cancel();
    }
    EXPECT_EQ(Await(loads[staying]), _text);
    EXPECT_EQ(std::ranges::count_if(loads, &Task<std::string>::IsCancelled), 19);
    // TakeSent empties the list, so each round counts its own requests.
    EXPECT_EQ(_stage.Backend().TakeSent().size(), 1u);
  }
}

TEST_F(CacheDownload, StopsWhenAllCallersHaveCancelled) {
  CancellationSource first, second;
  const auto loads = {Load(_entry, first.Token()), Load(_entry, second.Token())};
  _stage.Step(3);
  first.Cancel();
  second.Cancel();
  // The temporary file is deleted a frame after the cancellation.
  _stage.Step();
  for (const auto& each : loads) EXPECT_TRUE(each.IsCancelled());
  EXPECT_THAT(CacheFiles(), IsEmpty());
}

TEST_F(CacheDownload, StartsAfreshRightAfterACancellation) {
  for (const bool cancelsAll : {true, false}) {
    Caching().ClearAll();
    const auto cancelled = Load(_entry);
    _stage.Step(3);
    cancelsAll ? Loader().CancelAll() : Loader().Cancel(_entry);
    // Asked for in the same frame as the cancellation, while the old download may still hold the
    // path. The new one has to wait for it and then send its own request, which makes two.
    EXPECT_EQ(Await(Load(_entry)), _text);
    EXPECT_TRUE(cancelled.IsCancelled());
    EXPECT_EQ(_stage.Backend().TakeSent().size(), 2u);
  }
}

TEST_F(CacheDownload, GivesEachGroupOfOneUrlItsOwnFile) {
  const CacheEntry other = EntryOf("terms.txt", 0, "other");
  // All three loads start before the first is awaited. Both loads of the other group join the
  // first download, find no file of their own, and then share a second one.
  for (const auto& each : {Load(_entry), Load(other), Load(other)}) EXPECT_EQ(Await(each), _text);
  EXPECT_EQ(CacheFiles().size(), 2u);
  EXPECT_EQ(Requests(), 2u);
}

TEST_F(CacheDownload, DoesNotMixTwoUrlsWithOnePath) {
  Serve("mirror/terms.txt", {.Body = _text, .ChunkBytes = 7'000});
  // Both entries have the empty group, the name terms and the same version, hence one path. The
  // second download waits for the path, finds the file complete and sends nothing.
  for (const auto& each : {Load(_entry), Load(EntryOf("mirror/terms.txt"))}) EXPECT_EQ(Await(each), _text);
  EXPECT_EQ(Requests(), 1u);
}

TEST_F(CacheDownload, LeavesNoFileAfterABadAnswerAndTriesAgainLater) {
  // The last three answers download without error, one byte short, twice as long, or with one
  // wrong letter at the right length. Just the checksum at loading reveals them, hence
  // IoException.
  const std::pair<ScriptedAnswer, const char*> cases[] = {
      {{.Status = 404, .Body = "Not found"}, "WebRequestProtocolException"},
      {{.Body = _text, .Fault = Mishap::HalfBody}, "WebRequestNetworkException"},
      {{.Fault = Mishap::Drop}, "WebRequestNetworkException"},
      {{.Fault = Mishap::Stall}, "TimeoutException"},
      {{.Body = _text.substr(1)}, "IoException"},
      {{.Body = _text + _text}, "IoException"},
      {{.Body = 'x' + _text.substr(1)}, "IoException"},
  };
  for (const auto& [answer, failure] : cases) {
    _stage.Backend().AnswerOnce("GET /terms.txt", answer);
    // The bad answer is given once. If the second load sent a request of its own, it would get the
    // good text, so two failures also prove that they shared one download.
    for (const auto& each : {Load(_entry), Load(_entry)}) EXPECT_EQ(TypeNameOf(FailureOf(each)), failure);
    EXPECT_THAT(CacheFiles(), IsEmpty()) << failure;
  }
  EXPECT_EQ(Await(Load(_entry)), _text);
}

TEST_F(CacheDownload, RefusesADownloadOnAFullDiskButServesWhatIsCached) {
  SetFreeSpace(50'000'000);
  Await(Load(_entry));
  // The limit lies exactly here: 50,000,000 free bytes still allow a download and one byte less
  // does not. The cached entry loads anyway, because the cache is asked before the disk space.
  SetFreeSpace(49'999'999);
  EXPECT_EQ(Await(Load(_entry)), _text);

  const auto refused = Load(EntryOf("privacy.txt"));
  // Read without stepping the stage, as the refusal comes before the first wait. No answer is
  // scripted for this URL, and none is needed.
  ASSERT_TRUE(As<OutOfSpaceException>(refused.Failure()));
  EXPECT_EQ(MessageOf(refused.Failure()), "Not enough space on disk to download privacy");
  EXPECT_EQ(Requests(), 1u);
}

TEST_F(CacheDownload, LeavesNoFileWhenTheDiskFillsUp) {
  const std::filesystem::path temporary = Caching().GetCachePath(_entry) + ".download";
  _files.CreateFolder(temporary.parent_path());
  // On Linux, each write to /dev/full fails for lack of space. A link at the temporary path makes
  // just this download hit a full disk.
  std::filesystem::create_symlink("/dev/full", temporary);
  EXPECT_TRUE(As<network::WebRequestDataProcessingException>(FailureOf(Load(_entry))));
  EXPECT_THAT(CacheFiles(), IsEmpty());
}

TEST_F(CacheDownload, SurvivesAKillAtEverySystemCall) {
  Serve("terms.txt", {.Body = _text, .ChunkBytes = 50'000});  // two pieces, since every stop costs a process
  const std::string path = Caching().GetCachePath(_entry);
  const auto download = [&] { Await(Loader().Download(_entry)); };
  int partial = 0;
  int complete = 0;
  // Each round kills the download one system call later than the round before. The loop ends with
  // the first count that lets it finish.
  for (int stops = 0; IsKilledAfter(stops, download); ++stops) {
    partial += _files.IsFile(path + ".download") && _files.Size(path + ".download") > 0;
    complete += Caching().IsCached(_entry);
    download();  // as the next start would; it keeps a file that counts as cached
    // Compared as a bool, so a failure does not print both long texts.
    ASSERT_TRUE(_files.Read(path) == _text) << stops;
    ASSERT_EQ(CacheFiles().size(), 1u) << stops;
    Caching().ClearAll();
  }
  // Some kills must have come in the middle of the file, and some after its end.
  EXPECT_GT(partial, 0);
  EXPECT_GT(complete, 0);
}

TEST_F(CacheDownload, ResumesOnlyIfAllowed) {
  Loader().SetAllowDownloadResumptions(true);
  _stage.Backend().AnswerOnce("GET /terms.txt", {.Body = _text, .Fault = Mishap::HalfBody});
  // The failed download left its first 50,000 bytes on disk. The next one asks for the rest from
  // byte 50000 and appends it, and the checksum of the whole must then match.
  _stage.Backend().AnswerOnce("GET /terms.txt", {.Status = 206, .Body = _text.substr(50'000)});
  EXPECT_TRUE(FailureOf(Load(_entry)));
  EXPECT_EQ(Await(Load(_entry)), _text);
  EXPECT_THAT(_stage.Backend().Sent().back().Headers.Find("Range"), testing::Pointee(std::string("bytes=50000-")));
}

TEST_F(CacheDownload, DeletesTheFileOfACancelledLoadUnlessAnotherLoadNeedsIt) {
  Await(Load(_entry));
  CancellationSource source;
  const auto staying = Load(_entry);
  source.Cancel();
  // This token is cancelled before the load begins. The file survives because the other load is
  // still running; in the second attempt below, nobody else needs it and it goes.
  EXPECT_TRUE(IsCancellation(FailureOf(Load(_entry, source.Token()))));
  EXPECT_EQ(Await(staying), _text);
  EXPECT_TRUE(Caching().IsCached(_entry));

  EXPECT_TRUE(IsCancellation(FailureOf(Load(_entry, source.Token()))));
  EXPECT_FALSE(Caching().IsCached(_entry));
}

TEST_F(CacheDownload, SendsTheHeadersOfTheGroup) {
  auto& reader = _stage.Container().Get<IQuellstarWebCacheReader>();
  const auto sentWith = [&](const std::string& group) {
    // Without this, the entry would come from disk after the first call and no request would show
    // the headers.
    Caching().ClearAll();
    Await(Load(EntryOf("terms.txt", 0, group)));
    const HeaderList headers = _stage.Backend().Sent().back().Headers;
    const std::string* value = headers.Find("Authorization");
    return value ? *value : "none";
  };
  reader.SetRequestHeaderForGroup("private", "Authorization", "old");
  reader.SetRequestHeaderForGroup("private", "Authorization", "new");
  EXPECT_EQ(sentWith("private"), "new");
  EXPECT_EQ(sentWith("public"), "none");

  int issued = 0;
  reader.SetRequestHeaderSourceForGroup("private", "Authorization",
                                        [&] { return Task<std::string>::FromResult(std::to_string(++issued)); });
  // The source replaces the fixed value set before. It is asked anew for each download, so the
  // numbers rise.
  EXPECT_EQ(sentWith("private"), "1");
  EXPECT_EQ(sentWith("private"), "2");
}

TEST_F(CacheDownload, KeepsNothingThatTheFilterRejects) {
  _stage.Container().Get<DefaultCaching>().SetCacheFilter([](const ICacheEntry&) { return false; });
  EXPECT_EQ(Await(Load(_entry)), _text);
  // The text came straight from the response, without a file in between.
  EXPECT_THAT(CacheFiles(), IsEmpty());
}

}  // namespace
}  // namespace qs::assets
