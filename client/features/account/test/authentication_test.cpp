/*
 * Drives the authentication service against a scripted backend that numbers its tokens, so the
 * token a caller receives tells which request produced it. The tests seed local storage, ask for
 * tokens and run the stage until the tasks end. They pin down when a stored token is reused, how
 * calls made during a request share its outcome, and what clearing does to a request under way.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/utils/local_storage.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/authentication_service.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::account {
namespace {

// The backend hands out "jwt1", "jwt2"..., each valid for an hour.
class AuthenticationTest : public testing::Test {
 protected:
  static constexpr const char* kRoute = "GET /api/auth";

  AuthenticationTest() {
    // The one-second delay keeps a request open long enough for others to join it, cancel it or
    // clear the token.
    _stage.Backend().Answer(kRoute, [this](const SentRequest&) {
      const JsonObject answer{{"jwt", "jwt" + std::to_string(++_issued)}, {"expiry", Now() + 3600}};
      return ScriptedAnswer{.Body = Json(answer).ToString(), .Seconds = 1};
    });
    _stage.StartToLobby();
  }

  IAuthenticationService& Service() { return _stage.Get<IAuthenticationService>(); }
  utils::ILocalStorage& Storage() { return _stage.Get<utils::ILocalStorage>(); }
  int Now() { return static_cast<int>(_stage.Get<utils::ITime>().Now().ToUnixSeconds()); }
  // Clearing first removes the expiry left by an earlier case, so without secondsLeft the token
  // has none.
  void Store(const std::string& token, std::optional<int> secondsLeft) {
    Service().ClearToken();
    Storage().SetString("jwt_token", token);
    if (secondsLeft) Storage().SetInt("jwt_expiry", Now() + *secondsLeft);
  }
  std::string Outcome(const Task<std::string>& task) {
    task.Ignore();
    _stage.WaitUntil([&] { return task.IsDone(); });
    return task.IsCancelled() ? "cancelled" : task.IsFailed() ? "failed" : task.Result();
  }

  int _issued = 0;
  app::ClientStage _stage;
};

TEST_F(AuthenticationTest, ServesTheStoredTokenUntilAMinuteBeforeItsExpiry) {
  const struct {
    const char* Stored;
    std::optional<int> SecondsLeft;
    bool IsForced;
    const char* Served;
  } cases[] = {
      {"stored", 120, false, "stored"}, {"stored", 30, false, "jwt1"}, {"stored", std::nullopt, false, "jwt2"},
      {"stored", 120, true, "jwt3"},    {"", 120, false, "jwt4"},
  };
  // 120 seconds left is enough, but 30 is not, and a missing expiry, a forced call or an empty
  // token costs a request too. The second call gets the same token because a fresh one lasts an
  // hour, so the numbers rise by one per request, not per call.
  for (const auto& each : cases) {
    Store(each.Stored, each.SecondsLeft);
    EXPECT_EQ(Outcome(Service().GetToken(each.IsForced, {})), each.Served);
    EXPECT_EQ(Outcome(Service().GetToken({})), each.Served);
  }
  EXPECT_EQ(_stage.Backend().Sent(kRoute).at(0).Parameter("api_token"), "token");

  Store("stored", 30);
  Service().TokenExpirationExtraGap = TimeSpan::FromSeconds(10);
  EXPECT_EQ(Outcome(Service().GetToken({})), "stored");
}

TEST_F(AuthenticationTest, JoinedCallersShareAFailureAndTheNextCallTriesAgain) {
  // The third caller does not force, yet it joins the open request and fails with it. The stored
  // token outlives that failure.
  Store("stored", 600);
  _stage.Backend().AnswerOnce(kRoute, {.Status = 400});
  const Task<std::string> callers[] = {Service().GetToken(true, {}), Service().GetToken(true, {}),
                                       Service().GetToken({})};
  for (const auto& each : callers) EXPECT_EQ(Outcome(each), "failed");
  EXPECT_EQ(Outcome(Service().GetToken({})), "stored");
  EXPECT_EQ(Outcome(Service().GetToken(true, {})), "jwt1");
}

TEST_F(AuthenticationTest, OnlyTheFirstCallerCanCancel) {
  for (const bool firstCancels : {false, true}) {
    CancellationSource first, second;
    const Task<std::string> callers[] = {Service().GetToken(true, first.Token()),
                                         Service().GetToken(true, second.Token())};
    _stage.Step(2);
    (firstCancels ? first : second).Cancel();
    for (const auto& each : callers) EXPECT_EQ(Outcome(each), firstCancels ? "cancelled" : "jwt1");
  }

  CancellationSource cancelled;
  cancelled.Cancel();
  EXPECT_EQ(Outcome(Service().GetToken(true, cancelled.Token())), "cancelled");
  EXPECT_EQ(Outcome(Service().GetToken(cancelled.Token())), "jwt1");
  // One request per pass of the loop: the forced call that came already cancelled sent none, and
  // the unforced one got the stored jwt1.
  EXPECT_EQ(_issued, 2);
}

TEST_F(AuthenticationTest, ATokenRequestedBeforeClearingReachesOnlyItsOwnCallers) {
  const auto late = Service().GetToken({});
  Service().ClearToken();
  EXPECT_EQ(Outcome(late), "jwt1");
  EXPECT_FALSE(Storage().HasKey("jwt_token") || Storage().HasKey("jwt_expiry"));

  const auto former = Service().GetToken({});
  // The former request has to leave first to be numbered 2. Its answer then reaches its caller
  // without replacing jwt3 in storage.
  _stage.Step(2);
  EXPECT_EQ(Outcome(Service().ForceReauthenticate()), "jwt3");
  EXPECT_EQ(Outcome(former), "jwt2");
  EXPECT_EQ(Outcome(Service().GetToken({})), "jwt3");
}

}  // namespace
}  // namespace qs::account
