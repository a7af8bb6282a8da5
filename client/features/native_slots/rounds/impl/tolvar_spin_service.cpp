#include "client/features/native_slots/rounds/impl/tolvar_spin_service.h"

#include <utility>

#include "api/tolvar/client.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/jackpots/jackpot_service.h"
#include "client/features/slots/player/event_bus.h"

namespace qs::native_slots {
namespace {

// The engine counts the tiers from 1.
std::string FixTierPosition(const std::string& trigger) {
  JsonObject members = Json::Parse(trigger).Members();
  if (!members.contains("tier_position")) return trigger;
  Json& position = members["tier_position"];
  position = position.As<std::int64_t>() - 1;
  return Json(std::move(members)).ToString();
}

Task<jackpots::JackpotWinList> ResultOf(Task<> call, std::shared_ptr<jackpots::JackpotWinList> wins) {
  co_await call;
  co_return *wins;
}

}  // namespace

TolvarSpinService::TolvarSpinService(int gameId)
    : _gameAccountId(_player->GameAccountId()), _userId(_player->PlatformAccountId()), _gameId(gameId) {}

Task<> TolvarSpinService::PlaceBet(const RoundStartedPayload& round) {
  if (!_calls.Empty()) {
    return Task<>::FromFailure(
        std::make_exception_ptr(InvalidOperationException("TOLVAREventQ: Calling PlaceBet with outstanding events.")));
  }
  const auto place = [this, round] {
    return PublishPlayer(_api->PlaceBet({_userId, _gameId, Json::Parse(round.OriginalJson), round.UseFreeSpin}));
  };
  return _calls.EnqueueServerCall(place, round);
}

Task<> TolvarSpinService::SettleBet(const RoundEndedPayload& round) {
  if (auto placement = _calls.FirstEventAsRoundStarted()) {
    return EnqueueAndProcessServerCall(
        [this, placement = *std::move(placement), json = round.OriginalJson] { return ProcessSpin(placement, json); });
  }
  return EnqueueAndProcessServerCall([this, json = round.OriginalJson] {
    return PublishPlayer(_api->SettleBet({_userId, _gameId, Json::Parse(json)}));
  });
}

Task<> TolvarSpinService::FeatureTotalWinChanged(const FeatureTotalWinChangedPayload& feature) {
  return EnqueueAndProcessServerCall([this, json = feature.OriginalJson] {
    return PublishPlayer(_api->FeatureWin({_userId, _gameId, Json::Parse(json)}));
  });
}

Task<jackpots::JackpotWinList> TolvarSpinService::TriggerJackpot(const JackpotTriggeredPayload& trigger) {
  const auto wins = std::make_shared<jackpots::JackpotWinList>();
  return ResultOf(
      EnqueueAndProcessServerCall([this, wins, json = trigger.OriginalJson] { return ReportTrigger(json, wins); }),
      wins);
}

Task<> TolvarSpinService::CollectAndConsumeJackpot(const CollectJackpotWinPayload& win) {
  return EnqueueAndProcessServerCall([this, id = static_cast<int>(win.WinId)] { return CollectJackpot(id); });
}

Task<> TolvarSpinService::EnqueueAndProcessServerCall(std::function<Task<>()> work) {
  const Task<> completion = _calls.EnqueueServerCall(std::move(work));
  Spawn(ProcessServerCalls());
  return completion;
}

Task<> TolvarSpinService::ProcessServerCalls() {
  if (std::exchange(_isCallInFlight, true)) co_return;
  while (!_calls.Empty()) {
    const TolvarServerCall call = _calls.Dequeue();
    std::exception_ptr failure;
    try {
      co_await call.Work();
    } catch (...) {
      failure = std::current_exception();
    }
    failure ? call.Completion.TrySetException(failure) : call.Completion.TrySetResult();
  }
  _isCallInFlight = false;
}

Task<> TolvarSpinService::ProcessSpin(TolvarServerCall placement, std::string settlement) {
  try {
    co_await PublishPlayer(_api->ProcessSpin({
        .SettleBetTolvarParams = Json::Parse(settlement),
        .PlaceBetTolvarParams = Json::Parse(placement.Placement->OriginalJson),
        .UseFreeSpinItems = placement.Placement->UseFreeSpin,
        .UserId = _userId,
        .GameId = _gameId,
    }));
  } catch (...) {
    placement.Completion.TrySetException(std::current_exception());
    throw;
  }
  placement.Completion.TrySetResult();
}

Task<> TolvarSpinService::ReportTrigger(std::string trigger, std::shared_ptr<jackpots::JackpotWinList> wins) {
  *wins = co_await _jackpots->TolvarTriggerJackpotWin(_userId, _gameId, FixTierPosition(trigger));
}

Task<> TolvarSpinService::CollectJackpot(int winId) { co_await _jackpots->CollectJackpot(winId); }

template <class Answer>
Task<> TolvarSpinService::PublishPlayer(Task<std::shared_ptr<const Answer>> call) {
  const auto answer = co_await call;
  if (answer->User && _player->GameAccountId() == _gameAccountId)
    _publisher->Publish<api::shared::IPlayer>(answer->User);
}

}  // namespace qs::native_slots
