#include "client/core/device/impl/unzipper_factory.h"

#include <functional>
#include <utility>

#include "base/format.h"
#include "base/log/log.h"
#include "base/main_thread.h"
#include "base/not_implemented_exception.h"
#include "base/promise_bridge.h"
#include "base/task_threading.h"
#include "client/core/device/java_calls.h"
#include "engine/device/device.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/log/engine_log.h"

namespace qs::device {
namespace {

using Outcome = std::shared_ptr<Promise<>>;

// Java calls back on its own thread, and keeps the listener alive until the work is done.
JavaInterface ReportTo(const Outcome& outcome) {
  const auto onMainThread = [outcome](std::function<void(Promise<>&, const JavaArguments&)> report) {
    return [outcome, report = std::move(report)](const JavaArguments& arguments) {
      MainThread::Run([outcome, report, arguments] { report(*outcome, arguments); });
    };
  };
  const auto complete = [](Promise<>& promise, const JavaArguments&) { promise.Dispatch(); };
  const auto progress = [](Promise<>& promise, const JavaArguments& arguments) {
    promise.ReportProgress(static_cast<float>(arguments.at(0).As<double>()));
  };
  const auto fail = [](Promise<>& promise, const JavaArguments& arguments) {
    const auto text = arguments.at(0).As<std::string>();
    promise.ReportFail(
        std::make_exception_ptr(UnzipException("Unable to unzip: " + text, std::make_exception_ptr(Exception(text)))));
  };
  return {.Name = "com.orvane.android.UnzipListener",
          .Methods = {{"onComplete", onMainThread(complete)},
                      {"onProgressUpdated", onMainThread(progress)},
                      {"onFailure", onMainThread(fail)}}};
}

Outcome StartNative(const std::string& archive, const std::string& folder) {
  const auto outcome = Make<Promise<>>();
  try {
    const JavaObject listener = qs::Platform::Get<IJavaBridge>().Implement(ReportTo(outcome));
    OsUtils::JavaCall("com.orvane.android.Decompress", "Unzip", archive, folder, listener);
  } catch (const Exception&) {
    outcome->ReportFail(std::current_exception());
  }
  return outcome;
}

}  // namespace

std::shared_ptr<IPromise<>> UnzipperFactory::Extract(const std::string& archive, const std::string& folder) {
  const RuntimePlatform platform = qs::Platform::Get<IDevice>().Facts.Platform;
  if (platform == RuntimePlatform::Android) return AndroidUnzipTask(archive, folder).Outcome;
  if (platform == RuntimePlatform::IPhone) return IosUnzipTask(archive, folder).Outcome;
  return UnzipTask(archive, folder).Outcome;
}

AndroidUnzipTask::AndroidUnzipTask(const std::string& archive, const std::string& folder)
    : Outcome(StartNative(archive, folder.ends_with('/') ? folder : folder + "/")) {}

IosUnzipTask::IosUnzipTask(const std::string& archive, const std::string& folder)
    : Outcome(ToPromise(TaskThreading::RunOnThreadPool([files = qs::Platform::Share<IFiles>(), archive, folder] {
        files->CreateFolder(folder);
        Log::Error(LogSource(TypeKey::Of<IosUnzipTask>()), "Can't unzip {0}", archive);
        throw NotImplementedException("Archives cannot be unpacked on this platform.");
      }))) {}

void IosUnzipTask::OnCompletion(const std::string&, int succeeded, const std::optional<std::string>& error) {
  WriteToEngineLog(LogKind::Log, Format("OnCompletion succeeded = {0}, error = {1}", succeeded, error.value_or("")));
  if (error) throw UnzipException(*error);
}

UnzipTask::UnzipTask(const std::string& archive, const std::string& folder)
    : Outcome(ToPromise(TaskThreading::RunOnThreadPool([files = qs::Platform::Share<IFiles>(), archive, folder] {
        files->CreateFolder(folder);
        ExtractArchive(archive, folder);
      }))) {}

}  // namespace qs::device
