/*
 * Checks what is told about a device to the backend, to analytics and to monitoring. The service
 * tests send through fakes that record the requests, and move time by stepping the engine, so
 * waiting and repeated attempts take no real time. The model tests call Initialize first and then
 * cause updates by announcing an event or refreshed experiments. Both fixtures put their fakes
 * into a container and let it create the object under test.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/device/client.h"
#include "api/runtime/writer.h"
#include "base/container.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/testing/fake_ab_test_model.h"
#include "client/core/assets/asset_bundle_variant_provider.h"
#include "client/core/assets/cache/default_caching.h"
#include "client/core/device/device_data_provider.h"
#include "client/core/device/impl/device_info_model.h"
#include "client/core/device/impl/device_info_service.h"
#include "client/core/device/testing/fake_device_data_provider.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "engine/engine.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::device {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

constexpr const char* kAttribution = "fbAppAttribution";

// Keeps each request as the JSON text that would be sent, so tests can compare names, order and
// nulls. The task it returns is already complete and holds null, so a send doesn't wait for the
// backend.
class RecordingApi final : public Object, public api::device::IDeviceApi {
 public:
  Task<std::shared_ptr<api::device::IDeviceData>> SaveDeviceInfo(api::device::SaveDeviceInfoRequest request,
                                                                 CancellationToken) override {
    Bodies.push_back(api::Write(request));
    return Task<std::shared_ptr<api::device::IDeviceData>>::FromResult(nullptr);
  }
  std::vector<std::string> Bodies;
};

class DeviceInfoServiceTest : public testing::Test {
 protected:
  DeviceInfoServiceTest() {
    // The fakes have to be in the container before Create looks up what the service depends on.
    container->Instance(device).As<IDeviceDataProvider>();
    container->Instance(api).As<api::device::IDeviceApi>();
    container->Instance(analytics).As<analytics::IAnalyticsEventService>();
    service = container->Create<DeviceInfoService>();
  }
  // Advances the engine in steps of a quarter of a second, so Wait(1) makes four steps. Small
  // steps let repeated checks and delays run one after another, as they would from frame to frame.
  void Wait(float seconds) {
    for (int i = 0; i < seconds / 0.25f; ++i) engine->Step(0.25f);
  }

  FakePlatform platform;
  const std::shared_ptr<Engine> engine = Make<Engine>();
  const std::shared_ptr<FakeDeviceDataProvider> device = std::make_shared<FakeDeviceDataProvider>();
  const std::shared_ptr<RecordingApi> api = Make<RecordingApi>();
  const std::shared_ptr<analytics::RecordingAnalytics> analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<Container> container = Make<Container>();
  std::shared_ptr<DeviceInfoService> service;
};

TEST_F(DeviceInfoServiceTest, DescribesAnAndroidDevice) {
  // With the id already present there is nothing to wait for, so the request is recorded by the
  // time Spawn returns.
  platform.Preferences->SetText(kAttribution, "fb");
  device->Details.ScreenSize = "1080x1920";
  device->Details.Board = "board";
  Spawn(service->SendDeviceInfo({}));
  // Compares the whole body. Facts that aren't known are sent as null and not left out, but a
  // missing app set id is sent as two empty strings.
  EXPECT_THAT(
      api->Bodies,
      ElementsAre(R"({"device_id_three":null,"device_high_level":"Test Phone","device_low_level":null,)"
                  R"("device_os":"Android OS 13","fb_attribution_id":"fb","plug_in":null,"screen_size":"1080x1920",)"
                  R"("tracking_enabled":null,"user_agent":null,"device_info":{"device_id":"id","board":"board",)"
                  R"("brand":null,"cpu_abi":null,"device":null,"manufacturer":null,"model":"Test Phone",)"
                  R"("product":null,"android_id":null,"language":"en-us","device_id_three":null,"gpu_renderer":null,)"
                  R"("gpu_version":null,"gpu_vendor":null,"manufacturer_chip_info":null,"model_chip_info":null,)"
                  R"("total_ram":null,"google_play_services_apk_version":null,"arm_variant_key":null,)"
                  R"("webview_package_details":null,"media_performance_class":null,"app_set_id":"","scope":""}})"));
  EXPECT_EQ(platform.Log->Texts(LogKind::Log).size(), 1u);

  // The details are read anew for each request, so an id that arrived in the meantime is included.
  // The scope is sent as text, 2 as "2".
  device->Details.AppSetIdInfo = {"set", 2};
  Spawn(service->SendDeviceInfo({}));
  EXPECT_THAT(api->Bodies.back(), HasSubstr(R"("app_set_id":"set","scope":"2"}})"));
}

TEST_F(DeviceInfoServiceTest, DescribesOtherDevices) {
  platform.Preferences->SetText(kAttribution, "fb");
  // The platform decides which fields device_info has. It is looked up for each request, so one
  // service can serve all three kinds here; on Linux the object stays empty.
  platform.Device->Facts.Platform = RuntimePlatform::IPhone;
  device->Details.DeviceFamily = "phones";
  Spawn(service->SendDeviceInfo({}));
  EXPECT_THAT(api->Bodies.back(), HasSubstr(R"("device_info":{"device_family":"phones","device_model":null,)"
                                            R"("ios_name":null,"ios_version":null,"gpu_info":null}})"));
  platform.Device->Facts.Platform = RuntimePlatform::Linux;
  Spawn(service->SendDeviceInfo({}));
  EXPECT_THAT(api->Bodies.back(), HasSubstr(R"("device_info":{}})"));
}

TEST_F(DeviceInfoServiceTest, WaitsOnceForTheAttributionId) {
  Spawn(service->SendDeviceInfo({}));
  // Two seconds without an id are not enough to make the service give up, and nothing is sent
  // before it has one or stops waiting.
  Wait(2);
  EXPECT_THAT(api->Bodies, IsEmpty());
  platform.Preferences->SetText(kAttribution, "late");
  Wait(1);
  EXPECT_THAT(api->Bodies, ElementsAre(HasSubstr(R"("fb_attribution_id":"late")")));

  platform.Preferences->Delete(kAttribution);
  // Drops the entries of the first request, so the counts below concern the second alone.
  platform.Log->Clear();
  Spawn(service->SendDeviceInfo({}));
  // After at most three seconds the request goes out without an id, and a warning is logged.
  Wait(3);
  EXPECT_THAT(api->Bodies.back(), HasSubstr(R"("fb_attribution_id":"")"));
  EXPECT_EQ(platform.Log->Texts(LogKind::Log).size(), 1u);
  EXPECT_EQ(platform.Log->Texts(LogKind::Warning).size(), 1u);

  CancellationSource source;
  const Task<> cancelled = service->SendDeviceInfo(source.Token());
  // Cancels while the service is still waiting for the id. The count stays at two even after the
  // wait would have ended, so nothing is sent for this request.
  source.Cancel();
  Wait(3);
  EXPECT_TRUE(cancelled.IsCancelled());
  EXPECT_EQ(api->Bodies.size(), 2u);
}

TEST_F(DeviceInfoServiceTest, SendsTheAppSetIdUntilItArrivesOrNobodyWantsIt) {
  device->Details.AppSetIdInfo = {"set", 1};
  // The first two attempts fail and the third succeeds. Failed attempts are recorded as well,
  // hence three payloads.
  analytics->FailingPayloads = 2;
  // Failed attempts are expected here, so none may surface as a task failure that nobody handled.
  UnobservedTaskFailures() += {analytics.get(), [](std::exception_ptr) { ADD_FAILURE() << "an attempt was reported"; }};
  const Task<> sent = service->SendAppStoreId({});
  EXPECT_EQ(analytics->Payloads.size(), 1u);
  // One second is long enough for both repeated attempts.
  Wait(1);
  EXPECT_TRUE(sent.IsDone());
  EXPECT_EQ(analytics->Payloads.size(), 3u);
  EXPECT_THAT(analytics->Payloads.back(), ElementsAre(Pair("app_set_id", "set"), Pair("app_set_scope", "1")));

  // More failures than the test could use up, so cancelling is what ends the attempts.
  analytics->FailingPayloads = 1000;
  CancellationSource source;
  const Task<> cancelled = service->SendAppStoreId(source.Token());
  source.Cancel();
  Wait(1);
  EXPECT_TRUE(cancelled.IsCancelled());
  // Three payloads from before and the one sent during the call itself, before Cancel; none
  // follow.
  EXPECT_EQ(analytics->Payloads.size(), 4u);
}

// Stores each value as JSON text, which shows its type: a string keeps its quotes, as in
// "\"Etc2\"", and a number has none.
class RecordingMonitoring final : public monitoring::RecordingFunnelService {
 public:
  void SetAttribute(const std::string& name, Json value) override { Attributes[name] = value.ToString(); }
  std::map<std::string, std::string> Attributes;
};

// Reports a fixed variant and ignores overrides, so the attribute has a known value.
struct Etc2Device final : assets::IAssetBundleVariantProvider {
  assets::AssetBundleVariant AssetBundleVariant() const override { return assets::AssetBundleVariant::Etc2; }
  void SetAssetBundleVariantOverride(assets::AssetBundleVariant) override {}
  void ClearAssetBundleVariantOverride() override {}
};

class DeviceInfoModelTest : public testing::Test {
 protected:
  DeviceInfoModelTest() {
    // The Java facts come first, so they are there for the model from the moment it is created.
    AddDeviceFacts(*platform.Java);
    container->Instance(monitoring).As<monitoring::INewRelicFunnelService>();
    container->Instance(experiments).As<app::IABTestModel>();
    container->Instance(std::make_shared<Etc2Device>()).As<assets::IAssetBundleVariantProvider>();
    container->Instance(Make<assets::DefaultCaching>(cache)).As<assets::ICaching>();
    model = container->Create<DeviceInfoModel>();
  }
  // The file is sparse, so it uses no disk space.
  void FillCache(int megabytes) {
    // The file has to exist before it can be resized. The cast comes before the shift, which
    // multiplies by 1,048,576, so that 2048 megabytes or more wouldn't overflow an int.
    platform.Files->Write(cache + "/group/file", "");
    std::filesystem::resize_file(cache + "/group/file", std::uintmax_t(megabytes) << 20);
  }
  std::string Attribute(const char* name) const {
    const auto found = monitoring->Attributes.find(name);
    // A string attribute would carry quotes, so this bare word can't be confused with a recorded
    // one.
    return found == monitoring->Attributes.end() ? "none" : found->second;
  }

  FakePlatform platform;
  const std::shared_ptr<Engine> engine = Make<Engine>();
  const std::string cache = platform.Root / "cache";
  const std::shared_ptr<RecordingMonitoring> monitoring = Make<RecordingMonitoring>();
  const std::shared_ptr<app::FakeABTestModel> experiments = Make<app::FakeABTestModel>();
  const std::shared_ptr<Container> container = Make<Container>();
  std::shared_ptr<DeviceInfoModel> model;
};

TEST_F(DeviceInfoModelTest, SetsWhatStaysTheSame) {
  model->Initialize();
  // The attributes come from a map, so they are listed in order of their names.
  EXPECT_THAT(monitoring->Attributes,
              ElementsAre(Pair("asset_bundle_variant", "\"Etc2\""), Pair("board", "\"board\""),
                          Pair("device_model", "\"Test Phone\""), Pair("device_total_ram", "\"4096\""),
                          Pair("hardware", "\"hardware\""), Pair("manufacturer", "\"chip maker\""),
                          Pair("model", "\"chip\""), Pair("os_version", "\"Android OS 13.0 / API-33\"")));

  // At level 33 the chip's maker and model are reported. Android names the chip since level 31, so
  // at 30 the maker and model of the device take their place. Calling Initialize again reads the
  // facts again.
  platform.Java->SetField("android.os.Build$VERSION", "SDK_INT", 30);
  model->Initialize();
  EXPECT_EQ(model->DeviceInfo().at("manufacturer"), "maker");
  EXPECT_EQ(model->DeviceInfo().at("model"), "phone");
}

TEST_F(DeviceInfoModelTest, BringsTheBatteryUpToDateBeforeEveryRecord) {
  model->Initialize();
  monitoring->OnRecordEvent();
  EXPECT_EQ(Attribute("battery_level"), "\"0.8\"");
  platform.Device->Battery = 0.5f;
  // The level isn't followed continuously; the announcement of an event is what makes the model
  // read it.
  monitoring->OnRecordEvent();
  EXPECT_EQ(Attribute("battery_level"), "\"0.5\"");
  // The test hasn't joined the experiment that the cache size depends on.
  EXPECT_EQ(Attribute("asset_cache_size"), "none");
}

TEST_F(DeviceInfoModelTest, ReportsTheAssetCacheNowAndThen) {
  model->Initialize();
  experiments->Join("nr_asset_cache_size");
  // Sizes are rounded to hundreds, with halves going to the even hundred: 250 is 2.5 hundreds and
  // becomes 200, 350 is 3.5 and becomes 400. The exact size is sent beside it as a string.
  const struct {
    int Megabytes;
    const char* Rounded;
  } cases[] = {{0, "0"}, {249, "200"}, {250, "200"}, {251, "300"}, {350, "400"}};
  for (const auto& each : cases) {
    FillCache(each.Megabytes);
    experiments->ABTestsRefreshed();
    EXPECT_EQ(Attribute("actual_asset_cache_size"), "\"" + std::to_string(each.Megabytes) + "\"");
    EXPECT_EQ(Attribute("asset_cache_size"), each.Rounded);

    FillCache(1000);
    // Checks are 600 seconds apart. After 599 the event doesn't notice the 1000 megabytes; the
    // last second at the end of the round makes the next check due.
    engine->Step(599);
    monitoring->OnRecordEvent();
    EXPECT_EQ(Attribute("asset_cache_size"), each.Rounded);
    engine->Step(1);
  }

  // A check that finds no folder also starts the interval until the next check.
  platform.Files->Delete(cache);
  monitoring->OnRecordEvent();
  FillCache(700);
  monitoring->OnRecordEvent();
  // The value of the last round, for 350 megabytes. A missing folder doesn't clear it, and the 700
  // megabytes came too soon after that check.
  EXPECT_EQ(Attribute("asset_cache_size"), "400");
}

}  // namespace
}  // namespace qs::device
