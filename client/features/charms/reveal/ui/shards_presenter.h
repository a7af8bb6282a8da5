/*
 * Declares the presenter of the shard screen. It works through injected models and commands, and
 * its own state is just the payload and the trade picked before the fade. The current shard type
 * stays in the model and is read again whenever it is needed.
 */
#pragma once

#include <cstdint>

#include "client/features/charms/parts/shards_view_model.h"
#include "client/features/charms/reveal/ui/shards_view.h"
#include "client/features/wallet/currency_type.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::charms {

class ShardsTradeModel;
class ShowCharmsHubCommand;
class ShowFragmentsRevealViewCommand;

// Lets the player choose a summon. The screen that reveals the fragments performs it.
class ShardsPresenter final : public views::BaseClosablePresenter<ShardsView>,
                              public views::IPayloadReceiver<ShardsViewModel> {
 public:
  // Only stored here; the source view in it is read when the screen closes or has faded.
  void SetPayload(ShardsViewModel payload) override { _payload = std::move(payload); }
  void Initialize() override;

 private:
  void OnCloseClicked();
  void OnSummonShardsTypeSelected(CharmsShardType type);
  void OnSummonClicked(int tradeActionId);
  void OnViewFaded();
  void OnSummonTooltipClicked();
  void OnBalanceChanged(wallet::CurrencyType currency, std::int64_t);
  // Takes no arguments, so that it can also handle TradeActionsReceived; it reads actions and type
  // from the model.
  void SetTradeActions();

  ShowCharmsHubCommand& _showHub = Inject<ShowCharmsHubCommand>();
  ShardsTradeModel& _shards = Inject<ShardsTradeModel>();
  ShowFragmentsRevealViewCommand& _showReveal = Inject<ShowFragmentsRevealViewCommand>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();

  ShardsViewModel _payload;  // empty after a visit to the shop
  // Written before the fade starts and read when it ends.
  int _chosenTrade = 0;
};

}  // namespace qs::charms
