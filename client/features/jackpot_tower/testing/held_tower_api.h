/*
 * Plays the tower's backend in tests by leaving every request open. A call through the interface
 * notes its name and returns an unfinished task; Answer or Fail then finishes that task from the
 * test. Both act on the latest request, so a test has to finish one before it starts the next.
 */
#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/reward_tower/client.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/json.h"

namespace qs::jackpot_tower {

// The backend's tower. Each request waits until the test answers it.
class HeldTowerApi final : public Object, public api::reward_tower::IRewardTowerApi {
 public:
  // These end the latest request.
  void Answer(const Json& body) { _answer(body); }
  void Fail(std::exception_ptr failure = std::make_exception_ptr(Exception("offline"))) { _fail(std::move(failure)); }

  // In the order of the calls, and kept for the whole test.
  std::vector<std::string> Asked;  // "unlock", "select_door"

 private:
  template <class T>
  using Response = std::shared_ptr<const T>;
  using Tower = Response<api::reward_tower::TowerRewardResponse>;
  using Pick = Response<api::reward_tower::SelectDoorResponse>;

  Task<Tower> RewardTowerGet(CancellationToken) override { return Hold<Tower>("get"); }
  Task<Tower> RewardTowerUnlockPost(CancellationToken) override { return Hold<Tower>("unlock"); }
  Task<Pick> RewardTowerSelectDoorPost(CancellationToken) override { return Hold<Pick>("select_door"); }
  Task<Pick> RewardTowerRetryPost(CancellationToken) override { return Hold<Pick>("retry"); }
  Task<Response<api::reward_tower::GiveUpResponse>> RewardTowerGiveUpPost(CancellationToken) override {
    return Hold<Response<api::reward_tower::GiveUpResponse>>("give_up");
  }
  Task<Response<api::reward_tower::CollectResponse>> RewardTowerCollectPost(CancellationToken) override {
    return Hold<Response<api::reward_tower::CollectResponse>>("collect");
  }

  // T is the shared pointer that the caller awaits.
  template <class T>
  Task<T> Hold(const char* name) {
    Asked.push_back(name);
    CompletionSource<T> request;
    // Replaces the way to the request before, which can no longer be finished if it is still open.
    // The closure keeps its own copy of the source, since the local one ends with this call.
    _answer = [request](const Json& body) {
      // The pointer's record type is const, and the reader needs it without that.
      request.TrySetResult(api::FromJson<std::remove_const_t<typename T::element_type>>(body));
    };
    _fail = [request](std::exception_ptr failure) { request.TrySetException(std::move(failure)); };
    return request.GetTask();
  }

  // Empty until the first request, so an earlier Answer or Fail throws.
  std::function<void(const Json&)> _answer;
  std::function<void(std::exception_ptr)> _fail;
};

}  // namespace qs::jackpot_tower
