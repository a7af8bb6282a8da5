/*
 * Follows a ticket from the popup that offers it to the request that collects it, and on to the
 * tutorials. Handlers made by the container decide whether a popup or a tutorial opens. The button
 * or the view's own delay breaks the ticket, and the request then waits in _api until the test
 * answers it. With journeys added, the lobby shows the tutorial first and the request goes out
 * only when that is over.
 */
#include "client/core/network/api_exception.h"
#include "client/features/tutorials/initialise_tutorials_command.h"
#include "client/features/tutorials/journey_view/tutorial_journey_view.h"
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_tutorial_manager.h"
#include "client/features/zarnel/frenzy/impl/frenzy_handlers.h"
#include "client/features/zarnel/frenzy/test/frenzy_fixture.h"
#include "client/features/zarnel/frenzy/ui/extra_tiers_frenzy_intro_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using views::RootViewState;
using views::ViewDefinitions;

class FrenzyTicketTest : public FrenzyFixture {
 protected:
  // The lobby is the starting place because the presenter opens tutorials and the rewards only
  // there.
  FrenzyTicketTest() { _around->State = RootViewState::Lobby; }

  // The popup that offers the ticket.
  ExtraTiersFrenzyIntroView& OfferTicket() {
    GiveTicket();
    EXPECT_TRUE(Handles<ExtraTiersFrenzyIntroPopupHandler>());
    _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::ExtraTiersFrenzyIntroView); });
    _stage.Step(2);
    // The cast throws if another view lies on top. The reference is of use only while the popup is
    // open.
    return dynamic_cast<ExtraTiersFrenzyIntroView&>(*_stage.Layers().GetLayer("PopupsUpper").CurrentView());
  }
  // Each call makes a new handler and lets it act, so asking has effects: a true result for the
  // intro handler means that the popup is being opened.
  template <class Handler>
  bool Handles() {
    return _stage.Container().Create<Handler>()->TryExecuteAction();
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }
  // The request follows the break animation, so it is not there yet right after a click.
  void WaitForRequest() {
    _stage.WaitUntil([this] { return !_api->Sent.empty(); });
  }
  // The presenter clears the UI state in Dispose, so this also checks that closing the popup
  // disposes of it.
  void WaitForClose() {
    _stage.WaitUntil([this] { return !IsOpen(ViewDefinitions::ExtraTiersFrenzyIntroView); });
    EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::FrenzyIntro));
  }
  // The first journey has two steps and the other two have one each. Tests that skip this call
  // have no journey to show, so redeeming goes straight to the request. The command is run to its
  // end before the test goes on.
  void AddJourneys() {
    _stage.Presenters().Bind<tutorials::TutorialJourneyView, views::BasePresenter<tutorials::TutorialJourneyView>>();
    _journeys->Add("tiers_frenzy_tutorial", {{}, {}});
    _journeys->Add("tiers_frenzy_mission_tutorial", {{}});
    _journeys->Add("frenzy_spark_journey", {{}});
    app::BindSlot(_stage.Container(), "InitialiseTutorialsCommand");
    _stage.Container().Resolve<tutorials::IInitialiseTutorialsCommand>()->Execute().Result();
  }
};

TEST_F(FrenzyTicketTest, IsRedeemedOnce) {
  for (const auto place : {RootViewState::Game, RootViewState::Lobby}) {
    _around->State = place;
    _api->Sent.clear();
    auto& view = OfferTicket();
    EXPECT_TRUE(_stage.States().GetActiveStatus(app::UIState::FrenzyIntro));
    EXPECT_EQ(_stage.TextOf(view.Timer), "00:01:30");
    // Three clicks fall before the end of the animation and a fourth comes after the request.
    // Together they must send a single request.
    for (int i = 0; i < 3; ++i) view.RedeemButton->Click();
    WaitForRequest();
    view.RedeemButton->Click();
    // Seven seconds outlast the default five after which the ticket breaks by itself, so that late
    // break is shown to send nothing either.
    _stage.Wait(7);
    EXPECT_FALSE(Handles<ExtraTiersFrenzyIntroPopupHandler>()) << "it is being collected";
    EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(2, 3, 1)));
    _api->AnswerCollect("{}");
    WaitForClose();
    EXPECT_FALSE(_frenzy->IsTicketAvailable());
    if (place == RootViewState::Game) EXPECT_THAT(_around->TakeCalls(), IsEmpty());
  }
  // Only the pass in the lobby opens the rewards. The pass in the game has checked that it made no
  // calls.
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("open Rewards"));
  EXPECT_EQ(_missions->Fetches, 2);
}

