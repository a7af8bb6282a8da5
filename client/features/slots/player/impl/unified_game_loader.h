/*
 * Gives the games of all registered providers one entry point and passes each load to the loader
 * of its provider.
 */
#pragma once

#include <map>
#include <memory>

#include "base/container.h"
#include "client/features/slots/player/game_loader.h"

namespace qs::api::games_play {
class IGamesPlayApi;
}

namespace qs::slots {

class IBetConfigurationFactory;
class ISlotCleanupService;
class IUnifiedPlayer;

class UnifiedGameLoader final : public Object, public IUnifiedGameLoader {
 public:
  // The loader must not be null, because its events are subscribed to at once.
  void SetProviderLoader(ProviderEnum provider, std::shared_ptr<IGameLoader> loader) override;
  Task<> Load(GameLoadData gameLoadData, GameDataLoaded gameDataLoaded, ProgressSink progress,
              CancellationToken cancellationToken) override;
  void ClearCurrentGameAssets() override;
  // Deletes what the policies allow or the size limit demands, not every file.
  void ClearAllGameAssets() override;

 private:
  // Logs its errors instead of throwing, so it can run inside a handler.
  void CleanUpFailedLoad();

  api::games_play::IGamesPlayApi& _gamesPlayApi = Inject<api::games_play::IGamesPlayApi>();
  IBetConfigurationFactory& _betConfigurationFactory = Inject<IBetConfigurationFactory>();
  IUnifiedPlayer& _unifiedPlayer = Inject<IUnifiedPlayer>();
  ISlotCleanupService& _slotCleanupService = Inject<ISlotCleanupService>();
  std::map<ProviderEnum, std::shared_ptr<IGameLoader>> _loaders;
};

}  // namespace qs::slots
