/*
 * Tests the claim popups at two levels. The fixture opens a popup on a view stage with a Gift as
 * its payload, and the test decides when and how the Gift's collection ends, so the waiting state
 * can be checked in between. The last test runs the whole client against a scripted backend,
 * through a refused claim, a restart and a second claim.
 */
#include <gmock/gmock.h>

#include "base/completion_source.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/bonuses/claim/ui/claim_bonus_popups.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::bonuses {
namespace {

using views::ViewDefinitions;

// Server and Display are set separately, which lets a test see when the displayed balance catches
// up.
struct Coins final : Object, wallet::FakeWalletModel<wallet::ICoinWalletModel> {};

// A bonus whose collection the test completes.
struct Gift final : IClaimBonusWrapper {
  explicit Gift(std::shared_ptr<api::bonuses::IBonus> bonus) : Held(std::move(bonus)) {}
  std::shared_ptr<api::bonuses::IBonus> Bonus() const override { return Held; }
  // Counts the call, then returns a task that stays pending until the test sets a result or an
  // exception on Answer.
  Task<> Collect() override {
    ++Collections;
    return Answer.GetTask();
  }

  std::shared_ptr<api::bonuses::IBonus> Held;
  CompletionSource<> Answer;
  int Collections = 0;
};

class ClaimBonusPopups : public testing::Test {
 protected:
  ClaimBonusPopups() {
    // The popups translate their titles through this global facade, so it must be set before a
    // popup opens.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"BONUS:SORRY", "With our apologies"}});
    _stage.Container().Instance(_coins).As<wallet::ICoinWalletModel>();
    _stage.Presenters().Bind<ClaimManualBonusPopupView, ClaimManualBonusPopupViewPresenter>();
    _stage.Presenters().Bind<ClaimSocialBonusPopupView, ClaimSocialBonusPopupPresenter>();
    // Both balances start equal. A test that later raises only Server can then tell that the claim
    // moved Display.
    _coins->Server.Set(100);
    _coins->Display.Set(100);
  }

  template <class View>
  View& Open(const views::CataloguedView& popup, std::shared_ptr<api::bonuses::IBonus> bonus) {
    // The fixture keeps a reference to the Gift, so a test can complete the collection after the
    // popup has taken its payload.
    _gift = std::make_shared<Gift>(std::move(bonus));
    return _stage.OpenView<View>(popup, {.Payload = views::Payload<std::shared_ptr<IClaimBonusWrapper>>(_gift)});
  }
  ClaimManualBonusPopupView& OpenManual(std::int64_t amount = 1'234'567, std::string text = "BONUS:SORRY") {
    auto bonus = std::make_shared<api::bonuses::ManualOtherBonus>();
    bonus->Amount = amount;
    bonus->NotificationText = std::move(text);
    return Open<ClaimManualBonusPopupView>(ViewDefinitions::ClaimManualBonusPopup, bonus);
  }
  bool IsOpen() { return _stage.Views().IsViewOpen(*ViewDefinitions::ClaimManualBonusPopup); }

