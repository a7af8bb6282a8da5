#pragma once

#include <optional>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"

namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::wallet {
class IStashesModel;
}

namespace qs::piggybank {

// The backend counts the stamps in the player's first stash. For a full card it allocates the stash's reward to him.
class PiggyBankStampsModel final : public Model, public IPiggyBankStampsModel, public IPiggyBankStampsReader {
 public:
  void Initialize() override;
  void Reset() override;

  bool IsAvailable() const override { return _stampsToCollect > 0; }
  const IPiggyBankStampsReader& PiggyBankStampsData() const override { return *this; }
  bool IsStampsRewardCollected() const override { return _isRewardCollected; }
  void SetStampsRewardCollectionStatus(bool isCollected) override { _isRewardCollected = isCollected; }
  std::shared_ptr<IPromise<>> Refresh() override;
  void UpdateCollectedStamps(bool isCounted) override;

  int PreviousCollectedStamps() const override { return _previous; }
  int CurrentCollectedStamps() const override { return _current; }
  int StampsToCollect() const override { return _stampsToCollect; }
  bool IsReadyToCollect() const override;
  bool IsNextStampGonnaCompleteAllNeededStamps() const override;
  double PurchaseMultiplier() const override;
  rewards::RewardSeq Rewards() const override;

 private:
  using Item = std::shared_ptr<const api::shared::IAllocatedItem>;

  void OnStashesUpdated();
  Item AllocatedReward() const;  // null until the card is full
  Item ShownReward() const;      // can be null

  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  wallet::IStashesModel& _stashes = Inject<wallet::IStashesModel>();
  int _previous = 0;
  int _current = 0;
  int _stampsToCollect = 0;
  Item _rewardOfStash;
  // Whether a purchase has filled the card. Absent once the allocated items, which are fetched after it, tell the same.
  std::optional<bool> _isFullSincePurchase;
  bool _isRewardCollected = false;
};

}  // namespace qs::piggybank
