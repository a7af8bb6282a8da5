/*
 * Records the periods that the client measures and checks them against what the player does:
 * launching, entering a game, leaving it and opening the shop. The constructor swaps in a
 * recording funnel service and turns the mobile_metrics experiment on, both before the client
 * starts. Each step then compares the descriptors recorded since the last one.
 */
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class MeasuredPeriodsJourney : public Journey {
 protected:
  MeasuredPeriodsJourney() {
    _stage.Container().Instance(_monitoring).As<monitoring::INewRelicFunnelService>().Override();
    GetBackend().AddTo("/init", [](const Request&) {
      return JsonObject{{"ab_testing", Json::Parse(R"([{"experiment_name": "mobile_metrics", "value": "enabled"}])")}};
    });
  }

  std::vector<std::string> TakeMeasured() {
    std::vector<std::string> measured;
    // The exchange empties the list, so a period is reported once and can't leak into the next
    // check.
    for (const auto& each : std::exchange(_monitoring->Events, {})) {
      if (each.Name == "wistle_results") measured.push_back(each.Payload.at("descriptor").As<std::string>());
    }
    return measured;
  }

  const std::shared_ptr<monitoring::RecordingFunnelService> _monitoring = Make<monitoring::RecordingFunnelService>();
};

TEST_F(MeasuredPeriodsJourney, CoverTheStartTheGamesAndTheShop) {
  StartToLobby();
  EXPECT_THAT(TakeMeasured(), testing::ElementsAre(testing::StartsWith("app_launch_")));
  OpenGameByTaps(1);
  _stage.Wait(10);
  EXPECT_THAT(TakeMeasured(), testing::ElementsAre("lobby_to_slot"));
  TapHomeInGame();
  ReachLobby();
  EXPECT_THAT(TakeMeasured(), testing::ElementsAre("slot_to_lobby"));
  Tap("BuyButtonSale");
  _stage.Wait(5);
  EXPECT_THAT(TakeMeasured(), testing::ElementsAre("open_shop"));
}

}  // namespace
}  // namespace qs::sandbox
