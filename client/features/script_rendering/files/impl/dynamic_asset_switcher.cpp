/*
 * Brings a skin onto the device and loads it, as a routine that waits across frames. It fetches
 * the manifest if needed, then the required files that are missing, and only then resets the scene
 * and completes the load. Any standard exception on the way ends in a warning, an unloaded skin
 * and a completion with false.
 */
#include "client/features/script_rendering/files/impl/dynamic_asset_switcher.h"

#include <algorithm>
#include <list>
#include <utility>

#include "base/json.h"
#include "client/core/assets/cache/discard_file.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/impl/file_download.h"
#include "client/features/script_rendering/files/impl/skin_configuration.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

// What cannot be read is deleted, so that the next attempt downloads it again.
template <class Read>
void ReadOrDiscard(const std::string& path, Read read) {
  // Rethrows after deleting, so the caller still handles the failure.
  try {
    read();
  } catch (...) {
    assets::DiscardFile(path);
    throw;
  }
}

}  // namespace

void DynamicAssetSwitcher::StartReplacement(const std::string& serverUrl, std::shared_ptr<SkinConfiguration> skin,
                                            Callback<bool> completed) {
  Stop();
  const std::string remote = serverUrl + "/dynamic/packed/" + skin->Path;
  StartRoutine(Replace(remote, std::move(skin), std::move(completed)));
}

// The parameters are taken by value because the routine goes on after the caller has returned.
Routine DynamicAssetSwitcher::Replace(std::string remote, std::shared_ptr<SkinConfiguration> skin,
                                      Callback<bool> completed) {
  const IFiles& files = Platform::Get<IFiles>();
  bool isLoaded = false;
  try {
    const std::string local = PathBelow(BaseLocal, skin->Path);
    if (!skin->IsInitialized()) {
      const std::string manifest = local + "/manifest.json";
      if (!files.IsFile(manifest)) {
        FileDownload download(remote + "/manifest.json", manifest);
        co_yield Wait::UntilTrue([&] { return download.IsDone(); });
        download.Store();
      }
      ReadOrDiscard(manifest, [&] { skin->ProcessConfigurationManifest(Json::Parse(files.ReadText(manifest))); });
    }

    // A list never moves its elements, so a running download stays in place while others are
    // added.
    std::list<FileDownload> downloads;
    for (const std::string& each : skin->RequiredFiles()) {
      const std::string path = PathBelow(local, each);
      if (!files.IsFile(path)) downloads.emplace_back(remote + "/" + each, path);
    }
    co_yield Wait::UntilTrue([&] { return std::ranges::all_of(downloads, &FileDownload::IsDone); });
    // Throws at the first failed download. Files stored before it remain and are skipped next
    // time.
    for (FileDownload& each : downloads) each.Store();

    // Reached only with all files in place, so a failed download leaves the running scene alone.
    TessalineNativeFactory::ResetScene("main.tessaline");
    ReadOrDiscard(local, [&] { skin->CompleteLoad(local); });
    isLoaded = true;
  } catch (const std::exception& failure) {
    WriteToEngineLog(LogKind::Warning, "Cannot load the skin " + skin->Id + ": " + failure.what());
    skin->Unload();
    skin->ProcessConfigurationManifest({});  // the next attempt reads the manifest again
  }
  // Outside the try block, so that an exception from the callback is not taken for a failed load.
  completed(isLoaded);
}

}  // namespace qs::script_rendering
