/*
 * Lists the bindings of the lobby's data classes and the work that some of them do while the
 * application loads. The first table ties each class to the type under which others inject it. The
 * loading steps in the second refer to those same types, so a type that changes in one table has
 * to change in the other.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/lobby/data/impl/content_grouping_asset_provider.h"
#include "client/features/lobby/data/impl/game_tile_group_asset_loader.h"
#include "client/features/lobby/data/impl/game_tiles_asset_loader.h"
#include "client/features/lobby/data/impl/game_tiles_group_organizer.h"
#include "client/features/lobby/data/impl/jackpot_tickers_provider.h"
#include "client/features/lobby/data/impl/load_game_tile_groups_configuration_command.h"
#include "client/features/lobby/data/impl/lobby_tiles_provider.h"

namespace qs::lobby {
namespace {

using LoadGroupsCommand = LoadGameTileGroupsConfigurationCommand;

// JackpotTickersProvider has no interface of its own, so it is bound as itself, and also as
// IResettable so that a reset can reach it. The command keeps no state between runs, so it can be
// transient.
const CompositionStep kSteps[] = {
    {"ContentGroupingAssetProvider", BindSingle<IContentGroupingAssetProvider, ContentGroupingAssetProvider>},
    {"GameTilesAssetLoader", BindSingle<IGameTilesAssetLoader, GameTilesAssetLoader>},
    {"LobbyTilesProvider", BindModel<ILobbyTilesProvider, LobbyTilesProvider>},
    {"GameTilesGroupOrganizer", BindModel<IGameTilesGroupOrganizer, GameTilesGroupOrganizer>},
    {"JackpotTickersProvider",
     [](Container& container) { container.Bind<JackpotTickersProvider>().As<IResettable>(); }},
    {"GameTileGroupAssetLoader", BindModel<IGameTileGroupAssetLoader, GameTileGroupAssetLoader>},
    {"LoadGameTileGroupsConfigurationCommand",
     [](Container& container) { container.Bind<LoadGroupsCommand>().Transient(); }},
};

// Initialise copies the loaded tickers into the tiles, so the tickers are listed before it. Should
// they arrive later, AvailableJackpotTickersUpdated still brings them to the tiles.
const preloader::LoadingStep kLoadingSteps[] = {
    {"JackpotTickersProvider",
     preloader::With<JackpotTickersProvider>(&JackpotTickersProvider::LoadFixedJackpotTickers)},
    {"LoadGameTileGroupsConfigurationCommand",
     preloader::With<LoadGroupsCommand>([](LoadGroupsCommand& command) { return command.Execute(); })},
    {"LobbyTilesProvider", preloader::With<ILobbyTilesProvider>(&ILobbyTilesProvider::Initialise)},
};

}  // namespace
}  // namespace qs::lobby
