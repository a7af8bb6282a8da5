/*
 * Stands in for the piggy bank models in tests of the code that shows them. The fakes keep their
 * state in public fields, which a test sets directly, and each model also serves as its own
 * reader, so changes are seen at once. Only FakePiggyBank::Update raises an event; after changing
 * other fields a test has to tell its subject itself. Most asynchronous calls finish immediately,
 * while a refresh of the banks stays open until the test ends it.
 */
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "api/piggy_banks/records.h"
#include "base/promise_utils.h"
#include "client/features/piggybank/piggy_bank_assets_model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {

struct FakePiggyBank final : Object, IPiggyBank {
  explicit FakePiggyBank(api::piggy_banks::ContributionType type, PiggyBankState state = {}, bool expires = false)
      : Type(type), Now(state), EndsWithSeason(expires) {}

  int Id() const override { return 1; }
  // The method hides the enum of the same name within the class, which is why the type is written
  // out in full.
  api::piggy_banks::ContributionType ContributionType() const override { return Type; }
  PiggyBankState PreviousState() const override { return Before; }
  PiggyBankState CurrentState() const override { return Now; }
  int BalanceLimitLevel() const override { return 1; }
  bool Expires() const override { return EndsWithSeason; }

  void Update(PiggyBankState state) {
    // Both states are in place before the event, so a listener can compare them. With a balance of
    // 1200, an update to 3000 gives 1200 as previous and 3000 as current.
    Before = std::exchange(Now, state);
    Updated();
  }

  const api::piggy_banks::ContributionType Type;
  // Stays at its default until the first Update, whatever state the bank was made with.
  PiggyBankState Before;
  PiggyBankState Now;
  const bool EndsWithSeason;
};

// The player's banks. A refresh lasts until the test ends it.
struct FakePiggyBanks : Object, IPiggyBankModel, IPiggyBanksReader, IPiggyBankAssetsModel {
  // Depends on Types, not on Banks, so a test may fill Types alone to make the feature available.
  bool IsAvailable() const override { return !Types.empty(); }
  IPiggyBanksReader& PiggyBankData() override { return *this; }
  const std::vector<api::piggy_banks::ContributionType>& SupportedContributionTypes() const override { return Types; }
  const std::vector<std::shared_ptr<IPiggyBank>>& PiggyBanks() const override { return Banks; }
  std::shared_ptr<IPromise<>> Startup() override { return FulfilledPromise(); }
  // Each call replaces the promise, so a test can end only the latest refresh through Refreshing,
  // which is null before the first call.
  std::shared_ptr<IPromise<>> Refresh() override { return Refreshing = Make<Promise<>>(); }
  std::shared_ptr<GameObject> ZarnelPiggyBankPopupCostumeTemplate() const override { return Costume; }
  std::shared_ptr<GameObject> ZarnelPiggyBankNotificationCostumeTemplate() const override { return Costume; }
  Task<> LoadAssets() override { return Task<>::FromResult(); }

  // As if the bank had been there from the start.
  void Add(api::piggy_banks::ContributionType type, PiggyBankState state = {}, bool expires = false) {
    // Keeps both lists in step without raising any event.
    Banks.push_back(Make<FakePiggyBank>(type, state, expires));
    Types.push_back(type);
  }

  std::vector<api::piggy_banks::ContributionType> Types;
  std::vector<std::shared_ptr<IPiggyBank>> Banks;
  std::shared_ptr<Promise<>> Refreshing;
  std::shared_ptr<GameObject> Costume;
};

// The player's stamps. Those on a full card wait to be used.
struct FakePiggyBankStamps : Object, IPiggyBankStampsModel, IPiggyBankStampsReader {
  bool IsAvailable() const override { return AreAvailable; }
  const IPiggyBankStampsReader& PiggyBankStampsData() const override { return *this; }
  bool IsStampsRewardCollected() const override { return IsCollected; }
  void SetStampsRewardCollectionStatus(bool isCollected) override { IsCollected = isCollected; }
  std::shared_ptr<IPromise<>> Refresh() override { return FulfilledPromise(); }
  // Only records the call and leaves Stamps alone, so the counts change only when the test sets
  // them.
  void UpdateCollectedStamps(bool isCounted) override { Counted.push_back(isCounted); }

  // The counts are derived from Stamps. With 3 places, 1 stamp gives 0 > 1, 2 means that the next
  // one completes the card, and 3 that it is ready.
  int PreviousCollectedStamps() const override { return Stamps - 1; }
  int CurrentCollectedStamps() const override { return Stamps; }
  int StampsToCollect() const override { return Places; }
  bool IsReadyToCollect() const override { return Stamps == Places; }
  bool IsNextStampGonnaCompleteAllNeededStamps() const override { return Stamps + 1 == Places; }
  double PurchaseMultiplier() const override { return 1; }
  rewards::RewardSeq Rewards() const override { return Reward; }

  static constexpr int Places = 3;
  int Stamps = 1;
  rewards::RewardSeq Reward;
  bool AreAvailable = true;
  bool IsCollected = false;
  std::vector<bool> Counted;  // for each purchase, whether the backend had counted it
};

}  // namespace qs::piggybank
