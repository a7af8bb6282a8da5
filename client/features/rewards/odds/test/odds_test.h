/*
 * Lets a test play the backend for the real model and popup. HeldOddsApi records the ids of each
 * request and hands out a task that stays open until the test calls Answer, AnswerWith or Fail.
 * The answers are JSON and pass through the api's own reader, so a test also covers how missing
 * fields arrive. A request must have been made before it can be answered.
 */
#pragma once

#include <gmock/gmock.h>

#include <deque>
#include <string>
#include <utility>
#include <vector>

#include "api/reward_packs/client.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_model.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::rewards {

// The requests wait until the test answers them.
struct HeldOddsApi final : Object, api::reward_packs::IRewardPackDropRatesApi {
  using Response = std::shared_ptr<const api::reward_packs::RewardPackDropRateResponse>;

  Task<Response> RewardPackDropRate(std::vector<int> ids, CancellationToken) override {
    Sent.push_back(std::move(ids));
    // The source stays in Held after its task is handed out, so the test can complete it later.
    // Sent and Held grow together and share their indexes.
    return Held.emplace_back().GetTask();
  }

  std::vector<std::vector<int>> Sent;
  // A deque does not move its elements when one is added at the end, which a vector might.
  std::deque<CompletionSource<Response>> Held;
};

// The real model and popup. The test plays the backend.
class OddsTest : public testing::Test {
 protected:
  // Binds the held api in place of the real one, which the model then gets injected. The name must
  // equal that of the step in odds_installer.cpp.
  OddsTest() {
    _stage.Container().Instance(_api).As<api::reward_packs::IRewardPackDropRatesApi>();
    app::BindSlot(_stage.Container(), "RewardPackDropRatesModel");
  }

  IRewardPackDropRatesModel& Model() { return _stage.Container().Get<IRewardPackDropRatesModel>(); }

  // The name is built from the asset id: Pack(1, "a", "") gives asset id "a", name "a orb" and no
  // rewards. The chances are pasted in as they are, so they must be valid JSON objects separated
  // by commas.
  static std::string Pack(int id, const std::string& assetId, const std::string& chances) {
    return R"({"reward_pack_id": )" + std::to_string(id) + R"(, "value": {"asset_id": ")" + assetId +
           R"(", "name": ")" + assetId + R"( orb", "droprates": [)" + chances + "]}}";
  }
  // Answers the latest request with these packs.
  void Answer(const std::string& packs) { AnswerWith(R"({"reward_packs": [)" + packs + "]}"); }
  // Takes a whole response, which allows for incomplete ones. It completes only the last request;
  // earlier ones stay open.
  void AnswerWith(const std::string& json) {
    _api->Held.back().TrySetResult(api::Read<api::reward_packs::RewardPackDropRateResponse>(json));
  }
  void Fail() { _api->Held.back().TrySetException(std::make_exception_ptr(Exception("no connection"))); }

  views::ViewStage _stage;
  const std::shared_ptr<HeldOddsApi> _api = Make<HeldOddsApi>();
};

}  // namespace qs::rewards
