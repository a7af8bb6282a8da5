/*
 * Fetches the game catalogue on request and, whenever init data arrives, hands the API token and
 * the slot names to other parts of the client. The two paths are independent: a caller awaits
 * LoadGames, while OnInitData runs through the subscription made in the constructor.
 */
#include "client/features/slots/session/impl/slot_game_service.h"

#include "api/games/client.h"
#include "api/init/records.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_communication_service.h"
#include "client/features/account/api_token.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"

namespace qs::slots {
namespace {

// Null categories, null tiles and tiles of other types are skipped. Repeated names stay: a game
// listed in two categories appears twice.
std::vector<std::string> SlotNamesIn(api::init::IInitData& initData) {
  std::vector<std::string> names;
  if (!initData.GameCategories) return names;
  for (const auto& category : *initData.GameCategories) {
    if (!category) continue;
    for (const auto& tile : category->GameConfigurations) {
      const auto game = std::dynamic_pointer_cast<api::init::IGameTileConfiguration>(tile);
      if (game) names.push_back(game->InternalName);
    }
  }
  return names;
}

}  // namespace

SlotGameService::SlotGameService() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &SlotGameService::OnInitData});
}

Task<std::shared_ptr<const api::games::GamesResponse>> SlotGameService::LoadGames() {
  auto response = co_await _gamesInfoApi.GetGames();
  // Not reached if the request throws, so the storage then keeps the previous catalogue.
  _gamesStorage.StoreGames(response);
  co_return response;
}

void SlotGameService::OnInitData(const std::shared_ptr<api::init::IInitData>& initData) {
  const std::string token = _applicationContext.ApiToken().value_or("");
  _communicationService.SetApiToken(token);
  _slotAssets.SetAllAssets(SlotNamesIn(*initData));
  _slotAssets.AddSharedAssets({}, "tolvar");
  // Published last, so that a subscriber that reacts at once finds the communication service and
  // the asset names already updated.
  _dataRouter.Publish<account::ApiToken>(std::make_shared<account::ApiToken>(account::ApiToken{token}));
}

}  // namespace qs::slots
