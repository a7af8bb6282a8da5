/*
 * Connects the games API, the games storage and the init data in one service. Creating the object
 * is enough to make it listen, since the constructor subscribes, but the catalogue is fetched only
 * when LoadGames is called.
 */
#pragma once

#include "api/init/forward.h"
#include "base/container.h"
#include "client/features/slots/slot_game_service.h"

namespace qs::api::games {
class IGamesInfoApi;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class IDataRouterService;
class MeridialCommunicationService;
}  // namespace qs::network

namespace qs::slots {

class IGamesStorage;
class ISlotsAssetsConfigurationWriteModel;

// Loads the catalogue. After each init response it also passes on the player's token and the names of the games.
class SlotGameService final : public Object, public ISlotGameService {
 public:
  SlotGameService();

  // Stores the response before returning it, so whoever awaits the task finds the storage filled.
  // A failed request surfaces as an exception from the task.
  Task<std::shared_ptr<const api::games::GamesResponse>> LoadGames() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& initData);

  network::MeridialCommunicationService& _communicationService = Inject<network::MeridialCommunicationService>();
  // Used both ways: it delivers the init data and carries the token that is published in return.
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  api::games::IGamesInfoApi& _gamesInfoApi = Inject<api::games::IGamesInfoApi>();
  IGamesStorage& _gamesStorage = Inject<IGamesStorage>();
  ISlotsAssetsConfigurationWriteModel& _slotAssets = Inject<ISlotsAssetsConfigurationWriteModel>();
  device::IApplicationContext& _applicationContext = Inject<device::IApplicationContext>();
};

}  // namespace qs::slots
