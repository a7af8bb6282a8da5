/*
 * Loads the player's collectables into the store and publishes whether the feature can be used.
 * Startup spawns Start, which runs LoadWithAssets and logs its failures; that calls Load to fetch
 * and store the cards, then sees to the season's assets before the feature counts as ready.
 * Refresh uses the same Load but downloads nothing, and its failures reach the caller. Reset and
 * the end of the season withdraw availability, and some refusals by the backend lead to a Reset.
 */
#include "client/features/collectables/impl/collectables_model.h"

#include <algorithm>
#include <utility>

#include "api/collectables/client.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/account/user_service.h"
#include "client/core/app/restart_manager.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/impl/collectables_errors.h"
#include "client/features/collectables/service/collectables_exceptions.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "engine/waits.h"

namespace qs::collectables {

void CollectablesModel::Initialize() {
  _seasonEnd.OnSeasonEnd += {this, &CollectablesModel::OnSeasonEnd};
  _rewards.Updated += {this, &CollectablesModel::OnRewardsUpdated};
  _user.UserChanged += {this, &CollectablesModel::OnUserChanged};
}

void CollectablesModel::Reset() {
  // Swaps in a new source first, so every start begun so far is cancelled while later ones get a
  // token that is still live.
  std::exchange(_starts, {}).Cancel();
  SetAvailability({});
  _store.DoReset();
}

// The next player's response may lack them.
void CollectablesModel::OnUserChanged() {
  _currentSetId = 0;
  _currentSetReplay = 0;
}

void CollectablesModel::Startup() {
  if (IsFeatureEnabled()) Spawn(Start(_starts.Token()));
}

Task<> CollectablesModel::Start(CancellationToken token) {
  try {
    co_await LoadWithAssets(std::move(token));
  } catch (...) {
    const auto failure = std::current_exception();
    // A cancelled start is the normal result of a Reset and not worth a warning.
    if (!IsCancellation(failure)) Log::Warn(this, "Collectables Startup Failed: {0}", failure);
  }
}

Task<> CollectablesModel::LoadWithAssets(CancellationToken token) {
  if (!co_await Load(token)) co_return SetAvailability({});
  const std::string season = _store.Season().Name();
  if (!_assets.IsAssetsDownloaded(season)) {
    // Without a season name there is nothing to download, and availability stays as it was.
    if (Trim(season).empty()) co_return;
    // Withdrawn while the download runs; if that throws, it stays withdrawn.
    SetAvailability({});
    co_await _assets.DownloadAssets(season, std::move(token));
  }
  SynchroniseAvailability(/*isReady=*/true);
}

Task<> CollectablesModel::Refresh() {
  if (IsFeatureEnabled()) SynchroniseAvailability(co_await Load({}));
}

Task<bool> CollectablesModel::Load(CancellationToken token) {
  try {
    const auto response = co_await FetchCards(std::move(token));
    _store.Update(*response);
    ReadCurrentSet(*response);
    co_return response->Season != nullptr;
  } catch (...) {
    const auto failure = std::current_exception();
    if (LogCollectablesError(failure)) Reset();
    if (RefusalOf(failure) == ServerErrorCodes::NoActiveSeason) _seasonEnd.CheckSeasonEnd();
    throw;
  }
}

// A response is only of use if no request is changing the albums: it may or may not have the change.
Task<std::shared_ptr<api::collectables::ICollectablesResponse>> CollectablesModel::FetchCards(CancellationToken token) {
  const int run = _restarts.RestartAttempts();
  while (true) {
    if (_store.RunningChanges > 0) co_await WaitUntil([this] { return _store.RunningChanges == 0; }, token);
    // The wait may have spanned a restart, and a load begun before it must not send its request
    // afterwards.
    if (_restarts.RestartAttempts() != run) throw OperationCancelledException();
    auto response = co_await _api.GetCollectables(token);
    // Say a change begins while the request is out and still runs when the response arrives: the
    // count is 1, the response is dropped, and the loop waits and asks again.
    if (_store.RunningChanges == 0) co_return response;
  }
}

void CollectablesModel::ReadCurrentSet(const api::collectables::ICollectablesResponse& response) {
  // Keeps the former values, which is why OnUserChanged has to clear them.
  if (response.UserAlbumsStatus.empty()) return;
  const auto& status = *response.UserAlbumsStatus.front();
  _currentSetId = status.CurrentSetId;
  for (const auto& set : status.Sets) {
    if (set->SetId == _currentSetId && set->Replayable) _currentSetReplay = set->Replayable->Current;
  }
}

bool CollectablesModel::IsSetReplayable(int setId) const {
  const auto album = CollectablesExtensions::GetCurrentAlbum(_store);
  // An enabled set with a Limit of 3 can be replayed at a Current of 2, but no longer at 3.
  return album && std::ranges::any_of(album->ReplayableSets(), [setId](const auto& set) {
           return set->SetId == setId && set->Replayable && set->Replayable->Enabled &&
                  set->Replayable->Current < set->Replayable->Limit;
         });
}

void CollectablesModel::SetAvailability(CollectablesAvailability availability) {
  _availability.Set(std::make_shared<CollectablesAvailability>(availability));
}

void CollectablesModel::SynchroniseAvailability(bool isReady) {
  SetAvailability({.IsReady = isReady,
                   .IsSeasonEnded = _seasonEnd.SeasonEnded(),
                   .IsAssetsAvailable = _assets.IsAssetsDownloaded(_store.Season().Name())});
}

void CollectablesModel::OnRewardsUpdated() {
  if (IsFeatureEnabled()) _store.Update(_rewards.UncollectedRewards());
}

}  // namespace qs::collectables
