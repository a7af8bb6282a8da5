/*
 * Do-nothing implementations of the card models, to be used as base classes or as they are.
 * Queries give false, zero or empty values, and tasks finish without waiting for anything. Where a
 * model has state that a test may want to set, it is a public field which the matching getter
 * returns by reference. FakeCollectablesModel does not override Data(), so a class that needs it,
 * such as NoCollectables, supplies it.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/promise_utils.h"
#include "client/features/collectables/collectables_album_cards_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_wild_cards_rewards_model.h"
#include "client/features/collectables/wildcards_model.h"

namespace qs::collectables {

// The bases of fakes: there are no cards, and nothing happens. A test overrides what it needs.

struct FakeCollectablesModel : ICollectablesModel {
  using Record = std::shared_ptr<const CollectablesAvailability>;

  bool IsFeatureEnabled() const override { return false; }
  void Startup() override {}
  Task<> Refresh() override { co_return; }
  collections::MutableBindableProperty<Record>& Availability() override { return Available; }
  int CurrentSetId() const override { return 0; }
  int CurrentSetReplay() const override { return 0; }
  bool IsSetReplayable(int) const override { return false; }
  bool IsPrestigeEnabled() const override { return false; }
  bool IsTradeReworkEnabled() const override { return false; }

  // Both flags change together. A new record is set instead of editing the old one, because
  // records are shared as pointers to const.
  void SetAvailable(bool isAvailable) {
    Available.Set(std::make_shared<CollectablesAvailability>(
        CollectablesAvailability{.IsReady = isAvailable, .IsAssetsAvailable = isAvailable}));
  }

  // Starts with a default record, so readers find a record and not a null pointer before
  // SetAvailable() is called.
  collections::MutableBindableProperty<Record> Available{std::make_shared<CollectablesAvailability>()};
};

struct FakeAlbumCardsModel : ICollectablesAlbumCardsModel {
  void SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>>) override {}
  // The promise is already fulfilled, so code that waits for the boxes goes straight on.
  std::shared_ptr<IPromise<>> GetBoxes() override { return FulfilledPromise(); }
  Task<OpenedBoxesResult> OpenBox(int) override { co_return OpenedBoxesResult(); }
  Task<OpenedBoxesResult> OpenBoxes(int, int) override { co_return OpenedBoxesResult(); }
  Task<std::vector<std::shared_ptr<api::shared::IUncollectedReward>>> Trade(int) override {
    co_return std::vector<std::shared_ptr<api::shared::IUncollectedReward>>();
  }
};

struct FakeWildcardsModel : IWildcardsModel {
  bool IsFeatureEnabled() const override { return false; }
  std::vector<std::shared_ptr<api::collectables::IUnopenedWildcard>> Wildcards() const override { return {}; }
  Task<> UpgradeItemWithWildcard(int, std::int64_t, CancellationToken) override { co_return; }
  const Rewards& GetUpgradeRewards() const override { return UpgradeRewards; }
  // Empties the same vector that GetUpgradeRewards() returns, so a reference taken earlier becomes
  // empty too.
  void ClearUpgradeRewards() override { UpgradeRewards.clear(); }

  Rewards UpgradeRewards;
};

struct FakeWildCardsRewardsModel : ICollectablesWildCardsRewardsModel {
  const Rewards& CollectedWildCardRewards() const override { return Collected; }
  void AddCollectedWildCardRewards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>>) override {}
  // Unlike the upgrade rewards above, adding and clearing leave Collected as it is. It holds what
  // the test put there.
  void ClearCollectedWildCardRewards() override {}

  Rewards Collected;
};

}  // namespace qs::collectables
