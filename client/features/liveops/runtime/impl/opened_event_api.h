/*
 * Wraps the event server's API so that a game's calls follow the life of its EventSession. Most
 * requests pass through Ask, which refuses them after closing and supplies the session's token
 * when the caller has none that can be cancelled. Saving data and logging skip both steps, so
 * closing ends the wait but not the request. Collecting rewards takes a path of its own, Collect,
 * which credits an answer that the game can no longer receive.
 */
#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "api/event_server/records.h"
#include "base/container.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/runtime/event_session.h"
#include "client/features/liveops/server/live_ops_api.h"

namespace qs::liveops {

// The event's server for the event's game. All waits end when the event closes. Then the requests are cancelled too,
// except for those that only tell the server something, and those that collect rewards.
class OpenedEventApi final : public Object, public ILiveOpsApi {
 public:
  OpenedEventApi(std::shared_ptr<EventSession> session, std::shared_ptr<ILiveOpsApi> api)
      : _session(std::move(session)), _api(std::move(api)) {}

  Task<Event> GetInstance(CancellationToken token) override { return Ask(&ILiveOpsApi::GetInstance, std::move(token)); }
  Task<Event> ResetEvent(CancellationToken token) override { return Ask(&ILiveOpsApi::ResetEvent, std::move(token)); }
  Task<Event> ResetActivity(std::int64_t activityId, CancellationToken token) override {
    return Ask(&ILiveOpsApi::ResetActivity, std::move(token), activityId);
  }
  Task<Event> Trade(std::int64_t eventId, std::int64_t collectibleId, std::int64_t quantity,
                    CancellationToken token) override {
    return Ask(&ILiveOpsApi::Trade, std::move(token), eventId, collectibleId, quantity);
  }
  Task<std::shared_ptr<api::event_server::ICollectRewardResponse>> CollectReward(std::vector<std::int64_t> rewardIds,
                                                                                 CancellationToken token) override {
    // Closing ends the game's wait on the outer task. Collect itself gets the caller's token and
    // not the session's, so that it can still receive the answer and credit it.
    return _session->WhileOpen(Collect(std::move(rewardIds), std::move(token)));
  }
  Task<std::shared_ptr<api::event_server::ICollectDailyRewardResponse>> CollectItemGenerator(
      CancellationToken token) override {
    return Ask(&ILiveOpsApi::CollectItemGenerator, std::move(token));
  }
  Task<Plays> Play(std::int64_t eventId, std::int64_t miniGameId, Results results, std::string data,
                   std::string signingKey, CancellationToken token) override {
    return Ask(&ILiveOpsApi::Play, std::move(token), eventId, miniGameId, std::move(results), std::move(data),
               std::move(signingKey));
  }
  Task<> Sell(std::vector<CollectibleIdAndQuantity> collectibles, CancellationToken token) override {
    return Ask(&ILiveOpsApi::Sell, std::move(token), std::move(collectibles));
  }

  // The token is left unnamed because it is ignored: data on its way to the server should arrive
  // even if the game stops waiting. The request is made before WhileOpen is entered, and without a
  // look at IsOpen.
  Task<> SaveData(std::int64_t eventId, std::int64_t collectionId, std::string data, std::string signingKey,
                  CancellationToken) override {
    return _session->WhileOpen(_api->SaveData(eventId, collectionId, std::move(data), std::move(signingKey)));
  }
  // The log requests follow the same rule as SaveData: no token is passed on, and a closed session
  // does not hold them back.
  Task<> SendActionTypeLog(std::string actionType, CancellationToken) override {
    return _session->WhileOpen(_api->SendActionTypeLog(std::move(actionType)));
  }
  Task<> SendActionTypeWithItemId(std::string actionType, std::string itemType, std::int64_t itemId,
                                  CancellationToken) override {
    return _session->WhileOpen(_api->SendActionTypeWithItemId(std::move(actionType), std::move(itemType), itemId));
  }
  Task<> SendActionTypeLogWithArgumentChange(std::string actionType, std::string itemType, std::string itemId,
                                             std::string argumentType, std::int64_t change, std::int64_t newValue,
                                             CancellationToken) override {
    return _session->WhileOpen(_api->SendActionTypeLogWithArgumentChange(
        std::move(actionType), std::move(itemType), std::move(itemId), std::move(argumentType), change, newValue));
  }

 private:
  // The game no longer reports the rewards of an answer that comes after the event has closed.
  Task<std::shared_ptr<api::event_server::ICollectRewardResponse>> Collect(std::vector<std::int64_t> rewardIds,
                                                                           CancellationToken token) {
    auto answer = co_await _api->CollectReward(std::move(rewardIds), std::move(token));
    // In an open event the game receives the answer and reports the rewards through
    // ILiveOpsRewardCollectionReporter, so adding them here as well would add them twice. A null
    // answer has nothing to credit.
    if (!_session->IsOpen() && answer) {
      for (const auto& each : answer->Rewards) _liveOps.AddReward(each);
      // Runs after the whole loop, so that the callbacks find all rewards of the answer in the
      // model.
      _liveOps.ExecutePendingRewardCallbacks();
    }
    co_return answer;
  }

  // Takes a pointer to one of the API's methods and its arguments without the token, which goes
  // last in each of them. The return type is worked out from that method, so one body serves every
  // kind of answer.
  template <class Request, class... Args>
  auto Ask(Request request, CancellationToken token, Args... args)
      -> std::invoke_result_t<Request, ILiveOpsApi&, Args..., CancellationToken> {
    using Answer = std::invoke_result_t<Request, ILiveOpsApi&, Args..., CancellationToken>;
    // A closed event gets a cancelled task instead of an exception thrown from the call, so
    // callers handle it like any other cancelled wait. Nothing is sent.
    if (!_session->IsOpen()) return Answer::FromFailure(std::make_exception_ptr(OperationCancelledException()));
    // A caller's own token is kept if it can be cancelled. Otherwise the session's token takes its
    // place, so that closing the event cancels the request.
    if (!token.CanBeCancelled()) token = _session->Token();
    // The raw pointer is needed because shared_ptr has no ->* operator.
    return _session->WhileOpen((_api.get()->*request)(std::move(args)..., std::move(token)));
  }

  const std::shared_ptr<EventSession> _session;
  const std::shared_ptr<ILiveOpsApi> _api;
  ILiveOpsModel& _liveOps = Inject<ILiveOpsModel>();
};

}  // namespace qs::liveops
