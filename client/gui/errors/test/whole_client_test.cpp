/*
 * Runs the client up to the lobby and checks when an error popup appears and what its button does.
 * In a debug build a logged error is enough to open the popup, and in a release build it takes a
 * call to the error reporter.
 */
#include "base/log/log.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/errors/error_reporter.h"

namespace qs::errors {
namespace {

// The whole client, as a release build or a debug build.
class WholeClientTest : public testing::Test {
 protected:
  void Start(bool isDebugBuild) {
    _stage.Config["debugConsoleEnabled"] = isDebugBuild ? "true" : "false";
    _stage.StartToLobby();
  }
  int Restarts() { return _stage.Restarts(); }

  app::ClientStage _stage;
};

TEST_F(WholeClientTest, RestartsAfterAnErrorInTheLogOfADebugBuild) {
  Start(true);
  _stage.ExpectError("a fault");
  Log::Error(nullptr, "a fault");
  // The popup alone restarts nothing; the restart waits for the tap.
  EXPECT_EQ(Restarts(), 0);
  _stage.Tap("ErrorView/_button");
  EXPECT_EQ(Restarts(), 1);
  _stage.Step(5);
  EXPECT_THROW(_stage.Find("ErrorView"), StageException);
}

TEST_F(WholeClientTest, ShowsPlayersOnlyWhatAFeatureReports) {
  Start(false);
  _stage.ExpectError("a fault");
  Log::Error(nullptr, "a fault");
  EXPECT_THROW(_stage.Find("ErrorView"), StageException);
  // This report passes no action, and tapping the button leaves the client running.
  _stage.Get<IErrorReporter>().Report(Error::GenericError());
  _stage.Tap("ErrorView/_button");
  EXPECT_EQ(Restarts(), 0);
}

}  // namespace
}  // namespace qs::errors
