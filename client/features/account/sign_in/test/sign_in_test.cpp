/*
 * Tests the sign-in and sign-out commands together with their popups, on a stage where the test
 * moves time forward with Wait. The social model is a fake whose promises SigningIn, SigningOut
 * and Migrating stay pending until a test settles them, so a test can answer early, late or not at
 * all. What counts is seen from outside: open popups, logged events, reported errors, restarts and
 * the balance of restart blocks. ConflictTest and SignOutTest build on SignInTest and begin from a
 * later state.
 */
#include <gmock/gmock.h>

#include <source_location>

#include "base/enum_name.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/account/sign_in/ui/conflicted_social_accounts_view.h"
#include "client/features/account/sign_in/ui/message_popups.h"
#include "client/features/account/sign_out_to_social_accounts_command.h"
#include "client/features/account/social/native/native_social_account.h"
#include "client/features/account/social_sign_in_analytics_model.h"
#include "client/features/account/testing/fake_social_sign_in_model.h"
#include "client/gui/views/testing/slow_exit.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/assets/grown.h"

namespace qs::account {
namespace {

using errors::SocialSignInError;
using testing::ElementsAre;
using testing::IsEmpty;
using views::SlowExit;
using views::ViewDefinitions;
using Outcome = SignOutToSocialAccountsCommandResult;

// One object plays both the social model and the recorder of interactions, so ExpectReleased can
// compare the recordings with the stops.
struct Accounts final : Object, FakeSocialSignInModel, analytics::IInteractionAnalyticsModel {
  // The recording must be started by SignInToSocialAccount itself. A call from elsewhere is stored
  // as "QS_SocialSignIn?", which ExpectReleased does not accept.
  void StartRecording(const std::string& name, std::source_location caller) override {
    Recordings.push_back(
        name +
        (std::string_view(caller.function_name()).find("SignInToSocialAccount") != std::string_view::npos ? "" : "?"));
  }
  void StopRecording() override { ++Stops; }

  std::vector<std::string> Recordings;
  int Stops = 0;
};

// Makes OnFailed take the branch for ISocialAccountException, where the type decides between the
// wrong-account message and an error report.
struct BackendRefusal final : ExceptionOf<BackendRefusal>, ISocialAccountException {
  explicit BackendRefusal(SocialAccountErrorType type) : Type(type) {}
  SocialAccountErrorType ErrorType() const override { return Type; }
  const SocialAccountErrorType Type;
};

// Keeps the concrete type in T, because make_exception_ptr stores the static type; a base class
// here would cut off what As looks for.
template <class T>
std::exception_ptr Failure(T failure) {
  return std::make_exception_ptr(std::move(failure));
}
// Its message "no" is what a failed sign-out shows as its outcome.
std::exception_ptr NativeFailure(NativeErrorType type) { return Failure(SocialAccountError("no", 1, type)); }

class SignInTest : public testing::Test {
 protected:
  // The commands and the analytics model are bound through their composition steps, so the tests
  // cover the wiring too; around them stand fakes.
  SignInTest() {
    Container& container = _stage.Container();
    container.Instance(_accounts).As<ISocialSignInModel, analytics::IInteractionAnalyticsModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    for (const char* each :
         {"SocialSignInAnalyticsModel", "LoginToSocialAccountsCommand", "SignOutToSocialAccountsCommand"}) {
      app::BindSlot(container, each);
    }
  }
  // Finish is static, so a callback left by one test would reach the next.
  ~SignInTest() override { SlowExit::Finish = nullptr; }

