/*
 * Shows a badge while the player can perform at least one trade action for the view's shard types.
 * The state is worked out on start and again whenever the server balance of a shard currency
 * changes. The toggle's presenter adds the chosen shard type, both as a further condition and as a
 * further reason to update.
 */
#include "client/features/charms/parts/ui/shards_trade_notification_badge.h"

#include <algorithm>

#include "client/features/charms/trade/shards_trade_model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::charms {

void ShardsTradeNotificationBadgePresenter::Initialize() {
  _wallets.ServerBalanceChanged += {this, &ShardsTradeNotificationBadgePresenter::OnServerBalanceChanged};
  Update();
}

void ShardsTradeNotificationBadgePresenter::OnServerBalanceChanged(wallet::CurrencyType currency, std::int64_t) {
  if (ShardsTradeModel::IsShards(currency)) Update();
}

void ShardsTradeNotificationBadgePresenter::Update() { View().Badge->SetActive(IsBadgeShown()); }

bool ShardsTradeNotificationBadgePresenter::IsBadgeShown() const {
  const std::vector<CharmsShardType>& types = *View().ShardsTypes;
  return std::ranges::any_of(_shards.TradeActions(), [&](const TradeActionData& each) {
    return std::ranges::find(types, each.ShardType) != types.end() && _shards.CanPerformTradeAction(each.Id);
  });
}

void ShardsToggleTradeNotificationBadgePresenter::Initialize() {
  _shards.CurrentShardType().OnChange += {this, &ShardsToggleTradeNotificationBadgePresenter::OnShardTypeChanged};
  ShardsTradeNotificationBadgePresenter::Initialize();
}

bool ShardsToggleTradeNotificationBadgePresenter::IsBadgeShown() const {
  // The base check has to come first: it is false for an empty list, so front() is reached only
  // when there is a type to read.
  return ShardsTradeNotificationBadgePresenter::IsBadgeShown() &&
         View().ShardsTypes->front() != _shards.CurrentShardType().Value();
}

}  // namespace qs::charms
