/*
 * Checks how files become texts, textures and bundles, and how zips are extracted. CacheLoading
 * mostly loads a file it has written itself and looks at the cause inside the failure, while
 * CacheUnzip goes through the download. In both, a file that cannot be used must leave the cache,
 * so that the next attempt fetches it again.
 */
#include <algorithm>

#include "client/core/assets/cache/test/cache_test.h"
#include "client/core/assets/cache/web_cache_decompressed_loader.h"
#include "engine/assets/bundle.h"
#include "engine/graphics/texture.h"
#include "engine/testing/packed.h"

namespace qs::assets {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class CacheLoading : public CacheTest {
 protected:
  using TexturePtr = std::shared_ptr<Texture>;
  using BundlePtr = std::shared_ptr<Bundle>;

  // The outer failure names the path and the inner one gives the reason. Both outer checks run
  // here, so the tests compare just the reason.
  std::string CauseOf(const std::exception_ptr& failure) {
    EXPECT_TRUE(As<IoException>(failure));
    EXPECT_EQ(MessageOf(failure), "Can't load file: " + _path);
    return MessageOf(As<Exception>(failure)->Inner());
  }
  std::string Mismatch(const std::string& bytes) const {
    return "Crc " + std::to_string(Crc32c(bytes)) + " for file " + _path + " is not match with expected 4000000000";
  }

  // The same number is spelled out in Mismatch; change both together.
  static constexpr std::uint32_t kWrongCrc = 4'000'000'000;
  // The fixture does not create this file, which lets ReadsAText begin with a missing one.
  const std::string _path = _stage.Platform().Root / "file";
};

TEST_F(CacheLoading, ReadsAText) {
  EXPECT_EQ(CauseOf(FailureOf(Loader().LoadFromFile<std::string>(_path))), "File by path " + _path + " not found");

  const std::string marked = "\xEF\xBB\xBFhello";
  _files.Write(_path, marked);
  EXPECT_EQ(Await(Loader().LoadFromFile<std::string>(_path)), "hello");
  // With a checksum, the text keeps its three-byte mark, while the plain load above drops it.
  EXPECT_EQ(Await(Loader().LoadFromFile<std::string>(_path, Crc32c(marked))), marked);
  EXPECT_EQ(CauseOf(FailureOf(Loader().LoadFromFile<std::string>(_path, kWrongCrc))), Mismatch(marked));
  EXPECT_EQ(MessageOf(FailureOf(Loader().LoadFromFile<int>(_path))), "Can't find operation for the type:int");
}

TEST_F(CacheLoading, RequestsATextThatIsNamedByAUrl) {
  _files.Write(_path, Packed({{"a.txt", "packaged"}}));
  const std::string url = "jar:file://" + _path + "!/a.txt";
  // An address inside an archive cannot be opened as a file, so the text is requested instead. The
  // checksum still applies to it.
  EXPECT_EQ(Await(Loader().LoadFromFile<std::string>(url, Crc32c("packaged"))), "packaged");
  EXPECT_THAT(MessageOf(FailureOf(Loader().LoadFromFile<std::string>(url, 1))), testing::StartsWith("Crc "));
  EXPECT_TRUE(FailureOf(Loader().LoadFromFile<std::string>(url + "-missing")));
}

TEST_F(CacheLoading, DecodesATexture) {
  _files.Write(_path, Png(8, 8));
  const TexturePtr texture = Await(Loader().LoadFromFile<TexturePtr>(_path, Crc32c(Png(8, 8)), Recorder()));
  EXPECT_EQ(texture->Width(), 8);
  EXPECT_EQ(texture->DrawnPixels(), std::vector<std::uint8_t>(8 * 8 * 4, 200));
  // The pixels have gone to the drawn texture, and no second copy stays behind for reading.
  EXPECT_THAT(texture->Pixels(), IsEmpty());
  // 0.7 is reported between reading and decoding.
  EXPECT_THAT(_progress, ElementsAre(0.7f, 1));
  EXPECT_EQ(CauseOf(FailureOf(Loader().LoadFromFile<TexturePtr>(_path, kWrongCrc))), Mismatch(Png(8, 8)));

  CancellationSource source;
  // Cancels from within the first progress report, hence after the file is read and before the
  // texture is ready.
  const auto cancelAfterReading = [&](float) { source.Cancel(); };
  EXPECT_TRUE(
      IsCancellation(FailureOf(Loader().LoadFromFile<TexturePtr>(_path, 0, cancelAfterReading, source.Token()))));
}

TEST_F(CacheLoading, DoesNotKeepACutForeignOrOversizedPicture) {
  const CacheEntry entry = EntryOf("a.png");
  for (const std::string& body :
       {Png(64, 64).substr(0, 70), std::string("<html>"), std::string(), Png(Texture::kMaxSide + 1, 1)}) {
    Serve("a.png", {.Body = body});
    const auto failure = FailureOf(Loader().DownloadAndLoad<TexturePtr>(entry));
    ASSERT_TRUE(failure);
    EXPECT_EQ(MessageOf(As<Exception>(failure)->Inner()), "Corrupted image for: " + Caching().GetCachePath(entry));
    EXPECT_THAT(CacheFiles(), IsEmpty());
  }
}

TEST_F(CacheLoading, OpensABundleWithTheEnginesChecksum) {
  const std::string bundle = Packed({{"hello.txt", "hello"}});
  Serve("bundle", {.Body = bundle});

  // Must be announced before the load that logs the error.
  _stage.ExpectError("its checksum is");
  const CacheEntry wrong = EntryOf("bundle", kWrongCrc);
  EXPECT_EQ(MessageOf(FailureOf(Loader().DownloadAndLoad<BundlePtr>(wrong))),
            "Failed to load AssetBundle from path: " + Caching().GetCachePath(wrong));
  EXPECT_THAT(CacheFiles(), IsEmpty());

  // Bundles are checked with Crc32, not with the Crc32c used for texts and textures. The checksum
  // is not part of the path, so this entry would find the bad file had it not been deleted.
  EXPECT_TRUE(Await(Loader().DownloadAndLoad<BundlePtr>(EntryOf("bundle", Crc32(bundle))))->Contains("hello"));
}

TEST_F(CacheLoading, DownloadsABundleAgainInWhoseLoadTheProgramEnded) {
  Serve("bundle", {.Body = Packed({{"hello.txt", "hello"}})});
  const CacheEntry entry = EntryOf("bundle");
  const std::string path = Caching().GetCachePath(entry);
  Loader().DownloadAndLoad<BundlePtr>(entry).Ignore();
  // Stops as soon as the bundle is in place, while its load is still running. The second file in
  // the cache is the mark of that load.
  _stage.WaitUntil([&] { return _files.IsFile(path); }, 60);
  const std::vector<std::string> left = CacheFiles();  // by a program that ends now
  EXPECT_THAT(left, testing::SizeIs(2));

  // Lets the first load finish, which removes its mark. The next load then opens the same file
  // without a request.
  _stage.Wait(1);
  EXPECT_TRUE(Await(Loader().DownloadAndLoad<BundlePtr>(entry)));
  EXPECT_EQ(Requests(), 1u);
  EXPECT_THAT(CacheFiles(), testing::SizeIs(1));

  // Restores both files as a program ending during the load would leave them. The content is no
  // bundle, so the load can succeed just by downloading again instead of opening it.
  for (const std::string& each : left) _files.Write(Caching().RootDirectory() + "/" + each, "fatal");
  EXPECT_TRUE(Await(Loader().DownloadAndLoad<BundlePtr>(entry))->Contains("hello"));
  EXPECT_EQ(Requests(), 2u);
}

class CacheUnzip : public CacheTest {
 protected:
  // Scripts the answer on each call, but a zip that is already cached is extracted without a
  // request.
  Task<> Extract(const std::string& zip, const std::string& target, std::uint32_t crc = 0,
                 CancellationToken cancellation = {}) {
    Serve("game.zip", {.Body = zip});
    auto& loader = _stage.Container().Get<IWebCacheDecompressedLoader>();
    return loader.DownloadAndDecompress(EntryOf("game.zip", crc), target, Recorder(), std::move(cancellation));
  }

