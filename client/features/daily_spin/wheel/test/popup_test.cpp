/*
 * Drives the wheel popup with its real presenters on a stage, while the models around it are
 * fakes. The fixture binds the fakes, puts a supreme wheel on offer and opens the popup; each test
 * then taps buttons, completes the spin or raises store events by hand, and checks what was
 * logged, reported or left open. Since the tests decide when a spin or a purchase ends, they can
 * also end it after the popup has closed.
 */
#include "api/shared/records.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/daily_spin/testing/fake_daily_spin_tutorials.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/wheel/test/wheel_parts_fixture.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_presenter.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_presenter.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/store/transaction_result.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/zarnel/testing/fake_extra_tiers_v2_model.h"
#include "client/gui/views/view_manager.h"

namespace qs::daily_spin {
namespace {

using errors::ErrorSeverity;
using errors::PaymentError;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// One object plays both analytics roles, so a test finds the event texts and the state of the
// recording in the same place.
struct Surroundings final : Object, FakeDailySupremeSpinAnalyticsModel, analytics::IInteractionAnalyticsModel {
  using Interfaces = TypeList<IDailySupremeSpinAnalyticsModel, IInteractionAnalyticsModel>;

  // A start replaces the text while a stop adds to it, so "QS_DailySpin, stopped" means that the
  // last start was followed by exactly one stop.
  void StartRecording(const std::string& name, std::source_location) override { Recorded = name; }
  void StopRecording() override { Recorded += ", stopped"; }

  std::string Recorded;
};

class PopupTest : public WheelPartsFixture {
 protected:
  PopupTest() {
    Container& container = _stage.Container();
    container.Instance(_surroundings).AsAllInterfaces();
    container.Instance(_extraTiers).As<zarnel::IExtraTiersV2Model>();
    container.Instance(_coins).As<wallet::ICoinWalletModel>();
    container.Instance(Make<Neighbour<rewards::FakeTierRewardsModel>>()).As<rewards::ITierRewardsModel>();
    container.Instance(Make<Neighbour<FakeDailySupremeSpinTutorial>>()).As<IDailySupremeSpinTutorial>();
    _stage.Presenters().Bind<DailySupremeSpinView, DailySupremeSpinPresenter>();
    _stage.Presenters().Bind<DailySupremeSpinWheelSubview, DailySupremeSpinWheelPresenter>();
    app::BindSlot(container, "DailySpinInfoInstaller");
    _model->IsSupremeWheelOnOffer = true;
    _model->Reward = std::make_shared<DailySupremeSpinCollectedReward>(5000, 100'000, nullptr);
    // Opened last, because the presenters need the bindings above and the tests expect the model's
    // values to be there from the beginning.
    _popup = &_stage.OpenView<DailySupremeSpinView>(ViewDefinitions::DailySupremeSpinPopup);
  }

  // The tap comes first, so that the presenter is already waiting for the result when it arrives.
  // The wait lets the wheel come to rest and the offer appear. The result can be set only once, so
  // a test can use this for one spin.
  void SpinTo(int segment) {
    _stage.Tap(_popup->Wheel->SpinButton);
    _model->Spin.TrySetResult(segment);
    _stage.Wait(5);
  }
  views::IViewLayer& Upper() { return _stage.Layers().GetLayer(views::ViewLayerNames::PopupsUpper); }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }
  std::vector<std::string> Reported(ErrorSeverity severity) {
    std::vector<std::string> reported;
    for (const auto& each : _stage.Errors().Reports) {
      if (each.Severity == severity) reported.push_back(each.Reported.Description);
    }
    return reported;
  }

