/*
 * Follows offers that need more than a tap: a form for personal details, the phone's tracking
 * permission and a social sign-in. The tests start in the lobby, announce an offer, act on its
 * popup and then compare what the player sees with the reports that the backend has received.
 * Answers from outside are prepared beforehand, with FailOnce for a request, a preset for the
 * sign-in and TrackingDialog for the phone.
 */
#include "base/completion_source.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

// The phone's dialog, which the player answers when the test says so.
struct TrackingDialog final : Object, marketing::IAppTrackingService {
  using Status = device::AppTrackingStatus;

  void Initialise() override {}
  // Stays undetermined whatever was answered before, so each offer has a reason to ask again.
  Status AppTrackingStatus() const override { return Status::NotDetermined; }
  // Hands out the task of the current source, so a test must put a new source in place before the
  // request comes.
  Task<Status> RequestAppTrackingPermission() override { return Answer.GetTask(); }

  CompletionSource<Status> Answer;
};

class CrmDetailsJourney : public Journey {
 protected:
  // Leaves the popup open with an address that can be sent; the caller submits it. The first input
  // has no dot after the at sign and keeps the button disabled.
  void EnterEmailAddress() {
    AnnounceFile("pushes/crm_details.json");
    _stage.WaitForView(*ViewDefinitions::UserDetailsCrm);
    _stage.Type("Popup_UserDetailsCrm/Panel/Form/Field", "ada@home");
    EXPECT_FALSE(CanTap("Popup_UserDetailsCrm/Panel/Submit"));
    _stage.Type("Popup_UserDetailsCrm/Panel/Form/Field", "ada@home.uk");
  }
};

TEST_F(CrmDetailsJourney, SendsWhatThePlayerEntersAndSaysWhetherItHasArrived) {
  StartToLobby();
  EnterEmailAddress();
  // Set once the popup is open, so that the submission is the request that fails.
  FailOnce("POST /crm/log");
  Tap("Popup_UserDetailsCrm/Panel/Submit");
  WaitForWords("Your details could not be sent");
  Tap("ErrorView/_button");
  _stage.WaitUntil([&] { return IsInLobby(); });

  EnterEmailAddress();
  Tap("Popup_UserDetailsCrm/Panel/Submit");
  _stage.WaitForView(*ViewDefinitions::GenericPopup);
  Tap("Popup_GenericInfo/_okButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
  // The failed attempt leaves only its first report; the second attempt adds both of its own.
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("details"), ElementsAre("shown", "shown", "clicked"));
}

TEST_F(CrmDetailsJourney, SaysNothingOfDetailsWhoseAnswerARestartHasDropped) {
  StartToLobby();
  EnterEmailAddress();
  // The refusal arrives 20 seconds late, which leaves time to restart while the sending view is
  // open. The wait after the restart outlasts it, so a late error message would be seen.
  FailOnce("POST /crm/log", {.Status = 400, .Seconds = 20});
  Tap("Popup_UserDetailsCrm/Panel/Submit");
  _stage.WaitForView(*ViewDefinitions::CrmSendingDetails);
  SoftRestart();
  _stage.Wait(20);
  EXPECT_FALSE(_stage.Shows("Your details could not be sent"));
}

TEST_F(CrmDetailsJourney, AsksForTrackingAndLetsThePlayerGoOnAfterHisAnswer) {
  const auto dialog = Make<TrackingDialog>();
  // Has to happen before the client starts and asks the container for the service.
  _stage.Container().Instance(dialog).As<marketing::IAppTrackingService>().Override();
  StartToLobby();
  const Json offer = Merged(GetBackend().File("pushes/crm_welcome.json"),
                            Json::Parse(R"({"delivery_method": {"target": {"type": "idfa_permission"}}})"));
  for (const bool isAnsweredAtOnce : {false, true}) {
    SCOPED_TRACE(isAnsweredAtOnce);
    // A completed source would give its old answer to the next request.
    dialog->Answer = {};
    // Completed before the offer arrives, so the client gets a finished task and has nothing to
    // wait for.
    if (isAnsweredAtOnce) dialog->Answer.TrySetResult(TrackingDialog::Status::Denied);
    Announce(offer.Members());
    Tap("Popup_MultiTargetCrm/_imageButton");
    if (!isAnsweredAtOnce) {
      _stage.WaitForView(*ViewDefinitions::AppTrackingPermissionPopup);
      // The back button must not close this popup while the phone's answer is pending.
      _stage.PressBack();
      _stage.Wait(5);
      EXPECT_TRUE(_stage.IsOpen(*ViewDefinitions::AppTrackingPermissionPopup));
      dialog->Answer.TrySetResult(TrackingDialog::Status::Authorized);
    }
    _stage.Wait(3);
    EXPECT_TRUE(IsInLobby());
  }
}

TEST_F(CrmDetailsJourney, SendsDetailsThatATileHasAskedFor) {
  StartToLobby();
  Announce(
      Merged(GetBackend().File("pushes/crm_tile.json"),
             Json::Parse(R"({"delivery_method": {"target": {"type": "user_provided_detail", "detail_type": "name"}}})"))
          .Members());
  Tap("CrmTileView/Images");
  _stage.WaitForView(*ViewDefinitions::UserDetailsCrm);
  _stage.Type("Popup_UserDetailsCrm/Panel/Form/Field", "Ada");
  Tap("Popup_UserDetailsCrm/Panel/Submit");
  _stage.WaitForView(*ViewDefinitions::GenericPopup);
  Tap("Popup_GenericInfo/_okButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
  // The tap on the tile and the submitted form together may count as one click only. Other reports
  // are left open.
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("tile_offer"), testing::Contains("clicked").Times(1));
}

TEST_F(CrmDetailsJourney, ConnectsToFacebook) {
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  StartToLobby();
  AnnounceFile("pushes/crm_facebook.json");
  Tap("DynamicConnectToFacebookPopupView/_imageButton");
  // Connecting restarts the client once, so the lobby has to be reached again before the requests
  // and reports are compared.
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; }, 60);
  ReachLobby();
  EXPECT_EQ(CountRequests("POST /social_networks/connect"), 1u);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("facebook"), ElementsAre("shown", "clicked"));
}

}  // namespace
}  // namespace qs::sandbox
