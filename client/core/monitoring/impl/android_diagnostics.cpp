/*
 * Implements the Android diagnostics by forwarding calls to one Java helper object that lives as
 * long as the C++ object. Simple queries return the Java result directly, while structured ones
 * fetch a Java object and copy its getters into a plain struct. Power-save changes and GPU data
 * arrive through Java listeners instead, and both are passed on to the main thread before any C++
 * subscriber sees them.
 */
#include "client/core/monitoring/android_diagnostics.h"

#include "base/main_thread.h"
#include "client/core/device/java_calls.h"

namespace qs::monitoring {
namespace {

using device::AndroidComponentsProvider;

class AndroidDiagnostics final : public Object, public IAndroidDiagnostics {
 public:
  AndroidDiagnostics();
  ~AndroidDiagnostics() override;

  std::int64_t TotalRam() override { return Ask<std::int64_t>("getTotalRam"); }
  GooglePlayServicesInfo GooglePlayServicesVersion() override;
  std::shared_ptr<IPromise<GpuInfoResult>> GetVendorAndRenderer() override;
  WebViewInfo WebViewPackageDetails() override;
  int MediaPerformanceClass() override { return Ask<int>("getMediaPerformanceClass"); }
  monitoring::ChipInfo ChipInfo() override;
  std::vector<ApplicationExitInfo> GetHistoricalProcessExitReasons(const std::string& packageName, int pid,
                                                                   int maxNum) override;
  bool IsPowerSaveMode() override { return Ask<bool>("isPowerSaveMode"); }
  // The level travels as its numeric value, so the order of LogLevel has to match what the Java
  // side expects.
  void SetLogLevel(LogLevel level) override { _diagnostics.Call("setLogLevel", static_cast<int>(level)); }
  void TurnOnStrictMode(const std::vector<StrictMode>& modes) override;

 private:
  // Puts the current activity in front of the other arguments. Java methods that take no activity,
  // such as getChipInfo or cleanup, are called on _diagnostics directly.
  template <class Result = void, class... Args>
  Result Ask(const char* method, const Args&... arguments) {
    return _diagnostics.Call<Result>(method, AndroidComponentsProvider::CurrentActivity(), arguments...);
  }

