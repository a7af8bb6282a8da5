/*
 * Sends the card requests and brings their results into one shared store. Most answers are written
 * to the store by the method that asked, while pushed boxes, box rewards, players and uncollected
 * rewards come in through the data router, to which the constructor subscribes. Most requests run
 * inside Guard, which translates failures. CheckAlbum reads the same store, so GetCollectables has
 * to fill it before requests about an album can pass.
 */
#include "client/features/collectables/service/collectables_service.h"

#include <algorithm>
#include <utility>

#include "api/collectables/client.h"
#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "api/uncollected_rewards/client.h"
#include "base/log/log.h"
#include "client/core/network/push/web_socket_data_listener.h"
#include "client/core/utils/lifecycle/lifecycle.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/service/collectables_exceptions.h"
#include "client/features/collectables/service/exception_mapper.h"

namespace qs::collectables {

using namespace api::collectables;
using api::shared::ICollectablesBoxReward;
using api::shared::IPlayer;
using api::shared::IUncollectedReward;

void CollectablesService::Install(Container& container) {
  // A factory, because the store's constructor takes the container's clock.
  container.BindFactory<CollectablesManager>(
      [](Container& owner) { return Make<CollectablesManager>(owner.Resolve<utils::ITime>()); });
  container.Bind<CollectablesService>();
  container.Bind<CollectablesApi>().AsAllInterfaces();
  // A host with its own rewards client must bind it before Install, or this one is bound.
  if (!container.Find<api::uncollected_rewards::IRewardsApi>()) {
    container.Bind<api::uncollected_rewards::RewardsApi>().AsAllInterfaces();
  }
}

CollectablesService::CollectablesService() {
  _pushes.Subscribe<IBoxDeliveryFayePush>("box_triggered", {this, &CollectablesService::OnBoxPushed});
  _router.Subscribe<ICollectablesBoxReward>({this, &CollectablesService::OnBoxReward});
  _router.Subscribe<IItemsStatusResponse>({this, &CollectablesService::OnResponse<IItemsStatusResponse>});
  _router.Subscribe<ICollectablesResponse>({this, &CollectablesService::OnResponse<ICollectablesResponse>});
  _router.Subscribe<IBoxDeliveryFayePush>({this, &CollectablesService::OnResponse<IBoxDeliveryFayePush>});
  _router.Subscribe<IBoxesResponse>({this, &CollectablesService::OnResponse<IBoxesResponse>});
  _router.Subscribe<AlbumStatusesUpdate>({this, &CollectablesService::OnResponse<const AlbumStatusesUpdate>});
  _router.Subscribe<IPlayer>({this, &CollectablesService::OnPlayer});
  _router.Subscribe<network::RecordList<IUncollectedReward>>({this, &CollectablesService::OnUncollectedRewards});
  // The event handlers cannot await, so both fetches are spawned and may still run after the event
  // returns.
  _store.UnrecognisedBoxTierIdEncountered +=
      {this, [this](int albumId, int tierId) { Spawn(CheckBoxTier(albumId, tierId)); }};
  _store.AlbumOrSetCompleted += {this, [this](const RewardList&) { Spawn(RefreshUncollectedRewards()); }};
}

template <class Response>
void CollectablesService::OnResponse(std::shared_ptr<Response> response) {
  _store.Update(*response);
}

// Only publishes. The constructor's subscription for the same type brings the delivery back to
// OnResponse, which updates the store, and other subscribers get it too. Updating here as well
// would apply it twice.
void CollectablesService::OnBoxPushed(std::shared_ptr<IBoxDeliveryFayePush> delivery) {
  _router.Publish<IBoxDeliveryFayePush>(std::move(delivery));
}

void CollectablesService::OnBoxReward(std::shared_ptr<ICollectablesBoxReward> reward) {
  // A reward without a value changes nothing.
  if (reward->Value) _store.Update(*reward->Value);
}

void CollectablesService::OnUncollectedRewards(const network::RecordList<IUncollectedReward>& rewards) {
  _store.Update(UncollectedRewardList(rewards.begin(), rewards.end()));
}

// The cards belong to one game account.
void CollectablesService::OnPlayer(std::shared_ptr<IPlayer> player) {
  const std::string account = player->GameAccountId.value_or("");
  // A player without an account id is ignored, and so is a repeat of the current one.
  // _gameAccountId starts empty, so the first account seen also resets the store.
  if (account.empty() || account == _gameAccountId) return;
  _gameAccountId = account;
  _store.DoReset();
}

// Throws InvalidOperationException for an album that the store does not know and
// AlbumNotFoundException for one that has ended. Callers run it outside Guard, so neither goes
// through the exception mapper.
void CollectablesService::CheckAlbum(int albumId) const {
  const auto albums = _store.Albums();
  const auto album = std::ranges::find(albums, albumId, [](const auto& each) { return each->Id(); });
  if (album == albums.end()) {
    throw InvalidOperationException("Unrecognised albumConfiguration id: " + std::to_string(albumId));
  }
  if ((*album)->Lifecycle().State() == utils::LifecycleState::Ended) {
    throw AlbumNotFoundException("Requested album not found in current season");
  }
}

// Takes the callable by value, so that it lives in this coroutine's frame until the request is
// done. The lambdas passed in are coroutines that read their captures after waiting, and
// GetCollectables, ReplaySet and ApplyWildcard return the task without awaiting it. With a
// reference, the captures would be gone by then.
template <class Send>
auto CollectablesService::Guard(Send send) -> decltype(send()) {
  try {
    co_return co_await send();
  } catch (...) {
    std::rethrow_exception(ExceptionMapper::GetException(_store, std::current_exception()));
  }
}

Task<> CollectablesService::GetCollectables(CancellationToken token) {
  return Guard([this, token]() -> Task<> {
    // The cards are stored before the rewards are fetched, so they are already in place if that
    // second step fails.
    _store.Update(*co_await _api.GetCollectables(token));
    co_await RefreshUncollectedRewards(token);
  });
}

Task<> CollectablesService::GetBoxes(int albumId, CancellationToken token) {
  CheckAlbum(albumId);
  co_await Guard([=, this]() -> Task<> { _store.Update(*co_await _api.GetBoxes(albumId, token)); });
}

Task<std::optional<OpenedBoxes>> CollectablesService::OpenBox(int albumId, int tierId, CancellationToken token) {
  CheckAlbum(albumId);
  co_return co_await Guard([=, this]() -> Task<std::optional<OpenedBoxes>> {
    // The caller gets what the store makes of the answer, which may be an empty optional.
    co_return _store.Update(*co_await _api.OpenBox(albumId, tierId, token));
  });
}

Task<std::optional<OpenedBoxes>> CollectablesService::OpenBoxes(int albumId, int tierId, int count,
                                                                CancellationToken token) {
  CheckAlbum(albumId);
  co_return co_await Guard([=, this]() -> Task<std::optional<OpenedBoxes>> {
    co_return _store.Update(*co_await _api.OpenBoxes(albumId, tierId, count, token));
  });
}

Task<std::shared_ptr<IItemsStatusResponse>> CollectablesService::UpdateItems(int albumId, std::vector<int> itemIds,
                                                                             CancellationToken token) {
  CheckAlbum(albumId);
  co_return co_await Guard([=, this]() -> Task<std::shared_ptr<IItemsStatusResponse>> {
    const auto response = co_await _api.UpdateItems(albumId, itemIds, token);
    _store.Update(*response);
    // The answer also carries the player. Publishing it reaches OnPlayer and whoever else
    // subscribes to players.
    _router.Publish<IPlayer>(response->User);
    co_return response;
  });
}

Task<std::shared_ptr<ITradeResultResponse>> CollectablesService::Trade(int albumId, TradeRequest request,
                                                                       CancellationToken token) {
  CheckAlbum(albumId);
  co_return co_await Guard([=, this]() -> Task<std::shared_ptr<ITradeResultResponse>> {
    const auto response = co_await _api.Trade(albumId, request, token);
    _router.Publish<IPlayer>(response->User);
    _store.Update(*response);
    co_return response;
  });
}

Task<> CollectablesService::ReplayAlbum(int albumId, CancellationToken token) {
  CheckAlbum(albumId);
  co_await Guard([=, this]() -> Task<> {
    // The items are reset only once the backend has accepted the replay; a failure leaves by
    // exception and skips the reset.
    co_await _api.ReplayAlbum(albumId, token);
    _store.ResetCollectableItemsStatusInAlbum(albumId);
  });
}

void CollectablesService::ResetCollectableItemsStatusInAlbum(int albumId) {
  _store.ResetCollectableItemsStatusInAlbum(albumId);
}

// Has only a set id, so there is no album to check first.
Task<> CollectablesService::ReplaySet(int setId, CancellationToken token) {
  return Guard([=, this]() -> Task<> {
    co_await _api.ReplaySet(setId, token);
    _store.ResetCollectableItemsStatusInSet(setId);
  });
}

Task<> CollectablesService::ApplyWildcard(int albumId, int itemId, std::int64_t boxId, CancellationToken token) {
  return Guard([=, this]() -> Task<> { _store.Update(*co_await _api.ApplyWildcard(albumId, itemId, boxId, token)); });
}

Task<> CollectablesService::CollectRewards(RewardList rewards, CancellationToken token) {
  std::vector<std::int64_t> ids;
  for (const auto& reward : rewards) {
    // Only rewards that the store still knows as waiting, and that have an id, are requested: of
    // three rewards, one of them without an id, two ids are sent. If none qualifies, the request
    // goes out with an empty list.
    const auto waiting = _store.GetUncollectedReward(*reward);
    if (waiting && waiting->UncollectedRewardId) ids.push_back(*waiting->UncollectedRewardId);
  }
  co_await _rewardsApi.CollectRewards(std::move(ids), std::move(token));
  // Reached only if the request succeeded, and given the full list, including rewards for which no
  // id was sent.
  _store.Collect(rewards);
}

// The response reaches the store through the data router.
Task<> CollectablesService::RefreshUncollectedRewards(CancellationToken token) {
  // _rewardsFetch starts out completed, so the first call begins a fetch. A call during a running
  // fetch returns that same task, which keeps the token of the caller that started it.
  if (_rewardsFetch.IsDone()) _rewardsFetch = FetchUncollectedRewards(std::move(token));
  return _rewardsFetch;
}

Task<> CollectablesService::FetchUncollectedRewards(CancellationToken token) {
  return Guard([this, token]() -> Task<> { co_await _rewardsApi.GetUncollectedRewards(token); });
}

// The backend may have added the tier since the albums were fetched.
Task<> CollectablesService::CheckBoxTier(int albumId, int tierId) {
  // Refreshes the album's boxes first, so that the search below sees the current tiers. If the
  // album is unknown or has ended, this throws and nothing is logged here.
  co_await GetBoxes(albumId);
  const auto album = _store.Season().FindAlbum(albumId);
  // The empty list only stands in for a missing album; the first branch below handles that case
  // before the tiers are searched.
  const auto tiers = album ? album->BoxTiers() : BoxTierList();
  if (!album) {
    Log::Info(this, "Unrecognised albumConfiguration id: {0}", albumId);
  } else if (std::ranges::any_of(tiers, [tierId](const auto& each) { return each->Id() == tierId; })) {
    Log::Info(this, "BoxTierConfiguration definition with id: {0} in albumConfiguration {1} now exists!", tierId,
              albumId);
  } else {
    Log::Info(this,
              "Failed to find BoxTierConfiguration with id: {0} in albumConfiguration: {1} after performing refresh! "
              "Server should have provided this BoxTierConfiguration definition!",
              tierId, albumId);
  }
}

}  // namespace qs::collectables
