/*
 * Starts the client against a sandbox backend built with Fault::Blocked, and follows the player
 * from the notice through its button to the lobby, which takes exactly one restart. The backend
 * must stand before the stage starts.
 */
#include "client/app/testing/client_stage.h"
#include "client/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "sandbox/backend/backend.h"

namespace qs::sandbox {
namespace {

TEST(BlockedPlayer, ReadsWhyAndFindsHisWayToTheLobby) {
  app::ClientStage stage;
  Backend backend(stage.Backend(), stage.PushServer(), {app::ClientStage::kHost, "wss://push.test/", Fault::Blocked});
  stage.Start();
  stage.WaitForView(*views::ViewDefinitions::PlayerNoticeDefault);
  EXPECT_TRUE(stage.Shows("Your account is blocked"));
  stage.Tap("_buttons0.Button");
  stage.WaitForLobby();
  EXPECT_EQ(stage.Restarts(), 1);
}

}  // namespace
}  // namespace qs::sandbox
