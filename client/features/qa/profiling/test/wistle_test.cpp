/*
 * Starts the client with an experiment in its start data and checks which wistle_results events
 * reach a recording funnel service. With the variant enabled, the start to the lobby reports one
 * measurement; with control it reports none.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"

namespace qs::qa {
namespace {

using testing::ElementsAre;

class WistleTest : public testing::Test, protected app::ClientStage {
 protected:
  // Has to replace the service before the client starts and uses it.
  WistleTest() { Container().Instance(_monitoring).As<monitoring::INewRelicFunnelService>().Override(); }

  void SetExperiment(const std::string& variant) {
    InitData["ab_testing"] = Json::Parse(R"([{"experiment_name": "mobile_metrics", "value": ")" + variant +
                                         R"(", "parameters": [{"name": "duration", "type": "float", "value": 0.1}]}])");
  }
  std::vector<std::string> Measured() {
    std::vector<std::string> measured;
    for (const auto& each : _monitoring->Events) {
      if (each.Name == "wistle_results") measured.push_back(each.Payload.at("descriptor").As<std::string>());
    }
    return measured;
  }

  const std::shared_ptr<monitoring::RecordingFunnelService> _monitoring = Make<monitoring::RecordingFunnelService>();
};

TEST_F(WistleTest, ReportsTheStartOnlyToPlayersOfTheExperiment) {
  SetExperiment("enabled");
  StartToLobby();
  EXPECT_THAT(Measured(), ElementsAre("app_launch_new_user"));
  SetExperiment("control");
  Restart();
  WaitForLobby();
  // The recorder is kept over the restart, so the one entry is still that of the first start.
  EXPECT_THAT(Measured(), ElementsAre("app_launch_new_user"));
}

}  // namespace
}  // namespace qs::qa
