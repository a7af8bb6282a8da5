#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "api/shared/forward.h"
#include "api/tournaments/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::utils {
class ITime;
}

namespace qs::seasons {

enum class TournamentState {
  Disabled,  // nothing is known, or no further run is planned
  Running,
  Grace,         // the run has ended, but late points still count
  Pending,       // the next run is planned
  Limbo,         // the next run has begun, but the backend has not sent it yet
  Disqualified,  // never follows from the times
};

// A tournament that the backend repeats. Follows the times of its current run on the game clock.
class Tournament final : public Object {
 public:
  using Groups = std::vector<std::shared_ptr<api::tournaments::IGroup>>;
  using Template = std::shared_ptr<api::shared::ITournamentTemplate>;

  Tournament(utils::ITime& time, Template description) : _time(time), _template(std::move(description)) {}

  Event<> Updated;
  Event<TournamentState> StateChanged;
  Event<> GroupsUpdated;

  int TemplateId() const;
  api::shared::TournamentContributionType Contribution() const;
  TournamentState State() const { return _state; }
  // The player's groups in the current run.
  const Groups& ActiveGroups() const { return _activeGroups; }

  // Only valid after the first update.
  TimeSpan UntilStart() const;
  TimeSpan UntilEnd() const;
  TimeSpan UntilGracePeriodEnd() const;
  std::optional<TimeSpan> UntilNextStart() const;
  TimeSpan TotalRunTime() const;
  TimeSpan CurrentRunTime() const { return -UntilStart(); }
  // From 0 to 1 during the run, and not limited to that before and after it.
  float RunTimePercentage() const;

  void Update(std::shared_ptr<api::tournaments::ITournamentData> data);
  void UpdateTemplate(Template description) { _template = std::move(description); }
  void UpdateGroups(Groups groups);
  // Stops following the run.
  void Dispose() { _run.Cancel(); }

 private:
  Task<> FollowRun(CancellationToken cancellation);
  std::optional<TimeSpan> UntilNextChange() const;
  void RefreshState();
  TournamentState CurrentState() const;

  utils::ITime& _time;
  Template _template;
  std::shared_ptr<api::tournaments::ITournamentData> _data;
  Groups _activeGroups;
  TournamentState _state = TournamentState::Disabled;
  CancellationSource _run;
};

}  // namespace qs::seasons
