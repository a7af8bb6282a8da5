#pragma once

#include <cstdint>
#include <vector>

#include "client/features/charms/models/charms_shard_type.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/scene/fields.h"

namespace qs::wallet {
class IWalletsModel;
enum class CurrencyType;
}  // namespace qs::wallet

namespace qs::charms {

class ShardsTradeModel;

// The mark on a button that leads to summons, shown while the player can afford one.
class ShardsTradeNotificationBadgeView : public views::SubView {
 public:
  Ref<GameObject> Badge{"_badge"};
  Setting<std::vector<CharmsShardType>> ShardsTypes{"ShardsTypes"};  // of the summons that count
};

class ShardsTradeNotificationBadgePresenter : public views::BasePresenter<ShardsTradeNotificationBadgeView> {
 public:
  void Initialize() override;

 protected:
  void Update();
  virtual bool IsBadgeShown() const;

  ShardsTradeModel& _shards = Inject<ShardsTradeModel>();

 private:
  void OnServerBalanceChanged(wallet::CurrencyType currency, std::int64_t);

  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

// The mark on a toggle that shows the summons of the first listed type. Not needed while they are shown.
class ShardsToggleTradeNotificationBadgeView final : public ShardsTradeNotificationBadgeView {};

class ShardsToggleTradeNotificationBadgePresenter final : public ShardsTradeNotificationBadgePresenter {
 public:
  void Initialize() override;

 private:
  void OnShardTypeChanged(CharmsShardType) { Update(); }
  bool IsBadgeShown() const override;
};

}  // namespace qs::charms