  // The caller drops the command at once, as the profile screen does.
  auto SignIn(AccountType type = AccountType::Google) {
    return _stage.Container().Resolve<ILoginToSocialAccountsCommand>()->Execute(type);
  }
  // "Completed", "Cancelled", the failure's message, or empty while it is pending.
  std::shared_ptr<std::string> SignOut(ISignOutToSocialAccountsCommand& command, AccountType type) {
    const auto outcome = std::make_shared<std::string>();
    command.Execute(type)
        ->Then([=](Outcome result) { *outcome = EnumName(result); })
        ->Fail([=](const std::exception_ptr& failure) { *outcome = MessageOf(failure); });
    _stage.Wait(1);
    return outcome;
  }
  // Resolves a new command per call, because a command accepts only one start.
  std::shared_ptr<std::string> SignOut(AccountType type = AccountType::Google) {
    return SignOut(*_stage.Container().Resolve<ISignOutToSocialAccountsCommand>(), type);
  }

  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }
  bool HasPopup() {
    return _stage.Views().HasViewOnLayer(views::ViewLayerNames::Popups) ||
           _stage.Views().HasViewOnLayer(views::ViewLayerNames::PopupsUpper);
  }
  // Replaces the view at this location by one that does not finish closing until the test calls
  // SlowExit::Finish.
  void MakeSlowToClose(const char* location) {
    auto view = GrowTemplate<views::ManagedView>();
    view->Add<SlowExit>();
    _stage.Bundles().Add(location, view);
  }
  template <class View>
  View& Shown(const char* layer) {
    return dynamic_cast<View&>(*_stage.Layers().GetLayer(layer).CurrentView());
  }
  // Empties the record, so each call returns only the events since the last one.
  std::vector<std::string> TakeEvents() {
    std::vector<std::string> events;
    for (const auto& each : std::exchange(_analytics->Events, {})) events.push_back(each.ActionType);
    return events;
  }
  // signIns is the total since the fixture was built, as the recordings add up. More stops than
  // sign-ins would mean that Release did its work twice.
  void ExpectReleased(int signIns = 1) {
    EXPECT_EQ(_stage.Restarts().Blocks, 0);
    EXPECT_EQ(_accounts->Recordings, std::vector<std::string>(signIns, "QS_SocialSignIn"));
    EXPECT_EQ(_accounts->Stops, signIns);
  }

