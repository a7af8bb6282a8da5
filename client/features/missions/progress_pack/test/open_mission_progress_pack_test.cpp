/*
 * Checks the command that opens the pack's screen, from the request to the view, popup or error
 * that results. The fixture holds back the answers about missions, trades, tokens and the catalog,
 * so a test can look at the loading panel between steps and choose the order in which answers
 * arrive. Outcomes are read from the recorded views and from TakeErrors, which empties the error
 * list on each call.
 */
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/missions/progress_pack/open_mission_progress_pack_main_view_command.h"
#include "client/features/missions/progress_pack/test/progress_pack_fixture.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/gui/views/orientation_change_view_model.h"
#include "client/gui/views/testing/fake_orientation_manager.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum MissionObjectiveStatusType;

class OpenMissionProgressPack : public ProgressPackFixture {
 protected:
  // The product is on sale before each test body starts, so a test that needs it gone has to
  // replace the catalog itself.
  OpenMissionProgressPack() {
    OfferProduct();
    _store->CatalogsLoaded();
  }

  void Open(const std::string& location = "crm") { _command->Execute(location); }
  // Answers the newest fetch. One must have been requested, because back() on an empty list is
  // undefined.
  void AnswerItems() { _items->ItemFetches.back()->Dispatch(); }
  // The descriptions of the errors since the last time.
  Strings TakeErrors() {
    Strings errors;
    // The exchange leaves an empty list behind, so errors already checked do not turn up in the
    // next call.
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) errors.push_back(each.Reported.Description);
    return errors;
  }
  static std::exception_ptr Failure(const char* message) { return std::make_exception_ptr(Exception(message)); }

  // Resolved after the base constructor has set up the container, and before OfferProduct runs in
  // this class's constructor.
  const std::shared_ptr<IOpenMissionProgressPackMainViewCommand> _command =
      _stage.Container().Resolve<IOpenMissionProgressPackMainViewCommand>();
};

TEST_F(OpenMissionProgressPack, OpensTheScreenOnceThePlayersTokensAreKnown) {
  Run({InProgress});
  Open();
  EXPECT_TRUE(IsLoading());
  EXPECT_THAT(_views->Names, IsEmpty());
  AnswerItems();
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(_views->Names, ElementsAre("MissionProgressPackMainView"));
  EXPECT_EQ(_views->PayloadAs<std::string>(), "crm");

  Open();
  _items->ItemFetches.back()->ReportFail(Failure("no connection"));
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_GENERIC"));
  EXPECT_FALSE(IsLoading());
  // Still the one view from the first request, so the failed fetch opened nothing.
  EXPECT_THAT(_views->Names, testing::SizeIs(1));
}

TEST_F(OpenMissionProgressPack, TellsAtOnceThatThePackHasEnded) {
  // No pack has been published, so the command answers without fetching tokens.
  Open();
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(_items->ItemFetches, IsEmpty());
  EXPECT_THAT(_views->Names, ElementsAre("MissionProgressPackExpiredView"));
}

TEST_F(OpenMissionProgressPack, AsksBeforeItTurnsAPortraitGame) {
  Run({InProgress});
  _stage.Orientation().Portrait = true;
  Open();
  AnswerItems();
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::OrientationChangeConfirmationPopup));
  const auto question = _views->PayloadAs<views::OrientationChangeViewModel>();
  EXPECT_FALSE(question.IsNeedToClose);
  // The screen opens when the player agrees, which the test does by calling the action carried in
  // the popup's payload.
  question.ProceedAction();
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::MissionProgressPackMainView));
}

TEST_F(OpenMissionProgressPack, LoadsTheMissingProduct) {
  Run({InProgress});
  // Replaces the catalog from the constructor with an empty one, so the command has to reload it.
  _payments->Store().UpdateStore(api::Read<api::payments::CatalogData>(R"({"catalogs": []})"), {{"mission_pack"}});
  _store->CatalogsLoaded();
  const auto open = [this] {
    Open();
    AnswerItems();
    EXPECT_TRUE(IsLoading());
  };
  open();
  // The reload succeeds but still brings no product, which counts as a failure to load.
  _store->Reload->Dispatch();
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_PAYMENT_LOAD_CATALOG"));
  open();
  _store->Reload->ReportFail(Failure("no connection"));
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_PAYMENT_LOAD_CATALOG"));
  open();
  const payments::AppStoreError refusal("no account on this device", payments::ErrorType::PaymentNotAllowed);
  // The store's refusal is nested inside another exception, and must still select the more exact
  // error.
  _store->Reload->ReportFail(std::make_exception_ptr(Exception("no catalog", std::make_exception_ptr(refusal))));
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_PAYMENT_DISABLED"));
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(_views->Names, IsEmpty());

  open();
  // The product has to be there before the reload completes, because the command looks for it
  // then.
  OfferProduct();
  _store->Reload->Dispatch();
  EXPECT_THAT(_views->Names, ElementsAre("MissionProgressPackMainView"));
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

TEST_F(OpenMissionProgressPack, WaitsForTheMissionsAndTheTradesOnce) {
  _missions->HasMissions.Set(false);
  Open("lobby");
  Open("crm");
  const auto pack = MakePack({InProgress});
  _missions->Fetch.TrySetResult();  // a joined fetch ends before the missions are updated
  EXPECT_THAT(_views->Names, IsEmpty());
  UpdateMissions({pack});
  _missions->HasMissions.Set(true);
  // The missions are known now, but the trades and tokens are still unanswered.
  EXPECT_TRUE(IsLoading());
  _api->AnswerList(ActionsFor(*pack));
  AnswerItems();
  EXPECT_THAT(_views->Names, ElementsAre("MissionProgressPackMainView"));
  // Two requests were waiting, yet one view opens, with the location of the later one.
  EXPECT_EQ(_views->PayloadAs<std::string>(), "crm");

  Run({InProgress});
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(_views->Names, testing::SizeIs(1));
}

TEST_F(OpenMissionProgressPack, ReportsMissingMissionsOnce) {
  _missions->HasMissions.Set(false);
  Open();
  Open();
  _missions->Fetch.TrySetException(Failure("no connection"));
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_GENERIC"));

  // A completed source keeps its result, so each further round needs a new one.
  _missions->Fetch = {};
  Open();
  // The same failure arrives as an event and as an exception, and must be reported once.
  _missions->GetMissionsFailed();
  _missions->Fetch.TrySetException(Failure("unreadable"));
  EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_GENERIC"));

  _missions->Fetch = {};
  Open();
  _missions->Fetch.TrySetCancelled();
  // The cancelled request is over, so missions that arrive later must not open the screen.
  Run({InProgress});
  EXPECT_THAT(TakeErrors(), IsEmpty());
  EXPECT_THAT(_views->Names, IsEmpty());
}

TEST_F(OpenMissionProgressPack, OpensNothingAfterARestart) {
  Run({InProgress});
  Open();
  Open();
  _stage.Restarts().RestartOccured();
  // One late success and one late failure, both for requests made before the restart, must have no
  // effect.
  _items->ItemFetches[0]->Dispatch();
  _items->ItemFetches[1]->ReportFail(Failure("no connection"));
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(_views->Names, IsEmpty());
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

}  // namespace
}  // namespace qs::missions
