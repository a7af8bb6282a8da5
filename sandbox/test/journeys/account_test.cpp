/*
 * Runs the client against a scripted backend and checks that account data, flags and bearer tokens
 * stay right over restarts, pauses and a change of account. The tests change the player on the
 * backend, make the client fetch by a refresh, a restart or a pause, and then compare its models
 * with the backend's player. That order matters, because the models keep their old values until a
 * fetch has finished. The token test adds a small gateway client of its own and searches the log
 * and the stored files for the token.
 */
#include <filesystem>
#include <fstream>
#include <iterator>

#include "api/runtime/rest_client.h"
#include "api/shared/records.h"
#include "api/user_flags/client.h"
#include "api/user_flags/records.h"
#include "base/text.h"
#include "client/core/account/user_service.h"
#include "client/core/network/api_factory.h"
#include "client/features/account/authentication_service.h"
#include "client/features/account/currencies_model.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/account/user_model.h"
#include "client/features/preloader/reset_user_command.h"
#include "client/features/slots/user_level_storage.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class AccountJourney : public Journey {
 protected:
  account::IUserFlagsModel& Flags() { return _stage.Get<account::IUserFlagsModel>(); }

  // Goes through the API and not through Flags(), so the backend gets a flag that this client's
  // model has not been told of. The wait lets the spawned request finish before the test goes on.
  void SetFlagOnAnotherDevice(const std::string& name) {
    api::user_flags::UserFlags change;
    change.Flags[name] = true;
    Spawn(_stage.Get<api::user_flags::IUserflagsApi>().UpdateUserFlags(change));
    _stage.Wait(1);
  }
  // Changes the backend's player alone. Level 4 comes with 400 xp, and each call adds one more
  // tower key to those already there.
  void AdvancePlayer(int level) {
    GetPlayer().Set("experience", JsonObject{{"xp", level * 100}, {"level", level}});
    GetPlayer().Add("tower_keys", 1);
  }
  // Reads the expected values from the backend's player at the time of the call, so one check fits
  // every level and balance. The level is compared twice because the user model and the slots'
  // storage each give out their own.
  void ExpectTheBackendsPlayer() {
    const int level = GetPlayer().Get("experience")["level"].As<int>();
    EXPECT_EQ(_stage.Get<account::IUserModel>().UserExperience().Value()->Level, level);
    EXPECT_EQ(_stage.Get<slots::IUserLevelStorage>().UserLevel().Value(), level);
    EXPECT_EQ(_stage.Get<account::IUserService>().GameAccountId(), GetPlayer().Get("game_account_id"));
    EXPECT_EQ(_stage.Get<account::IUserService>().Balance(), GetPlayer().Balance("coins"));
    EXPECT_EQ(_stage.Get<account::ICurrenciesModel>().GetServerBalance("tower_keys"),
              GetPlayer().Balance("tower_keys"));
    EXPECT_TRUE(Flags().FlagsAreReady());
  }

  std::string WholeLog() {
    std::string text;
    for (const LogMessage& each : _stage.Platform().Log->Messages()) text += each.Text + '\n';
    return text;
  }
  // Joins everything without separators, which is enough to search for a substring. Files are
  // opened as binary so that their bytes arrive unchanged, and preferences that are not strings
  // are left out.
  std::string AllFilesAndPreferences() {
    std::string text;
    for (const auto& each : std::filesystem::recursive_directory_iterator(_stage.Platform().Root.Path())) {
      if (!each.is_regular_file()) continue;
      std::ifstream file(each.path(), std::ios::binary);
      // The empty braces stand for the end-of-stream iterator, so the whole file is appended,
      // whitespace included.
      text.append(std::istreambuf_iterator<char>(file), {});
    }
    for (const auto& [key, value] : _stage.Platform().Preferences->All()) {
      if (const auto* each = std::get_if<std::string>(&value)) text += *each;
    }
    return text;
  }
};

TEST_F(AccountJourney, FollowsThePlayerAndTheFlagsThroughRestartsAndPauses) {
  StartToLobby();
  ExpectTheBackendsPlayer();
  EXPECT_TRUE(Flags().GetFlag("zarnel_strikes_seen", false));

  AdvancePlayer(4);
  Spawn(_stage.Get<account::IUserModel>().RefreshUser(true, false));
  _stage.Wait(1);
  ExpectTheBackendsPlayer();

  GetPlayer().Add("coins", 7);
  Spawn(_stage.Get<account::IUserService>().GetUser());
  _stage.Wait(1);
  ExpectTheBackendsPlayer();

  // One flag is set through this client and the other only on the backend. After the restart both
  // must be there, so neither side may overwrite the other.
  Flags().SetFlag("seen_here", true);
  SetFlagOnAnotherDevice("seen_elsewhere");
  AdvancePlayer(5);
  SoftRestart();
  ExpectTheBackendsPlayer();
  EXPECT_TRUE(Flags().GetFlag("seen_here", false));
  EXPECT_TRUE(Flags().GetFlag("seen_elsewhere", false));

  // A minute away is too short for a new fetch: the count stays at two, one from the start and one
  // from the soft restart.
  StayInBackground(60);
  ExpectTheBackendsPlayer();
  EXPECT_EQ(CountRequests("GET /user_flags"), 2u);

  SetFlagOnAnotherDevice("seen_meanwhile");
  AdvancePlayer(6);
  StayInBackground(3600);
  ReachLobby();
  ExpectTheBackendsPlayer();
  EXPECT_TRUE(Flags().GetFlag("seen_meanwhile", false));
}

