/*
 * Plays the diamonds tutorial from the lobby's poll through the intro popup, the claim and the
 * flight of the diamonds to the info popup that ends it. The test answers claims with
 * _journeys->Advance or Refuse, publishes the balance itself and lands the flight by hand. It can
 * thus stop between any two of these steps and check what is open and which balance is displayed.
 */
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/wallet/trade/diamonds_journeys_tutorial.h"
#include "client/features/wallet/trade/test/trade_fixture.h"
#include "client/features/wallet/trade/ui/diamond_trade_tutorial_views.h"
#include "client/gui/popups/handler_slot.h"
#include "engine/scene/scene.h"

namespace qs::wallet {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// While IsOn is true, the diamonds tutorial holds back its lobby popup.
struct Onboarding final : Object, tutorials::IFtueNextGenModel {
  bool IsFeatureEnabled() const override { return IsOn; }
  bool IsOn = false;
};

class DiamondsTutorialTest : public TradeFixture {
 protected:
  // The base constructor has already set up the composition. The journey and the user flag are put
  // in place before Startup, which comes last so that the tutorial finds them.
  DiamondsTutorialTest() {
    _stage.Container().Instance(_onboarding).As<tutorials::IFtueNextGenModel>();
    _userFlags->Flags[kFlag] = false;
    // Two steps: the first grants 3 shards and 1500 diamonds, the second grants nothing. The
    // shards check that the popup counts diamonds alone.
    _journeys->Add("diamonds_tutorial_journey", {{.Rewards = {Currency("shards", 3), Currency("diamonds", 1500)}}, {}});
    // Keeps the latest flight. It stays null until a flight starts, which lets tests check that
    // none did, and it is needed later to land that flight.
    Get<effects::ICollectionAnimationModel>().FlyThroughPayload().OnChange += [this](auto flight) { _flight = flight; };
    Get<IDiamondsJourneysTutorial>().Startup();
  }

  static std::shared_ptr<api::shared::IReward> Currency(const std::string& type, int amount) {
    return api::Read<api::shared::Reward>(R"({"type": "currency", "value": {"type": ")" + type + R"(", "value": )" +
                                          std::to_string(amount) + "}}");
  }
  // Asks the tutorial's handler whether it acts, as the lobby would, then waits so that a popup it
  // opened can be used. The handler is looked up by name in the lobby's real order.
  bool PollLobby() {
    const auto* slot = popups::HandlerSlot::LobbyOrder().Find("DiamondCurrencyTutorialPopupHandler");
    const bool hasActed = slot->Value(_stage.Container())->TryExecuteAction();
    _stage.Wait(1);
    return hasActed;
  }
  template <class View>
  View& Shown() {
    return *_stage.Engine().GetScene().FindAll<View>().at(0);
  }

  // Starts as false, and closing the info popup sets it.
  static constexpr const char* kFlag = "hard_currency_tutorial_seen";
  const std::shared_ptr<Onboarding> _onboarding = Make<Onboarding>();
  effects::ICollectionAnimationModel::Payload _flight;
};

TEST_F(DiamondsTutorialTest, GivesDiamondsAndThenExplainsThem) {
  ASSERT_TRUE(PollLobby());
  // The intro has been shown by the first poll, so the second one has nothing to do.
  EXPECT_FALSE(PollLobby());
  auto& intro = Shown<DiamondTradeTutorialIntroView>();
  EXPECT_EQ(_stage.TextOf(intro.QuantityText), "1,500");
  intro.ClaimButton->Click();
  // A second click while the claim is pending must not claim again, so one advance is expected.
  intro.ClaimButton->Click();
  EXPECT_EQ(_journeys->Advanced.size(), 1u);
  EXPECT_EQ(_flight, nullptr);

  // The order matters. This sets both balances to 0, then Publish raises the backend's alone to
  // 1500. The displayed balance stays at 0 until the flight lands, so the diamonds seem to arrive
  // with the animation.
  GiveDiamonds(0);
  Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(PlayerWith(1500)));
  _journeys->Advance();
  ASSERT_TRUE(_flight);
  EXPECT_EQ(Get<IWalletsModel>().DisplayBalance(CurrencyType::Diamonds), 0);
  // Landing runs the payload's callback, which brings the displayed balance up to date. The info
  // popup waits for the counting to end, hence the pause before it is expected.
  Get<effects::ICollectionAnimationModel>().CompleteCollectionAnimation(_flight);
  EXPECT_EQ(Get<IWalletsModel>().DisplayBalance(CurrencyType::Diamonds), 1500);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DiamondTradeTutorialInfoPopup)) << "the diamonds are still counted";
  _stage.Wait(3);
  ASSERT_TRUE(IsOpen(ViewDefinitions::DiamondTradeTutorialInfoPopup));

  // The info popup ignores the back button, so it can still be found below and closed with its own
  // button.
  _stage.PressBack();
  _stage.Wait(1);
  auto& info = Shown<DiamondTradeTutorialInfoView>();
  info.CloseButton->Click();
  EXPECT_TRUE(_userFlags->Flags[kFlag]);
  // The claim was the first advance, and closing the info popup asks for the second.
  EXPECT_EQ(_journeys->Advanced.size(), 2u);
  _journeys->Advance();
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DiamondTradeTutorialInfoPopup));
  EXPECT_FALSE(PollLobby());
}