  const JavaObject _diagnostics = Platform::Get<IJavaBridge>().New("com.orvane.android.diagnostics.Diagnostics");
};

// Java reports changes on its own thread.
AndroidDiagnostics::AndroidDiagnostics() {
  // The posted task holds its own copy of this callback, and the flag is read from the arguments
  // before posting, so nothing in the task refers to the Java call once that has returned.
  const Callback<bool> raise{this, [this](bool isSaving) { PowerSaveModeChanged(isSaving); }};
  const auto onChanged = [raise](const JavaArguments& arguments) {
    MainThread::Run([raise, isSaving = arguments.at(0).As<bool>()] { raise(isSaving); });
  };
  const JavaObject listener =
      Platform::Get<IJavaBridge>().Implement({.Name = "com.orvane.android.diagnostics.OnPowerSaveModeChangedListener",
                                              .Methods = {{"onPowerSaveModeChanged", onChanged}}});
  // Java can report changes from here on, so the listener has to be complete before this call.
  Ask("registerOnPowerSaveModeChangedReceiver", listener);
}

AndroidDiagnostics::~AndroidDiagnostics() {
  // An exception that leaves a destructor ends the process, so it is caught here. If unregistering
  // throws, cleanup is not called.
  try {
    Ask("unregisterOnPowerSaveModeChangedReceiver");
    _diagnostics.Call("cleanup");
  } catch (const Exception&) {
    // The platform may have been destroyed first.
  }
}

GooglePlayServicesInfo AndroidDiagnostics::GooglePlayServicesVersion() {
  const auto info = Ask<JavaObject>("getGooglePlayServicesInfo");
  return {.IsAvailable = info.Call<bool>("isAvailable"),
          .VersionCode = info.Call<std::int64_t>("getVersionCode"),
          .VersionName = info.Call<std::string>("getVersionName")};
}

WebViewInfo AndroidDiagnostics::WebViewPackageDetails() {
  const auto info = Ask<JavaObject>("getWebViewPackageDetails");
  return {.IsAvailable = info.Call<bool>("isAvailable"),
          .PackageName = info.Call<std::string>("getPackageName"),
          .VersionCode = info.Call<std::int64_t>("getVersionCode")};
}

monitoring::ChipInfo AndroidDiagnostics::ChipInfo() {
  // The ARM variants are a nested Java object, so they need a second fetch before their two
  // strings can be read.
  const auto chip = _diagnostics.Call<JavaObject>("getChipInfo");
  const auto variants = chip.Call<JavaObject>("getArmVariants");
  return {.Manufacturer = chip.Call<std::string>("getManufacturer"),
          .Model = chip.Call<std::string>("getModel"),
          .ArmVariants = {variants.Call<std::string>("getArm"), variants.Call<std::string>("getArm64")}};
}

std::shared_ptr<IPromise<GpuInfoResult>> AndroidDiagnostics::GetVendorAndRenderer() {
  // The promise is returned before the result exists. The Java callback and the posted task share
  // ownership, so it survives even if the caller drops it.
  const auto promise = Make<Promise<GpuInfoResult>>();
  const auto onResult = [promise](const JavaArguments& arguments) {
    try {
      const auto gpu = arguments.at(0).As<JavaObject>();
      // The strings are copied out of the Java object here, so only plain C++ data crosses to the
      // main thread.
      const GpuInfoResult result{gpu.Call<std::string>("getVendor"), gpu.Call<std::string>("getRenderer"),
                                 gpu.Call<std::string>("getVersion")};
      MainThread::Run([promise, result] { promise->Dispatch(result); });
    } catch (const JavaException&) {
      // The exception is captured while the handler is still active. Inside the posted task there
      // would be no current exception to read.
      MainThread::Run([promise, failure = std::current_exception()] { promise->ReportFail(failure); });
    }
  };
  const JavaObject callback = Platform::Get<IJavaBridge>().Implement(
      {.Name = "com.orvane.android.diagnostics.GpuInfoCallback", .Methods = {{"onGpuInfoResult", onResult}}});
  Ask("getGpuVendorAndRenderer", callback);
  return promise;
}

std::vector<ApplicationExitInfo> AndroidDiagnostics::GetHistoricalProcessExitReasons(const std::string& packageName,
                                                                                     int pid, int maxNum) {
  // An empty name is replaced by a default JavaValue, so Java does not receive an empty string as
  // a package name.
  const JavaValue package = packageName.empty() ? JavaValue() : JavaValue(packageName);
  const auto list = Ask<JavaObject>("getHistoricalProcessExitReasons", package, pid, maxNum);
  // The vector gets its full size first, so the loop assigns to existing elements. With a size of
  // 3 it reads the Java items 0, 1 and 2; with 0 it returns an empty vector.
  std::vector<ApplicationExitInfo> reasons(list.Call<int>("size"));
  for (int i = 0; i < static_cast<int>(reasons.size()); ++i) {
    const auto item = list.Call<JavaObject>("get", i);
    reasons[i] = {.Reason = item.Call<int>("getReason"),
                  .Description = item.Call<std::string>("getDescription"),
                  .Timestamp = item.Call<std::int64_t>("getTimestamp")};
  }
  return reasons;
}

void AndroidDiagnostics::TurnOnStrictMode(const std::vector<StrictMode>& modes) {
  std::vector<std::int32_t> numbers;
  // Modes are sent as their position in the enum: {DiskReads, Network} becomes {0, 2}. Reordering
  // StrictMode or inserting a value in the middle would change what Java switches on.
  for (const StrictMode each : modes) numbers.push_back(static_cast<std::int32_t>(each));
  _diagnostics.Call("setBuildStrictMode", numbers);
}

}  // namespace

std::shared_ptr<IAndroidDiagnostics> AndroidDiagnosticsFactory::Create() { return Make<AndroidDiagnostics>(); }

}  // namespace qs::monitoring
