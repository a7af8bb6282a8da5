/*
 * Checks the way from the settings to the web page for account deletion. A table covers the
 * function that fills the player's values into the address. The other tests run the whole client:
 * Offer describes the experiment and the page, OpenSettings starts the client, and a tap brings up
 * the popup, whose result is read from the fake phone. The token from the install answer is
 * afterwards searched for in the logs, since the finished address holds it.
 */
#include <gmock/gmock.h>

#include "client/features/account/profile/player_profile_stats_model.h"
#include "client/features/account/settings/account_deletion_model.h"
#include "client/features/account/settings/impl/account_deletion_url.h"
#include "client/features/account/settings/test/settings_stage.h"
#include "client/features/account/settings/ui/account_deletion_popup_view.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::account {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using views::ViewDefinitions;

constexpr const char* kToken = "s3cret-9";

// A blank in the name becomes %20 in the path and in the query alike; &, #, + and % are escaped,
// while / and = stay. A name that is itself "{api_token}" comes out as escaped braces instead of
// the token, because filled-in values are not searched again. An unknown placeholder such as
// {other} stays, with its braces escaped. An empty or blank address gives nullopt.
TEST(AccountDeletionUrl, HoldsThePlayersValuesInOnePass) {
  const struct {
    const char* Address;
    const char* Name;
    std::optional<std::string> Expected;
  } cases[] = {
      {"https://a.test/x?y=1&z=[2]#end", "", "https://a.test/x?y=1&z=[2]#end"},
      {"https://a.test/{name}?n={name}&i={platform_account_id}", "Ann B", "https://a.test/Ann%20B?n=Ann%20B&i=7"},
      {"https://a.test/?n={name}", "a&b#c+d%/é=", "https://a.test/?n=a%26b%23c%2Bd%25/%C3%A9="},
      {"https://a.test/?n={name}&t={api_token}", "{api_token}", "https://a.test/?n=%7Bapi_token%7D&t=t0k"},
      {"https://a.test/?e={email_address}&{other}", "", "https://a.test/?e=a%2Bb@c.test&%7Bother%7D"},
      {"", "Ann", std::nullopt},
      {" \t", "Ann", std::nullopt},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(AccountDeletionURL::GetDeleteAccountUrl(each.Address, "a+b@c.test", each.Name, "7", "t0k"),
              each.Expected);
  }
}

class AccountDeletionTest : public testing::Test {
 protected:
  // Runs before a test starts the client, so the install answer already carries the token by then.
  AccountDeletionTest() {
    stage.Backend().Answer("POST /api/install",
                           {.Body = Json(JsonObject{{"user", JsonObject{{"api_token", kToken}}}}).ToString()});
  }
  // Comes before OpenSettings, which starts the client. The experiment's variant and the feature's
  // parameter travel apart, in InitData and in Settings.
  void Offer(const char* variant, Json parameter) {
    stage.InitData["ab_testing"] = JsonArray{JsonObject{{"experiment_name", "account_deletion"}, {"value", variant}}};
    stage.Settings["feature_flags"] =
        JsonArray{JsonObject{{"name", "account_deletion"}, {"parameters", JsonArray{std::move(parameter)}}}};
  }
  // The tap alone does not give a popup to return, so this waits for the view first. The reference
  // ends with the popup: after WaitUntilClosed a test has to fetch a new one.
  AccountDeletionPopupView& OpenPopup(SettingsView& settings) {
    stage.Tap(settings.AccountDeletionButton);
    stage.WaitForView(*ViewDefinitions::AccountDeletionPopup);
    return *stage.Engine().GetScene().FindFirst<AccountDeletionPopupView>();
  }
  void WaitUntilClosed() {
    stage.WaitUntil([&] { return !stage.Engine().GetScene().FindFirst<AccountDeletionPopupView>(); });
  }

  // Declared before the stage, which keeps a reference to it and writes to it in its destructor.
  SettingsWorld world;
  SettingsStage stage{world};
};

