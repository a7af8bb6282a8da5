#pragma once

#include "base/event.h"
#include "base/promise.h"
#include "client/features/rewards/reward_types.h"

namespace qs::piggybank {

// The card that gets a stamp for each piggy bank bought. A full card brings a reward.
class IPiggyBankStampsReader {
 public:
  virtual ~IPiggyBankStampsReader() = default;

  virtual int PreviousCollectedStamps() const = 0;  // before the last change
  virtual int CurrentCollectedStamps() const = 0;
  virtual int StampsToCollect() const = 0;
  virtual bool IsReadyToCollect() const = 0;  // the card is full
  virtual bool IsNextStampGonnaCompleteAllNeededStamps() const = 0;
  virtual double PurchaseMultiplier() const = 0;  // 1 if there is none
  virtual rewards::RewardSeq Rewards() const = 0;
};

class IPiggyBankStampsModel {
 public:
  virtual ~IPiggyBankStampsModel() = default;

  Event<> Updated;  // after the backend has reported the card

  virtual bool IsAvailable() const = 0;
  virtual const IPiggyBankStampsReader& PiggyBankStampsData() const = 0;
  // True from the moment the player claims what a bought bank held until the shop has shown the card.
  virtual bool IsStampsRewardCollected() const = 0;
  virtual void SetStampsRewardCollectionStatus(bool isCollected) = 0;
  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
  // Counts the stamp for a purchase, unless the backend had counted it before it last reported the card.
  virtual void UpdateCollectedStamps(bool isCounted) = 0;
};

}  // namespace qs::piggybank
