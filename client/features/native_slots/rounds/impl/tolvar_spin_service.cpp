/*
 * Sends the calls of one game through a queue that a single loop, ProcessServerCalls, works off.
 * PlaceBet only queues its call; the others queue theirs and start the loop if it is idle. A
 * result completes the task that the caller awaits, while responses and player records go out
 * through the publisher. The account is checked before sending, completing and publishing, since
 * it can change during an await. Won jackpots are remembered by id until their collection is
 * requested.
 */
#include "client/features/native_slots/rounds/impl/tolvar_spin_service.h"

#include <utility>

#include "api/jackpots/records.h"
#include "api/tolvar/client.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/restart_manager.h"
#include "client/core/network/account_in_use.h"
#include "client/core/network/api_exception.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/jackpots/jackpot_service.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/round_confirmation.h"
#include "engine/waits.h"

namespace qs::native_slots {
namespace {

constexpr double kSecondsToNextAttempt = 30;

// The engine counts the tiers from 1.
std::string FixTierPosition(const std::string& trigger) {
  JsonObject members = Json::Parse(trigger).Members();
  // A tier_position of 3 is sent as 2; a trigger without one goes out as the unchanged text.
  if (!members.contains("tier_position")) return trigger;
  Json& position = members["tier_position"];
  position = position.As<std::int64_t>() - 1;
  return Json(std::move(members)).ToString();
}

std::int64_t PriceOf(const RoundStartedPayload& round) { return round.UseFreeSpin ? 0 : round.Wager; }

Task<jackpots::JackpotWinList> ResultOf(Task<> call, std::shared_ptr<jackpots::JackpotWinList> wins) {
  // The queue carries tasks without a result, so ReportTrigger leaves the wins in the shared list.
  // They are read only after the call has succeeded; a failure leaves through this await.
  co_await call;
  co_return *wins;
}

}  // namespace

// The initialisers use _restarts and _account, which are declared before _run and _accountId and
// therefore exist already. Moving them below would break this.
TolvarSpinService::TolvarSpinService(int gameId)
    : _run(_restarts->RestartAttempts()),
      _accountId(_account->Id()),
      _userId(Inject<account::IPlayerInfoStorage>().PlatformAccountId()),
      _gameId(gameId) {}

Task<> TolvarSpinService::PlaceBet(const RoundStartedPayload& round) {
  // SettleBet can join the placement to its own call only while that is first in the queue. A call
  // in flight has left the queue and does not count here.
  if (!_calls.Empty()) {
    return Task<>::FromFailure(
        std::make_exception_ptr(InvalidOperationException("TOLVAREventQ: Calling PlaceBet with outstanding events.")));
  }
  const auto place = [this, round] {
    return _confirmation->Confirm(
        PublishResponse(_api->PlaceBet({_userId, _gameId, Json::Parse(round.OriginalJson), round.UseFreeSpin})),
        -PriceOf(round));
  };
  return _calls.EnqueueServerCall(place, round);
}

Task<> TolvarSpinService::SettleBet(const RoundEndedPayload& round) {
  if (auto placement = _calls.FirstEventAsRoundStarted()) {
    return EnqueueAndProcessServerCall(
        [this, placement = *std::move(placement), round] { return ProcessSpin(placement, round); });
  }
  return EnqueueAndProcessServerCall([this, json = round.OriginalJson, win = round.Win] {
    return _confirmation->Confirm(PublishResponse(_api->SettleBet({_userId, _gameId, Json::Parse(json)})), win);
  });
}

Task<> TolvarSpinService::FeatureTotalWinChanged(const FeatureTotalWinChangedPayload& feature) {
  return EnqueueAndProcessServerCall([this, json = feature.OriginalJson] {
    return PublishResponse(_api->FeatureWin({_userId, _gameId, Json::Parse(json)}));
  });
}

Task<jackpots::JackpotWinList> TolvarSpinService::TriggerJackpot(const JackpotTriggeredPayload& trigger) {
  const auto wins = std::make_shared<jackpots::JackpotWinList>();
  return ResultOf(
      EnqueueAndProcessServerCall([this, wins, json = trigger.OriginalJson] { return ReportTrigger(json, wins); }),
      wins);
}

Task<> TolvarSpinService::CollectAndConsumeJackpot(const CollectJackpotWinPayload& win) {
  const int id = static_cast<int>(win.WinId);
  // Forgotten before the call is queued, so that Dispose does not collect the win a second time.
  // CollectJackpot puts the id back if it fails.
  _offeredJackpots.erase(id);
  return EnqueueAndProcessServerCall([this, id] { return CollectJackpot(id); });
}

void TolvarSpinService::Dispose() {
  // Comes first, because the calls queued next read it when they publish the balance or plan
  // another attempt.
  _isGameClosed = true;
  CollectOfferedJackpots();
}

Task<> TolvarSpinService::EnqueueAndProcessServerCall(std::function<Task<>()> work) {
  const Task<> completion = _calls.EnqueueServerCall(std::move(work));
  Spawn(ProcessServerCalls());
  return completion;
}

Task<> TolvarSpinService::ProcessServerCalls() {
  // A second loop would break the order. The running one finds the new call when it checks the
  // queue again.
  if (std::exchange(_isCallInFlight, true)) co_return;
  while (!_calls.Empty()) {
    if (!IsAccountKnown()) co_await WaitUntil([this] { return IsAccountKnown(); });
    if (!IsOwnAccount()) break;
    const TolvarServerCall call = _calls.Dequeue();
    std::exception_ptr failure;
    try {
      co_await call.Work();
    } catch (...) {
      failure = std::current_exception();
    }
    Complete(call, failure);
  }
  _isCallInFlight = false;
}

// After a restart, the client first has to load the account.
bool TolvarSpinService::IsAccountKnown() const { return _restarts->RestartAttempts() == _run || _account->IsKnown(); }

bool TolvarSpinService::IsOwnAccount() const { return IsAccountKnown() && _account->Id() == _accountId; }

void TolvarSpinService::Complete(const TolvarServerCall& call, const std::exception_ptr& failure) const {
  if (!IsOwnAccount()) return;  // the callers would use up the next account's free spin
  failure ? call.Completion.TrySetException(failure) : call.Completion.TrySetResult();
}

Task<> TolvarSpinService::ProcessSpin(TolvarServerCall placement, RoundEndedPayload round) {
  try {
    const Task<> spin = PublishResponse(_api->ProcessSpin({
        .SettleBetTolvarParams = Json::Parse(round.OriginalJson),
        .PlaceBetTolvarParams = Json::Parse(placement.Placement->OriginalJson),
        .UseFreeSpinItems = placement.Placement->UseFreeSpin,
        .UserId = _userId,
        .GameId = _gameId,
    }));
    // Passes the net change in coins: a win of 50 on a wager of 100 gives -50, and with a free
    // spin 50.
    co_await _confirmation->Confirm(spin, round.Win - PriceOf(*placement.Placement));
  } catch (...) {
    // The loop knows only the settlement's call, so the placement is completed here. The exception
    // then goes on and fails the settlement too.
    Complete(placement, std::current_exception());
    throw;
  }
  Complete(placement, nullptr);
}

Task<> TolvarSpinService::ReportTrigger(std::string trigger, std::shared_ptr<jackpots::JackpotWinList> wins) {
  *wins = co_await _jackpots->TolvarTriggerJackpotWin(_userId, _gameId, FixTierPosition(trigger));
  for (const auto& each : *wins) _offeredJackpots.insert(each->Id);
  // If the game was closed during the call, Dispose ran before these ids were known.
  if (_isGameClosed) CollectOfferedJackpots();
}

// The response to the round's end brings the new balance, unless the game is closed.
Task<> TolvarSpinService::CollectJackpot(int winId) {
  try {
    const auto collected = co_await _jackpots->CollectJackpot(winId);
    if (_isGameClosed) Publish(collected->User);
  } catch (...) {
    _offeredJackpots.insert(winId);  // to try again when the game is closed
    const bool isRefused = As<network::ApiException>(std::current_exception()) != nullptr;
    // Spawned, because awaiting the delay would hold up the queue; C++ does not allow co_await in
    // a catch block either.
    if (_isGameClosed && !isRefused) Spawn(CollectLater());
    throw;
  }
}

// Nothing else in the client would ever collect them.
Task<> TolvarSpinService::CollectLater() {
  co_await Delay(TimeSpan::FromSeconds(kSecondsToNextAttempt));
  CollectOfferedJackpots();
}

void TolvarSpinService::CollectOfferedJackpots() {
  // The set is emptied first, so that ids put back by failed calls wait for the next attempt. The
  // calls are not awaited: ReportTrigger runs inside the loop, which cannot reach them until it
  // returns.
  for (const int each : std::exchange(_offeredJackpots, {})) {
    EnqueueAndProcessServerCall([this, each] { return CollectJackpot(each); }).Ignore();
  }
}

template <class Answer>
Task<> TolvarSpinService::PublishResponse(Task<std::shared_ptr<const Answer>> call) {
  const auto answer = co_await call;
  Publish(answer->User);
  if (IsOwnAccount()) _publisher->Publish<const Answer>(answer);
}

void TolvarSpinService::Publish(const std::shared_ptr<api::shared::IPlayer>& player) const {
  if (!player || !IsOwnAccount()) return;
  _publisher->Publish<api::shared::IPlayer>(player);
  if (_isGameClosed) _catchUp->ShowBalances();
}

}  // namespace qs::native_slots
