/*
 * Registers the tower popups that need a payload or a prepared client before they can be shown as
 * samples. Each entry pairs a view definition with a function that builds its payload or brings
 * the client into the right state.
 */
#include "api/reward_tower/records.h"
#include "api/shared/records.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::jackpot_tower {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<views::IPayloadInjector> FinishedLoad() {
  // The task is complete from the start, so the loading screen has nothing to wait for.
  const auto loading = Make<TaskReference<>>();
  loading->CancellationTokenSource.emplace();
  loading->Task = Task<>::FromResult();
  return views::Payload(JackpotTowerLoadingScreenPayload{loading, ""});
}

std::shared_ptr<views::IPayloadInjector> SomeCoins() {
  return views::Payload(JackpotTowerClaimRewardsPayload{{rewards::samples::Coins(100)}, {}});
}

// Otherwise the popup of the wrong door closes at once.
void LoseAFloor(Container& client) {
  // The answer must be scripted before Refresh asks for it. Its event runs from 2020 to 2120,
  // which keeps the present day inside.
  auto& backend = dynamic_cast<ScriptedBackend&>(Platform::Get<IWebTransport>());
  backend.AnswerOnce("GET /api/reward_tower", {.Body = R"({"user_info": {"floor": 1, "floor_status": "fail"},
      "tower_set_info": {"start_timestamp": "2020-01-01T00:00:00Z", "end_timestamp": "2120-01-01T00:00:00Z"}})"});
  // Nothing else steps the engine here, so the loop does until the model has the lost floor.
  const Task<> refresh = client.Get<JackpotTowerModel>().Refresh();
  while (!refresh.IsDone()) Engine::Current().Step(1.0f / 32);
}

// Initialising this constant does the registering. The chain stops at the first Add that returns
// false.
const bool kPopupsAreAdded =
    ViewSample::Add(ViewDefinitions::JackpotTowerLoadingScreen, {.Payload = FinishedLoad}) &&
    ViewSample::Add(ViewDefinitions::JackpotTowerWrongDoorPopup, {.Prepare = LoseAFloor}) &&
    ViewSample::Add(ViewDefinitions::JackpotTowerClaimRewardsPopup, {.Payload = SomeCoins}) &&
    ViewSample::Add(ViewDefinitions::JackpotTowerClaimRewardsWithExitPopup, {.Payload = SomeCoins}) &&
    ViewSample::Add(ViewDefinitions::JackpotTowerExpiredRewardsPopup, {.Payload = SomeCoins});

}  // namespace
}  // namespace qs::jackpot_tower
