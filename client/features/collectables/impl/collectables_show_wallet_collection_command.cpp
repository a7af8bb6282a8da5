#include "client/features/collectables/collectables_show_wallet_collection_command.h"

#include <utility>

#include "api/shared/records.h"
#include "base/promise_group.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/rewards/uncollected_rewards_collection_helper.h"

namespace qs::collectables {
namespace {

using effects::CollectionItemType;
using rewards::RewardType;

struct FlyingCurrency {
  CollectionItemType Item;
  RewardType Type;
  const char* Name = nullptr;  // if the type is Currency
};

// In the order in which they start.
constexpr FlyingCurrency kFlyingCurrencies[] = {
    {CollectionItemType::Coins, RewardType::Coins},
    {CollectionItemType::Gems, RewardType::Gems},
    {CollectionItemType::Zarnel, RewardType::Zarnel},
    {CollectionItemType::NormalShards, RewardType::Currency, "normal_shards"},
    {CollectionItemType::SpecialShards, RewardType::Currency, "special_shards"},
    {CollectionItemType::Diamonds, RewardType::Currency, "diamonds"},
};

bool IsOf(const FlyingCurrency& currency, const std::shared_ptr<rewards::IReward>& reward) {
  if (rewards::TypeOf(reward) != currency.Type) return false;
  if (!currency.Name) return true;
  const auto award = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward);
  return award && award->Value && award->Value->Type == currency.Name;
}

}  // namespace

std::shared_ptr<IPromise<>> CollectablesShowWalletCollectionCommand::Execute(rewards::RewardSeq rewards,
                                                                             Vector3 buttonPosition) {
  const auto group = Make<ParallelPromiseGroup>();
  for (const FlyingCurrency& each : kFlyingCurrencies) {
    if (!rewards.Any([&](const auto& reward) { return IsOf(each, reward); })) continue;
    const auto fly = [this, buttonPosition, item = each.Item] {
      const auto flight = Make<effects::CurrencyCollectionAnimationUtility>(_animations, buttonPosition, item, false);
      _flights.push_back(flight);
      return flight->CreateCollectionAnimation();
    };
    group->Add(fly, 1);
  }
  const auto landed = group->Do();
  _collection.SynchroniseNonCurrencyRewards(std::move(rewards));
  return landed;
}

void CollectablesShowWalletCollectionCommand::Execute(Action onCompleted) {
  const Action listener{this, &CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted};
  _onCompleted = std::move(onCompleted);
  _animations.AllAnimationsCompleted -= listener;
  _animations.AllAnimationsCompleted += listener;
}

void CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted() {
  _animations.AllAnimationsCompleted -= {this, &CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted};
  std::exchange(_onCompleted, nullptr)();
}

void CollectablesShowWalletCollectionCommand::Dispose() {
  _animations.AllAnimationsCompleted -= {this, &CollectablesShowWalletCollectionCommand::OnAllAnimationsCompleted};
  for (const auto& each : std::exchange(_flights, {})) each->Dispose();
  DisposableCommand::Dispose();
}

}  // namespace qs::collectables
