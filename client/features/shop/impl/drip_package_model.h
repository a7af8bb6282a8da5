/*
 * Declares the model that joins a drip package with the reward that pays it out. The package and
 * the reward's id arrive in separate answers and are stored apart, so each can be present without
 * the other.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "api/recurrent_rewards/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/shop/drip_package_model.h"

namespace qs::app {
class IPersistentStoreModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::rewards {
class IRecurringRewardsService;
class IUncollectedRewardsModel;
}  // namespace qs::rewards

namespace qs::shop {

class ShopDripPackage;

// The backend grants the daily payment as an uncollected reward.
class DripPackageModel final : public Model, public IDripPackageModel {
 public:
  // Key of the stored flag behind IsHot.
  static constexpr const char* IsDripHotKey = "is_drip_hot";

  void Reset() override;

  std::shared_ptr<IQsDripPackage> CurrentDripPackage() const override;
  bool IsHot() const override;
  void SetDripPackageAsActive() override;

  std::shared_ptr<IPromise<>> Refresh() override;
  Task<> CatchUp() override;
  std::shared_ptr<IPromise<>> CollectRecurringReward() override;
  void Startup() override;

 private:
  void OnUncollectedRewardsReceived();
  void FindUncollectedReward();
  void OnRewardCollected();
  // Without a package it does nothing, and it raises no event itself.
  void SetIsReadyToCollect(bool isReady);

  Task<> FetchUncollectedReward();
  Task<> LoadDripPackage();
  void Apply(api::recurrent_rewards::IRecurringRewardsUpdateResponse& response);

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::IPersistentStoreModel& _persistentStore = Inject<app::IPersistentStoreModel>();
  rewards::IRecurringRewardsService& _recurringRewards = Inject<rewards::IRecurringRewardsService>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();

  // Each load replaces the object, so a pointer taken earlier from CurrentDripPackage keeps
  // showing the old state.
  std::shared_ptr<ShopDripPackage> _currentDripPackage;
  // Empty when no drip package reward was found; CollectRecurringReward then fails without sending
  // a request.
  std::optional<std::int64_t> _uncollectedRewardId;
  bool _hasFailed = false;  // the last fetch of the package
};

}  // namespace qs::shop
