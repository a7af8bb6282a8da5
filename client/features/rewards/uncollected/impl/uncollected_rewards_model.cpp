/*
 * Keeps the list of uncollected rewards in step with the backend while fetches and collects
 * overlap. The public methods wrap the coroutines Fetch and Collect into promises; Fetch replaces
 * the list, Collect takes rewards out of it, and both then raise Updated. Two logs of ids link
 * them: Fetch removes what was collected while it waited, and hides what was refused repeatedly.
 */
#include "client/features/rewards/uncollected/impl/uncollected_rewards_model.h"

#include <algorithm>
#include <ranges>
#include <span>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "api/uncollected_rewards/client.h"
#include "api/uncollected_rewards/records.h"
#include "base/promise_bridge.h"
#include "base/promise_utils.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/data_router.h"
#include "client/core/network/web_request_exception_extension.h"

namespace qs::rewards {
namespace {

void Remove(UncollectedRewardList& rewards, std::span<const std::int64_t> ids) {
  std::erase_if(rewards, [&](const auto& each) { return IndexOf(ids, each->UncollectedRewardId) >= 0; });
}

}  // namespace

UncollectedRewardsModel::UncollectedRewardsModel() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &UncollectedRewardsModel::OnInitResponse});
}

void UncollectedRewardsModel::Reset() {
  _rewards.clear();
  _collected.clear();
  _isReceived = false;
}

void UncollectedRewardsModel::OnInitResponse(const std::shared_ptr<api::init::IInitData>& data) {
  const auto settings = data && data->Settings ? data->Settings->Rewards : nullptr;
  _maxRewardPacksPerCollect = settings ? settings->MaxRewardPacksPerCollect : 0;
  // Refusals belong to an account, so they go when another one logs in; Reset() leaves them alone.
  if (data && data->User && _account.HasChanged(*data->User)) _refused.clear();
}

std::shared_ptr<IPromise<>> UncollectedRewardsModel::GetUncollectedRewards() { return ToPromise(Fetch()); }

// The backend may have made the list before it collected what was claimed meanwhile. One refusal can have a passing
// cause, such as a maintenance.
Task<> UncollectedRewardsModel::Fetch() {
  // With 3 ids logged before the request and a fourth added while it runs, drop(3) leaves that
  // fourth one to be removed from the answer. This relies on _collected growing at its end.
  const std::size_t collectedBefore = _collected.size();
  UncollectedRewardList rewards = (co_await _api.GetUncollectedRewards())->UncollectedRewards.value();
  Remove(rewards, _collected | std::views::drop(collectedBefore));
  std::erase_if(rewards,
                [this](const auto& each) { return std::ranges::count(_refused, each->UncollectedRewardId) > 1; });
  // Replaced only after the answer has been read: if the request or value() throws, the old list
  // stays and no event is raised.
  _rewards = std::move(rewards);
  _isReceived = true;
  Fetched();
  Updated();
}

std::shared_ptr<IPromise<>> UncollectedRewardsModel::CollectReward(std::shared_ptr<IUncollectedReward> reward) {
  return reward->UncollectedRewardId ? CollectRewards({*reward->UncollectedRewardId}) : FulfilledPromise();
}

std::shared_ptr<IPromise<>> UncollectedRewardsModel::CollectRewards(Seq<std::int64_t> ids) {
  auto waiting = ids.Where([this](std::int64_t id) { return IsWaiting(id); }).ToVector();
  return waiting.empty() ? FulfilledPromise() : ToPromise(Collect(std::move(waiting)));
}

// A popup can offer a reward that the latest list lacks, because lists can arrive out of order.
bool UncollectedRewardsModel::IsWaiting(std::int64_t id) const {
  return IndexOf(_collected, id) < 0 ||
         std::ranges::any_of(_rewards, [id](const auto& each) { return each->UncollectedRewardId == id; });
}

// Removes the requested rewards, not those that the response names: a repeated request collects nothing new.
Task<> UncollectedRewardsModel::Collect(std::vector<std::int64_t> ids) {
  // Kept for later because C++ forbids co_await inside a catch block.
  std::exception_ptr refusal;
  try {
    _dataRouter.Publish<api::shared::IPlayer>((co_await _api.CollectRewards(ids))->User);
  } catch (const network::ApiException& failure) {
    // A conflict is logged as neither collected nor refused, so the rewards stay in the list and
    // can be requested again.
    if (network::WebRequestExceptionExtension::IsConcurrencyException(failure)) throw;
    refusal = std::current_exception();
  }
  // A refused batch is not logged as such: of ids 1, 2 and 3 with 2 at fault, 1 and 3 end up in
  // _collected and 2 in _refused.
  if (refusal && ids.size() > 1) co_return co_await CollectOneByOne(std::move(ids));
  auto& settled = refusal ? _refused : _collected;
  settled.insert(settled.end(), ids.begin(), ids.end());
  if (refusal) std::rethrow_exception(refusal);
  Remove(_rewards, ids);
  Updated();
}

// The backend refuses all of them if it refuses one.
Task<> UncollectedRewardsModel::CollectOneByOne(std::vector<std::int64_t> ids) {
  std::exception_ptr failure;
  for (const std::int64_t each : ids) {
    try {
      // With a single id, Collect can't come back here, which ends the recursion.
      co_await Collect({each});
    } catch (const network::ApiException&) {
      // The last failure wins; the loop goes on so that the other rewards are still collected.
      failure = std::current_exception();
    }
  }
  if (failure) std::rethrow_exception(failure);
}

}  // namespace qs::rewards
