/*
 * Runs the whole client against the sandbox's backend, through its loading, faults at the start,
 * lost connections, pauses and restarts. Start connects the two, sets the configuration and only
 * then starts the client. ReachLobby waits until the client can be played and hears pushes, which
 * ExpectOneSession relies on when it publishes one. Most checks compare what the player sees with
 * the requests that the stage's backend has recorded.
 */
#include <gmock/gmock.h>
#include <sanitizer/allocator_interface.h>

#include <optional>

#include "client/boot/testing/client_stage.h"
#include "client/core/network/push/messaging_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/files/folders.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/test_clock.h"
#include "engine/ui/button.h"
#include "sandbox/backend/backend.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

constexpr float kPatience = 600;  // seconds

// The client with the sandbox's backend and content, as ./play has them, but on the test's clock.
class Session : public testing::Test {
 protected:
  void Start(Fault fault = Fault::None) {
    // Must be in place before the stage starts, as the client sends its first requests from there
    // on.
    _backend.emplace(_stage.Backend(), _stage.PushServer(),
                     Backend::Options{app::ClientStage::kHost, "wss://push.test", fault});
    _stage.Engine().At(Moment::Begin) += [this] { _backend->Push().Step(Stage::kFrameSeconds); };
    _stage.Config = ReadJsonFile("sandbox/content/streaming_assets/config.json").Members();
    // Set after the file is read, which would otherwise overwrite it.
    _stage.Config["meridialHost"] = app::ClientStage::kHost;
    _stage.Platform().Folders->InstalledData = "sandbox/content";
    _stage.Platform().Device->Facts.Platform = RuntimePlatform::Linux;
    _stage.Start();
  }

  void WaitForWords(const std::string& words) {
    _stage.WaitUntil([&] { return _stage.Shows(words); }, kPatience);
  }
  void TapWhenPossible(const std::string& part) {
    _stage.WaitUntil([&] { return _stage.CanTap(part); }, kPatience);
    _stage.Tap(part);
  }
  void ReachLobby() {
    _stage.WaitForLobby();
    // The lobby can be open before the push channel is subscribed, and a push sent in between
    // could go unheard.
    _stage.WaitUntil([&] { return _stage.Get<network::push::IMessagingModel>().IsConnectedAndSubscribed(); }, 60);
    _stage.Wait(3);
  }

  // Counts since the record was last emptied with TakeSent, not since the test began.
  std::size_t Asked(const std::string& path) { return _stage.Backend().Sent("POST /api" + path).size(); }
  std::int64_t Coins() { return _stage.Get<wallet::ICoinWalletModel>().ServerBalance().Value(); }

  // One player, one push channel, and each event heard once.
  void ExpectOneSession() {
    EXPECT_EQ(Asked("/install"), 1u);
    EXPECT_EQ(_stage.PushServer().Clients().size(), 1u);
    // The difference shows how often the gift was heard: a second subscription left over from an
    // earlier session would make it 1,000,000 instead of 500,000.
    const std::int64_t before = Coins();
    _backend->Push().Publish(ReadJsonFile("sandbox/backend/pushes/coin_gift.json"));
    _stage.Wait(1);
    EXPECT_EQ(Coins() - before, 500'000);
    EXPECT_EQ(_stage.Backend().Unexpected(), "");
  }

  // Empty until Start, where the test chooses the fault. Declared before _stage so that it
  // outlives the stage, whose frame handler uses it.
  std::optional<Backend> _backend;
  app::ClientStage _stage;
};

TEST_F(Session, ShowsTheLoadingAndThenTheBackendsBalances) {
  Start(Fault::Slow);
  _stage.WaitForView(*ViewDefinitions::ApplicationPreloader);
  _stage.Wait(4);
  EXPECT_TRUE(_stage.Shows("1%"));
  WaitForWords("100%");
  ReachLobby();
  EXPECT_TRUE(_stage.Shows("2,500,000"));
  EXPECT_EQ(Asked("/init"), 1u);
  ExpectOneSession();
}

// A fault by name, words from the popup it leads to, and the part to tap to get past it.
struct FaultCase {
  const char* Name;
  const char* Words;
  const char* WayOn;
};

class FaultySession : public Session, public testing::WithParamInterface<FaultCase> {};

TEST_P(FaultySession, ShowsItsPopupAndGoesOn) {
  // Throws if no fault has this name.
  Start(FindFault(GetParam().Name).value());
  WaitForWords(GetParam().Words);
  // The popup must wait for the player: the restart comes with the tap and not before, and there
  // is just one.
  EXPECT_EQ(_stage.Restarts(), 0);
  TapWhenPossible(GetParam().WayOn);
  ReachLobby();
  EXPECT_EQ(_stage.Restarts(), 1);
  EXPECT_FALSE(_stage.Shows(GetParam().Words));
  ExpectOneSession();
}

constexpr FaultCase kFaults[] = {
    {"maintenance", "polishing the reels", "_restartButton"},
    {"blocked", "Your account is blocked", "_buttons0.Button"},
    {"503", "could not start", "ErrorView/_button"},
    {"silence", "could not start", "ErrorView/_button"},
    {"broken-json", "could not start", "ErrorView/_button"},
    {"dropped-socket", "could not connect", "ErrorView/_button"},
};
INSTANTIATE_TEST_SUITE_P(, FaultySession, testing::ValuesIn(kFaults), [](const auto& each) {
  std::string name = each.param.Name;
  // GoogleTest takes no hyphens in test names, so broken-json becomes brokenjson.
  std::erase(name, '-');
  return name;
});

TEST_F(Session, LeadsAnOldVersionToTheStore) {
  Start(Fault::UpdateRequired);
  WaitForWords("Please update the game");
  TapWhenPossible("UpdateButton");
  EXPECT_THAT(_stage.Platform().Device->OpenedUrls, ElementsAre("https://quellstar.example/update"));
}

TEST_F(Session, AsksForConsentUntilItIsGiven) {
  const ScriptedAnswer required{.Body = R"({"consent_required": true, "consent_form_url": "https://forms.test"})"};
  // Covers the first two questions about consent. The third gets the backend's own answer, which
  // lets the client through.
  for (int each = 0; each < 2; ++each) _stage.Backend().AnswerOnce("POST /api/gdpr/status", required);
  Start();
  for (std::size_t visits = 1; visits <= 2; ++visits) {
    WaitForWords("how we may use your data");
    TapWhenPossible("ConfirmButton");
    _stage.Wait(1);
    EXPECT_THAT(_stage.Platform().Device->OpenedUrls, testing::SizeIs(visits));
    EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::Lobby));
    // Coming back to the game makes the client ask again. After the first visit it meets the
    // second scripted answer and shows the form once more, after the second it goes on to the
    // lobby.
    _stage.Engine().Pause(true);
    _stage.Engine().Pause(false);
  }
  ReachLobby();
  EXPECT_EQ(_stage.Restarts(), 0);
  ExpectOneSession();
}

