/*
 * Checks the texture model against a scripted backend and the real files of the web cache. The
 * first fixture serves a PNG of 3 by 2 pixels, and its tests follow one URL through separate
 * textures, shared textures and repeated downloads. The second fixture fills the texture folder
 * with files of known size and age, runs the model's Initialize and compares the folders that are
 * left.
 */
#include <utime.h>

#include <filesystem>

#include "base/promise_bridge.h"
#include "client/core/assets/cache/impl/texture_2d_download_service.h"
#include "client/core/assets/cache/impl/texture_cache_cleanup_policy.h"
#include "client/core/assets/cache/impl/texture_download_model.h"
#include "client/core/assets/cache/test/cache_test.h"
#include "engine/graphics/texture.h"
#include "engine/testing/log_lines.h"

namespace qs::assets {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Textures : public CacheTest {
 protected:
  Textures() {
    _stage.Container().Bind<TextureCacheCleanupPolicy>();
    _stage.Container().Bind<Texture2DDownloadService>();
    _model = _stage.Container().Create<TextureDownloadModel>();
    Serve("logo.png", {.Body = Png(3, 2)});
  }
  // Asks for the promise at the time of the call, so after a retry it waits for the new download.
  // The result is null if the download succeeded.
  std::exception_ptr Finish(const ICachedTexture& texture) { return FailureOf(ToTask(texture.DownloadPromise())); }

  const std::string _url = UrlOf("logo.png");
  std::shared_ptr<TextureDownloadModel> _model;
};

TEST_F(Textures, RefuseABlankUrl) {
  EXPECT_EQ(_model->GetCachedTexture(" "), nullptr);
  EXPECT_EQ(_model->GetFreshCachedTexture(""), nullptr);
  EXPECT_EQ(MessageOf(FailureOf(ToTask(_model->GetTexture(" ")))),
            "Error downloading texture: Url or Filepath ' ' is not valid");
}

TEST_F(Textures, OwnedByTheirCallersShareOnlyTheDownload) {
  const auto first = ToTask(_model->GetTexture(_url)), second = ToTask(_model->GetTexture(_url));
  // Both calls are made before either result is awaited. They give two texture objects, so
  // destroying one leaves the other usable.
  EXPECT_NE(Await(first), Await(second));
  EXPECT_EQ(Requests(), 1u);
  // The folder is the file name of the URL without its extension, and the file is named after the
  // hash of the whole URL.
  EXPECT_THAT(CacheFiles(), ElementsAre("CachedTextures/logo/" + Hash128::Of(_url).ToString() + ".cache"));
}

TEST_F(Textures, AreSharedUntilTheLastHolderReleasesThem) {
  const auto shared = _model->GetCachedTexture(_url);
  int calls = 0;
  shared->AddTextureLoadedCallback([&](std::shared_ptr<Texture>) { ++calls; });
  shared->Retain();
  shared->Release();  // destroys nothing during the download
  EXPECT_FALSE(_model->IsCachedTextureInUse(_url));
  Finish(*shared);
  EXPECT_EQ(calls, 1);
  // Nobody holds the texture here, because the count went to 1 and back to 0 above. A finished
  // download alone makes it count as in use.
  EXPECT_TRUE(_model->IsCachedTextureInUse(_url));
  EXPECT_EQ(_model->GetFreshCachedTexture(_url), shared);

  std::shared_ptr<Texture> texture;
  // The image is loaded, so the callback runs inside this call and `texture` is set before the
  // next line reads it.
  shared->AddTextureLoadedCallback([&](std::shared_ptr<Texture> loaded) { texture = loaded; });
  ASSERT_EQ(texture->Width(), 3);
  shared->Retain();
  shared->Retain();
  shared->Release();
  EXPECT_FALSE(texture->IsDestroyed());
  // The count goes from 2 to 1 to 0 over the two releases. The last one destroys the image and
  // makes the model forget the URL.
  shared->Release();
  EXPECT_TRUE(texture->IsDestroyed());
  EXPECT_FALSE(_model->IsCachedTextureInUse(_url));

  const auto next = _model->GetCachedTexture(_url);
  shared->Release();  // a surplus release must not remove the successor
  EXPECT_EQ(Finish(*next), nullptr);
  EXPECT_TRUE(_model->IsCachedTextureInUse(_url));
  // The successor finished its download without a second request, so its bytes came from the file
  // on disk.
  EXPECT_EQ(Requests(), 1u);
}

TEST_F(Textures, ThatFailedAreRetriedInTheWayOfTheNextRequest) {
  // The answers are used up in order: first the 404, then a body that is no image, then the logo
  // that the fixture serves.
  _stage.Backend().AnswerOnce("GET /logo.png", {.Status = 404});
  _stage.Backend().AnswerOnce("GET /logo.png", {.Body = "<html>"});
  const auto shared = _model->GetCachedTexture(_url);
  int calls = 0;
  shared->AddTextureLoadedCallback([&](std::shared_ptr<Texture>) { ++calls; });
  Finish(*shared);
  EXPECT_TRUE(shared->DownloadFailed());

  // After a failure the same object starts over, so views that hold it keep their callbacks.
  EXPECT_EQ(_model->GetFreshCachedTexture(_url), shared);
  EXPECT_FALSE(shared->DownloadFailed());
  EXPECT_EQ(MessageOf(Finish(*shared)), "Failed to load texture from downloaded bytes.");

  EXPECT_EQ(Finish(*_model->GetFreshCachedTexture(_url)), nullptr);
  // The callback outlived two failed downloads and ran just for the third, which succeeded.
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(shared->GetTexture()->Pixels().size(), 3u * 2 * 4);
  EXPECT_THAT(CacheFiles(), IsEmpty());
}

class TextureCleanup : public Textures {
 protected:
  // Makes a sparse file for each letter. The later a letter stands in `oldestFirst`, the more recently it was used.
  void Fill(std::string_view oldestFirst, std::uintmax_t size) {
    Caching().ClearAll();
    std::time_t used = 1'000'000;
    for (const char letter : oldestFirst) {
      const std::string path = _folder + '/' + letter + '/' + letter + ".cache";
      _files.Write(path, "");
      std::filesystem::resize_file(path, size);
      // The access time grows by one second per letter, while the modification time is the same
      // for all. A policy that sorted by modification time would fail these tests. The times are
      // set last because writing the file changes them.
      const utimbuf times{.actime = ++used, .modtime = 1};
      utime(path.c_str(), &times);
    }
  }
  std::string Left() const {
    std::string letters;
    for (const std::string& folder : _files.ListFolders(_folder)) letters += folder.back();
    return letters;
  }

