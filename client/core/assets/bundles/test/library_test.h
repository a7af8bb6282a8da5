/*
 * Gives the bundle library's tests an environment in which they decide when and how each download
 * ends. LibraryTest binds a ManualWebCache into the stage's container and then installs the
 * library. A bundle request that reaches the web cache is noted in Calls and stays unfinished
 * until the test names it in Finish or Fail, which completes the task the library waits for. Await
 * runs the stage until a task is done, while ThrownBy and FailureOf turn failures into text for
 * comparison. KeepingLibraryTest adds its own bindings before the same setup.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <any>
#include <list>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "base/thread_pool.h"
#include "client/core/assets/bundles/asset_bundle_manager.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/assets/bundles/assets_management_installer.h"
#include "client/core/assets/bundles/bundle.h"
#include "client/core/assets/bundles/bundle_cache.h"
#include "client/core/assets/bundles/bundle_source.h"
#include "client/core/assets/bundles/impl/asset_cache.h"
#include "client/core/assets/bundles/impl/asset_location_parsers.h"
#include "client/core/assets/bundles/impl/asset_repository.h"
#include "client/core/assets/bundles/impl/sprite_sheet_requests.h"
#include "client/core/assets/bundles/impl/sprite_sheet_resolver.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "engine/assets/assets.h"
#include "engine/assets/text_asset.h"
#include "engine/graphics/texture.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/packed.h"
#include "engine/testing/stage.h"

namespace qs::assets {

class AssetBundleManager;

using Names = std::vector<std::string>;

// A web cache whose downloads the test ends. It ignores cancellation, like a download that has almost arrived.
class ManualWebCache final : public IWebCacheLoader {
 public:
  // Begin hands out the task of an Outcome in the list, and Finish completes a copy of that
  // Outcome, so copies must share one task.
  struct Request {
    std::string Name;
    ProgressSink Progress;
    CompletionSource<std::any> Outcome;
  };

  // "download NAME" or "load NAME", in order.
  Names Calls;

  // Progress reaches the request without ending it, so a test may report several values before
  // Finish or Fail.
  void Report(const std::string& name, float progress) { Oldest(name)->Progress(progress); }
  // Delivers a bundle with the text "title" and the texture "logo".
  std::shared_ptr<Bundle> Finish(const std::string& name) {
    // The bundle is registered with the engine under the requested name, and the title's bytes
    // repeat that name, so a test can tell which bundle a text came from.
    const auto bundle = Assets::Current().Create(name);
    const auto title = Make<TextAsset>();
    title->Bytes = name;
    bundle->Add("Assets/Title.txt", title);
    bundle->Add("Assets/Art/Logo.png", Make<Texture>(1, 1));
    // The request leaves the list before its callbacks run. Code that resumes on the result can
    // therefore ask for the same name again without Finish confusing the two requests.
    const Request request = Take(name);
    request.Progress(1);
    request.Outcome.TrySetResult(bundle);
    return bundle;
  }
  void Fail(const std::string& name) {
    Take(name).Outcome.TrySetException(std::make_exception_ptr(IoException("cut off")));
  }
  // Forgets the oldest request without giving it a result or an error, so the next Finish or Fail
  // for this name meets a later request.
  void Abandon(const std::string& name) { Take(name); }

  Task<> Download(const ICacheEntry& entry, ProgressSink progress, CancellationToken) override {
    // Awaiting drops the std::any that Finish delivers, because a plain download only has to end.
    co_await Begin("download ", entry, progress);
  }
  Task<> Read(const ICacheEntry& entry, ProgressSink progress, CancellationToken token) override {
    // A read is recorded as "download NAME" too, so Calls does not tell the two apart.
    return Download(entry, progress, token);
  }
  void CancelAll() override {}
  void Cancel(const ICacheEntry&) override {}
  bool AllowDownloadResumptions() const override { return false; }
  void SetAllowDownloadResumptions(bool) override {}

 private:
  Task<std::any> DownloadAndLoadAs(TypeKey, const ICacheEntry& entry, ProgressSink progress,
                                   CancellationToken) override {
    return Begin("load ", entry, progress);
  }
  Task<std::any> LoadFromFileAs(TypeKey, std::string, std::uint32_t, ProgressSink, CancellationToken) override {
    throw InvalidOperationException("The library loads only through entries.");
  }

  Task<std::any> Begin(const std::string& verb, const ICacheEntry& entry, ProgressSink progress) {
    // The call is noted before the task is handed out, and it stays in Calls after the request has
    // ended.
    Calls.push_back(verb + entry.Name());
    _running.push_back({entry.Name(), progress});
    return _running.back().Outcome.GetTask();
  }
  std::list<Request>::iterator Oldest(const std::string& name) {
    // Requests are appended at the back, so the first match is the oldest. With two running
    // requests for "a", the first Finish("a") ends the earlier one and the second ends the later
    // one.
    const auto found = std::ranges::find(_running, name, &Request::Name);
    if (found == _running.end()) throw InvalidOperationException("No request for " + name + " is running.");
    return found;
  }
  Request Take(const std::string& name) {
    const auto found = Oldest(name);
    const Request request = *found;
    _running.erase(found);
    return request;
  }

  std::list<Request> _running;
};

struct SheetTable final : ISpriteSheetConfig {
  std::map<std::string, std::string> BundleOfSheet;
  std::map<std::string, Names> SheetsOfAsset;

  std::string GetSpriteSheetBundle(const std::string& sheetName) const override {
    // An unknown sheet gives a single space and not an empty string, so callers meet a blank
    // bundle name.
    return BundleOfSheet.contains(sheetName) ? BundleOfSheet.at(sheetName) : " ";
  }
  Names GetAssetSpriteSheets(const std::string& location) const override {
    return SheetsOfAsset.contains(location) ? SheetsOfAsset.at(location) : Names();
  }
};

struct ProgressLog {
  std::shared_ptr<std::vector<float>> Values = std::make_shared<std::vector<float>>();

  ProgressSink Sink() const {
    // The sink holds its own reference to the values, so it may still be called after the log is
    // gone. Copies of a log share one list.
    return [values = Values](float value) { values->push_back(value); };
  }
  // -1 tells "nothing reported" apart from a reported 0.
  float Last() const { return Values->empty() ? -1 : Values->back(); }
};

// "Type: message" of what the call throws.
template <class Call>
std::string ThrownBy(Call call) {
  try {
    call();
  } catch (const Exception& failure) {
    // Only failures derived from Exception become text. Anything else passes through and fails the
    // test by itself.
    return failure.TypeName() + ": " + failure.Message();
  }
  return "nothing";
}
template <class T>
std::string FailureOf(const Task<T>& task) {
  // Result is asked for only when the task has ended. A successful task yields "nothing", an
  // unfinished one "not done".
  return task.IsDone() ? ThrownBy([&] { task.Result(); }) : "not done";
}

// The library as the application binds it.
class LibraryTest : public testing::Test {
 protected:
  void SetUp() override {
    // Every frame first waits for the thread pool, so work started in one frame has finished when
    // the next goes on, and results do not depend on thread timing.
    _stage.Engine().At(Moment::Begin) += [] { ThreadPool::WaitUntilIdle(); };
    BindWebCache();
    InstallAssetsManagement(_stage.Container());
  }
  // A derived fixture can override this to run the library on another web cache.
  virtual void BindWebCache() { _stage.Container().Instance(_web).As<IWebCacheLoader>(); }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  IBundleCache& Bundles() { return Get<IBundleCache>(); }
  IAssetBundleManager& Manager() { return Get<IAssetBundleManager>(); }

  AssetSourcePtr AddSource(const std::string& name, const std::string& url, Names dependencies = {}) {
    // The hash is taken from the URL, so adding one name with two URLs makes two sources of
    // different content, which the repository treats as a conflict.
    const auto source = std::make_shared<BundleSource>(name, AssetManagementUtils::GetBundleInvariantName(name), url,
                                                       "group", Hash128::Of(url), 0, std::move(dependencies));
    Get<IAssetSourceRegistrar>().AddSources({source});
    return source;
  }
  AssetSourcePtr AddRemote(const std::string& name, Names dependencies = {}) {
    return AddSource(name, "https://cdn.example/" + name, std::move(dependencies));
  }
  // Its only asset is the text "title".
  void AddLocal(const std::string& name, Names dependencies = {}) {
    // A plain path has no scheme, which makes the source local, so the bundle is read from the
    // platform's files and not requested from _web.
    const std::string path = _stage.Platform().Root / (name + ".assetbundle");
    _stage.Platform().Files->Write(path, Packed({{"Assets/Title.txt", name}}));
    AddSource(name, path, std::move(dependencies));
  }
  // Returns the engine's bundle.
  std::shared_ptr<Bundle> LoadRemote(const std::string& name) {
    AddRemote(name);
    // The fetch must reach the web cache before Spawn returns, because Finish throws when no
    // request for the name is running.
    Spawn(Bundles().Fetch(name, {}, {}));
    return _web->Finish(name);
  }
  template <class T>
  T Await(const Task<T>& task) {
    // Frames run until the task ends, and Result then returns its value or throws its failure into
    // the test.
    _stage.WaitUntil([&] { return task.IsDone(); });
    return task.Result();
  }

  Stage _stage;
  const std::shared_ptr<ManualWebCache> _web = std::make_shared<ManualWebCache>();
  const AssetType _text = AssetType::Of<TextAsset>();
  const AssetType _texture = AssetType::Of<Texture>();
};

// The library with its own parts in place of the application's: it keeps assets, resolves sprite sheets, and reads
// locations as "bundle/asset".
class KeepingLibraryTest : public LibraryTest {
 protected:
  void SetUp() override {
    // These bindings precede the library's own installation. OnlyInto limits each to one consumer,
    // so the resolver is bound twice, once for each class that receives it.
    Container& container = _stage.Container();
    container.Instance(_sheets).As<ISpriteSheetConfig>();
    container.Bind<AssetRepository>().OnlyInto<AssetCache>();
    container.Bind<AssetLocationParser>().As<IAssetLocationParser>().OnlyInto<AssetBundleManager>();
    container.Bind<SpriteSheetResolver>().As<ISpriteSheetResolver>().OnlyInto<AssetCache>();
    container.Bind<SpriteSheetResolver>().As<ISpriteSheetResolver>().OnlyInto<RegularSpriteSheetRequestRepository>();
    LibraryTest::SetUp();
  }

  const std::shared_ptr<SheetTable> _sheets = std::make_shared<SheetTable>();
};

}  // namespace qs::assets