  views::ViewStage _stage;
  const std::shared_ptr<Coins> _coins = Make<Coins>();
  std::shared_ptr<Gift> _gift;
};

TEST_F(ClaimBonusPopups, ShowTheWholeAmount) {
  const auto& manual = OpenManual();
  EXPECT_EQ(_stage.TextOf(manual.TitleText), "With our apologies");
  const std::string amount = _stage.TextOf(manual.RewardAmountText);
  // The manual popup puts a sprite tag before the digits, so only the two ends of the text are
  // checked. The social popup shows the bare number.
  EXPECT_THAT(amount, testing::AllOf(testing::EndsWith(">1,234,567"), testing::StartsWith("<sprite")));

  auto bonus = std::make_shared<api::bonuses::SocialConnectBonus>();
  bonus->Amount = 5'000'000;
  const auto& social = Open<ClaimSocialBonusPopupView>(ViewDefinitions::ClaimSocialBonusPopup, bonus);
  EXPECT_EQ(_stage.TextOf(social.RewardAmountText), "5,000,000");
}

TEST_F(ClaimBonusPopups, CollectOnceAndCloseWithTheNewBalance) {
  auto& popup = OpenManual();
  // Back must not close the popup; the IsOpen check below would fail if it did.
  _stage.PressBack();
  _stage.Tap(popup.ClaimButton);
  EXPECT_TRUE(popup.WaitForServerResponsePanel->IsActive());
  EXPECT_FALSE(popup.MainPanel->IsActive());
  // This second click comes while the collection is pending. The button is no longer interactable,
  // so the count stays at 1.
  popup.ClaimButton->Click();
  EXPECT_EQ(_gift->Collections, 1);
  EXPECT_TRUE(IsOpen());

  // Only the server balance changes here. Display goes from 100 to 1,100 when the finished
  // collection makes the presenter synchronise it.
  _coins->Server.Set(1'100);
  _gift->Answer.TrySetResult();
  EXPECT_EQ(_coins->Display.Value(), 1'100);
  _stage.WaitUntil([&] { return !IsOpen(); });
}

TEST_F(ClaimBonusPopups, LeadToARestartWhenTheClaimFails) {
  auto& popup = OpenManual();
  _stage.Tap(popup.ClaimButton);
  _gift->Answer.TrySetException(std::make_exception_ptr(Exception("refused")));
  // Leaves time in which a wrongly closing popup would go. After a failure the waiting panel must
  // stay, as the restart is the only way out.
  _stage.Wait(1);
  EXPECT_TRUE(popup.WaitForServerResponsePanel->IsActive());
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  const auto& report = _stage.Errors().Reports[0];
  EXPECT_EQ(report.Reported.Description, "ERROR_BONUS_INVALID");
  EXPECT_TRUE(report.Reported.Exception());
  // The report carries the restart action as its callback, so nothing restarts until the callback
  // runs.
  report.Callback();
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
}

TEST_F(ClaimBonusPopups, DoNotRestartAgainWhenTheClaimFailsAfterARestart) {
  _stage.Tap(OpenManual().ClaimButton);
  // Clearing the layers closes the popup as a restart would and cancels the presenter's token. The
  // failure that follows must then be swallowed, without a report.
  for (views::IViewLayer* each : _stage.Layers().Layers()) each->ClearLayer();
  _gift->Answer.TrySetException(std::make_exception_ptr(Exception("lost")));
  EXPECT_TRUE(_stage.Errors().Reports.empty());
}

TEST_F(ClaimBonusPopups, CanBeLeftWhenTheBonusIsGone) {
  // With a null bonus the presenter skips Configure, but the button still works and the failed
  // claim leads to the usual report.
  auto& popup = Open<ClaimManualBonusPopupView>(ViewDefinitions::ClaimManualBonusPopup, nullptr);
  _stage.Tap(popup.ClaimButton);
  _gift->Answer.TrySetException(std::make_exception_ptr(Exception("no such bonus")));
  EXPECT_EQ(_stage.Errors().Reports.size(), 1u);
}

// The whole client.
TEST(ManualBonus, IsClaimedInTheLobbyAlsoAfterAFailure) {
  const JsonObject bonus{{"type", "manual_other_bonus"}, {"amount", 250'000}, {"notification_text", "A gift"}};
  app::ClientStage stage;
  stage.InitData["bonuses"] = JsonArray{bonus};
  stage.InitData["user"] = JsonObject{{"balance", 1'000}, {"update_version", 1}, {"profile_language", "en"}};
  // The first collect request gets this refusal, and later ones get the answer below.
  stage.Backend().AnswerOnce("POST /api/bonuses/collect", {.Status = 400});
  // The new balance is the initial 1,000 plus the gift of 250,000, and update_version rises from 1
  // to 2 with it.
  stage.Backend().Answer("POST /api/bonuses/collect", {.Body = R"({"user": {"balance": 251000, "update_version": 2},
                                      "bonuses": [{"type": "manual_other_bonus", "collected": true}]})"});
  stage.StartToLobby();
  stage.WaitForView(*ViewDefinitions::ClaimManualBonusPopup);
  EXPECT_TRUE(stage.Shows("250,000"));
  EXPECT_TRUE(stage.Shows("A gift"));
  stage.Tap("ClaimButton");
  stage.WaitUntil([&] { return stage.Shows("ERROR_BONUS_INVALID"); });
  stage.Wait(1);
  stage.Tap("ErrorView/_button");
  stage.WaitUntil([&] { return stage.Restarts() == 1; });

  // InitData still lists the bonus after the restart, so the popup opens again and the second
  // claim can succeed.
  stage.WaitForView(*ViewDefinitions::ClaimManualBonusPopup);
  stage.Tap("ClaimButton");
  stage.WaitUntil([&] { return !stage.IsOpen(*ViewDefinitions::ClaimManualBonusPopup); });
  EXPECT_EQ(stage.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), 251'000);
  // Gives the client time to reopen the popup, which it must not do for a bonus that is marked as
  // collected.
  stage.Wait(5);
  EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::ClaimManualBonusPopup));
}

}  // namespace
}  // namespace qs::bonuses
