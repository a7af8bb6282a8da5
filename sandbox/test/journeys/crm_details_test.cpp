#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/crm.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class CrmDetailsJourney : public Journey {
 protected:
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
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("details"), ElementsAre("shown", "shown", "clicked"));
}

TEST_F(CrmDetailsJourney, ConnectsToFacebook) {
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  StartToLobby();
  AnnounceFile("pushes/crm_facebook.json");
  Tap("DynamicConnectToFacebookPopupView/_imageButton");
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; }, 60);
  ReachLobby();
  EXPECT_EQ(CountRequests("POST /social_networks/connect"), 1u);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("facebook"), ElementsAre("shown", "clicked"));
}

}  // namespace
}  // namespace qs::sandbox
