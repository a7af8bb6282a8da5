/*
 * Checks the facts that the device data provider and its helpers gather from Java classes and from
 * the engine. The fixture fills a fake Java bridge with answers, a test adds its own, and Gather
 * then builds a provider whose details, Java calls and open handles can be examined. Results that
 * come from a Java thread wait in the main thread's queue until MainThread::Drain, while
 * java.CallBack delivers them at once. Facts and Java answers can also be changed later, to show
 * what is read again and what is remembered.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/main_thread.h"
#include "client/core/device/application_info_utils.h"
#include "client/core/device/impl/android_version.h"
#include "client/core/device/impl/device_data_provider.h"
#include "client/core/device/language_util.h"
#include "client/core/device/testing/java_classes.h"
#include "engine/device/base64.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"

namespace qs::device {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

constexpr const char* kAppSetIdCallback = "com.orvane.android.AppSetIdCallback";

class DeviceFactsTest : public testing::Test {
 protected:
  DeviceFactsTest() { AddDeviceFacts(java); }

  // Builds a new provider on every call, so nothing that one has remembered reaches the next.
  static std::shared_ptr<DeviceDataProvider> Gather() { return Make<DeviceDataProvider>(); }

  // Sets the exit reasons and timestamps of earlier runs.
  void SetExitReasons(const std::vector<std::pair<const char*, std::int64_t>>& reasons) {
    // Plays a Java list. Answers are registered by class name, so each entry gets a class of its
    // own, "exit 0", "exit 1" and so on. The reason code equals the index, which tells in the
    // results which entries were kept.
    java.Answer("java.util.List", "size", static_cast<int>(reasons.size()));
    java.On("java.util.List", "get", [this](const JavaArguments& arguments) -> JavaValue {
      return java.Object("exit " + std::to_string(arguments.at(0).As<int>()));
    });
    for (std::size_t i = 0; i < reasons.size(); ++i) {
      const std::string item = "exit " + std::to_string(i);
      java.Answer(item, "getReason", static_cast<int>(i));
      java.Answer(item, "getDescription", reasons[i].first);
      java.Answer(item, "getTimestamp", reasons[i].second);
    }
  }

  FakePlatform platform;
  // These two refer into platform, which therefore has to be declared before them.
  FakeJavaBridge& java = *platform.Java;
  DeviceFacts& facts = platform.Device->Facts;
};

TEST_F(DeviceFactsTest, TellsWhatAndroidKnows) {
  // The time of the last exit already reported, stored as text. Entries must be strictly later:
  // 501 and 502 stay in the order of the list, while 500 itself and 7 are dropped.
  platform.Preferences->SetText("lastReasonTimestamp", "500");
  SetExitReasons({{"new", 501}, {"known", 500}, {"newest", 502}, {"old", 7}});
  // Without a WebView the detail reads "N/A" instead of staying unset.
  java.Answer("com.orvane.android.diagnostics.WebViewInfo", "isAvailable", false);
  const auto device = Gather();
  const DeviceDetails& details = device->Details;

  EXPECT_EQ(device->DeviceId(), "unique");
  EXPECT_EQ(device->ThirdDeviceId(), "third");
  EXPECT_EQ(device->SystemLanguage(), "en-us");
  // These two come from the engine's facts, not from Java.
  EXPECT_EQ(device->DeviceHighLevel(), facts.Model);
  EXPECT_EQ(device->DeviceOs(), facts.OperatingSystem);
  const std::pair<DeviceDetails::Fact, const char*> expected[] = {
      {details.DeviceOsVersion, "13.0"},
      {details.ScreenSize, "1080x1920"},
      {details.TotalRam, "8000000000"},
      {details.Board, "board"},
      {details.Brand, "brand"},
      {details.CpuAbi, "arm64-v8a"},
      {details.Device, "device"},
      {details.Manufacturer, "maker"},
      {details.Product, "product"},
      {details.AndroidId, "android"},
      {details.ApiLevel, "33"},
      {details.ManufacturerChipInfo, "chip maker"},
      {details.ModelChipInfo, "chip"},
      {details.ArmVariants, "v7 / v8"},
      {details.GooglePlayServicesVersion, "230(23.0)"},
      {details.WebViewPackageDetails, "N/A"},
      {details.MediaPerformanceClass, "31"},
  };
  for (const auto& [fact, text] : expected) EXPECT_EQ(fact, text);
  // Width divided by height: 1080 / 1920 = 0.5625.
  EXPECT_FLOAT_EQ(details.AspectRatio, 0.5625f);

  std::vector<std::string> reasons;
  for (const auto& each : details.ApplicationExitInfo) reasons.push_back(each.ToString());
  EXPECT_THAT(reasons,
              ElementsAre("Reason:0, Description:new, Timestamp:501", "Reason:2, Description:newest, Timestamp:502"));
  // The list, its entries and the other Java objects used along the way must have been released by
  // now.
  EXPECT_EQ(java.LiveHandles(), 1);  // the diagnostics
}

TEST_F(DeviceFactsTest, LearnsOfTheGpuLater) {
  constexpr const char* kGpu = "com.orvane.android.diagnostics.GpuInfoResult";
  for (const auto& [method, text] : {std::pair("getVendor", "v"), {"getRenderer", "r"}, {"getVersion", "1"}}) {
    java.Answer(kGpu, method, text);
  }
  const auto device = Gather();
  java.CallBackFromJavaThread("com.orvane.android.diagnostics.GpuInfoCallback", "onGpuInfoResult", java.Object(kGpu));
  // The result has arrived but still sits in the queue, so the details are untouched until the
  // main thread gets to it.
  EXPECT_EQ(device->Details.GPUVendor, std::nullopt);
  MainThread::Drain();
  EXPECT_EQ(device->Details.GPUVendor, "v");
  EXPECT_EQ(device->Details.GPURenderer, "r");
  EXPECT_EQ(device->Details.GPUVersion, "1");
}

TEST_F(DeviceFactsTest, LogsWhyTheGpuStaysUnknown) {
  // The class has no getVendor, so reading the result fails. The failure must end up in the log
  // and not escape from the callback.
  java.AddClass("Gpu");
  const auto device = Gather();
  java.CallBack("com.orvane.android.diagnostics.GpuInfoCallback", "onGpuInfoResult", java.Object("Gpu"));
  EXPECT_THAT(platform.Log->Texts(LogKind::Log),
              ElementsAre("DeviceDataProvider: Exception while GetGpu infojava.lang.NoSuchMethodError: Gpu.getVendor"));
  EXPECT_EQ(device->Details.GPUVendor, std::nullopt);
}

TEST_F(DeviceFactsTest, FollowsThePowerSaveMode) {
  auto device = Gather();
  std::vector<bool> changes;
  device->AndroidPowerSaveModeChanged += [&](bool isSaving) { changes.push_back(isSaving); };
  // Sets the answer of the diagnostics as well as the argument of the callback, so the two agree
  // whichever the provider goes by. It drains the queue, so the effect can be checked right after
  // the call.
  const auto change = [&](bool isSaving) {
    java.Answer(kDiagnostics, "isPowerSaveMode", isSaving);
    java.CallBackFromJavaThread("com.orvane.android.diagnostics.OnPowerSaveModeChangedListener",
                                "onPowerSaveModeChanged", isSaving);
    MainThread::Drain();
  };
  change(true);
  EXPECT_TRUE(device->IsSavePowerModeAndroid());
  EXPECT_FALSE(device->IsSavePowerModeIOS());
  change(false);
  EXPECT_FALSE(device->IsSavePowerModeAndroid());
  EXPECT_THAT(changes, ElementsAre(true, false));

  // Forgets the calls made so far, so the list below holds what the provider's destruction causes:
  // first the receiver is unregistered, then the diagnostics are cleaned up.
  java.TakeCalls();
  device.reset();
  // A late callback must neither reach the handler, which has seen two changes, nor lead to
  // further Java calls.
  change(true);
  EXPECT_THAT(java.Calls(), ElementsAre("com.orvane.android.diagnostics.Diagnostics."
                                        "unregisterOnPowerSaveModeChangedReceiver(android.app.Activity)",
                                        "com.orvane.android.diagnostics.Diagnostics.cleanup()"));
  EXPECT_EQ(changes.size(), 2u);
}

TEST_F(DeviceFactsTest, GetsTheAppSetIdFromAJavaThread) {
  const auto device = Gather();
  const auto promise = device->GetAppSetId();
  // While a request is running, a second caller gets the same promise.
  EXPECT_EQ(promise, device->GetAppSetId());
  java.CallBackFromJavaThread(kAppSetIdCallback, "onAppSetIdRetrieved", "set", 2);
  EXPECT_FALSE(device->Details.AppSetIdInfo);
  MainThread::Drain();
  ASSERT_TRUE(device->Details.AppSetIdInfo);
  EXPECT_EQ(device->Details.AppSetIdInfo->AppSetId, "set");
  EXPECT_EQ(device->Details.AppSetIdInfo->Scope, 2);

  // The id is settled by the first answer; a later one doesn't replace it.
  java.CallBack(kAppSetIdCallback, "onAppSetIdRetrieved", "other", 1);
  EXPECT_EQ(device->Details.AppSetIdInfo->AppSetId, "set");
}

TEST_F(DeviceFactsTest, DoesWithoutAnAppSetId) {
  const auto device = Gather();
  std::string message;
  // The handler is attached before Java answers. java.CallBack delivers directly, so the message
  // is there without draining.
  device->GetAppSetId()->Fail([&](const std::exception_ptr& failure) { message = MessageOf(failure); });
  java.CallBack(kAppSetIdCallback, "onAppSetIdNotSupported");
  EXPECT_EQ(message, "the Google Play Services version not supported");
  EXPECT_FALSE(device->Details.AppSetIdInfo);
}

TEST_F(DeviceFactsTest, AsksForTheLegacyTokenOnce) {
  constexpr const char* kSharedPrefUtil = "com.orvane.android.SharedPrefUtil";
  for (const std::string token : {"t0ken", ""}) {
    // A provider remembers the token, so each round needs a new one.
    const auto device = Gather();
    // A failed request is passed on to the caller and not remembered, so the next call asks Java
    // again.
    java.On(kSharedPrefUtil, "getSharedPreferences",
            [](const JavaArguments&) -> JavaValue { throw JavaException("", "busy"); });
    EXPECT_THROW(device->GetLegacyToken("production"), JavaException);
    // Java hands over the token in Base64, and the provider decodes it.
    java.Answer(kSharedPrefUtil, "getSharedPreferences", ToBase64(token));
    java.TakeCalls();
    EXPECT_EQ(device->GetLegacyToken("production"), token);
    EXPECT_EQ(device->GetLegacyToken("production"), token);
    // The failed call was taken out of the record before, so this one call served both requests.
    // The key is the name of the environment followed by "_api_token".
    EXPECT_THAT(java.Calls(), ElementsAre("com.orvane.android.SharedPrefUtil.getSharedPreferences("
                                          "android.app.Activity, \"com.quellstar.client\", \"production_api_token\")"));
  }
}

TEST_F(DeviceFactsTest, MakesAnIdWherePlatformsHaveNone) {
  java.TakeCalls();
  for (const auto each : {RuntimePlatform::IPhone, RuntimePlatform::Linux}) {
    facts.Platform = each;
    facts.OperatingSystem = "some system";
    const auto device = Gather();
    // The id ends with the engine's unique id, but the part before it differs from provider to
    // provider. Two providers on the same device therefore report different ids.
    EXPECT_THAT(device->DeviceId(), EndsWith("-" + facts.UniqueId));
    EXPECT_NE(device->DeviceId(), Gather()->DeviceId());
    EXPECT_EQ(device->ThirdDeviceId(), std::nullopt);
    EXPECT_EQ(device->Details.DeviceOsVersion, std::nullopt);
    EXPECT_EQ(device->Details.DeviceIdfv.has_value(), each == RuntimePlatform::IPhone);
    EXPECT_FALSE(device->IsSavePowerModeAndroid());
  }
  // The record was emptied at the start, so this proves that neither platform touches Java.
  EXPECT_THAT(java.Calls(), IsEmpty());
}

TEST_F(DeviceFactsTest, ReadsWhatEachAndroidVersionHas) {
  EXPECT_EQ(AndroidVersion().ToString(),
            "BASE_OS=base;CODENAME=REL;INCREMENTAL=1234;PREVIEW_SDK_INT=0;RELEASE=13;SDK=33;SDK_INT=33;"
            "SECURITY_PATCH=2026-12-01");
  // BASE_OS, SECURITY_PATCH and PREVIEW_SDK_INT exist in Android since API level 23. One level
  // below, they must not be read, and the defaults "" and -1 take their place. Every
  // AndroidVersion() reads the level anew.
  java.SetField("android.os.Build$VERSION", "SDK_INT", 23);
  EXPECT_EQ(AndroidVersion().BaseOs, "base");
  java.SetField("android.os.Build$VERSION", "SDK_INT", 22);
  EXPECT_EQ(AndroidVersion().BaseOs, "");
  EXPECT_EQ(AndroidVersion().SecurityPatch, "");
  EXPECT_EQ(AndroidVersion().PreviewSdkInt, -1);
}

TEST_F(DeviceFactsTest, TellsOfTheInstalledApplication) {
  java.Answer("com.orvane.android.ApplicationInfoUtils", "getAppDataPath", "/data/app");
  java.Answer("com.orvane.android.ApplicationInfoUtils", "getNumberOfProcessesWithSameUID", 3);
  EXPECT_EQ(ApplicationInfoUtils::AppDataPath(), "/data/app");
  EXPECT_EQ(ApplicationInfoUtils::ProcessCountWithSameUID(), 3);
  // The Java answers are still there, but outside Android fixed values are returned instead.
  facts.Platform = RuntimePlatform::IPhone;
  EXPECT_EQ(ApplicationInfoUtils::AppDataPath(), "ios");
  EXPECT_EQ(ApplicationInfoUtils::ProcessCountWithSameUID(), 1);
}

TEST_F(DeviceFactsTest, NamesLanguagesAsTheBackendDoes) {
  using enum SystemLanguage;
  // These pairs hold in both directions.
  const std::pair<SystemLanguage, const char*> codes[] = {
      {English, "en-us"}, {ChineseTraditional, "zh-tw"}, {SerboCroatian, "sh"}, {Vietnamese, "vi"}};
  for (const auto& [language, code] : codes) {
    EXPECT_EQ(LanguageUtil::GetIETFLangCode(language), code);
    EXPECT_EQ(LanguageUtil::GetSystemLanguage(code), language);
  }
  // Languages without a code of their own are reported as English.
  EXPECT_EQ(LanguageUtil::GetIETFLangCode(Unknown), "en-us");
  EXPECT_EQ(LanguageUtil::GetIETFLangCode(static_cast<SystemLanguage>(42)), "en-us");
  // Codes are compared with case, so "DE" isn't recognised as German. An unrecognised or missing
  // code gives English, while an empty one gives Unknown.
  EXPECT_EQ(LanguageUtil::GetSystemLanguage("DE"), English);
  EXPECT_EQ(LanguageUtil::GetSystemLanguage(std::nullopt), English);
  EXPECT_EQ(LanguageUtil::GetSystemLanguage(""), Unknown);
  facts.Language = German;
  EXPECT_EQ(LanguageUtil::GetIETFSystemLanguage(), "de");
}

}  // namespace
}  // namespace qs::device