  views::ViewStage _stage;
  const std::shared_ptr<Accounts> _accounts = Make<Accounts>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

TEST_F(SignInTest, RestartsIntoTheLinkedAccount) {
  SignIn();
  _stage.Wait(1);
  EXPECT_TRUE(IsOpen(ViewDefinitions::LoginToSocialAccountPopupView));
  // The back key must not uncover the screen while the answer is awaited.
  _stage.PressBack();
  EXPECT_TRUE(IsOpen(ViewDefinitions::LoginToSocialAccountPopupView));
  EXPECT_EQ(_stage.Restarts().Blocks, 1);
  _accounts->SigningIn->Dispatch(std::make_shared<SignInResponse>());
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
  EXPECT_THAT(TakeEvents(), ElementsAre("social_connect_started", "social_connect_successful"));
  ExpectReleased();
}

// Runs five failures at two moments each, ten sign-ins in all, and checks for each the event, the
// popup and the report.
TEST_F(SignInTest, ShowsWhatWentWrong) {
  const struct {
    std::exception_ptr Failure;
    const char* Event;
    bool IsReported;
  } cases[] = {
      {NativeFailure(NativeErrorType::Cancelled), "social_connect_cancelled", false},
      {NativeFailure(NativeErrorType::Unknown), "social_connect_cancelled", false},
      {NativeFailure(NativeErrorType::NoNetwork), "social_connect_failed", true},
      {Failure(BackendRefusal(SocialAccountErrorType::SocialNetworkValidationFailed)), "social_connect_failed", true},
      {Failure(Exception("offline")), "social_connect_failed", true},
  };
  int signIns = 0;
  for (const auto& each : cases) {
    for (const bool isFast : {true, false}) {  // before the popup is there, or after
      _accounts->SigningIn = Make<FakeSocialSignInModel::SignInPromise>();
      const auto signIn = SignIn();
      if (!isFast) _stage.Wait(1);
      _accounts->SigningIn->ReportFail(each.Failure);
      _stage.Wait(1);
      EXPECT_THAT(TakeEvents(), ElementsAre("social_connect_started", each.Event));
      // A cancellation closes the loading popup. After a reported failure it stays until the
      // restart that the error's callback brings.
      EXPECT_EQ(HasPopup(), each.IsReported);
      const auto reports = std::exchange(_stage.Errors().Reports, {});
      ASSERT_EQ(reports.size(), each.IsReported ? 1u : 0u);
      if (each.IsReported) {
        EXPECT_TRUE(reports[0].Reported.IsEqual(SocialSignInError::SignInFailedError()));
        EXPECT_EQ(reports[0].Callback, _stage.Restarts().RestartAction());
      }
      ExpectReleased(++signIns);
    }
  }
}

// Either button must close both the message and the loading popup that stays open with it.
TEST_F(SignInTest, TellsThePlayerThatItIsTheWrongAccount) {
  for (const char* button : {"_okButton", "_closeButton"}) {
    _accounts->SigningIn = Make<FakeSocialSignInModel::SignInPromise>();
    SignIn();
    _accounts->SigningIn->ReportFail(Failure(BackendRefusal(SocialAccountErrorType::IncorrectAccountUsed)));
    _stage.Wait(1);
    ASSERT_TRUE(IsOpen(ViewDefinitions::SignOutErrorDifferentAccountPopupView));
    EXPECT_TRUE(IsOpen(ViewDefinitions::LoginToSocialAccountPopupView));
    _stage.PressBack();
    _stage.Tap(button);
    _stage.Wait(1);
    EXPECT_FALSE(HasPopup());
  }
  EXPECT_EQ(_stage.Restarts().Restarts, 0);
}

// The message is replaced without a tap on its buttons, and still the loading popup must go.
TEST_F(SignInTest, LeavesNoPopupWhenAnotherReplacesItsMessage) {
  SignIn();
  _accounts->SigningIn->ReportFail(Failure(BackendRefusal(SocialAccountErrorType::IncorrectAccountUsed)));
  _stage.Wait(1);
  _stage.OpenView(ViewDefinitions::LoadingSocialAccountPopupView);
  _stage.Wait(1);
  // HasPopup would not do, because the view opened above may itself count as a popup.
  EXPECT_FALSE(_stage.Views().HasViewOnLayer(views::ViewLayerNames::Popups));
}

// The profile screen is held in its closing while the sign-in starts and is cancelled, so the
// loading popup must not turn up once the screen has gone.
TEST_F(SignInTest, LeavesNoPopupWhenItFailsWhileAnotherScreenCloses) {
  MakeSlowToClose("ProfileView");
  _stage.OpenView(ViewDefinitions::ProfileView);
  SignIn();
  _accounts->SigningIn->ReportFail(NativeFailure(NativeErrorType::Cancelled));
  _stage.Wait(1);
  std::exchange(SlowExit::Finish, nullptr)();
  _stage.Wait(1);
  EXPECT_FALSE(HasPopup());
}

// The limit is 60 seconds: the popup is there at 59 and gone at 61.
TEST_F(SignInTest, LetsThePlayerGoOnWithoutAnAnswer) {
  SignIn();
  _stage.Wait(59);
  EXPECT_TRUE(HasPopup());
  _stage.Wait(2);
  EXPECT_FALSE(HasPopup());
  ExpectReleased();
  // A late answer still restarts the client, but Release finds its flag cleared, so blocks and
  // stops do not change.
  _accounts->SigningIn->Dispatch(std::make_shared<SignInResponse>());
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
  ExpectReleased();
}

// The same command is used twice. After the time-out the first promise is still pending, but with
// _isSigningIn cleared Execute starts anew instead of returning it. Each round lasts 61 seconds,
// one more than the limit.
TEST_F(SignInTest, StartsAgainAfterASignInWithoutAnAnswer) {
  const auto command = _stage.Container().Resolve<ILoginToSocialAccountsCommand>();
  for (const int signIns : {1, 2}) {
    command->Execute(AccountType::Google);
    _stage.Wait(1);
    EXPECT_TRUE(HasPopup());
    _stage.Wait(60);
    ExpectReleased(signIns);
  }
}

TEST_F(SignInTest, RefusesWhatNeedsNoSignIn) {
  // Returning a string that the callback fills works only because a promise that has already
  // failed calls the listener at once.
  const auto messageOf = [](const auto& promise) {
    std::string message;
    promise->Fail([&](const std::exception_ptr& failure) { message = MessageOf(failure); });
    return message;
  };
  EXPECT_EQ(messageOf(SignIn(AccountType::Unknown)), "Failed, _payloadAccountType == AccountType.Unknown");
  _stage.Wait(1);
  EXPECT_FALSE(HasPopup());

  _accounts->Connect(AccountType::Google);
  EXPECT_EQ(messageOf(SignIn()), "Fail, user already signed in");
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
  EXPECT_THAT(_accounts->SignIns, IsEmpty());

  // Connected but disabled is not enough to be skipped: the sign-in runs.
  _accounts->Connect(AccountType::Facebook, /*isEnabled=*/false);
  SignIn(AccountType::Facebook);
  EXPECT_THAT(_accounts->SignIns, ElementsAre(AccountType::Facebook));
}

TEST_F(SignInTest, IsDroppedByARestart) {
  const auto command = _stage.Container().Resolve<ILoginToSocialAccountsCommand>();
  const auto signIn = command->Execute(AccountType::Google);
  EXPECT_EQ(command->Execute(AccountType::Google), signIn);  // a second tap
  _stage.Restarts().Restart();
  ExpectReleased();
  _accounts->SigningIn->Dispatch(std::make_shared<SignInResponse>());
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
  ExpectReleased();
}

// Puts the given currency first and then adds one coin under "coins". A view that matches the name
// exactly and takes the first hit shows 1,500,000 for "coins", but 1 for "Coins", where it skips
// the 50.
api::social_networks::AccountInfo GameAccount(std::int64_t id, const char* currency, std::int64_t balance) {
  using namespace api::social_networks;
  const auto summary = std::make_shared<AccountResponse>();
  for (const auto& [type, value] : {std::pair(currency, balance), std::pair("coins", std::int64_t{1})}) {
    summary->Currencies.push_back(std::make_shared<Currency>(Currency{.Type = type, .Value = value}));
  }
  summary->CreatedAt = DateTime(2020, 5, 6);
  const auto starscapes = std::make_shared<StarscapeDetails>(StarscapeDetails{.StarLevel = 12});
  return {.GameAccountId = id, .UserSummary = summary, .Starscapes = starscapes};
}

// Brings each test to the open conflict popup, with game account 7 as the local one and 8 as the
// other.
class ConflictTest : public SignInTest {
 protected:
  ConflictTest() {
    const auto add = [this](bool isLocal, api::social_networks::AccountInfo account) {
      _accounts->Conflict.push_back({isLocal, std::make_shared<api::social_networks::AccountInfo>(std::move(account))});
    };
    add(true, GameAccount(7, "coins", 1'500'000));
    add(false, GameAccount(8, "Coins", 50));
    SignIn();
    _accounts->SigningIn->Dispatch(std::make_shared<SignInResponse>(SignInResponse{.IsConflicted = true}));
    _stage.Wait(1);
    // The back key must not close the popup: the player has to choose.
    _stage.PressBack();
  }
  ConflictedSocialAccountsView& View() { return Shown<ConflictedSocialAccountsView>(views::ViewLayerNames::Popups); }
};

TEST_F(ConflictTest, ShowsBothGameAccounts) {
  const auto& mine = *View().CurrentAccountDetails;
  EXPECT_EQ(_stage.TextOf(mine.CoinBalance), "1,500,000");
  // The account has no entry for gems, which is shown as zero.
  EXPECT_EQ(_stage.TextOf(mine.GemBalance), "0");
  EXPECT_EQ(_stage.TextOf(mine.StarLevel), "12");
  EXPECT_THAT(_stage.TextOf(mine.JoinTime->Label), testing::HasSubstr("2020"));
  EXPECT_EQ(_stage.TextOf(View().OtherAccountDetails->CoinBalance), "1");
  EXPECT_EQ(_stage.Restarts().Restarts, 0);
  EXPECT_THAT(TakeEvents(), ElementsAre("social_connect_started", "social_connect_conflict"));
  ExpectReleased();
}

// The first click decides: the second, on the other account, must send nothing.
TEST_F(ConflictTest, KeepsTheChosenAccount) {
  View().OtherAccountDetails->ConfirmButton->Click();
  View().CurrentAccountDetails->ConfirmButton->Click();
  EXPECT_THAT(_accounts->Migrations, ElementsAre(8));
  _accounts->Migrating->Dispatch(500);
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
}

// The migration must not depend on its popup, which another view replaces before the answer comes.
TEST_F(ConflictTest, LoadsTheChosenAccountEvenIfAnotherPopupHasReplacedIt) {
  View().OtherAccountDetails->ConfirmButton->Click();
  _stage.OpenView(ViewDefinitions::LoginToSocialAccountPopupView);
  _stage.Wait(1);
  _accounts->Migrating->Dispatch(500);
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
}

// Choosing the current account also goes to the model, as 7. Its failure restarts through the
// error's callback, with the cause kept in the report.
TEST_F(ConflictTest, RestartsWhenTheChoiceFails) {
  View().CurrentAccountDetails->ConfirmButton->Click();
  EXPECT_THAT(_accounts->Migrations, ElementsAre(7));
  _accounts->Migrating->ReportFail(Failure(Exception("offline")));
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_TRUE(_stage.Errors().Reports[0].Reported.IsEqual(SocialSignInError::MigrationFailedError()));
  EXPECT_EQ(MessageOf(_stage.Errors().Reports[0].Reported.Exception()), "offline");
  EXPECT_EQ(_stage.Errors().Reports[0].Callback, _stage.Restarts().RestartAction());
}

// Without a connected account Execute would refuse before asking.
class SignOutTest : public SignInTest {
 protected:
  SignOutTest() { _accounts->Connect(AccountType::Google); }
};

TEST_F(SignOutTest, AsksFirst) {
  const std::function<void()> refusals[] = {[this] { _stage.Tap("_closeButton"); }, [this] { _stage.PressBack(); }};
  for (const auto& refuse : refusals) {
    const auto outcome = SignOut();
    EXPECT_EQ(*outcome, "");
    refuse();
    _stage.Wait(1);
    EXPECT_EQ(*outcome, "Cancelled");
    EXPECT_FALSE(HasPopup());
    EXPECT_THAT(TakeEvents(), ElementsAre("social_sign_out_cancelled"));
  }
  EXPECT_THAT(_accounts->SignOuts, IsEmpty());
}

// Each case runs with the answer before and after the loading popup has opened. Null stands for
// success, and "no" is the message of NativeFailure. Unknown is logged as a failure here, unlike
// in the sign-in.
TEST_F(SignOutTest, CoversTheScreenUntilItHasEnded) {
  const struct {
    std::exception_ptr Failure;
    const char *Outcome, *Event;
  } cases[] = {
      {nullptr, "Completed", "social_sign_out_successful"},
      {NativeFailure(NativeErrorType::Cancelled), "no", "social_sign_out_cancelled"},
      {NativeFailure(NativeErrorType::Unknown), "no", "social_sign_out_failed"},
      {Failure(Exception("offline")), "offline", "social_sign_out_failed"},
  };
  for (const auto& each : cases) {
    for (const bool isFast : {true, false}) {
      _accounts->SigningOut = Make<FakeSocialSignInModel::SignOutPromise>();
      const auto outcome = SignOut();
      _stage.Tap("_signOutButton");
      if (!isFast) {
        _stage.Wait(1);
        EXPECT_TRUE(IsOpen(ViewDefinitions::LoadingSocialAccountPopupView));
      }
      EXPECT_EQ(_stage.Restarts().Blocks, 1);
      if (each.Failure) {
        _accounts->SigningOut->ReportFail(each.Failure);
      } else {
        _accounts->SigningOut->Dispatch({});
      }
      _stage.Wait(1);
      EXPECT_EQ(*outcome, each.Outcome);
      EXPECT_THAT(TakeEvents(), ElementsAre(each.Event));
      EXPECT_FALSE(HasPopup());
      EXPECT_EQ(_stage.Restarts().Blocks, 0);
    }
  }
  // The command leaves it to the caller to tell the player about the failure.
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

// The caller opens its error popup from the Fail listener, which runs before the loading popup is
// closed. With a slow close, the end of the old popup must not take the new one away.
TEST_F(SignOutTest, MakesWayForTheCallersErrorPopup) {
  MakeSlowToClose("SignOutLoadingPopup");
  const auto result = _stage.Container().Resolve<ISignOutToSocialAccountsCommand>()->Execute(AccountType::Google);
  result->Fail([this](const std::exception_ptr&) {
    _stage.Views().OpenView(ViewDefinitions::SignOutErrorPopupView,
                            {.Payload = views::Payload(SignOutErrorPopupViewModel())});
  });
  _stage.Wait(1);
  _stage.Tap("_signOutButton");
  _stage.Wait(1);
  _accounts->SigningOut->ReportFail(Failure(Exception("offline")));
  _stage.Wait(1);
  std::exchange(SlowExit::Finish, nullptr)();
  _stage.Wait(1);
  EXPECT_TRUE(IsOpen(ViewDefinitions::SignOutErrorPopupView));
}

TEST_F(SignOutTest, RefusesWhatIsNotSignedIn) {
  // Facebook is connected but disabled, which counts as not connected.
  _accounts->Connect(AccountType::Facebook, /*isEnabled=*/false);
  EXPECT_EQ(*SignOut(AccountType::Unknown), "Error SignOut: Account Type: Unknown");
  EXPECT_EQ(*SignOut(AccountType::Facebook), "Error SignOut: Social Account is not Connected, Account Type: Facebook");
  EXPECT_FALSE(HasPopup());
  const auto command = _stage.Container().Resolve<ISignOutToSocialAccountsCommand>();
  // Leaves the question open, so the next call meets a command that has started.
  SignOut(*command, AccountType::Google);
  EXPECT_EQ(*SignOut(*command, AccountType::Google), "Error SignOut: is already in progress, Account Type: Google");
  // Only the three refusals are logged; the open question adds no event.
  EXPECT_THAT(TakeEvents(), testing::Each("social_sign_out_failed"));
}

TEST_F(SignOutTest, IsDroppedByARestart) {
  const auto outcome = SignOut();
  _stage.Tap("_signOutButton");
  _stage.Restarts().Restart();
  EXPECT_EQ(_stage.Restarts().Blocks, 0);
  _accounts->SigningOut->Dispatch({});
  // Neither completed nor failed: the answer came after the listeners were dropped, so the caller
  // hears nothing.
  EXPECT_EQ(*outcome, "");
  EXPECT_EQ(_stage.Restarts().Blocks, 0);
}

TEST_F(SignOutTest, ItsErrorPopupTellsTheCallerOnce) {
  int closes = 0;
  const SignOutErrorPopupViewModel message{.CloseAction = [&] { ++closes; }};
  auto& popup = _stage.OpenView<SignOutErrorPopupView>(ViewDefinitions::SignOutErrorPopupView,
                                                       {.Payload = views::Payload(message)});
  popup.OkButton->Click();
  // The second click comes while the popup is on its way out and must not call CloseAction again.
  popup.CloseButton->Click();
  _stage.Wait(1);
  EXPECT_EQ(closes, 1);
  EXPECT_FALSE(HasPopup());
}

}  // namespace
}  // namespace qs::account
