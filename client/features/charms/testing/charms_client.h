/*
 * Starts the client against a scripted backend whose catalogue is generated from SampleCharm
 * values. The constructor sets the settings, answers and replacement services; a test then calls
 * Offer and StartWithCharms. The journey answers are computed on request from JourneyStep, which
 * each advance request raises. Bundles and errors go to fakes that the test can inspect.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "base/format.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charms_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::charms {

// A charm as the backend would describe it. A test sets only the fields it cares about.
struct SampleCharm {
  int Id = 1;
  int Level = 1;  // 0 if the player does not own it
  int Fragments = 0;
  int Uses = 2;
  int MaxUses = 3;
  std::string Type = "luck";
  // Games, Rewards and CooldownEnd are pasted into the answer as raw JSON. A string value
  // therefore needs its own quotes, while Type gets them from Describe.
  std::string Games = "[]";
  std::string Rewards = "[]";  // of a full charge
  std::string CooldownEnd = "null";
};

// The whole client of a player who has charms, at 15:00 on 2 March 2026. The tutorial's journey gives 500 shards first.
class CharmsClient : protected app::ClientStage {
 protected:
  static constexpr const char* kAdvance = "POST /api/journeys/advance";
  static constexpr const char* kSocket = "POST /api/charms/socket";

  CharmsClient() {
    Settings["feature_flags"] = Json::Parse(R"([{"name": "feature_charms", "value": "enabled"}])");
    Settings["charms_url"] = "https://charms.test";
    // An empty catalogue, so that the route has an answer even if the test offers nothing.
    Offer({});
    Backend().Answer("GET /api/trade/actions", {.Body = R"({"actions": []})"});
    // A callback, so that a changed JourneyStep shows in the next answer.
    Backend().Answer("GET /api/journeys", [this](const SentRequest&) { return ScriptedAnswer{.Body = Journeys()}; });
    Backend().Answer(kAdvance, [this](const SentRequest&) {
      ++JourneyStep;
      return ScriptedAnswer{.Body = "{}"};
    });
    Container().Instance(Bundles).As<assets::IAssetBundlesProviderModel>().Override();
    Container().Instance(Errors).As<errors::IErrorReporter>().Override();
  }

  // The backend's catalogue from now on.
  void Offer(const std::vector<SampleCharm>& charms, const std::string& socket = "null") {
    std::string list;
    for (const SampleCharm& each : charms) list += (list.empty() ? "" : ", ") + Describe(each);
    // Replaces the route's earlier answer; the client sees the change when it asks again. The
    // socket is raw JSON too, and "null" leaves it empty.
    Backend().Answer("GET /api/charms", {.Body = R"({"charms": [)" + list + R"(], "socket": )" + socket + R"(,
        "rarities": [{"value": "common"}], "categories": [{"value": "luck"}, {"value": "power"}]})"});
  }
  // Offer must have listed charms before, or the wait has nothing to end it.
  void StartWithCharms() {
    StartToLobby();
    WaitUntil([this] { return Charms().HasAnyCharms(); });
  }

  // Waits until the screen is open. The cast to a reference throws if its view has another type.
  template <class View>
  View& Current(const views::ViewDefinition& definition) {
    WaitForView(definition);
    return dynamic_cast<View&>(*Get<views::IViewManager>().GetView(definition));
  }
  CharmsModel& Charms() { return Get<CharmsModel>(); }

  int JourneyStep = 5;  // 5 is beyond the last one
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> Bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<errors::RecordingErrorReporter> Errors = Make<errors::RecordingErrorReporter>();

 private:
  // The first level needs 20 fragments, the second one 40.
  static std::string Describe(const SampleCharm& charm) {
    // Both levels share this text, so they charge by the same objective and give the same rewards.
    const std::string source = R"("charging_source": {"type": "mission", "data": {"objectives": [
        {"description": "Spin", "game_ids": )" +
                               charm.Games + R"(}]}}, "charging_rewards": )" + charm.Rewards;
    // The asset id begins with luck_common for every Type; only the number at its end varies.
    return R"({"id": )" + std::to_string(charm.Id) + R"(, "display_name": "Charm", "rarity": "common", "category": ")" +
           charm.Type + R"(", "asset_id": "luck_common_charm_)" + std::to_string(charm.Id) +
           R"(", "user_status": {"current_level": )" + std::to_string(charm.Level) + R"(, "current_amount": )" +
           std::to_string(charm.Fragments) + R"(, "cooldown_end_ts": )" + charm.CooldownEnd +
           R"(, "usage": {"current_amount": )" + std::to_string(charm.Uses) + R"(, "max_amount": )" +
           std::to_string(charm.MaxUses) + R"(}}, "levels": [
               {"level": 1, "required_amount": 20, )" +
           source + R"(},
               {"level": 2, "required_amount": 40, )" +
           source + "}]}";
  }
  std::string Journeys() const {
    // The step is capped at 4, and completion is told apart by the flag: 4 gives step_4 and false,
    // 5 gives step_4 and true.
    const std::string step = std::to_string(std::min(JourneyStep, 4));
    return R"({"journeys": [{"internal_name": "charms_tutorial_journey", "current_step": "step_)" + step +
           R"(", "completed": )" + (JourneyStep > 4 ? "true" : "false") + R"(, "steps": [
               {"position": 0, "internal_name": "step_0", "rewards": [{"type": "coins", "value": 7},
                   {"type": "currency", "value": {"type": "normal_shards", "value": 500}},
                   {"type": "currency", "value": {"type": "special_shards", "value": 200}}]},
               {"position": 1, "internal_name": "step_1"}, {"position": 2, "internal_name": "step_2"},
               {"position": 3, "internal_name": "step_3"}, {"position": 4, "internal_name": "step_4"}]}]})";
  }
};

}  // namespace qs::charms
