/*
 * Redeems the frenzy ticket by collecting the rewards that make it up, then fetches the missions.
 * A failed collection reaches the caller, while a failed fetch is only reported. Without a ticket
 * it ends quietly.
 */
#include "client/features/zarnel/frenzy/impl/collect_frenzy_ticket_command.h"

#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/gui/views/loading_process.h"

namespace qs::zarnel {

Task<> CollectFrenzyTicketCommand::Execute(CancellationToken token) {
  // A count, not a flag: if two calls overlap, the first to finish leaves 1, and the command still
  // counts as running. The guard lowers it on failure and cancellation too.
  ++_runningCount;
  const ScopeGuard finish([this] { --_runningCount; });
  const views::LoadingProcess loading(_interactions, false);
  const auto ticket = _frenzy.GetFrenzyActivationUncollectedRewards();
  if (ticket.empty()) co_return;
  _collection.SetUncollectedRewards(ticket);
  co_await ToTask(_collection.Collect(ticket, false), token);
  co_await FetchMission();
}

// The ticket has been redeemed even if this fails. The missions are fetched again once the frenzy starts.
Task<> CollectFrenzyTicketCommand::FetchMission() {
  try {
    co_await _missions.GetMissions();
  } catch (...) {
    const auto failure = std::current_exception();
    // A cancellation is no error to report, so it goes on to the caller.
    if (IsCancellation(failure)) throw;
    _errors.ReportNewRelicHandledException(errors::Error::GenericError().CloneWithException(failure),
                                           errors::ErrorSeverity::Silent);
  }
}

}  // namespace qs::zarnel
