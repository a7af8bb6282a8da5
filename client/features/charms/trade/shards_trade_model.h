#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/collections/bindable_property.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/charms/models/charms_upgrade_result.h"
#include "client/features/charms/trade/trade_action_data.h"

namespace qs::wallet {
enum class CurrencyType;
class INormalShardsWalletModel;
class ISpecialShardsWalletModel;
}  // namespace qs::wallet

namespace qs::charms {

class CharmsModel;
class CharmsTradeActionsService;

// The summons on offer. Each trades shards for fragments of charms.
class ShardsTradeModel final : public Model {
 public:
  void Reset() override { _tradeActions.clear(); }

  Event<> TradeActionsReceived;

  // Empty until the backend has sent them.
  const std::vector<TradeActionData>& TradeActions() const { return _tradeActions; }
  // The type that the summon screens show.
  collections::IBindableProperty<CharmsShardType>& CurrentShardType() { return _currentShardType; }
  void SetCurrentShardType(CharmsShardType type) { _currentShardType.Set(type); }

  // Whether some summons cost this currency.
  static bool IsShards(wallet::CurrencyType currency);

  Task<> Startup();
  // If this fails, the previous offers stay.
  Task<> RefreshTradeActions();

  // Both work on the backend's balances, not on those that the counters show. An unknown offer can't be performed.
  DisplayTradeActionData GetDisplayTradeAction(int id) const;
  bool CanPerformTradeAction(int id) const { return GetDisplayTradeAction(id).CanBePerformed; }

  // Spends the shards and applies the fragments to the charms. CharmsUpgradeFlowController does this for the screens.
  Task<CharmsUpgradeResult> Trade(int id);

 private:
  FragmentList GetFragmentsData(const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>& rewards) const;

  CharmsTradeActionsService& _service = Inject<CharmsTradeActionsService>();
  CharmsModel& _charms = Inject<CharmsModel>();
  wallet::INormalShardsWalletModel& _normalShards = Inject<wallet::INormalShardsWalletModel>();
  wallet::ISpecialShardsWalletModel& _specialShards = Inject<wallet::ISpecialShardsWalletModel>();
  std::vector<TradeActionData> _tradeActions;
  collections::MutableBindableProperty<CharmsShardType> _currentShardType{CharmsShardType::Normal};
};

}  // namespace qs::charms
