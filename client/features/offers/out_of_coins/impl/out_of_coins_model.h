/*
 * Declares the model behind the help for a player who has run out of coins: whether a free spin or
 * free coins can be asked for, and the bonus that pays them. Its answers draw on the injected
 * models and on two pieces of state of its own, the current bonus and the last collected reward.
 * Updates of the bonus and of the free spins arrive through private handlers. Screens read the
 * getters and start the tasks, and a request for help comes before the collection of the bonus
 * that it brings.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/offers/out_of_coins_model.h"

namespace qs::app {
class IABTestModel;
class IFeatureFlagsModel;
}  // namespace qs::app
namespace qs::bonuses {
class IBonusService;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::slots {
class ICurrentGameSession;
class IFreeSpinModel;
class IFreeSpinProvider;
}  // namespace qs::slots

namespace qs::offers {

class IFreeSpinService;

class OutOfCoinsModel final : public Model, public IOutOfCoinsModel {
 public:
  static constexpr const char* FreeSpinsFlag = "out_of_coins_free_spins_v2_flag";
  static constexpr const char* FreeCoinsExperiment = "out_of_coins_free_spins_v3";
  // The case matters: a player whose variant is "Enabled" is offered the free spin and not the
  // free coins.
  static constexpr const char* EnabledVariant = "enabled";

  // The reason takes the place of {0}, so an empty list reads "Out Of Coins bonus collection
  // failed. Bonus list is empty."
  static constexpr const char* CollectionFailed = "Out Of Coins bonus collection failed. {0}";
  static constexpr const char* NoBonus = "Bonus list is empty.";
  static constexpr const char* NoReward = "Collected Rewards list is empty. Reward is null.";

  void Initialize() override;
  // Drops the bonus and the reward, so that the next player does not inherit them.
  void Reset() override;

  std::vector<std::shared_ptr<api::bonuses::IOutOfCoinsAttempt>> WheelAttempts() const override;
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards() const override;
  std::shared_ptr<const api::shared::IAllocatedItem> FreeSpinToken() const override;
  std::shared_ptr<api::shared::IReward> OutOfCoinsReward() const override { return _reward; }
  bool IsOutOfCoinsBonusReady() const override;
  bool IsOutOfCoinsBonusCollectionEnabled() const override;
  bool IsFeatureEnabled() const override;
  bool IsOutOfCoinsV3Enabled() const override;
  bool IsLobby() const override;
  bool CanApplyFreeSpin() const override;
  // Either a free spin that the player holds or a bonus ready to bring one is enough.
  bool CanShowFreeSpin() const override { return FreeSpinToken() || IsOutOfCoinsBonusReady(); }
  bool CanRequestFreeCoins() const override;

  void CreateFreeSpinToken() override;
  Task<> RequestFreeSpin(CancellationToken cancellationToken) override;
  Task<> RequestFreeCoins(CancellationToken cancellationToken) override;
  Task<std::int64_t> CollectFreeCoinsBonus(CancellationToken cancellationToken) override;
  Task<std::shared_ptr<api::shared::IReward>> CollectFreeSpinBonus(CancellationToken cancellationToken) override;
  void RefreshOutOfCoinsBonus(CancellationToken cancellationToken) override;

 private:
  void OnBonusDataUpdated();
  // Passes the news on without storing the token, for which this class has no field.
  void OnFreeSpinUpdated() { OnFreeSpinTokenUpdated(); }
  Task<std::shared_ptr<api::bonuses::IBonus>> Collect(CancellationToken cancellationToken);

  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  bonuses::IBonusService& _bonusService = Inject<bonuses::IBonusService>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  slots::ICurrentGameSession& _gameSession = Inject<slots::ICurrentGameSession>();
  slots::IFreeSpinModel& _freeSpins = Inject<slots::IFreeSpinModel>();
  slots::IFreeSpinProvider& _freeSpinUpdates = Inject<slots::IFreeSpinProvider>();
  IFreeSpinService& _freeSpinService = Inject<IFreeSpinService>();

  std::shared_ptr<api::bonuses::IOutOfCoinsBonus> _bonus;  // null if the backend offers none
  // Null until a prize is collected. A failed collection leaves the former reward in place.
  std::shared_ptr<api::shared::IReward> _reward;
};

}  // namespace qs::offers
