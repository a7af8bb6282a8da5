/*
 * Connects the shard screen to the shards model. A new type, new trade actions or a changed shard
 * balance rebuilds the offers, while a click on an offer shows the tooltip or starts the fade. The
 * chosen trade waits in _chosenTrade until the view reports that it has faded, and the reveal
 * opens with it then.
 */
#include "client/features/charms/reveal/ui/shards_presenter.h"

#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/reveal/impl/summon_offers.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::charms {

void ShardsPresenter::Initialize() {
  View().CloseClicked += {this, &ShardsPresenter::OnCloseClicked};
  View().SummonShardsTypeChoose += {this, &ShardsPresenter::OnSummonShardsTypeSelected};
  View().SummonClicked += {this, &ShardsPresenter::OnSummonClicked};
  View().ViewFaded += {this, &ShardsPresenter::OnViewFaded};
  View().SummonTooltip->BuyButton->Clicked += {this, &ShardsPresenter::OnSummonTooltipClicked};
  _wallets.DisplayBalanceChanged += {this, &ShardsPresenter::OnBalanceChanged};
  _shards.TradeActionsReceived += {this, &ShardsPresenter::SetTradeActions};
  // Has to follow the subscriptions, since the selection comes back through
  // OnSummonShardsTypeSelected.
  View().SelectShardTypeToggle(_shards.CurrentShardType().Value());  // which also shows the offers
}

void ShardsPresenter::OnSummonShardsTypeSelected(CharmsShardType type) {
  _shards.SetCurrentShardType(type);
  SetTradeActions();
}

void ShardsPresenter::SetTradeActions() {
  View().SetTradeActionsData(GetSummonOffers(_shards.TradeActions(), _shards.CurrentShardType().Value(), _shards));
}

void ShardsPresenter::OnSummonClicked(int tradeActionId) {
  // Returns before anything changes, so after a refusal the screen stays open and _chosenTrade
  // keeps its old value.
  if (!_shards.CanPerformTradeAction(tradeActionId)) return View().ShowGetMoreShardsTooltip();
  View().SummonTooltip->Hide();
  _chosenTrade = tradeActionId;
  IgnoreBackButton = true;
  View().FadeOut();
}

void ShardsPresenter::OnViewFaded() {
  _showReveal.ShowTrade(_chosenTrade, _shards.CurrentShardType().Value(), _payload.SourceView);
}

void ShardsPresenter::OnSummonTooltipClicked() { _shop.OpenFromCharms(false); }

void ShardsPresenter::OnBalanceChanged(wallet::CurrencyType currency, std::int64_t) {
  if (ShardsTradeModel::IsShards(currency)) SetTradeActions();
}

void ShardsPresenter::OnCloseClicked() {
  // The chosen type lives in the model and not in this screen, so Special would otherwise remain
  // current after closing.
  _shards.SetCurrentShardType(CharmsShardType::Normal);
  _showHub.Execute(_payload.SourceView);
}

}  // namespace qs::charms