  const std::string _folder = Caching().RootDirectory() + "/CachedTextures";
};

TEST_F(TextureCleanup, DeletesTheLeastRecentlyUsedFiles) {
  // Five files of 4'999'999 bytes make 24'999'995 and all stay. Five of 5'000'000 reach
  // 25'000'000, so e, b and d go and 10 MB remain.
  const struct {
    const char* OldestFirst;
    std::uintmax_t Size;
    const char* Left;
  } cases[] = {
      {"ebdac", 4'999'999, "abcde"},
      {"ebdac", 5'000'000, "ac"},
      {"hgfedcba", 5'000'000, "abcde"},  // the sum stops at the limit, so only 15 MB go
  };
  _model->Initialize();  // without the folder
  for (const auto& each : cases) {
    Fill(each.OldestFirst, each.Size);
    _model->Initialize();
    EXPECT_EQ(Left(), each.Left);
  }
  Fill("a", 30'000'000);
  _model->Initialize();
  // When the last file goes, the folder goes with it.
  EXPECT_FALSE(_files.Exists(_folder));
}

TEST_F(TextureCleanup, SkipsAFileThatCannotBeDeleted) {
  const LogLines log;
  Fill("abcde", 5'000'000);
  // The oldest file, a, cannot be deleted and does not count as freed space. The cleanup goes on
  // with b, c and d to free its 15 MB, which leaves a and e.
  _files.Fail(ScriptedFiles::Action::Delete, "a.cache");
  _model->Initialize();
  EXPECT_EQ(Left(), "ae");
  EXPECT_THAT(log(), ElementsAre(testing::HasSubstr("a.cache"),
                                 testing::HasSubstr("Partial Texture Cache cleanup performed.")));
}

}  // namespace
}  // namespace qs::assets
