/*
 * Fetches the encrypted multiplier table through the web cache, decrypts it on a pool thread and
 * publishes it as a shared table that nobody can change. The lobby component names the asset to
 * download. Once a table is held, later refreshes finish at once. A failed refresh throws and
 * leaves no table, so it can simply be called again.
 */
#include "client/features/crash/game/impl/crash_game_multiplier_table_provider.h"

#include <utility>

#include "api/crash_game/records.h"
#include "api/runtime/reader.h"
#include "base/exception.h"
#include "base/task_threading.h"
#include "base/text.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/assets/bundles/asset_source.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/assets/caching.h"
#include "client/core/assets/lobby_component_service.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"

namespace qs::crash {

Task<> CrashGameMultiplierTableProvider::RefreshMultiplierLookUpTable(ProgressSink progress, CancellationToken token) {
  // Progress still goes to 1, so a caller that waits for it sees the refresh complete.
  if (_table) co_return progress(1);
  const auto component = _components.GetLobbyComponent("CrashGameMultiplierTable");
  if (!component) throw InvalidOperationException("Crash game multipler table lobby component not found");
  if (component->Assets.empty()) {
    throw InvalidOperationException("Crash Game Multipler Table Lobby Component Asset Not Found");
  }
  assets::CacheEntry entry(component->Assets.front()->Url());
  entry.SetGroup(component->Assets.front()->Group());
  std::string downloaded = co_await _cache.DownloadAndLoad<std::string>(entry, std::move(progress), token);
  try {
    // The lambda owns the text, the key and the vector, so the pool thread touches no member. The
    // table is assigned only after decryption has fully succeeded.
    _table = co_await TaskThreading::RunOnThreadPool(
        [downloaded = std::move(downloaded), key = _configuration.CrashGameTableKey,
         vector = _configuration.CrashGameTableVector] {
          return std::make_shared<const MultiplierTable>(DecryptMultiplierTable(downloaded, key, vector));
        },
        token);
  } catch (...) {
    _caching.DeleteFileFromCache(entry);  // it may be damaged, so the next attempt needs a new one
    throw;
  }
}

MultiplierTable DecryptMultiplierTable(const std::string& downloaded, const std::string& key,
                                       const std::string& vector) {
  if (Trim(downloaded).empty()) throw InvalidOperationException("Crash game multipler table was empty");
  // The layers come off from the outside in: Base64, then AES, then the record.
  const auto table = api::Read<api::crash_game::CrashGameMultiplierTable>(
      DecryptAes(FromBase64(downloaded), FromBase64(key), FromBase64(vector)));
  if (!table || table->Table.empty()) throw InvalidOperationException("Crash game multipler table was empty");
  // The rows keep the order of the download, and FindClosestValue needs that to be ascending by
  // key.
  return {table->Table.begin(), table->Table.end()};
}

}  // namespace qs::crash
