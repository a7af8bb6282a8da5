#include "client/features/script_rendering/bridge/loading_watchdog.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

TEST(LoadingWatchdog, ReportsThePhaseInWhichAGameIsStuck) {
  using Phase = LoadingWatchdog::Phase;
  const struct {
    std::vector<std::string> Commands;  // one every nine seconds
    float Seconds;                      // from the last command to the error
    std::optional<Phase> Stuck;
  } cases[] = {
      {{}, 10, Phase::DownloadInitialJavascript},
      {{"assetUpdate"}, 1, Phase::DownloadInitialJavascript},
      {{"loading", "assetUpdate", "nativeLoad"}, 10, Phase::DownloadScenePackageFiles},
      {{"loading", "stakeChanged", "stakeChanged"}, 21, Phase::PerformRecovery},
      {{"loading", "loaded", "beginUserInputState"}, 30, Phase::PerformRecovery},
      {{"loading", "loaded", "roundStarted", "loaded"}, 60, std::nullopt},
  };
  for (const auto& each : cases) {
    Stage stage;
    auto& watchdog = stage.Engine().GetScene().Create("Game").Add<LoadingWatchdog>();
    std::vector<Phase> errors;
    watchdog.SetErrorHandler([&](Phase phase) { errors.push_back(phase); });
    stage.Step();
    for (const std::string& command : each.Commands) {
      stage.Wait(9);
      watchdog.ProcessPellacorCommand(command);
    }
    stage.Wait(each.Seconds - 0.5f);
    EXPECT_TRUE(errors.empty());
    stage.Wait(60);
    EXPECT_EQ(errors, each.Stuck ? std::vector{*each.Stuck} : std::vector<Phase>())
        << testing::PrintToString(each.Commands);
  }
}

}  // namespace
}  // namespace qs::script_rendering
