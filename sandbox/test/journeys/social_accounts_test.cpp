/*
 * Connects a guest's game to Facebook or Google accounts, and covers refusals, signing out, offers
 * during the loading and the choice between two games. A test presets how the sign-in ends, taps
 * through the profile or the offer, and waits for the restart that follows a successful
 * connection. ConflictJourney builds on the same fixture for the Google account that has a game of
 * its own, and compares the belongings before and after the choice. Answers are delayed or refused
 * through the backend, which has to be arranged before the client asks.
 */
#include <utility>

#include "api/shared/records.h"
#include "base/format.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/features/account/sign_in/popup_view_models.h"
#include "client/features/account/sign_out_to_social_accounts_command.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/account/user_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;
using End = SocialSignIn::Outcome;  // of a sign-in

// A guest connects accounts. The phone's Google account belongs to another game account.
class SocialAccountsJourney : public Journey {
 protected:
  static constexpr const char* kFlag = "guest_was_here";

  void Connect(const char* button, End end) {
    // Set before the taps, because the sign-in starts with the second one.
    GetSignIn().Preset = end;
    Tap("ProfileButton");
    Tap(button);
  }
  // Delays the responses about social networks by the current value.
  void SlowDown(const double& seconds) {
    // Keeps a reference and reads the value at each request, so a test can change the delay
    // midway. The caller's variable has to outlive the requests; a literal would be gone after the
    // call.
    GetBackend().Intercept([&seconds](const SentRequest& request, const auto& serve) {
      ScriptedAnswer answer = serve();
      if (request.Path.find("/social_networks/") != std::string::npos) answer.Seconds += seconds;
      return answer;
    });
  }
  // During the loading.
  void OfferSignIn(const char* variant) {
    // Only the pointer to the variant is kept, so the text has to last as long as the backend, as
    // a string literal does.
    GetBackend().AddTo("/init", [variant](const Request&) {
      const JsonObject experiment{{"experiment_name", "social_login_landing"}, {"value", variant}};
      return JsonObject{{"ab_testing", JsonArray{experiment}}};
    });
  }
  void WaitForRestart(int restarts) {
    // The number is the total since the beginning of the test, not an increase, and a restart made
    // by the test itself counts too.
    _stage.WaitUntil([&] { return _stage.Restarts() == restarts; });
    ReachLobby();
  }

  // What belongs to the game account, as the client knows and shows it.
  std::string Belongings() {
    Tap("ProfileButton");
    _stage.Wait(1);
    const std::string name = _stage.TextOf("ProfileView/_userName");
    const std::string spins = _stage.TextOf("_allTimeStats", "SpinsText");
    Tap("_exitButton");
    // The type travels as an argument because a lambda with a template parameter is awkward to
    // call with an explicit type.
    const auto balance = [&]<class T>(std::in_place_type_t<T>) { return _stage.Get<T>().ServerBalance().Value(); };
    return Format("{0}, level {1}: {2} coins, {3} gems, {4} diamonds, {5} zarnel, {6} spins, {7} missions, {8}", name,
                  _stage.Get<account::IUserModel>().UserExperience().Value()->Level, _stage.TextOf("MoneyBalanceText"),
                  balance(std::in_place_type<wallet::IGemWalletModel>),
                  balance(std::in_place_type<wallet::IDiamondWalletModel>),
                  balance(std::in_place_type<wallet::IZarnelWalletModel>), spins, _stage.Shows("0/10") ? "no" : "some",
                  _stage.Get<account::IUserFlagsModel>().GetFlag(kFlag, false) ? "flag" : "no flag");
  }
};

TEST_F(SocialAccountsJourney, PaysForTheFirstAccountOnce) {
  StartToLobby();
  Connect("_facebookConnectButton", End::SignIn);
  WaitForRestart(1);
  WaitForWords("Thanks for connecting!");
  Tap("ClaimButton");
  WaitForWords("4,500,000");
  // Gives the client a chance to offer the bonus a second time. The single request to collect it
  // shows that it has not been paid again.
  SoftRestart();
  EXPECT_FALSE(_stage.Shows("Thanks for connecting!"));
  EXPECT_EQ(GetPlayer().Balance("coins"), 4'500'000);
  EXPECT_EQ(CountRequests("POST /bonuses/collect"), 1u);
  Tap("ProfileButton");
  WaitForWords("Connected with Facebook");
  EXPECT_FALSE(_stage.Shows("2,000,000"));
}

