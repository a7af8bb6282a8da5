/*
 * Registers the services that the players of all providers share, and decides which implementation
 * stands behind each interface. Nothing here starts a game; the objects meet when the loader and
 * the player are resolved from the container.
 */
#include "client/features/slots/player/bindings.h"

#include "api/games_play/client.h"
#include "client/core/wiring/installer.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/impl/bet_restriction_service.h"
#include "client/features/slots/player/impl/slot_cleanup_service.h"
#include "client/features/slots/player/impl/slots_assets_configuration_model.h"
#include "client/features/slots/player/impl/unified_game_loader.h"
#include "client/features/slots/player/impl/unified_player.h"
#include "client/features/slots/player/round_confirmation.h"
#include "client/features/slots/player/slot_game_logger.h"

namespace qs::slots {

void BindSharedPlayer(Container& container, bool isLoggingEnabled) {
  // The logger is configured before it is registered, so whoever resolves it gets an instance with
  // these settings.
  const auto logger = Make<SlotGameLogger>();
  logger->LoggingEnabled = isLoggingEnabled;
  logger->MinimumReportingLogLevel = LogLevel::Debug;
  container.Instance(logger);

  BindSingle<api::games_play::IGamesPlayApi, api::games_play::GamesPlayApi>(container);
  // This choice of bus, rather than EventBus, sends what the players publish through the client's
  // own data router.
  BindAllInterfaces<DataRouterWrapper>(container);
  container.Bind<RoundConfirmation>();
  BindAllInterfaces<SlotsAssetsConfigurationModel>(container);
  BindSingle<IUnifiedPlayer, UnifiedPlayer>(container);
  BindSingle<IBetRestrictionsService, BetRestrictionService>(container);
  // The policies are collected when the service is created, not during this call, so those that
  // the caller binds afterwards are included.
  container
      .BindFactory<SlotCleanupService>(
          [](Container& from) { return from.Create<SlotCleanupService>(from.All<ISlotCleanupPolicy>()); })
      .As<ISlotCleanupService>();
  BindSingle<IUnifiedGameLoader, UnifiedGameLoader>(container);
}

}  // namespace qs::slots