// The ticket breaks after 5 seconds and the scripted animation takes 0.5 more, so the request is
// due at about 5.5: not yet after 4 seconds, but sent after 6.
TEST_F(FrenzyTicketTest, BreaksByItself) {
  OfferTicket();
  _stage.Wait(4);
  EXPECT_THAT(_api->Sent, IsEmpty());
  _stage.Wait(2);
  EXPECT_THAT(_api->Sent, SizeIs(1));
  _api->AnswerCollect("{}");
}

TEST_F(FrenzyTicketTest, IsOfferedAgainAfterAFailure) {
  OfferTicket().RedeemButton->Click();
  WaitForRequest();
  _api->Collects.back().TrySetException(std::make_exception_ptr(Exception("offline")));
  WaitForClose();
  // The count serves as a truth value, so one Major report is enough. The presenter itself reports
  // only as Silent, so this entry comes from the collection beneath it.
  EXPECT_TRUE(std::ranges::count(_stage.Errors().Reports, errors::ErrorSeverity::Major,
                                 &errors::RecordingErrorReporter::Entry::Severity));
  EXPECT_THAT(_around->TakeCalls(), IsEmpty());
  EXPECT_TRUE(Handles<ExtraTiersFrenzyIntroPopupHandler>());
}

TEST_F(FrenzyTicketTest, IsCollectedOnlyAfterTheTutorialOfTheFirstFrenzy) {
  AddJourneys();
  OfferTicket().RedeemButton->Click();
  // Redeem waits for the journey to be advanced before it looks for a tutorial, so the popup stays
  // open until the test answers.
  _stage.WaitUntil([this] { return !_journeys->Advanced.empty(); });
  _journeys->Advance();
  WaitForClose();
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("open Rewards"));
  _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::TutorialJourneyView); });
  EXPECT_THAT(_api->Sent, IsEmpty());

  // The player leaves the tutorial's last step.
  _journeys->AdvanceStep("tiers_frenzy_tutorial");
  _journeys->Advance();
  _journeys->OnJourneyAdvanced("tiers_frenzy_tutorial");
  // Leaving the last step sends the request that was held back when the popup closed.
  EXPECT_THAT(_api->Sent, SizeIs(1));
  EXPECT_FALSE(Handles<ExtraTiersTutorialStartHandler>());
  _api->AnswerCollect("{}");
  SetMission({missions::MakeObjective("a")});
  StartFrenzy();
  _items->ItemFetches.back()->Dispatch();
  // The rewards are not opened a second time. The new frenzy leads to the special missions
  // instead.
  EXPECT_THAT(_around->TakeCalls(), ElementsAre("extra x1.5, 1 boosts", "open SpecialMissions"));

  _journeys->AdvanceStep("tiers_frenzy_mission_tutorial");
  _journeys->Advance();
  _journeys->OnJourneyAdvanced("tiers_frenzy_mission_tutorial");
  EXPECT_FALSE(Handles<FrenzyMissionTutorialStartHandler>());
  // The spark tutorial follows the missions tutorial by itself, without a handler being asked for
  // it.
  _stage.WaitUntil([this] { return IsOpen(ViewDefinitions::FrenzySparkFTUEView); });
  EXPECT_EQ(_journeys->Advanced.back(), "frenzy_spark_journey");
}

TEST_F(FrenzyTicketTest, LeadsToTheMissionsTutorialOnlyWhileTheMissionCanBePlayed) {
  AddJourneys();
  SetMission({missions::MakeObjective("a")});
  StartFrenzy();
  EXPECT_FALSE(Handles<FrenzyMissionTutorialStartHandler>()) << "the first tutorial comes first";
  // Two rounds, because the first journey has two steps.
  for (int i = 0; i < 2; ++i) {
    _journeys->AdvanceStep("tiers_frenzy_tutorial");
    _journeys->Advance();
  }
  // At progress 10 the only objective is complete, so there is no mission for the tutorial to lead
  // to.
  SetMission({missions::MakeObjective("a", 10)});
  EXPECT_FALSE(Handles<FrenzyMissionTutorialStartHandler>());
  SetMission({missions::MakeObjective("a")});
  EXPECT_TRUE(Handles<FrenzyMissionTutorialStartHandler>());
}

}  // namespace
}  // namespace qs::zarnel