TEST_F(DiamondsTutorialTest, ClosesAfterAFailedClaim) {
  PollLobby();
  Shown<DiamondTradeTutorialIntroView>().ClaimButton->Click();
  _journeys->Refuse();
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_CLAIM_DIAMONDS");
  // The popup stays until the error is dismissed, and this callback is what closes it. The lobby
  // is not offered the intro again afterwards.
  _stage.Errors().Reports[0].Callback();
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DiamondTradeTutorialIntroPopup));
  EXPECT_FALSE(PollLobby());
}

TEST_F(DiamondsTutorialTest, ShowsTheDiamondsThatArriveAfterThePopupIsGone) {
  GiveDiamonds(0);
  PollLobby();
  Shown<DiamondTradeTutorialIntroView>().ClaimButton->Click();
  // The popup goes while its claim is still pending. There is then no button for the diamonds to
  // fly from, so the balance jumps from 0 to 1500 without a flight.
  _stage.Views().CloseCurrentViewOnLayer("PopupsUpper");
  _stage.Wait(1);
  Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(PlayerWith(1500)));
  _journeys->Advance();
  EXPECT_EQ(Get<IWalletsModel>().DisplayBalance(CurrencyType::Diamonds), 1500);
  EXPECT_EQ(_flight, nullptr);
}

TEST_F(DiamondsTutorialTest, DoesNotKeepTheLobbyFromItsOtherPopups) {
  // The conditions are tried one at a time and each is undone before the next, so that each
  // refusal has one cause.
  _onboarding->IsOn = true;
  EXPECT_FALSE(PollLobby());
  _onboarding->IsOn = false;
  _flags->Enabled.clear();
  _flags->Available.Set(true);
  EXPECT_FALSE(PollLobby());
  _flags->Enabled.insert(std::string(app::FeatureFlags::ShowDiamonds));
  _flags->Available.Set(false);
  // The journey has ended, but the backend lost the flag.
  _journeys->Add("diamonds_tutorial_journey", {{}}).Completed = true;
  // Startup has to run again to pick up the replaced journey. The unset flag still asks for the
  // tutorial, but a completed journey has no step to open, so the poll must report that it did
  // nothing.
  Get<IDiamondsJourneysTutorial>().Startup();
  EXPECT_TRUE(Get<IDiamondsJourneysTutorial>().ShouldShowTutorial());
  EXPECT_FALSE(PollLobby());
}

TEST_F(DiamondsTutorialTest, OpensAStepWithoutDiamondsToo) {
  // Takes the place of the fixture's journey once Startup runs again. With shards alone the
  // diamonds add up to 0, and the popup opens all the same.
  _journeys->Add("diamonds_tutorial_journey", {{.Rewards = {Currency("shards", 3)}}});
  Get<IDiamondsJourneysTutorial>().Startup();
  ASSERT_TRUE(PollLobby());
  EXPECT_EQ(_stage.TextOf(Shown<DiamondTradeTutorialIntroView>().QuantityText), "0");
}

}  // namespace
}  // namespace qs::wallet