  const std::shared_ptr<Surroundings> _surroundings = Make<Surroundings>();
  const std::shared_ptr<zarnel::FakeExtraTiersV2Model> _extraTiers = Make<zarnel::FakeExtraTiersV2Model>();
  const std::shared_ptr<Neighbour<wallet::FakeWalletModel<wallet::ICoinWalletModel>>> _coins =
      Make<Neighbour<wallet::FakeWalletModel<wallet::ICoinWalletModel>>>();
  Handle<DailySupremeSpinView> _popup;
};

TEST_F(PopupTest, LogsAVisitWithAPurchase) {
  EXPECT_EQ(_surroundings->Recorded, "QS_DailySpin");
  SpinTo(3);
  // The two balances differ on purpose: the log is expected to say 700, which shows that it uses
  // the server's balance and not the displayed 500.
  _coins->Server.Set(700);
  _coins->Display.Set(500);
  _stage.Tap(_popup->Purchase->PurchaseButton);
  EXPECT_EQ(_store->PurchaseCount, 1);
  // The fake accepts any multiplier id as long as this is not zero, and the later spin is logged
  // with this 20, not with the id "3".
  _model->Multiplier = 20;
  auto coins = std::make_shared<api::shared::TypedAward<api::shared::LongValue>>();
  coins->Type = api::shared::AwardType::Coins;
  coins->Data = std::make_shared<api::shared::LongValue>(api::shared::LongValue{.Amount = 200});
  _store->PurchaseSuccess({.Awards = {coins}, .MultiplierId = "3"});
  _stage.Wait(2.5f);
  // The same button now spins the supreme wheel, so it logs SupremeSpinOnSpinClicked and not a
  // second DailySpinWheelSpin.
  _stage.Tap(_popup->Wheel->SpinButton);
  EXPECT_THAT(_surroundings->Events,
              ElementsAre("DailySpinWheelSpin", "DailySpinCollected free", "SupremeSpinPopupTriggered",
                          "SupremeSpinPopupDisplayed", "SupremeSpinPaymentClicked premium_wheel_1",
                          "SupremeSpinPaymentFinished 200 700", "SupremeSpinOnSpinClicked 20 700"));
  EXPECT_TRUE(_model->Reward->IsSupremeSpin);
}

TEST_F(PopupTest, OpensTheInfoUnlessAWheelTurns) {
  for (const bool hasExtraTiers : {false, true}) {
    _extraTiers->IsOn = hasExtraTiers;
    _stage.Tap(_popup->InfoButton);
    _stage.Wait(1);
    const auto& expected = hasExtraTiers ? ViewDefinitions::DailySupremeSpinTutorialSpinTier
                                         : ViewDefinitions::DailySupremeSpinTutorialSpin;
    EXPECT_EQ(Upper().CurrentView()->ViewDef()->LandscapeAssetPath, expected->LandscapeAssetPath);
    _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::PopupsUpper);
    _stage.Wait(1);
  }
  _stage.Tap(_popup->Wheel->SpinButton);
  // Clicks the button itself instead of tapping through the stage, so that the click is not held
  // back by whatever would stop a player's tap.
  _popup->InfoButton->Click();
  _stage.Step();
  EXPECT_FALSE(Upper().HasView());
}

TEST_F(PopupTest, SellsNoRespinWhileAWheelTurns) {
  const auto& respin = *_popup->RespinConfirmation;
  // Checked before the spin as well, so that the second check proves a change.
  EXPECT_TRUE(respin.TradeButtons->UnlockButton->Interactable);
  _stage.Tap(_popup->Wheel->SpinButton);
  EXPECT_FALSE(respin.TradeButtons->UnlockButton->Interactable);
}

TEST_F(PopupTest, ClosesWhenTheFeatureIsSwitchedOff) {
  SpinTo(3);
  // The fake store only counts this purchase, so it is still pending when the feature goes off.
  _stage.Tap(_popup->Purchase->PurchaseButton);
  _model->DailySpinAvailableUpdated(false);
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DailySupremeSpinPopup));
  EXPECT_THAT(Reported(ErrorSeverity::Silent), ElementsAre("Supreme Wheel closed during a purchase"));
  EXPECT_EQ(_surroundings->Recorded, "QS_DailySpin, stopped");
  _store->PurchaseSuccess({});  // must not touch the closed popup
}

TEST_F(PopupTest, IgnoresASpinThatEndsAfterThePopup) {
  _stage.Tap(_popup->Wheel->SpinButton);
  _model->DailySpinAvailableUpdated(false);
  _stage.Wait(1);
  // The result arrives after the popup has gone. It must add neither a DailySpinCollected event
  // nor an error report.
  _model->Spin.TrySetResult(3);
  EXPECT_THAT(_surroundings->Events, ElementsAre("DailySpinWheelSpin"));
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

TEST_F(PopupTest, KeepsTheOfferAfterAFailedPayment) {
  SpinTo(3);
  struct Case {
    errors::Error Failure;
    bool IsReported;
    bool Closes;
  };
  // The case that closes the popup has to be last, because the others need the popup open for the
  // next attempt.
  for (const Case& each :
       {Case{PaymentError::PaymentUserCanceled(), false, false}, Case{PaymentError::PaymentFailed(), true, false},
        Case{PaymentError::ResumptionIncomplete(), true, true}}) {
    _stage.Errors().Reports.clear();
    _stage.Tap(_popup->Purchase->PurchaseButton);
    EXPECT_FALSE(_popup->CloseButton->Interactable);
    _store->PurchasedFailed(each.Failure);
    EXPECT_TRUE(_popup->CloseButton->Interactable);
    EXPECT_TRUE(_stage.CanTap(_popup->Purchase->ContinueButton));
    // Stops the test on a mismatch, because the next line reads the first report.
    ASSERT_EQ(_stage.Errors().Reports.size(), each.IsReported ? 1u : 0u);
    // Plays the player's answer to the error. Only after it may the popup close, and only for the
    // incomplete resumption.
    if (each.IsReported) _stage.Errors().Reports[0].Callback();
    _stage.Wait(1);
    EXPECT_EQ(IsOpen(ViewDefinitions::DailySupremeSpinPopup), !each.Closes);
  }
}

}  // namespace
}  // namespace qs::daily_spin
