/*
 * Lets collected currencies fly from a button to the wallet and passes the rewards on to be
 * synchronised. One Execute starts the flights and returns a promise for the whole group; the
 * other registers a callback that runs once when the animation model reports that its animations
 * are completed. Both share the animation model, and Dispose ends the flights and the listening.
 */
#include "client/features/collectables/collectables_show_wallet_collection_command.h"

#include <algorithm>
#include <utility>

#include "base/promise_group.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::collectables {
namespace {

using effects::CollectionItemType;
using rewards::WrappedRewardType;

// In the order in which they start.
constexpr std::pair<WrappedRewardType, CollectionItemType> kFlyingCurrencies[] = {
    {WrappedRewardType::Coins, CollectionItemType::Coins},
    {WrappedRewardType::Gems, CollectionItemType::Gems},
    {WrappedRewardType::Zarnel, CollectionItemType::Zarnel},
    {WrappedRewardType::NormalShards, CollectionItemType::NormalShards},
    {WrappedRewardType::SpecialShards, CollectionItemType::SpecialShards},
    {WrappedRewardType::Diamonds, CollectionItemType::Diamonds},
};

}  // namespace

// Starts one flight for each kind of currency, however many rewards have it: two coin rewards and
// one gem reward give two flights.
std::shared_ptr<IPromise<>> CollectablesShowWalletCollectionCommand::Execute(rewards::RewardSeq rewards,
                                                                             Vector3 buttonPosition) {
  const auto group = Make<ParallelPromiseGroup>();
  const auto types = rewards.Select(rewards::WrappedRewardExtension::ToWrappedRewardType).ToVector();
  for (const auto& [type, item] : kFlyingCurrencies) {
    if (std::ranges::count(types, type) == 0) continue;
    // Position and item are captured by value, so the group can call this after the loop has moved
    // on. Dispose finds the flight through _flights.
    const auto fly = [this, buttonPosition, item] {
      const auto flight = Make<effects::CurrencyCollectionAnimationUtility>(_animations, buttonPosition, item, false);
      _flights.push_back(flight);
      return flight->CreateCollectionAnimation();
    };
    group->Add(fly, 1);
  }
  const auto landed = group->Do();
  // The rewards are moved away here, so their types have to be read before.
  _collection.SynchroniseNonCurrencyRewards(std::move(rewards));
  return landed;
}

void CollectablesShowWalletCollectionCommand::Execute(Action onCompleted) {
  const Action listener{this, &CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted};
  _onCompleted = std::move(onCompleted);
  // Removing the listener first keeps it registered once if Execute is called again before the
  // end. The newer callback then replaces the earlier one, which is not called.
  _animations.AllAnimationsCompleted -= listener;
  _animations.AllAnimationsCompleted += listener;
}

void CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted() {
  _animations.AllAnimationsCompleted -= {this, &CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted};
  // The field is emptied before the call, so the callback may register a new one through Execute
  // without losing it.
  std::exchange(_onCompleted, nullptr)();
}

void CollectablesShowWalletCollectionCommand::Dispose() {
  _animations.AllAnimationsCompleted -= {this, &CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted};
  // The list is taken out first, so a second Dispose finds no flights.
  for (const auto& each : std::exchange(_flights, {})) each->Dispose();
}

}  // namespace qs::collectables
