/*
 * Stands in for the event server in tests and lets the test decide when and how a request ends. An
 * operation writes its name and arguments to Asked, then returns a task that stays open until
 * Answer or Fail is called. The answer is JSON and goes through a reader chosen by the operation,
 * so a test supplies a body and not a finished object. Only the latest request can be reached
 * through Answer and Fail; to end an older one, take Latest() before the next request is made.
 * Logs go to Logged and end at once.
 */
#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/event_server/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/format.h"
#include "base/json.h"
#include "client/features/liveops/server/live_ops_api.h"

namespace qs::liveops {

// The event server. Each request waits until the test answers it, except for the logs.
class HeldLiveOpsApi final : public Object, public ILiveOpsApi {
 public:
  // These end the latest request.
  void Answer(const Json& body) { _answer(body); }
  void Fail(std::exception_ptr failure = std::make_exception_ptr(Exception("offline"))) { _fail(std::move(failure)); }

  // Answers the request that is now the latest, also after later ones.
  std::function<void(const Json&)> Latest() const { return _answer; }

  // Grows in the order of the calls and is not cleared here, so a test that looks at a later step
  // must allow for the earlier entries.
  std::vector<std::string> Asked;  // "instance", "trade 7 12 3": the operation and its arguments
  // Set when the request is made, not when it is answered, and overwritten by the next play or
  // save.
  std::string Data;                // of the latest play or save
  std::string SigningKey;          // likewise

  std::vector<std::string> Logged;  // "milestone_reached milestone 5"

  // The cancellation tokens are ignored here and below, so cancelling does not end a held request.
  Task<Event> GetInstance(CancellationToken) override { return HoldEvent("instance"); }
  Task<Event> ResetEvent(CancellationToken) override { return HoldEvent("replay"); }
  Task<Event> ResetActivity(std::int64_t activityId, CancellationToken) override {
    return HoldEvent(Format("reset {0}", activityId));
  }
  Task<Event> Trade(std::int64_t eventId, std::int64_t collectibleId, std::int64_t quantity,
                    CancellationToken) override {
    return HoldEvent(Format("trade {0} {1} {2}", eventId, collectibleId, quantity));
  }

  Task<std::shared_ptr<api::event_server::ICollectRewardResponse>> CollectReward(std::vector<std::int64_t> rewardIds,
                                                                                 CancellationToken) override {
    // The ids 3 and 0 give "collect 3 0", and an empty list gives just "collect".
    std::string asked = "collect";
    for (const std::int64_t each : rewardIds) asked += " " + std::to_string(each);
    return Hold<std::shared_ptr<api::event_server::ICollectRewardResponse>>(
        asked, api::FromJson<api::event_server::CollectRewardResponse>);
  }
  Task<std::shared_ptr<api::event_server::ICollectDailyRewardResponse>> CollectItemGenerator(
      CancellationToken) override {
    return Hold<std::shared_ptr<api::event_server::ICollectDailyRewardResponse>>(
        "collect_item_generator", api::FromJson<api::event_server::CollectDailyRewardResponse>);
  }

  // Names each result by its value: "play 7 3 Coins_1".
  Task<Plays> Play(std::int64_t eventId, std::int64_t miniGameId, Results results, std::string data,
                   std::string signingKey, CancellationToken) override {
    // The lists are run together and the types dropped: values "1" and "" in one list and "3" in
    // the next give "play 7 3 1  3", with two spaces where the empty value stands.
    std::string asked = Format("play {0} {1}", eventId, miniGameId);
    for (const auto& list : results) {
      for (const PlayResult& each : list) asked += " " + each.Value;
    }
    Data = std::move(data);
    SigningKey = std::move(signingKey);
    // The reader hands back a pointer to the list, while the task holds the list itself, hence the
    // dereference.
    return Hold<Plays>(asked,
                       [](const Json& body, api::ReadOptions options) { return *api::FromJson<Plays>(body, options); });
  }
  Task<> SaveData(std::int64_t eventId, std::int64_t collectionId, std::string data, std::string signingKey,
                  CancellationToken) override {
    Data = std::move(data);
    SigningKey = std::move(signingKey);
    return HoldConfirmation(Format("save {0} {1}", eventId, collectionId));
  }
  Task<> Sell(std::vector<CollectibleIdAndQuantity> collectibles, CancellationToken) override {
    std::string asked = "sell";
    for (const auto& each : collectibles) asked += Format(" {0}:{1}", each.Id, each.Quantity);
    return HoldConfirmation(asked);
  }

  // The logs leave _answer and _fail alone, so a log sent while a request is held does not take
  // its place as the latest.
  Task<> SendActionTypeLog(std::string actionType, CancellationToken) override { return Log(actionType); }
  Task<> SendActionTypeWithItemId(std::string actionType, std::string itemType, std::int64_t itemId,
                                  CancellationToken) override {
    return Log(Format("{0} {1} {2}", actionType, itemType, itemId));
  }
  Task<> SendActionTypeLogWithArgumentChange(std::string actionType, std::string itemType, std::string itemId,
                                             std::string argumentType, std::int64_t change, std::int64_t newValue,
                                             CancellationToken) override {
    return Log(Format("{0} {1} {2} {3} {4} {5}", actionType, itemType, itemId, argumentType, change, newValue));
  }

 private:
  // T is named by the caller because it is often an interface pointer, while the reader builds the
  // concrete record.
  template <class T, class Read>
  Task<T> Hold(std::string asked, Read read) {
    Asked.push_back(std::move(asked));
    CompletionSource<T> request;
    // Both closures hold the same completion source, so either can end the request. The body is
    // read only when the answer comes, and an exception from the reader goes to the test that
    // called Answer.
    _answer = [request, read](const Json& body) { request.TrySetResult(read(body, {})); };
    _fail = [request](std::exception_ptr failure) { request.TrySetException(std::move(failure)); };
    return request.GetTask();
  }
  Task<Event> HoldEvent(std::string asked) {
    return Hold<Event>(std::move(asked), api::FromJson<api::event_server::Event>);
  }
  // For operations without a result: the body given to Answer is taken as it is and then dropped,
  // but Fail still reaches the caller.
  Task<> HoldConfirmation(std::string asked) {
    return Ended(Hold<Json>(std::move(asked), [](const Json& body, api::ReadOptions) { return body; }));
  }
  // Static, because a member would keep this object alive until the request is answered.
  static Task<> Ended(Task<Json> answer) { co_await answer; }

  Task<> Log(std::string line) {
    Logged.push_back(std::move(line));
    return Task<>::FromResult();
  }

  // Both are empty until the first request is held, and calling an empty std::function throws.
  std::function<void(const Json&)> _answer;
  std::function<void(std::exception_ptr)> _fail;
};

}  // namespace qs::liveops
