/*
 * Starts the client under good and bad conditions and checks that it reaches the lobby or shows
 * the right popup. The conditions are set before the start, as a fault, a delayed or scripted
 * answer or an interceptor, because the first requests go out at once. Counts of requests and
 * restarts then tell a client that recovered by itself from one that waited for the player. One
 * parameterised suite ends the test in the middle of the start, and another goes through the
 * faults that end in a popup.
 */
#include <set>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/ui/button.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class StartupJourney : public Journey {};

TEST_F(StartupJourney, ShowsTheLoadingAndThenTheBackendsBalances) {
  Start(Fault::Slow);
  _stage.WaitForView(*views::ViewDefinitions::ApplicationPreloader);
  _stage.Wait(4);
  EXPECT_TRUE(_stage.Shows("1%"));
  WaitForWords("100%");
  ReachLobby();
  EXPECT_TRUE(_stage.Shows("2,500,000"));
  EXPECT_EQ(CountRequests("POST /init"), 1u);
  ExpectOneSession();
}

// The response waits for his return, and by then tells an old time.
TEST_F(StartupJourney, KnowsTheTimeAlthoughThePlayerLeftMeanwhile) {
  DelayAnswers("POST /init", 1);
  Start();
  // The player must leave after the request is sent and before its answer arrives, so the test
  // waits for the request and not for a screen.
  _stage.WaitUntil([this] { return CountRequests("POST /init") > 0; });
  StayInBackground(120);
  _stage.WaitForLobby();
  // Had the client taken the answer's time for the present, its clock would be about 120 seconds
  // behind. Less than 2 are allowed.
  const TimeSpan late = DateTime::UtcNow() - _stage.Get<app::IServerTimeProvider>().Time().Now();
  EXPECT_LT(late, TimeSpan::FromSeconds(2));
}

// What a failure hides must not be missing until the next start.
TEST_F(StartupJourney, ShowsEveryButtonAlthoughEachRequestFailsOnce) {
  // The first ones end the start, and the last one opens an error popup.
  std::set<std::string> received{
      "/api/install", "/api/init",     "/api/notices/list",     "/api/gdpr/status",
      "/api/games",   "/api/jackpots", "/api/jackpots/updates", "/api/payments/unseen_payments"};
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    // insert() reports true only for a path not seen before. A first request to an /api/ path
    // outside the list gets a 500 and the second is served. The listed paths count as seen from
    // the beginning, and others skip the set altogether.
    const bool isFirst = request.Path.starts_with("/api/") && received.insert(request.Path).second;
    return isFirst ? ScriptedAnswer{.Status = 500} : serve();
  });
  const auto findButtons = [this] {
    // Buttons may appear late, after a failed request is repeated, so the paths are gathered after
    // a long wait.
    _stage.Wait(90);
    std::set<std::string> paths;
    for (Button* each : _stage.Engine().GetScene().FindAll<Button>()) {
      if (_stage.CanTap(*each)) paths.insert(PathOf(each->Owner()));
    }
    return paths;
  };
  StartToLobby();
  const std::set<std::string> buttons = findButtons();
  // The refused requests have left errors on purpose. They are taken away here, as the stage would
  // fail the test for them at its end.
  _stage.TakeErrors();
  // The set of seen paths outlives the restart, so requests that failed before are now served. The
  // second list of buttons is thus the measure for the first.
  SoftRestart();
  EXPECT_EQ(buttons, findButtons());
}

class InterruptedStartJourney : public Journey, public testing::WithParamInterface<int> {};

// The end of the stage fails the test for each error, and the sanitizers for each leak.
TEST_P(InterruptedStartJourney, LeavesNothingBehind) {
  Start();
  // Stops after the given number of frames, and the fixture is torn down with the start still
  // under way.
  _stage.Step(GetParam());
}

