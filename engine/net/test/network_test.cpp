/*
 * Checks that UseNetwork delivers news of requests and sockets in the engine's Begin moment, using
 * a scripted backend and push server.
 */
#include "engine/net/network.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/net/web_request.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs {
namespace {

TEST(Network, HandsOverItsNewsAtTheStartOfAFrame) {
  const FakePlatform platform;
  const auto engine = Make<Engine>();
  const auto backend = std::make_shared<ScriptedBackend>();
  const auto pushes = std::make_shared<ScriptedPushServer>();
  UseNetwork(*engine, backend, pushes);
  std::string log;
  backend->Answer("GET /", {.Body = "answer", .Seconds = 1});
  WebRequest request("http://backend.test/");
  request.Send();
  const auto socket = pushes->Create("ws://push.test/");
  socket->OnOpen += [&] { log += "open "; };
  socket->Open();
  // Added after UseNetwork's own handlers, so it sees what their polls delivered in the same
  // frame.
  engine->At(Moment::Begin) += [&] { log += request.IsDone() ? "answer " : "- "; };

  engine->SetTimeScale(0);  // delays follow the game's time
  for (int frame = 0; frame < 5; ++frame) engine->Step(0.25f);
  engine->SetTimeScale(1);
  for (int frame = 0; frame < 4; ++frame) engine->Step(0.25f);
  // The five frames at time scale 0 do not advance the delay. Of the next four, at 0.25 s each,
  // the last completes the second: eight dashes, then the answer.
  EXPECT_EQ(log, "open - - - - - - - - answer ");
}

}  // namespace
}  // namespace qs