  const std::string _zip = Packed({{"index.html", "first"}, {"art/logo.txt", "second"}});
  const std::string _games = _stage.Platform().Root / "games";
};

TEST_F(CacheUnzip, ExtractsIntoAFolderOrOneFileAndKeepsTheZip) {
  // Longer than the new content on purpose: if the file were not cut, the old tail would follow
  // the new text.
  _files.Write(_games + "/one/index.html", "an older and longer file");
  Await(Extract(_zip, _games + "/one", Crc32c(_zip)));
  EXPECT_EQ(_files.Read(_games + "/one/index.html"), "first");
  EXPECT_TRUE(std::ranges::is_sorted(_progress));
  // The download takes 0.9 of the progress and extraction the rest, by bytes: after the 5 bytes of
  // the first file out of 11 it is about 0.945.
  EXPECT_THAT(_progress, testing::Contains(testing::FloatEq(0.9f + 0.1f * 5 / 11)));
  EXPECT_FLOAT_EQ(_progress.back(), 1);

  // A target with an extension is one file. Both packed files are written to it in turn, so the
  // last one remains.
  Await(Extract(_zip, _games + "/two.txt"));
  EXPECT_EQ(_files.Read(_games + "/two.txt"), "second");
  EXPECT_THAT(FilesIn(_games), ElementsAre("one/art/logo.txt", "one/index.html", "two.txt"));
  EXPECT_EQ(Requests(), 1u);
}

TEST_F(CacheUnzip, DeletesAZipThatCannotBeExtracted) {
  const struct {
    std::string Zip, Target;
    std::uint32_t Crc;
    const char* Message;
  } cases[] = {
      {_zip, _games + "/one", 7, "is not match with expected 7"},
      {"<html>", _games + "/one", 0, "Cannot unpack"},
      {_zip.substr(0, 40), _games + "/one", 0, "Cannot unpack"},
      {Packed({{"../planted", "x"}}), _games + "/one", 0, "leads out of"},
      {_zip, "loose.txt", 0, "Can't get directory with name loose.txt"},
  };
  for (const auto& each : cases) {
    const auto failure = FailureOf(Extract(each.Zip, each.Target, each.Crc));
    ASSERT_TRUE(As<UnzipException>(failure)) << each.Message;
    EXPECT_THAT(MessageOf(failure), HasSubstr(each.Message));
    EXPECT_TRUE(As<IoException>(As<UnzipException>(failure)->Inner()));
    // All cases use one entry, so a zip left here would be extracted in the next case in place of
    // its own.
    EXPECT_THAT(CacheFiles(), IsEmpty());
    EXPECT_THAT(FilesIn(_games), IsEmpty());
  }
}

TEST_F(CacheUnzip, PassesOnACancellation) {
  Await(Extract(_zip, _games + "/one"));
  CancellationSource source;
  const auto again = Extract(_zip, _games + "/one", 0, source.Token());
  source.Cancel();
  // The zip is cached, so the cancellation meets the extraction. It arrives as a cancellation and
  // not inside an UnzipException, yet the zip is deleted as after a failure.
  EXPECT_TRUE(IsCancellation(FailureOf(again)));
  EXPECT_THAT(CacheFiles(), IsEmpty());
}

}  // namespace
}  // namespace qs::assets