TEST_F(AccountJourney, ANewAccountGetsNothingOfTheDeactivatedOne) {
  // Done before the start, so the first account has level 9 and at least one tower key that the
  // new account must not inherit.
  AdvancePlayer(9);
  StartToLobby();
  const std::string former = _stage.Get<account::IUserService>().GameAccountId();
  Flags().SetFlag("seen_here", true);
  // Fetches a bearer token for the first account. The same call after the reset must lead to a
  // second GET /auth, or the new account would be using the old token.
  Spawn(_stage.Get<account::IAuthenticationService>().GetToken({}));
  _stage.Wait(1);

  _stage.Container().Resolve<preloader::IResetUserCommand>()->ResetUserAndDeactivateAccount();
  _stage.Wait(1);
  SoftRestart();
  EXPECT_EQ(GetPlayer().Balance("tower_keys"), 0);
  EXPECT_NE(_stage.Get<account::IUserService>().GameAccountId(), former);
  ExpectTheBackendsPlayer();
  EXPECT_FALSE(Flags().GetFlag("seen_here", false));
  Spawn(_stage.Get<account::IAuthenticationService>().GetToken({}));
  _stage.Wait(1);
  EXPECT_EQ(CountRequests("GET /auth"), 2u);

  // The event log is not paused by a restart, so it reports the loading screens before the new account has a token.
  for (const SentRequest& each : _stage.Backend().Sent()) {
    // The inbox has a bearer token instead.
    const bool needsToken = each.Path.starts_with("/api/") && !each.Path.starts_with("/api/inbox/") &&
                            each.Path != "/api/install" && each.Path != "/api/ping";
    // Passes over requests that need no token or carry one. Those left must be events, known by a
    // field in their body.
    if (!needsToken || !each.Parameter("api_token").empty()) continue;
    EXPECT_THAT(each.Body, testing::HasSubstr("previous_location")) << each.Path;
  }
}

struct IGatewayProbe {
  virtual ~IGatewayProbe() = default;
  virtual Task<> Call() = 0;
};

// Calls the gateway as a generated client does.
struct GatewayProbe final : api::BearerClient, IGatewayProbe {
  using BearerClient::BearerClient;
  Task<> Call() override { return SendWithToken(NewRequest("GET", "/probe"), {}); }
};

TEST_F(AccountJourney, TenCallersShareOneBearerTokenThatIsNeverLoggedOrStoredInTheClear) {
  using testing::HasSubstr;
  using testing::Not;
  std::vector<std::string> headers;
  GetBackend().BearerRoute("/probe", [&](const Request& request) {
    headers.push_back(*request.Sent.Headers.Find("Authorization"));
    return Success();
  });
  StartToLobby();
  _stage.Get<network::ApiFactory>().BindApiGatewayApi<IGatewayProbe, GatewayProbe>();
  // Spawns all callers before any time passes, so ten calls are waiting while there is no token
  // yet.
  const auto call = [&](int callers) {
    for (int each = 0; each < callers; ++each) Spawn(_stage.Get<IGatewayProbe>().Call());
    _stage.Wait(1);
  };

  call(10);
  SoftRestart();
  call(1);
  // Ten calls before the soft restart and one after it make eleven equal headers from a single
  // request.
  EXPECT_EQ(CountRequests("GET /auth"), 1u);
  const std::string token = _stage.Get<account::IAuthenticationService>().GetToken({}).Result();
  EXPECT_EQ(headers, std::vector(11, "Bearer " + token));

  const std::string log = WholeLog();
  // The masked forms must be found too, since a log without any request would also lack the token.
  EXPECT_THAT(log, HasSubstr(R"("jwt":"***")"));
  EXPECT_THAT(log, HasSubstr("Authorization: ***"));
  EXPECT_THAT(log, Not(HasSubstr(token)));
  const std::string stored = AllFilesAndPreferences();
  // Finding the key shows that something was stored, which gives the next check its meaning.
  EXPECT_THAT(stored, HasSubstr("jwt_token"));
  EXPECT_THAT(stored, Not(HasSubstr(token)));

  StayInBackground(3600);
  ReachLobby();
  call(1);
  EXPECT_NE(headers.back(), headers.front());
}

}  // namespace
}  // namespace qs::sandbox