TEST_F(SocialAccountsJourney, ConnectsAfterACancelledAndAFailedSignIn) {
  StartToLobby();
  Connect("_facebookConnectButton", End::Cancel);
  _stage.Wait(1);
  Connect("_facebookConnectButton", End::Fail);
  WaitForWords("Signing in did not work. Please try again.");
  Tap("Popup_Error/Panel/Ok");
  // A failed sign-in restarts the client once its error is closed, while the cancelled one before
  // it did not. The successful one therefore brings the second restart.
  WaitForRestart(1);
  Connect("_facebookConnectButton", End::SignIn);
  WaitForRestart(2);
  WaitForWords("Thanks for connecting!");
}

TEST_F(SocialAccountsJourney, RefusesTheAccountOfSomebodyElse) {
  StartToLobby();
  FailOnce("POST /social_networks/connect",
           Refusal(static_cast<int>(account::SocialAccountErrorType::IncorrectAccountUsed), "Another account"));
  Connect("_facebookConnectButton", End::SignIn);
  _stage.WaitForView(*ViewDefinitions::SignOutErrorDifferentAccountPopupView);
  Tap("DifferentAccountPopup/Panel/Ok");
  _stage.Wait(1);
  EXPECT_EQ(_stage.Restarts(), 0);
  EXPECT_FALSE(_stage.Get<account::ISocialSignInModel>().IsAnyAccountConnected());
  // The refusal was for one request only, so the same account is accepted now.
  Connect("_facebookConnectButton", End::SignIn);
  WaitForRestart(1);
}

// No screen offers this.
TEST_F(SocialAccountsJourney, SignsOutAfterAConfirmation) {
  StartToLobby();
  Connect("_facebookConnectButton", End::SignIn);
  WaitForRestart(1);
  Tap("ClaimButton");
  _stage.Wait(5);
  using Outcome = account::SignOutToSocialAccountsCommandResult;
  const auto signOut = [&](const char* answer) {
    const auto result =
        _stage.Container().Resolve<account::ISignOutToSocialAccountsCommand>()->Execute(account::AccountType::Facebook);
    // The command waits for the player's answer, so the tap has to come between Execute and Await;
    // awaiting first would wait for an answer that nobody gives.
    Tap(std::string("SignOutConfirmationPopup/Panel/") + answer);
    return Await(ToTask(result));
  };
  const auto isSignedIn = [&] {
    return _stage.Get<account::ISocialSignInModel>().IsAccountEnabled(account::AccountType::Facebook);
  };
  EXPECT_EQ(signOut("Close"), Outcome::Cancelled);
  FailOnce("POST /social_networks/logout");
  // When the backend fails to sign the player out, the command throws and the account must stay
  // connected.
  EXPECT_ANY_THROW(signOut("SignOut"));
  EXPECT_TRUE(isSignedIn());
  bool isFailureClosed = false;
  // The failed command is not followed by this popup here, so the test opens it by hand. The
  // action writes to the local variable, which shows that the button calls it.
  const account::SignOutErrorPopupViewModel failure{.CloseAction = [&] { isFailureClosed = true; }};
  _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::SignOutErrorPopupView,
                                                      {.Payload = views::Payload(failure)});
  Tap("SignOutErrorPopup/Panel/Ok");
  EXPECT_TRUE(isFailureClosed);

  EXPECT_EQ(signOut("SignOut"), Outcome::Completed);
  EXPECT_FALSE(isSignedIn());
  Connect("_facebookConnectButton", End::SignIn);
  WaitForRestart(2);
  EXPECT_TRUE(isSignedIn());
}

// The client sets the networks up twice during a start, and uses what was ready last.
TEST_F(SocialAccountsJourney, ConnectsWhicheverSetUpEndsLast) {
  GetBackend().Intercept([isFirst = true](const SentRequest& request, const auto& serve) mutable {
    ScriptedAnswer answer = serve();
    // The path is tested first, so only a request for the configs can use up the flag. The first
    // set-up then ends a second late, after the other one.
    if (request.Path.ends_with("/social_networks/configs") && std::exchange(isFirst, false)) answer.Seconds += 1;
    return answer;
  });
  StartToLobby();
  Connect("_googleConnectButton", End::SignIn);
  // The Google account has a game already, so this question proves that the sign-in went through.
  WaitForWords("Which game do you keep?");
}

