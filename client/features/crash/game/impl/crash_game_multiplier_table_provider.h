#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/features/crash/game/crash_game_multiplier_generator.h"

namespace qs::app {
struct ApplicationConfigurationStorage;
}
namespace qs::assets {
class ICaching;
class ILobbyComponentService;
class IWebCacheLoader;
}  // namespace qs::assets

namespace qs::crash {

// Downloads the table of multipliers, which is encrypted, and keeps it while the client runs.
class CrashGameMultiplierTableProvider final : public Object {
 public:
  // Null before the first successful refresh. Never empty.
  const std::shared_ptr<const MultiplierTable>& MultiplierLookUpTable() const { return _table; }

  Task<> RefreshMultiplierLookUpTable(ProgressSink progress, CancellationToken token);

 private:
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  assets::ICaching& _caching = Inject<assets::ICaching>();
  assets::ILobbyComponentService& _components = Inject<assets::ILobbyComponentService>();
  assets::IWebCacheLoader& _cache = Inject<assets::IWebCacheLoader>();
  std::shared_ptr<const MultiplierTable> _table;
};

// The key and the vector are Base64 text too. Throws if the text was not encrypted with them, or holds no rows.
MultiplierTable DecryptMultiplierTable(const std::string& downloaded, const std::string& key,
                                       const std::string& vector);

}  // namespace qs::crash
