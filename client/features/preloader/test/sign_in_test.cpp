/*
 * Checks the offer to sign in that can appear near the end of loading: when it is shown, how its
 * buttons behave during an attempt, and what it offers in the premium edition. SignInStage
 * prepares the backend's answers and the phone's sign-in classes in its constructor, because they
 * have to be in place before the start. Each test then starts the client, waits for either the
 * offer or the lobby, and works the buttons. Loading stays at the offer until it is closed or the
 * client restarts.
 */
#include "client/features/marketing/intercom_service.h"
#include "client/features/marketing/testing/fake_support_chat.h"
#include "client/features/preloader/test/watched_stage.h"
#include "client/features/preloader/ui/plain_views.h"
#include "client/features/preloader/ui/preloader_sign_in_view.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"

namespace qs::preloader {
namespace {

constexpr const char* kGoogle = "com.orvane.android.googleaccount.SocialAccountClient";
constexpr const char* kFacebook = "com.orvane.android.facebooklogin.FacebookLogin";

// A phone that signs in with Google and Facebook, but not with Apple.
class SignInStage : public WatchedStage {
 public:
  SignInStage(const char* clientType, const char* variant, const char* flag) {
    Config["clientType"] = clientType;
    InitData["ab_testing"] = JsonArray{JsonObject{{"experiment_name", "social_login_landing"}, {"value", variant}}};
    InitData["bonuses"] = JsonArray{JsonObject{{"type", "social_connect_bonus"}, {"display_amount", 2'000'000}}};
    Settings["feature_flags"] = JsonArray{JsonObject{{"name", "feature_premium_login"}, {"value", flag}}};
    Backend().Answer("GET /api/social_networks/configs",
                     {.Body = R"({"apple": {}, "google": {"client_id": "g"}, "facebook": {"permissions": []}})"});
    Platform().Device->Facts.Platform = RuntimePlatform::Android;
    Platform().Java->AddClass(kGoogle);
    Platform().Java->AddClass(kFacebook);
    // Support is initialised where it is declared and so exists before this body runs. It replaces
    // the real chat behind all of its interfaces, which lets the tests switch it on and count its
    // openings.
    Container().Instance(Support).AsAllInterfaces().Override();
  }

  const std::shared_ptr<marketing::FakeSupportChat> Support = Make<marketing::FakeSupportChat>();

  void LinkAnAccount() {
    // The change takes effect when the client next asks for the list, so a test calls this before
    // the start or before a restart.
    Backend().Answer("GET /api/social_networks/list", {.Body = R"({"networks": [{"network": "google"}]})"});
  }
  // Returns null if the lobby opens without the offer.
  PreloaderSignInView* WaitForOffer() {
    // Waiting for either view keeps a run without an offer from timing out here.
    WaitUntil([this] { return IsOpen(*ViewDefinitions::PreloaderSignIn) || IsOpen(*ViewDefinitions::Lobby); });
    return Shown<PreloaderSignInView>();
  }
};

TEST(SignInOffer, ComesAsOftenAsTheBackendSays) {
  const struct {
    const char *ClientType, *Variant, *Flag;
    bool IsConnected;
    // In the normal edition the variant decides: display_all offers in both runs and display_once
    // only in the first, unless an account is linked. In the premium edition the flag decides, so
    // display_once still brings two offers with enabled_intercom, and display_all brings none with
    // enabled.
    int OffersInTwoRuns;
  } cases[] = {
      {"normal", "display_all", "", false, 2},
      {"normal", "display_once", "", false, 1},
      {"normal", "display_all", "", true, 0},
      {"normal", "other", "enabled_intercom", false, 0},
      {"premium", "display_once", "enabled_intercom", false, 2},
      {"premium", "display_all", "enabled", false, 0},
  };
  for (const auto& each : cases) {
    SignInStage stage(each.ClientType, each.Variant, each.Flag);
    if (each.IsConnected) stage.LinkAnAccount();
    stage.Start();
    int offers = 0;
    for (int run = 0; run < 2; ++run) {
      if (run > 0) stage.Restart();
      if (const auto* offer = stage.WaitForOffer()) {
        ++offers;
        // The offer stands between the tile groups at 96% and the lobby tiles at 98%.
        EXPECT_EQ(stage.Percent(), "97%");
        stage.Tap(offer->CloseButton);
      }
      stage.WaitForLobby();
      EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::PreloaderSignIn));
    }
    EXPECT_EQ(offers, each.OffersInTwoRuns) << each.ClientType << " " << each.Variant << " " << each.Flag;
  }
}

TEST(SignInOffer, TakesOneAttemptAtATimeAndLeavesTheRestToTheNextRun) {
  SignInStage stage("normal", "display_all", "");
  stage.Start();
  const auto& offer = *stage.WaitForOffer();
  EXPECT_EQ(stage.TextOf(offer.BonusAmount), "2,000,000");
  EXPECT_FALSE(stage.CanTap(offer.AppleButton));
  // Going back must not close the offer; the taps below still need it.
  stage.PressBack();

  stage.Tap(offer.GoogleButton);
  EXPECT_FALSE(stage.CanTap(offer.FacebookButton));
  // The phone reports the end of the Google attempt through this callback. Until then the other
  // buttons stay locked, so two attempts cannot overlap.
  stage.Platform().Java->CallBack("com.orvane.android.googleaccount.SocialAccountCallback", "statusRequestComplete",
                                  nullptr, R"({"statusCode": 12501, "message": "closed"})");
  stage.WaitUntil([&] { return stage.CanTap(offer.FacebookButton); });
  stage.Tap(offer.FacebookButton);
  EXPECT_THAT(stage.Platform().Java->Calls(), testing::IsSupersetOf({kGoogle + std::string(".requestStatus()"),
                                                                     kFacebook + std::string(".requestStatus()")}));
  const auto isClick = [](const SentRequest& each) {
    return each.Body.find("social_connect_clicked") != std::string::npos;
  };
  // One click is tracked per attempt, and tapping the Google button does not count again when its
  // attempt fails.
  EXPECT_EQ(std::ranges::count_if(stage.Backend().Sent(), isClick), 2);

  // The Facebook attempt is still open at this point. The restart abandons it, and the new run
  // finds the linked account and makes no offer.
  stage.LinkAnAccount();
  stage.Restart();
  EXPECT_EQ(stage.WaitForOffer(), nullptr);
  // The count covers both runs, so a single run of this step proves that the first one never got
  // past its offer.
  EXPECT_EQ(stage.Runs("LobbyTilesProvider"), 1);
}

TEST(SignInOffer, HasHelpInThePremiumEdition) {
  SignInStage stage("premium", "", "enabled_intercom");
  stage.Start();
  const auto& offer = *stage.WaitForOffer();
  EXPECT_FALSE(stage.Shows("2,000,000"));
  stage.Tap(offer.HelpButton);
  // The chat is not on yet, so the tap has no effect and the offer stays usable.
  EXPECT_EQ(stage.Support->TimesPresented, 0);
  stage.Support->IsOn = true;
  stage.Wait(31);  // the chat is first asked for its state 30 seconds after the init data
  stage.Tap(offer.HelpButton);
  EXPECT_EQ(stage.Support->TimesPresented, 1);

  stage.Tap(offer.InfoButton);
  stage.WaitForView(*ViewDefinitions::PremiumInfoPopup);
  stage.Tap(stage.Shown<PremiumSignInInfoView>()->CloseButton);
  stage.Tap(offer.CloseButton);
  stage.WaitForLobby();
}

}  // namespace
}  // namespace qs::preloader