TEST_F(SocialAccountsJourney, BeginWithAnOfferDuringTheLoading) {
  OfferSignIn("display_all");
  Start();
  Tap("PreloaderSignInView/_closeButton");
  ReachLobby();

  _stage.Restart();
  GetSignIn().Preset = End::SignIn;
  Tap("PreloaderSignInView/_facebookButton");
  // The first restart was the test's own and the second follows the sign-in.
  WaitForRestart(2);
  WaitForWords("Thanks for connecting!");
}

// The start waits some seconds for them, and otherwise leaves the offer to the next one.
TEST_F(SocialAccountsJourney, AreOfferedOnceTheNetworksAreKnown) {
  OfferSignIn("display_once");
  double seconds = 30;
  SlowDown(seconds);
  StartToLobby();
  // With 30 seconds the first start gave up waiting and went on without an offer. Four seconds are
  // within its patience, so the offer appears at the next start.
  seconds = 4;
  _stage.Restart();
  Tap("PreloaderSignInView/_facebookButton");
}

TEST_F(SocialAccountsJourney, AreNotOfferedToAConnectedPlayerWhoseAccountsAreKnownLate) {
  OfferSignIn("display_all");
  const JsonObject account{{"network", "facebook"}, {"game_account_id", GetPlayer().Get("game_account_id")}};
  GetBackend().SharedByAccounts["social_accounts"] = JsonObject{{"facebook-me", account}};
  const double seconds = 4;
  SlowDown(seconds);
  // Reaching the lobby is the whole check: no tap here closes an offer that would stand in the
  // way.
  StartToLobby();
}

TEST_F(SocialAccountsJourney, AreFetchedAgainAfterAFailure) {
  for (const char* const route : {"GET /social_networks/configs", "GET /social_networks/list"}) {
    SCOPED_TRACE(route);
    FailOnce(route);
    // The first pass has no client running yet and starts it; the second restarts it. The failure
    // is arranged before either, because both requests are made during a start.
    CountRequests("POST /install") == 0 ? StartToLobby() : SoftRestart();
    const auto& accounts = _stage.Get<account::ISocialSignInModel>();
    _stage.WaitUntil([&] { return accounts.AreAccountsKnown() == true; }, 20);
  }
}

class ConflictJourney : public SocialAccountsJourney {
 protected:
  // Returns what belonged to the guest before.
  std::string MeetConflict() {
    // Gives the guest progress in the missions, and a flag below, so that his belongings differ
    // from those of the other game.
    GetFeature<Missions>().Advance({{"total_spins", 10}});
    StartToLobby();
    _stage.Get<account::IUserFlagsModel>().SetFlag(kFlag, true);
    const std::string guests = Belongings();
    Connect("_googleConnectButton", End::SignIn);
    WaitForWords("Which game do you keep?");
    EXPECT_EQ(_stage.TextOf({"_currentAccountDetails", "StarLevel"}), "1") << "the star map is new to him";
    return guests;
  }
  void KeepAndClaimTheBonus(const char* account) {
    // Both games have a button of this name, so the path begins with the panel of the one to keep.
    Tap({account, "_confirmButton"});
    WaitForRestart(1);
    WaitForWords("Thanks for connecting!");
    Tap("ClaimButton");
    ReachLobby();
    ExpectBackendsBalance();
  }
};

TEST_F(ConflictJourney, KeepsTheGuestsGame) {
  const std::string guests = MeetConflict();
  KeepAndClaimTheBonus("_currentAccountDetails");
  // The bonus of 2,000,000 must be the only difference; name, gems, spins, missions and flag stay
  // the guest's.
  EXPECT_EQ(Belongings(), ReplaceAll(guests, "2,600,000", "4,600,000"));
  Tap("ProfileButton");
  WaitForWords("Connected with Google");
}

TEST_F(ConflictJourney, ChangesToTheOtherGame) {
  EXPECT_EQ(MeetConflict(),
            "Guest 2001, level 3: 2,600,000 coins, 75 gems, 1200 diamonds, 340 zarnel, 0 spins, some missions, flag");
  KeepAndClaimTheBonus("_otherAccountDetails");
  // Nothing of the guest may remain, neither his missions nor his flag. The coins are read after
  // the bonus was claimed and include it.
  EXPECT_EQ(Belongings(),
            "Ada, level 8: 10,400,000 coins, 310 gems, 45 diamonds, 90 zarnel, 9512 spins, no missions, no flag");
}

}  // namespace
}  // namespace qs::sandbox
