#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "api/games/forward.h"
#include "api/games_play/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::slots {

class ISlotBetConfiguration;
class IUltimateSlotPlayer;

using api::games::ProviderEnum;
using api::games_play::ILoadGameResponse;

// The game to open.
struct GameLoadData {
  ProviderEnum ProviderType{};
  bool IsLandscape = false;
  int GameId = 0;
  int SetGameId = 0;  // the id of its lobby tile
  std::string InternalName;
  std::optional<std::string> OverrideTolvarGameAssetId;  // for QA: an asset pack that replaces the game's own
};

// The outcome of recovering a round that the last session left unfinished.
struct RecoveryResult {
  static RecoveryResult GetSuccessfulResult() { return {true, nullptr}; }
  static RecoveryResult GetFailedResult(std::exception_ptr exception) { return {false, std::move(exception)}; }

  bool IsSuccessful = false;
  std::exception_ptr Exception;
};

// Loads the games of one provider.
class IGameLoader {
 public:
  using PlayerInitialised = Callback<std::shared_ptr<IUltimateSlotPlayer>>;

  virtual ~IGameLoader() = default;

  Event<> RecoveryStarted;
  Event<const RecoveryResult&> RecoveryFinished;

  // Calls playerInitialised once, as soon as the player exists, and completes when the game can be shown.
  virtual Task<> Load(GameLoadData gameLoadData, std::shared_ptr<ISlotBetConfiguration> betConfiguration,
                      std::shared_ptr<ILoadGameResponse> loadGameResponse, PlayerInitialised playerInitialised,
                      ProgressSink progress, CancellationToken cancellationToken) = 0;
};

// Loads a game of any provider and gives its player to IUnifiedPlayer.
class IUnifiedGameLoader {
 public:
  using GameDataLoaded = Callback<std::shared_ptr<ILoadGameResponse>>;

  virtual ~IUnifiedGameLoader() = default;

  Event<> RecoveryStarted;
  Event<const RecoveryResult&> RecoveryFinished;

  // Throws ArgumentException if the provider already has a loader.
  virtual void SetProviderLoader(ProviderEnum provider, std::shared_ptr<IGameLoader> loader) = 0;

  // Opens a game session with the backend, calls gameDataLoaded, then runs the provider's loader. If that loader fails
  // or is cancelled, the game's files are deleted. Both callbacks may be empty.
  virtual Task<> Load(GameLoadData gameLoadData, GameDataLoaded gameDataLoaded, ProgressSink progress,
                      CancellationToken cancellationToken) = 0;

  virtual void ClearCurrentGameAssets() = 0;
  // Deletes only the files that are no longer needed.
  virtual void ClearAllGameAssets() = 0;
};

}  // namespace qs::slots
