#include "client/core/device/impl/device_data_provider.h"

#include <charconv>
#include <regex>

#include "base/log/log.h"
#include "base/main_thread.h"
#include "base/time.h"
#include "client/core/device/impl/android_version.h"
#include "client/core/device/java_calls.h"
#include "client/core/device/language_util.h"
#include "client/core/monitoring/android_diagnostics.h"
#include "client/core/monitoring/ios_diagnostics.h"
#include "engine/device/base64.h"
#include "engine/device/device.h"
#include "engine/device/preferences.h"
#include "engine/log/engine_log.h"

namespace qs::device {
namespace {

constexpr const char* kBuildInfoProviderClass = "com.orvane.android.BuildInfoProvider";
constexpr const char* kDeviceIdProviderClass = "com.orvane.android.DeviceIdentificationProvider";
constexpr const char* kAppSetIdProviderClass = "com.orvane.android.AppSetIdProvider";
constexpr const char* kSharedPrefUtilClass = "com.orvane.android.SharedPrefUtil";
constexpr const char* kLastReasonTimestamp = "lastReasonTimestamp";  // written by NewRelicService

const DeviceFacts& EngineFacts() { return qs::Platform::Get<IDevice>().Facts; }

std::optional<std::string> FindVersion(const std::string& text) {
  static const std::regex version(R"(\d+\.\d+(\.\d+)?)");
  std::smatch match;
  if (!std::regex_search(text, match, version)) return std::nullopt;
  return match.str();
}

std::string Describe(bool isAvailable, std::int64_t code, const std::string& name) {
  return isAvailable ? std::to_string(code) + "(" + name + ")" : "N/A";
}

std::int64_t LastReportedReason() {
  const std::string text = qs::Platform::Get<IPreferences>().GetText(kLastReasonTimestamp);
  std::int64_t timestamp = 0;
  std::from_chars(text.data(), text.data() + text.size(), timestamp);
  return timestamp;
}

// Java calls back on its own thread.
JavaInterface AnswerTo(const std::shared_ptr<Promise<AndroidAppSetId>>& promise) {
  const auto retrieved = [promise](const JavaArguments& arguments) {
    const AndroidAppSetId id{arguments.at(0).As<std::string>(), arguments.at(1).As<int>()};
    MainThread::Run([promise, id] { promise->Dispatch(id); });
  };
  const auto notSupported = [promise](const JavaArguments&) {
    MainThread::Run([promise] {
      promise->ReportFail(std::make_exception_ptr(Exception("the Google Play Services version not supported")));
    });
  };
  return {.Name = "com.orvane.android.AppSetIdCallback",
          .Methods = {{"onAppSetIdRetrieved", retrieved}, {"onAppSetIdNotSupported", notSupported}}};
}

}  // namespace

DeviceDataProvider::DeviceDataProvider() {
  GatherCommonFacts();
  if (EngineFacts().Platform == RuntimePlatform::Android) {
    GatherAndroidFacts();
  } else {
    _deviceId = MakeDeviceId();
    if (EngineFacts().Platform == RuntimePlatform::IPhone) GatherIOSFacts();
  }
}

void DeviceDataProvider::GatherCommonFacts() {
  const DeviceFacts& facts = EngineFacts();
  _deviceOs = facts.OperatingSystem;
  _deviceHighLevel = facts.Model;
  _systemLanguage = LanguageUtil::GetIETFSystemLanguage();
  Details.DeviceOsVersion = FindVersion(_deviceOs);
  Details.ScreenSize = std::to_string(facts.ScreenWidth) + "x" + std::to_string(facts.ScreenHeight);
  Details.ScreenWidth = facts.ScreenWidth;
  Details.ScreenHeight = facts.ScreenHeight;
  Details.AspectRatio = static_cast<float>(facts.ScreenWidth) / static_cast<float>(facts.ScreenHeight);
}

// The id differs on every start.
std::string DeviceDataProvider::MakeDeviceId() const {
  return std::to_string(DateTime::UtcNow().Ticks()) + "-" + EngineFacts().UniqueId;
}

void DeviceDataProvider::GatherAndroidFacts() {
  AskAndroidDiagnostics();
  AskBuildInfo();
  AskIdentity();
  Details.ApiLevel = std::to_string(AndroidVersion().SdkInt);

  GetAppSetId()
      ->Then({this, [this](const AndroidAppSetId& id) { Details.AppSetIdInfo = id; }})
      ->Fail({this, [this](const std::exception_ptr& failure) {
                Log::Debug(this, "DeviceDataProvider issue with : {0}", MessageOf(failure));
              }});
}

void DeviceDataProvider::AskAndroidDiagnostics() {
  _androidDiagnostics = monitoring::AndroidDiagnosticsFactory::Create();
  monitoring::IAndroidDiagnostics& diagnostics = *_androidDiagnostics;
  diagnostics.PowerSaveModeChanged += {this, [this](bool isSaving) { AndroidPowerSaveModeChanged(isSaving); }};

  AskGpu();
  Details.TotalRam = std::to_string(diagnostics.TotalRam());
  const auto chip = diagnostics.ChipInfo();
  Details.ManufacturerChipInfo = chip.Manufacturer;
  Details.ModelChipInfo = chip.Model;
  const auto services = diagnostics.GooglePlayServicesVersion();
  Details.GooglePlayServicesVersion = Describe(services.IsAvailable, services.VersionCode, services.VersionName);
  Details.ArmVariants = chip.ArmVariants.Arm + " / " + chip.ArmVariants.Arm64;
  const auto webView = diagnostics.WebViewPackageDetails();
  Details.WebViewPackageDetails = Describe(webView.IsAvailable, webView.VersionCode, webView.PackageName);
  Details.MediaPerformanceClass = std::to_string(diagnostics.MediaPerformanceClass());
  AskExitReasons();
}

void DeviceDataProvider::AskGpu() {
  _androidDiagnostics->GetVendorAndRenderer()
      ->Then({this,
              [this](const monitoring::GpuInfoResult& gpu) {
                Details.GPUVendor = gpu.Vendor;
                Details.GPURenderer = gpu.Renderer;
                Details.GPUVersion = gpu.Version;
              }})
      ->Fail([](const std::exception_ptr& failure) {
        qs::Platform::Get<IEngineLog>().Info("DeviceDataProvider: Exception while GetGpu info" + MessageOf(failure));
      });
}

void DeviceDataProvider::AskExitReasons() {
  auto reasons = _androidDiagnostics->GetHistoricalProcessExitReasons({}, 0, 0);
  std::erase_if(reasons, [last = LastReportedReason()](const auto& each) { return each.Timestamp <= last; });
  Details.ApplicationExitInfo = std::move(reasons);
}

void DeviceDataProvider::AskBuildInfo() {
  const JavaObject provider = qs::Platform::Get<IJavaBridge>().New(kBuildInfoProviderClass);
  const auto info = provider.Call<JavaObject>("getBuildInfo");
  const auto ask = [&](const char* method) { return info.Call<DeviceDetails::Fact>(method); };
  Details.Board = ask("getBoard");
  Details.Brand = ask("getBrand");
  Details.CpuAbi = ask("getAbi");
  Details.Device = ask("getDevice");
  Details.Manufacturer = ask("getManufacturer");
  Details.Product = ask("getProduct");
}

void DeviceDataProvider::AskIdentity() {
  const JavaObject provider = qs::Platform::Get<IJavaBridge>().New(kDeviceIdProviderClass);
  const JavaObject activity = AndroidComponentsProvider::CurrentActivity();
  _deviceId = provider.Call<std::string>("getUniqueDeviceID");
  _thirdDeviceId = provider.Call<std::optional<std::string>>("getThirdUniqueDeviceId", activity);
  Details.AndroidId = provider.Call<DeviceDetails::Fact>("getAndroidId", activity);
}

std::shared_ptr<IPromise<AndroidAppSetId>> DeviceDataProvider::GetAppSetId() {
  const JavaObject callback = qs::Platform::Get<IJavaBridge>().Implement(AnswerTo(_appSetId));
  OsUtils::JavaCall(kAppSetIdProviderClass, "getAppSetId", callback, AndroidComponentsProvider::CurrentActivity());
  return _appSetId;
}

std::string DeviceDataProvider::GetLegacyToken(const std::string& environment) {
  if (!_legacyToken) {
    _legacyToken = FromBase64(OsUtils::JavaCall<std::string>(kSharedPrefUtilClass, "getSharedPreferences",
                                                             AndroidComponentsProvider::CurrentActivity(),
                                                             EngineFacts().ApplicationId, environment + "_api_token"));
  }
  return *_legacyToken;
}

bool DeviceDataProvider::IsSavePowerModeAndroid() const {
  return _androidDiagnostics && _androidDiagnostics->IsPowerSaveMode();
}

void DeviceDataProvider::GatherIOSFacts() {
  Details.DeviceIdfv = EngineFacts().UniqueId;
  _iosDiagnostics = monitoring::IOSDiagnosticsFactory::Create();
  monitoring::IIOSDiagnostics& diagnostics = *_iosDiagnostics;
  diagnostics.PowerSaveModeChanged += {this, [this](bool isSaving) { IOSPowerSaveModeChanged(isSaving); }};
  Details.TotalRam = std::to_string(diagnostics.TotalRam());
  Details.DeviceFamily = diagnostics.DeviceFamily();
  Details.DeviceModel = diagnostics.DeviceModel();
  Details.IOSName = diagnostics.OSName();
  Details.IOSVersion = diagnostics.OSVersion();
  Details.GPUInfo = diagnostics.GPUInfo();
  Details.IsIOSJailbroken = diagnostics.IsJailbroken();
}

bool DeviceDataProvider::IsSavePowerModeIOS() const { return _iosDiagnostics && _iosDiagnostics->IsPowerSaveMode(); }

}  // namespace qs::device