TEST_F(Session, CoversTheLobbyWhileTheConnectionIsLost) {
  Start();
  ReachLobby();
  // Found once and used to the end, so this relies on the lobby not being rebuilt when the
  // connection returns.
  const auto buttons = _stage.Engine().GetScene().FindAll<Button>();
  const auto canTapAny = [&] {
    return std::ranges::any_of(buttons, [&](Button* each) { return _stage.CanTap(*each); });
  };
  // If nothing could be tapped now, the check during the loss would prove nothing.
  ASSERT_TRUE(canTapAny());

  _stage.Backend().Answer("GET /api/ping", {.Fault = Mishap::Drop});
  WaitForWords("Connection lost");
  EXPECT_FALSE(canTapAny());

  _stage.Backend().Answer("GET /api/ping", {.Body = "{}"});
  _stage.WaitUntil([&] { return !_stage.Shows("Connection lost"); }, 30);
  _stage.Wait(1);
  EXPECT_TRUE(canTapAny());
  // The session goes on: the client has not asked for a new one.
  EXPECT_EQ(Asked("/init"), 1u);
  ExpectOneSession();
}

TEST_F(Session, RegainsItsPushChannel) {
  Start(Fault::DroppedPush);
  ReachLobby();
  for (const Parting how : {Parting::Drop, Parting::Close}) {
    _stage.PushServer().End(how);
    // Time for the client to notice the end and connect again. ExpectOneSession then finds one
    // client, not an old one beside the new.
    _stage.Wait(60);
    ExpectOneSession();
  }
  EXPECT_EQ(Asked("/init"), 1u);
}

TEST_F(Session, GoesOnAfterAPauseAndStartsAnewAfterALongOne) {
  Start();
  ReachLobby();
  const auto stayAway = [&](int seconds) {
    _stage.Engine().Pause(true);
    // The clock jumps during the pause, so the client sees the whole absence at once when it
    // returns.
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Engine().Pause(false);
    _stage.Wait(1);
    ReachLobby();
    ExpectOneSession();
  };
  stayAway(60);
  EXPECT_EQ(Asked("/init"), 1u);
  stayAway(3600);
  // An hour away leads to a second /init, while the minute before did not. The player stays the
  // same, as /install is still counted once.
  EXPECT_EQ(Asked("/init"), 2u);
}

TEST_F(Session, IsTheSameAfterTwentyRestartsAsAfterTwo) {
  Start();
  ReachLobby();
  std::vector<std::size_t> requests, bytes;
  // Reserved so that growing these lists does not add to the memory that is measured.
  requests.reserve(20);
  bytes.reserve(20);
  for (int restart = 1; restart <= 20; ++restart) {
    _stage.Restart();
    ReachLobby();
    // Only in the first pass, as the record that holds the one /install is emptied below.
    if (restart == 1) ExpectOneSession();
    // What the bench keeps is not the client's.
    requests.push_back(_stage.Backend().Sent("POST *").size());
    // The first pass still has the request from Start in its record, later ones only their own.
    EXPECT_EQ(Asked("/init"), restart == 1 ? 2u : 1u);
    // Emptied before the memory is measured, or the bench's own records would look like growth of
    // the client.
    _stage.Backend().TakeSent();
    _stage.PushServer().ForgetTexts();
    _stage.Platform().Log->Clear();
    bytes.push_back(__sanitizer_get_current_allocated_bytes());
  }
  // Compares the twentieth restart with the second. The first is no measure, since its record also
  // holds the start.
  EXPECT_EQ(requests[19], requests[1]);
  EXPECT_EQ(_stage.PushServer().Clients().size(), 1u);
  EXPECT_LE(bytes[19], bytes[1] + 4096);  // the log keeps its last lines, whose numbers grow longer
}

}  // namespace
}  // namespace qs::sandbox