INSTANTIATE_TEST_SUITE_P(AfterFrames, InterruptedStartJourney, testing::Values(1, 16, 30, 60, 90, 120, 180));

// Name is both the key that FindFault() looks up and the source of the test's name. Words identify
// the popup, and Button is the way out of it.
struct FaultCase {
  const char* Name;
  const char* Words;
  const char* Button;
};

class FaultyStartJourney : public Journey, public testing::WithParamInterface<FaultCase> {};

TEST_P(FaultyStartJourney, ShowsItsPopupAndGoesOn) {
  Start(FindFault(GetParam().Name).value());
  WaitForWords(GetParam().Words, 600);
  // No restart before the tap and exactly one after it: the client waits for the player instead of
  // starting again by itself.
  EXPECT_EQ(_stage.Restarts(), 0);
  Tap(GetParam().Button, 600);
  ReachLobby();
  EXPECT_EQ(_stage.Restarts(), 1);
  EXPECT_FALSE(_stage.Shows(GetParam().Words));
  ExpectOneSession();
}

constexpr FaultCase kFaultCases[] = {
    {"maintenance", "polishing the reels", "_restartButton"},
    {"blocked", "Your account is blocked", "Buttons/First"},
    {"503", "could not start", "ErrorView/_button"},
    {"silence", "could not start", "ErrorView/_button"},
    {"broken-json", "could not start", "ErrorView/_button"},
    {"dropped-socket", "could not connect", "ErrorView/_button"},
};
// GoogleTest allows no hyphens in test names, so "broken-json" becomes "brokenjson".
INSTANTIATE_TEST_SUITE_P(, FaultyStartJourney, testing::ValuesIn(kFaultCases), [](const auto& each) {
  std::string name = each.param.Name;
  std::erase(name, '-');
  return name;
});

TEST_F(StartupJourney, LeadsAnOldVersionToTheStore) {
  Start(Fault::UpdateRequired);
  WaitForWords("Please update the game");
  Tap("UpdateButton");
  EXPECT_THAT(_stage.Platform().Device->OpenedUrls, testing::ElementsAre("https://quellstar.example/update"));
}

TEST_F(StartupJourney, AsksForConsentUntilItIsGiven) {
  const ScriptedAnswer required{
      .Body = R"({"consent_required": true, "consent_form_url": "https://forms.test?player=7Q"})"};
  // Two answers ask for consent, and the third request gets the backend's normal one. That matches
  // the two rounds of the loop below.
  for (int each = 0; each < 2; ++each) _stage.Backend().AnswerOnce("POST /api/gdpr/status", required);
  Start();
  for (std::size_t visits = 1; visits <= 2; ++visits) {
    WaitForWords("how we may use your data");
    Tap("ConfirmButton");
    _stage.Wait(1);
    EXPECT_THAT(_stage.Platform().Device->OpenedUrls, testing::SizeIs(visits));
    // The form's address carries the player's id, which must not end up in the log.
    for (const LogMessage& each : _stage.Platform().Log->Messages()) EXPECT_EQ(each.Text.find("7Q"), each.Text.npos);
    EXPECT_FALSE(_stage.IsOpen(*views::ViewDefinitions::Lobby));
    // Stands for the visit to the browser. On return the client asks for the status again, which
    // uses up the next answer.
    _stage.Engine().Pause(true);
    _stage.Engine().Pause(false);
  }
  ReachLobby();
  EXPECT_EQ(_stage.Restarts(), 0);
  ExpectOneSession();
}

TEST_F(StartupJourney, OffersARestartWhenInitIsRefused) {
  FailOnce("/init");
  Start();
  Tap("ErrorView/_button");
  // Still one request, so the client has not tried again by itself. The second comes with the
  // restart that the tap asked for.
  EXPECT_EQ(CountRequests("/init"), 1u);
  ReachLobby();
  EXPECT_EQ(CountRequests("/init"), 2u);
}

}  // namespace
}  // namespace qs::sandbox
