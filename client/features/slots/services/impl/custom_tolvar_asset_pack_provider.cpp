/*
 * Makes one attempt to read gamepack.json, then completes the task that WaitForConfigLoading hands
 * out.
 */
#include "client/features/slots/services/impl/custom_tolvar_asset_pack_provider.h"

#include "base/log/log.h"
#include "client/core/utils/json_helper.h"
#include "engine/files/folders.h"
#include "engine/platform.h"

namespace qs::slots {

Task<> CustomTolvarAssetPackProvider::Load() {
  if (_configuration.DebugConsoleEnabled) {
    try {
      const std::string path = Platform::Get<Folders>().StreamingAssets + "/gamepack.json";
      const std::string text = co_await utils::JSonHelper::LoadJsonAsync(path);
      _isOverrideSupported = true;  // even if the text turns out to be invalid
      // Without a gamepackVersion the id stays empty, although the override counts as supported.
      _assetPackId = Json::Parse(text)["gamepackVersion"].Or("");
      Log::Info(this, "Gamepack Config loaded successfully. Gamepack version is: {0}", _assetPackId);
    } catch (...) {
      Log::Info(this, "Gamepack Config loading failed with exception: {0}", std::current_exception());
    }
  }
  // Completed also when the console is off or the read has failed, since a caller awaiting the
  // load would otherwise never go on.
  _loaded.TrySetResult();
}

}  // namespace qs::slots