// The first visit ends with the back key, the second with the button, so one opened page is
// expected. The second visit also shows that an earlier confirmation does not count: the button is
// locked again.
TEST_F(AccountDeletionTest, OpensThePageOnceThePlayerHasConfirmed) {
  Offer("enabled", JsonObject{{"type", "string"},
                              {"name", "redirect_url"},
                              {"value", "https://delete.test/?id={platform_account_id}&token={api_token}"}});
  SettingsView& settings = stage.OpenSettings();
  for (int visit = 0; visit < 2; ++visit) {
    AccountDeletionPopupView& popup = OpenPopup(settings);
    EXPECT_FALSE(stage.CanTap(popup.ContinueButton));
    stage.Tap(popup.ConfirmationToggle);
    EXPECT_TRUE(stage.CanTap(popup.ContinueButton));
    if (visit == 0) {
      stage.PressBack();
    } else {
      stage.Tap(popup.ContinueButton);
    }
    WaitUntilClosed();
  }
  // The account is "platform 7", so its blank arrives as %20.
  EXPECT_THAT(stage.Platform().Device->OpenedUrls,
              ElementsAre(std::string("https://delete.test/?id=platform%207&token=") + kToken));

  // Nobody but the browser gets the address.
  stage.Wait(60);
  for (const LogMessage& each : stage.Platform().Log->Messages()) EXPECT_THAT(each.Text, Not(HasSubstr(kToken)));
  for (const SentRequest& each : stage.Backend().Sent()) {
    EXPECT_THAT(each.Url + each.Body, Not(HasSubstr("delete.test")));
  }
  // Each call that mentions the page adds 1. The one expected call is the one that hands the
  // address to the platform.
  std::size_t javaCalls = 0;
  for (const std::string& each : stage.Platform().Java->Calls()) javaCalls += each.find("delete.test") != each.npos;
  EXPECT_EQ(javaCalls, 1u);
}

// A parameter of type int gives no address, yet the popup still opens and can be confirmed. The
// error appears after the press, and the popup closes all the same.
TEST_F(AccountDeletionTest, ReportsAMissingPageAndCloses) {
  Offer("enabled", JsonObject{{"type", "int"}, {"name", "redirect_url"}, {"value", 5}});
  AccountDeletionPopupView& popup = OpenPopup(stage.OpenSettings());
  stage.Tap(popup.ConfirmationToggle);
  stage.Tap(popup.ContinueButton);
  WaitUntilClosed();
  stage.WaitUntil([&] { return stage.Shows("ERROR_GENERIC"); });
  EXPECT_TRUE(stage.Platform().Device->OpenedUrls.empty());
}

TEST_F(AccountDeletionTest, KeepsTheAddressToItselfWhenTheBrowserFails) {
  Offer("enabled",
        JsonObject{{"type", "string"}, {"name", "redirect_url"}, {"value", "https://delete.test/{api_token}"}});
  AccountDeletionPopupView& popup = OpenPopup(stage.OpenSettings());
  // The exception's message is the whole address with the token filled in, so logging that message
  // would make the search below fail.
  stage.Platform().Java->On("android.net.Uri", "parse", [](const JavaArguments& arguments) -> JavaValue {
    throw JavaException("java.lang.Error", arguments.at(0).As<std::string>());
  });
  stage.Tap(popup.ConfirmationToggle);
  stage.Tap(popup.ContinueButton);
  WaitUntilClosed();
  stage.WaitUntil([&] { return stage.Shows("ERROR_GENERIC"); });
  for (const LogMessage& each : stage.Platform().Log->Messages()) EXPECT_THAT(each.Text, Not(HasSubstr(kToken)));
}

// The variant is compared with its case: "Enabled" is not "enabled". The address is a usable one,
// so the variant alone keeps the entry hidden.
TEST_F(AccountDeletionTest, IsOffForAnyOtherVariant) {
  Offer("Enabled", JsonObject{{"type", "string"}, {"name", "redirect_url"}, {"value", "https://delete.test"}});
  EXPECT_FALSE(stage.OpenSettings().AccountDeletionContainer->IsActive());
}

}  // namespace
}  // namespace qs::account
