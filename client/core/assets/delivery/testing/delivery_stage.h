#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"
#include "base/task.h"
#include "engine/testing/stage.h"

namespace qs::errors {
class RecordingErrorReporter;
}
namespace qs::monitoring {
class RecordingFunnelService;
}

namespace qs::assets {

class IAssetBundlesProviderModel;
class IAssetBundlesService;

// The real bundle services, bundle library and web cache, on a scripted content network:
//
//   DeliveryStage stage;
//   stage.Start({"SeasonModel"});
//   stage.Offer("seasons", "winter", {{"Assets/Greeting.txt", "Hello"}});
//   stage.PublishInitData();
//   stage.Await(stage.Provider().LoadBundle("seasons", "winter"));
class DeliveryStage : public Stage {
 public:
  static constexpr const char* kCdn = "https://cdn.test";
  using NamedFiles = std::vector<std::pair<std::string, std::string>>;

  DeliveryStage();

  JsonObject Config;
  JsonObject InitData;  // starts with kCdn as the base path of every remote group

  const std::shared_ptr<errors::RecordingErrorReporter> Errors;
  const std::shared_ptr<monitoring::RecordingFunnelService> Monitoring;

  // Binds the services and these further composition slots, and initialises the models.
  void Start(const std::vector<std::string>& slots = {});
  void PublishInitData();
  void SetExperiment(const std::string& name, const std::string& variant);
  void ResetModels();

  static JsonObject Component(const std::string& name, const std::string& rootPath, JsonArray files = {});
  // Returns the bundle's URL.
  std::string Offer(const std::string& group, const std::string& bundle, const NamedFiles& files);
  std::size_t Downloads();

  // Writes a file at a path below the web cache's root.
  void PutInCache(const std::string& path);
  // The folders, relative to the root, of all cached files: "seasons/winter".
  std::vector<std::string> CachedFolders();

  IAssetBundlesService& Service();
  IAssetBundlesProviderModel& Provider();

  // Runs frames until the task is done. Returns its result, or throws its failure.
  template <class T>
  T Await(const Task<T>& task, Part::Place asked = Part::Place::current()) {
    WaitUntil([&] { return task.IsDone(); }, 60, asked);
    return task.Result();
  }
};

}  // namespace qs::assets
