/*
 * Works out a tournament's state from the times in its data and the game clock, and reports
 * changes of it. Update swaps the data, passes on new groups, restarts the coroutine that follows
 * the run and raises Updated last. That coroutine waits for the nearest time ahead, works out the
 * state again, and ends once no time is left.
 */
#include "client/features/seasons/tournaments/impl/tournament.h"

#include <utility>

#include "api/shared/records.h"
#include "api/tournaments/records.h"
#include "client/core/utils/timing/time.h"
#include "engine/waits.h"

namespace qs::seasons {

int Tournament::TemplateId() const { return _template->TemplateId; }
api::shared::TournamentContributionType Tournament::Contribution() const { return _template->Contribution; }

TimeSpan Tournament::UntilStart() const { return _data->StartTime - _time.Now(); }
TimeSpan Tournament::UntilEnd() const { return _data->EndTime - _time.Now(); }
TimeSpan Tournament::UntilGracePeriodEnd() const { return _data->GracePeriodEnd - _time.Now(); }
std::optional<TimeSpan> Tournament::UntilNextStart() const {
  if (!_data->NextStartTime) return std::nullopt;
  return *_data->NextStartTime - _time.Now();
}
TimeSpan Tournament::TotalRunTime() const { return _data->EndTime - _data->StartTime; }

float Tournament::RunTimePercentage() const {
  const auto length = static_cast<float>(TotalRunTime().Ticks());
  const auto elapsed = static_cast<float>(CurrentRunTime().Ticks());
  // A run without length counts as 0 before its start and as 1 from then on, which avoids a
  // division by zero.
  if (length == 0) return elapsed < 0 ? 0 : 1;
  return elapsed / length;
}

void Tournament::Update(std::shared_ptr<api::tournaments::ITournamentData> data) {
  if (!data) return;
  // Stops the coroutine that follows the old data. The fresh source is needed because tokens of a
  // cancelled one are cancelled from the start.
  std::exchange(_run, {}).Cancel();
  _data = std::move(data);
  // Without instances the known groups stay; an empty list clears them.
  if (_data->Instances) UpdateGroups(*_data->Instances);
  Spawn(FollowRun(_run.Token()));
  Updated();
}

void Tournament::UpdateGroups(Groups groups) {
  _activeGroups = std::move(groups);
  GroupsUpdated();
}

// The game clock is not the one that counts the waits, so a wait can end a moment too early. Another one follows then.
Task<> Tournament::FollowRun(CancellationToken cancellation) {
  RefreshState();
  while (const auto wait = UntilNextChange()) {
    co_await Delay(*wait, cancellation);
    RefreshState();
  }
}

std::optional<TimeSpan> Tournament::UntilNextChange() const {
  // Five minutes into a run of 60, the start lies at -5 and is skipped, so the 55 minutes to the
  // end are returned.
  for (const auto& each : {std::optional(UntilStart()), {UntilEnd()}, {UntilGracePeriodEnd()}, UntilNextStart()}) {
    if (each && *each > TimeSpan()) return each;
  }
  return std::nullopt;
}

void Tournament::RefreshState() {
  const TournamentState state = CurrentState();
  // The new state is stored before the event, so handlers that ask for State() see it.
  if (std::exchange(_state, state) != state) StateChanged(state);
}

TournamentState Tournament::CurrentState() const {
  if (UntilStart() > TimeSpan()) return TournamentState::Pending;
  if (UntilEnd() > TimeSpan()) return TournamentState::Running;
  if (UntilGracePeriodEnd() > TimeSpan()) return TournamentState::Grace;
  const auto nextStart = UntilNextStart();
  if (!nextStart) return TournamentState::Disabled;
  return *nextStart > TimeSpan() ? TournamentState::Pending : TournamentState::Limbo;
}

}  // namespace qs::seasons
