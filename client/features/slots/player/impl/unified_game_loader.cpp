/*
 * Opens a slot game in two stages: the backend selects it, then the loader registered for its
 * provider loads it. The caller gets the backend's response in between, and the loader delivers
 * the player through a callback that puts it into the unified player. If the loader fails, the
 * files of the active game are deleted and its error goes on to the caller. Loaders have to be
 * registered before the first Load.
 */
#include "client/features/slots/player/impl/unified_game_loader.h"

#include <utility>

#include "api/games_play/client.h"
#include "base/enum_name.h"
#include "base/log/log.h"
#include "base/progress/progress_aggregator.h"
#include "client/features/slots/player/bet_configuration_factory.h"
#include "client/features/slots/player/slot_cleanup_service.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {
namespace {

// The weights add up to 1: a fifth for the backend's response, the rest for the provider's loader.
constexpr float kSelectProgressWeight = 0.2f;
constexpr float kLoadProgressWeight = 0.8f;

}  // namespace

void UnifiedGameLoader::SetProviderLoader(ProviderEnum provider, std::shared_ptr<IGameLoader> loader) {
  // The loader is copied into the map, as it is still needed below. A duplicate throws before
  // listeners are attached, and the first loader stays.
  if (!_loaders.emplace(provider, loader).second) {
    throw ArgumentException("The provider " + EnumName(provider) + " already has a loader");
  }
  loader->RecoveryStarted += {this, [this] { RecoveryStarted(); }};
  loader->RecoveryFinished += {this, [this](const RecoveryResult& result) { RecoveryFinished(result); }};
}

Task<> UnifiedGameLoader::Load(GameLoadData gameLoadData, GameDataLoaded gameDataLoaded, ProgressSink progress,
                               CancellationToken cancellationToken) {
  ProgressAggregator parts(std::move(progress));
  const ProgressSink selectProgress = parts.Add(kSelectProgressWeight);
  const ProgressSink loadProgress = parts.Add(kLoadProgressWeight);

  const auto response = co_await _gamesPlayApi.LoadGame(gameLoadData.SetGameId, gameLoadData.OverrideTolvarGameAssetId,
                                                        cancellationToken);
  if (!response) throw InvalidOperationException("The response to the game load is empty");
  selectProgress(1);
  // Runs before the provider is looked up, so the caller has the response even if that lookup
  // throws.
  gameDataLoaded(response);

  const auto loader = _loaders.find(gameLoadData.ProviderType);
  if (loader == _loaders.end()) throw Exception("Unknown provider");
  const auto bets = _betConfigurationFactory.Get(*response);
  const IGameLoader::PlayerInitialised playerInitialised(this, [this](std::shared_ptr<IUltimateSlotPlayer> player) {
    _unifiedPlayer.SetSpecificPlayer(std::move(player));
  });
  try {
    co_await loader->second->Load(gameLoadData, bets, response, playerInitialised, loadProgress, cancellationToken);
  } catch (...) {
    // The helper handles its own errors completely, so the bare throw below still rethrows the
    // loader's error.
    CleanUpFailedLoad();
    throw;
  }
}

// The loader's error decides what the player is told, so an error of the clean-up must not replace it.
void UnifiedGameLoader::CleanUpFailedLoad() {
  try {
    ClearCurrentGameAssets();
  } catch (...) {
    Log::Warn(this, "Could not delete the files of the game that failed to load: {0}",
              MessageOf(std::current_exception()));
  }
}

void UnifiedGameLoader::ClearCurrentGameAssets() { _slotCleanupService.DeleteSelectedGameAssets(); }

void UnifiedGameLoader::ClearAllGameAssets() { _slotCleanupService.DeleteOldAssets(); }

}  // namespace qs::slots
