#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <vector>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/features/seasons/tournaments/impl/tournament.h"

namespace qs::api::tournaments {
class ITournamentsApi;
}
namespace qs::app {
class IServerTimeProvider;
}
namespace qs::account {
class IUserService;
}
namespace qs::network {
class IDataRouterService;
class INetworkReachability;
}  // namespace qs::network

namespace qs::seasons {

// Keeps the player's tournaments as the backend has them. The leaderboard model starts and stops it.
class TournamentsService final : public Object {
 public:
  using Win = std::shared_ptr<api::shared::ITournamentWin>;

  TournamentsService();

  // In the order in which they were configured.
  const std::vector<std::shared_ptr<Tournament>>& Tournaments() const { return _tournaments; }
  // The prizes that wait for the player, the oldest first.
  const std::vector<Win>& UncollectedWins() const { return _wins; }

  Task<> CollectWin(Win win);
  Task<std::shared_ptr<api::tournaments::IPreviousTournament>> GetPreviousInstance(std::int64_t instanceId);

  // Takes the tournaments and prizes of an init response.
  void Initialise(const api::init::IInitData& data);
  void Startup();
  void StopUpdating();
  // Fetches all tournaments now, and then regularly.
  void UpdateOnce();

 private:
  using Runs = std::vector<std::shared_ptr<api::tournaments::ITournamentData>>;

  void OnUserChanged();
  void OnReachabilityChanged(bool isReliable);
  void OnWin(const Win& win);
  void OnContribution(const std::shared_ptr<api::tournaments::ITournamentContributionResultPush>& push);
  void OnStateChanged(int templateId, TournamentState state);

  bool IsEnabled() const;
  void SetTemplates(const std::vector<Tournament::Template>& templates);
  void AddWin(const Win& win);
  Task<> KeepUpdating(CancellationToken cancellation);
  Task<> UpdateWithRandomDelay(int templateId, CancellationToken cancellation);
  Task<Runs> FetchRuns(api::tournaments::UpdatesRequest request, CancellationToken cancellation);
  TimeSpan UpdateInterval() const;
  std::shared_ptr<Tournament> Find(int templateId) const;

  api::tournaments::ITournamentsApi& _api = Inject<api::tournaments::ITournamentsApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  network::INetworkReachability& _reachability = Inject<network::INetworkReachability>();
  app::IServerTimeProvider& _clock = Inject<app::IServerTimeProvider>();
  account::IUserService& _user = Inject<account::IUserService>();

  std::vector<std::shared_ptr<Tournament>> _tournaments;
  std::vector<Win> _wins;
  std::set<int> _collectedWins;                               // by id
  std::shared_ptr<api::init::ITournamentSettings> _settings;  // null before the first init response
  CancellationSource _updates;
  CancellationSource _delayedUpdates;
  bool _isStarted = false;
  int _lastRequest = 0;
  int _lastAnswered = 0;
};

}  // namespace qs::seasons
