/*
 * Declares the link between the hub view and the models for selection, socket, shards and time.
 * The selected charm isn't cached here: handlers read it again from the selection model, so that
 * model stays the single source. The same holds for the active charm, which IsActiveCharm asks of
 * the socket on each call.
 */
#pragma once

#include <memory>

#include "client/features/charms/hub/ui/charms_hub_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::shop {
class IOpenShopCommands;
}

namespace qs::charms {

class CharmSocketModel;
class CharmsCharactersDownloadManager;
class CharmsSelectedModel;
class ShardsTradeModel;
class ShowShardsViewCommand;

class CharmsHubPresenter final : public views::BaseClosablePresenter<CharmsHubView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void ShowCharm(std::shared_ptr<CharmData> charm);
  // The status passed in is ignored; the handler reads status and progress together from the
  // socket.
  void OnCharmsStatusChanged(CharmStatusType);
  // The tick's argument isn't needed, since the time left is computed afresh from server time
  // instead of being counted down.
  void OnTimeChange(float) { ShowCooldown(); }
  void ShowCooldown();
  void OpenShards();
  void OpenShop();
  bool IsActiveCharm(const CharmData& charm) const;

  CharmsSelectedModel& _selected = Inject<CharmsSelectedModel>();
  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  ShardsTradeModel& _shardsTrade = Inject<ShardsTradeModel>();
  CharmsCharactersDownloadManager& _characters = Inject<CharmsCharactersDownloadManager>();
  ShowShardsViewCommand& _showShards = Inject<ShowShardsViewCommand>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _frames = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
};

}  // namespace qs::charms
