/*
 * Keeps the tournaments and the open prizes in step with the backend. An init response sets both,
 * pushes add wins or replace groups, and a loop started by UpdateOnce fetches the runs and hands
 * each to its tournament. When a tournament reports that its next run is due, one extra request
 * follows after a random delay. Both kinds of request go through FetchRuns, which drops answers
 * that have been overtaken. Pushes count only while the settings of the last init response enable
 * tournaments.
 */
#include "client/features/seasons/tournaments/impl/tournaments_service.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "api/tournaments/client.h"
#include "api/tournaments/records.h"
#include "base/log/log.h"
#include "base/random_number_generator.h"
#include "client/core/account/user_service.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/network/network_reachability.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "engine/waits.h"

namespace qs::seasons {
namespace {

constexpr int kMaxDelayMilliseconds = 2000;
constexpr int kDefaultUpdateIntervalInSeconds = 60;

}  // namespace

TournamentsService::TournamentsService() {
  _reachability.ReachabilityChanged += {this, &TournamentsService::OnReachabilityChanged};
  _user.UserChanged += {this, &TournamentsService::OnUserChanged};
  _dataRouter.Subscribe<api::shared::ITournamentWin>({this, &TournamentsService::OnWin});
  _dataRouter.Subscribe<api::tournaments::ITournamentContributionResultPush>(
      {this, &TournamentsService::OnContribution});
}

void TournamentsService::OnUserChanged() {
  // An empty list disposes of all tournaments and removes them.
  SetTemplates({});
  _wins.clear();
  _collectedWins.clear();
}

void TournamentsService::Initialise(const api::init::IInitData& data) {
  _settings = data.Settings ? data.Settings->Tournaments : nullptr;
  // All that are still open. Another one has been paid, although the client may have missed the response.
  _wins.clear();
  if (!IsEnabled()) return;
  for (const Win& each : data.TournamentsWins.value_or(std::vector<Win>())) AddWin(each);
  SetTemplates(data.TournamentsTemplates.value_or(std::vector<Tournament::Template>()));
}

bool TournamentsService::IsEnabled() const { return _settings && _settings->Enabled; }

void TournamentsService::SetTemplates(const std::vector<Tournament::Template>& templates) {
  // A tournament that is still configured keeps its object, and with it its run and the handlers
  // attached to it. The leaderboard model relies on that when it compares pointers.
  std::erase_if(_tournaments, [&](const std::shared_ptr<Tournament>& each) {
    const bool isConfigured = std::ranges::any_of(templates, [&](const Tournament::Template& configured) {
      return configured && configured->TemplateId == each->TemplateId();
    });
    // Others may still hold the object, so removing it from the list would not end its coroutine.
    if (!isConfigured) each->Dispose();
    return !isConfigured;
  });
  for (const auto& each : templates) {
    if (!each) continue;
    const int id = each->TemplateId;
    if (const auto known = Find(id)) {
      known->UpdateTemplate(each);
      continue;
    }
    const auto added = _tournaments.emplace_back(Make<Tournament>(_clock.Time(), each));
    // Captures the id and not the pointer, because a tournament whose own event held a shared
    // pointer to it would never be freed.
    added->StateChanged += {this, [this, id](TournamentState state) { OnStateChanged(id, state); }};
  }
}

// A push can arrive again, or only after the player has collected the prize.
void TournamentsService::AddWin(const Win& win) {
  if (!win) return;
  const int id = LeaderboardExtensions::GetId(*win);
  const bool isKnown =
      std::ranges::any_of(_wins, [id](const Win& each) { return LeaderboardExtensions::GetId(*each) == id; });
  if (!isKnown && !_collectedWins.contains(id)) _wins.push_back(win);
}

void TournamentsService::OnWin(const Win& win) {
  if (IsEnabled()) AddWin(win);
}

void TournamentsService::OnContribution(
    const std::shared_ptr<api::tournaments::ITournamentContributionResultPush>& push) {
  if (!IsEnabled() || !push || !push->Tournaments || push->TemplateIds.empty()) return;
  // A push that names no account is taken as the player's own.
  if (!push->PlatformAccountId.empty() && push->PlatformAccountId != _user.PlatformAccountId()) return;
  // Only the first template id counts, and groups of an unknown tournament are dropped.
  if (const auto tournament = Find(push->TemplateIds.front())) tournament->UpdateGroups(*push->Tournaments);
}

void TournamentsService::OnStateChanged(int templateId, TournamentState state) {
  Log::Debug(this, "Tournament {0} changed state to {1}", templateId, state);
  // In Limbo the known times are used up, so only an answer from the backend can move the
  // tournament on.
  if (state == TournamentState::Limbo && _isStarted) {
    Spawn(UpdateWithRandomDelay(templateId, _delayedUpdates.Token()));
  }
}

void TournamentsService::OnReachabilityChanged(bool isReliable) {
  if (_isStarted && IsEnabled() && isReliable) UpdateOnce();
}

void TournamentsService::Startup() {
  UpdateOnce();
  // Set even if UpdateOnce did nothing for lack of a network. OnReachabilityChanged then starts
  // the loop later.
  _isStarted = true;
}

// Until the next start, nothing is sent. The requests would name the tournaments of an account that may have changed.
void TournamentsService::StopUpdating() {
  // Both sources are replaced, as a cancelled one would stop the next loop at once.
  std::exchange(_updates, {}).Cancel();
  std::exchange(_delayedUpdates, {}).Cancel();
  _isStarted = false;
}

void TournamentsService::UpdateOnce() {
  // Returns before the cancellation, so a loop that is already running survives a call without a
  // network.
  if (!_reachability.IsInternetReachable()) return;
  std::exchange(_updates, {}).Cancel();
  Spawn(KeepUpdating(_updates.Token()));
}

Task<> TournamentsService::KeepUpdating(CancellationToken cancellation) {
  // Read once per loop, so a changed setting takes effect with the next UpdateOnce.
  const TimeSpan interval = UpdateInterval();
  while (!cancellation.IsCancelled()) {
    try {
      for (const auto& each : co_await FetchRuns({}, cancellation)) {
        // Runs without a known template are skipped.
        const auto tournament = each ? Find(each->TemplateId) : nullptr;
        if (tournament) tournament->Update(each);
      }
    } catch (const OperationCancelledException&) {
      // Not a failure. If this loop was stopped, the delay below ends it.
    } catch (...) {
      Log::Warn(this, "{0}", std::current_exception());
    }
    // Stands outside the try so that a failed request is followed by the wait as well. Inside it,
    // a failure would skip the wait and the next request would go out at once.
    co_await Delay(interval, cancellation);
  }
}

TimeSpan TournamentsService::UpdateInterval() const {
  const int seconds = _settings ? _settings->UpdateIntervalLobby : 0;
  // Missing settings, 0 and negative values give the default, since the loop would otherwise ask
  // without a pause.
  return TimeSpan::FromSeconds(seconds > 0 ? seconds : kDefaultUpdateIntervalInSeconds);
}

// The delay keeps the clients of all players from asking at the same moment.
Task<> TournamentsService::UpdateWithRandomDelay(int templateId, CancellationToken cancellation) {
  co_await Delay(TimeSpan::FromMilliseconds(RandomNumberGenerator::RandomNumber(0, kMaxDelayMilliseconds)),
                 cancellation);
  try {
    const auto runs = co_await FetchRuns({.TemplateIds = {{templateId}}, .TournamentWins = true}, {});
    // Looked up only after the answer, because init data or a change of account can have removed
    // the tournament in the meantime.
    const auto tournament = Find(templateId);
    if (!tournament) co_return;
    for (const auto& each : runs) {
      if (each && each->TemplateId == templateId) co_return tournament->Update(each);
    }
  } catch (...) {  // the next regular update makes up for it
    if (!IsCancellation(std::current_exception())) Log::Warn(this, "{0}", std::current_exception());
  }
}

// Empty if the answer to a later request has arrived before. This one may still tell of the former run, and the new run
// would then count as one that has ended.
Task<TournamentsService::Runs> TournamentsService::FetchRuns(api::tournaments::UpdatesRequest request,
                                                             CancellationToken cancellation) {
  const int number = ++_lastRequest;
  const auto update = co_await _api.Updates(std::move(request), std::move(cancellation));
  // Say requests 4 and 5 are under way and 5 is answered first. _lastAnswered is then 5, and the
  // answer to 4 is dropped, as 4 < 5. In the usual order both count. A failed request throws above
  // and leaves _lastAnswered alone.
  if (number < _lastAnswered) co_return Runs();
  _lastAnswered = number;
  co_return update->Tournaments;
}

Task<> TournamentsService::CollectWin(Win win) {
  const int id = LeaderboardExtensions::GetId(*win);
  // If this throws, nothing below runs, so the win stays in the list and can be collected again.
  const auto player = co_await _api.Collect({.UncollectedWinId = id});
  _dataRouter.Publish<api::shared::IPlayer>(player);
  _collectedWins.insert(id);
  // Compares ids, because an init response during the request may have put another object for the
  // same win into the list.
  std::erase_if(_wins, [id](const Win& each) { return LeaderboardExtensions::GetId(*each) == id; });
}

Task<std::shared_ptr<api::tournaments::IPreviousTournament>> TournamentsService::GetPreviousInstance(
    std::int64_t instanceId) {
  // Hands on the API's task as it is, so a failure reaches whoever awaits it.
  return _api.GetPreviousTournament(instanceId);
}

// Null for an unknown id, which the callers have to check.
std::shared_ptr<Tournament> TournamentsService::Find(int templateId) const {
  const auto found = std::ranges::find(_tournaments, templateId, &Tournament::TemplateId);
  return found == _tournaments.end() ? nullptr : *found;
}

}  // namespace qs::seasons
