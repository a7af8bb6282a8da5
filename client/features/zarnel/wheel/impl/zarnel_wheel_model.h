#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::payments {
class StoreProduct;
}

namespace qs::zarnel {

class ZarnelWheelStoreModel;

// Tells of each wheel, by the subtype of its bonus, whether the player can spin or buy it. While he holds the wheel's
// item, he has a spin.
class ZarnelWheelModel final : public Model, public IZarnelWheelModel {
 public:
  using Bonus = ZarnelWheelBonusModel::Bonus;
  using Rewards = ZarnelWheelBonusModel::Rewards;

  void Initialize() override;
  void Reset() override;

  bool IsZarnelWheelEnabled() const override;
  bool SpinResumptionPending() const override { return !_pendingSpins.empty(); }
  std::string ResumptionBonusSubType() const override { return _pendingSpins.empty() ? "" : _pendingSpins.front(); }
  void PendingSpinShown() override { PendingSpinShown(ResumptionBonusSubType()); }
  void PendingSpinShown(const std::string& subType) { std::erase(_pendingSpins, subType); }
  Bonus GetBonus(const std::string& subType) const override { return _bonuses.GetBonus(subType); }

  // Whether each wheel is sold in a catalog of its own, which its tag names.
  bool IsMultipleCatalogsEnabled() const;
  bool IsFreeSpinAvailable(const std::string& subType) const {
    return GetAllocatedItemConsumeBonus(subType) != nullptr;
  }
  bool IsSpinCatalogAvailable(const std::string& subType) const;
  // What sells the wheel, or null.
  std::shared_ptr<payments::StoreProduct> GetStoreProduct(const Bonus& bonus) const;
  // The item that pays for the next spin, or null.
  std::shared_ptr<const rewards::IAllocatedItem> GetAllocatedItemConsumeBonus(const std::string& subType) const;

  Task<> RefreshAllocatedItems();
  // Plays the spin on the backend and returns the prizes.
  Task<Rewards> CollectRewards(std::string subType);

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  ZarnelWheelBonusModel& _bonuses = Inject<ZarnelWheelBonusModel>();
  ZarnelWheelStoreModel& _store = Inject<ZarnelWheelStoreModel>();

  std::vector<std::string> _pendingSpins;  // the subtypes of their wheels
};

}  // namespace qs::zarnel
