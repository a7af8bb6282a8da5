/*
 * Builds the world that the delivery tests run in: a fake device, a scripted backend and the real
 * bundle services wired together in one container. The constructor prepares the platform and a
 * default init data, Start binds and initialises the services, and PublishInitData sends the
 * current init data to them. Config has to be complete before Start, and a change to InitData has
 * no effect until it is published. The remaining methods script answers and look at the traffic
 * and the cache.
 */
#include "client/core/assets/delivery/testing/delivery_stage.h"

#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "base/thread_pool.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/cache/testing/real_web_cache.h"
#include "client/core/assets/caching.h"
#include "client/core/assets/delivery/skeleton_source.h"
#include "client/core/assets/delivery/testing/empty_embedded_bundles.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/gui/views/grown_views.h"
#include "engine/files/path.h"
#include "engine/graphics/graphics_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"

namespace qs::assets {
DeliveryStage::DeliveryStage()
    : Config{{"assetBundleSource", "cdn"}},
      Errors(Make<errors::RecordingErrorReporter>()),
      Monitoring(Make<monitoring::RecordingFunnelService>()) {
  device::AddDeviceFacts(*Platform().Java);
  device::AddDiskUtils(*Platform().Java);
  ShipEmptyEmbeddedBundles();
  // With this format the services request bundles without a variant folder, which is the form of
  // URL that Offer answers.
  Engine().Get<GraphicsDevice>().CompressedFormats.insert(TextureFormat::Astc8x8);
  // Waiting for the pool in each frame keeps results independent of how fast those threads happen
  // to run.
  Engine().At(Moment::Render) += &ThreadPool::WaitUntilIdle;  // files are read on other threads
  JsonArray components;
  for (const char* group : AssetGroups::Remote) components.push_back(Component(group, kCdn));
  InitData["lobby_components_json"] = components;
}

void DeliveryStage::Start(const std::vector<std::string>& slots) {
  using app::ApplicationConfigurationStorage;
  Container().Instance(
      std::make_shared<ApplicationConfigurationStorage>(ApplicationConfigurationStorage::FromData(Config)));
  Container().Instance(std::make_shared<SkeletonSource>(views::GrowFromCatalogue));
  // The stage shares ownership of both recorders with the container, so a test can read them
  // directly.
  Container().Instance(Errors).As<errors::IErrorReporter>();
  Container().Instance(Monitoring).As<monitoring::INewRelicFunnelService>();
  Container().Bind<app::FakeServerTimeProvider>().As<app::IServerTimeProvider>();
  BindRealWebCache(Container());
  for (const char* slot : {"PersistentStoreManager", "DataRouterService", "PersistentStoreModel",
                           "AssetBundleVariantProvider", "QsAssetsManagementInstaller", "LocalizationAssetService",
                           "AssetBundlesService", "AssetBundlesServiceAnalyticsAbTest", "AssetBundlesServiceAnalytics",
                           "AssetSourceAuthenticationManager", "AssetBundlesProviderModel", "LobbyComponentService"}) {
    app::BindSlot(Container(), slot);
  }
  // The test's own slots must be bound before Initialize, which sets up the models from the
  // finished container.
  for (const std::string& slot : slots) app::BindSlot(Container(), slot);
  Composition::Initialize(Container());
}

void DeliveryStage::PublishInitData() {
  // The data goes through text and the API reader, so tests exercise the same parsing of field
  // names that a backend's answer would need.
  Container().Get<network::IDataRouterService>().Publish<api::init::IInitData>(
      api::Read<api::init::InitData>(Json(InitData).ToString()));
}

void DeliveryStage::SetExperiment(const std::string& name, const std::string& variant) {
  // Replaces the whole list, so only the experiment set last is active. It reaches the services
  // with the next PublishInitData.
  InitData["ab_testing"] = JsonArray{JsonObject{{"experiment_name", name}, {"value", variant}}};
}

void DeliveryStage::ResetModels() { Composition::Reset(Container()); }

JsonObject DeliveryStage::Component(const std::string& name, const std::string& rootPath, JsonArray files) {
  return {{"component_name", name},
          {"component_asset", JsonObject{{"root_path", rootPath}, {"asset_files", std::move(files)}}}};
}

std::string DeliveryStage::Offer(const std::string& group, const std::string& bundle, const NamedFiles& files) {
  const std::string url = std::string(kCdn) + '/' + group + "/Android/" + bundle;
  Backend().Answer("GET " + url, {.Body = Packed(files)});
  return url;
}

// Counts requests rather than successes: a 404 or a cancelled download is included, a hit in the
// cache is not.
std::size_t DeliveryStage::Downloads() { return Backend().Sent("GET *").size(); }

void DeliveryStage::PutInCache(const std::string& path) {
  // The qualification is needed because the stage's own Platform() hides the class of that name.
  qs::Platform::Get<IFiles>().Write(JoinPath(Container().Get<ICaching>().RootDirectory(), path), "cached");
}

std::vector<std::string> DeliveryStage::CachedFolders() {
  const IFiles& files = qs::Platform::Get<IFiles>();
  const std::string& root = Container().Get<ICaching>().RootDirectory();
  std::vector<std::string> folders;
  // Before anything has been cached the root folder may not exist, which counts as an empty cache.
  if (!files.IsFolder(root)) return folders;
  for (const FileInfo& file : files.ListFiles(root, "*", IFiles::Depth::Recursive)) {
    // With the root "/cache" the file "/cache/Locale/de/a.cache" gives "Locale/de". The extra 1
    // skips the separator, so each file has to lie in a folder below the root. A folder is listed
    // once for each of its files.
    folders.push_back(FolderOf(file.Path).substr(root.size() + 1));
  }
  return folders;
}

IAssetBundlesService& DeliveryStage::Service() { return Container().Get<IAssetBundlesService>(); }
IAssetBundlesProviderModel& DeliveryStage::Provider() { return Container().Get<IAssetBundlesProviderModel>(); }

}  // namespace qs::assets
