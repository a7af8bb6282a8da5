/*
 * Registers the home screen as a view sample, with scripted answers that put the player on floor 1
 * and offer one orb. The registration happens during static initialisation, and BeginARun is
 * handed over to prepare the client.
 */
#include "client/features/jackpot_tower/testing/tower_models.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::jackpot_tower {
namespace {

constexpr const char* kRun = R"({"tower_set_info": {"name": "Tower", "start_timestamp": "2020-01-01T00:00:00Z",
    "end_timestamp": "2120-01-01T00:00:00Z"}, "tower_info": {"collectable_currency": "jackpot_tower_currency_1",
    "floors": [{"number": 1, "name": "Hall"}]}, "user_info": {"floor": 1}})";
// The cost has to name the same currency as collectable_currency in kRun.
constexpr const char* kOrbTrade = R"({"actions": [{"id": 1, "display_type": "jackpot_tower_trade",
    "costs": [{"type": "currency", "subtype": "jackpot_tower_currency_1", "amount": 4}],
    "rewards": [{"type": "reward_pack", "value": {"asset_id": "reward_pack_jackpot_tower"}}]}]})";

// Without a run the screen closes at once.
void BeginARun(Container& client) {
  auto& backend = dynamic_cast<ScriptedBackend&>(Platform::Get<IWebTransport>());
  backend.Answer("GET /api/reward_tower", {.Body = kRun});
  backend.Answer("GET /api/trade/actions", [](const SentRequest& request) {
    // The address tells the tower's trades from others, which get an empty list.
    const bool isTowers = request.Url.find("jackpot_tower_trade") != std::string::npos;
    return ScriptedAnswer{.Body = isTowers ? kOrbTrade : R"({"actions": []})"};
  });
  // Both requests are under way before the loop, which steps the engine until the two are done.
  const Task<> run = client.Get<JackpotTowerModel>().Refresh();
  const Task<> trades = client.Get<JackpotTowerTradeModel>().RefreshTradeActions();
  while (!run.IsDone() || !trades.IsDone()) Engine::Current().Step(1.0f / 32);
}

const bool kHome = views::ViewSample::Add(views::ViewDefinitions::JackpotTowerHomeView, {.Prepare = BeginARun});

}  // namespace
}  // namespace qs::jackpot_tower
