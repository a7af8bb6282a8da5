/*
 * Checks that a handler receives events from a channel joined after the start, and that it hears
 * nothing more once it is unsubscribed.
 */
#include "client/features/jackpots/web_socket_event_provider.h"

#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/boot/testing/client_stage.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::jackpots {
namespace {

TEST(WebSocketEventProviderTest, BringsTheEventsOfAFurtherChannel) {
  using Record = api::init::AbTest;  // any record type that the client can parse
  app::ClientStage stage;
  stage.StartToLobby();
  auto& provider = stage.Get<WebSocketEventProvider>();
  // The channel is requested only when the push connection is up.
  stage.WaitUntil([&] { return provider.IsConnected(); });
  const Task<> subscription = provider.SubscribeToChannel("jackpots");
  stage.WaitUntil([&] { return subscription.IsDone(); });

  std::vector<std::string> heard;
  // Kept in a variable because UnSubscribe must be given the same handler as Subscribe.
  const WebSocketEventProvider::Handler<Record> handler = [&](const auto& record) {
    heard.push_back(record->ExperimentName);
  };
  const auto push = [&](const std::string& value) {
    // The record's field lies beside the event name in the inner object, so "first" arrives as
    // ExperimentName.
    stage.PushServer().Push(R"({"event":"#publish","data":{"channel":"jackpots","data":)"
                            R"({"event":"won","experiment_name":")" +
                            value + R"("}}})");
    stage.Step(3);
  };
  provider.Subscribe<Record>("won", handler);
  push("first");
  provider.UnSubscribe<Record>(handler);
  push("second");
  EXPECT_THAT(heard, testing::ElementsAre("first"));
}

}  // namespace
}  // namespace qs::jackpots
