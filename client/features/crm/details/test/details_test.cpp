/*
 * Tests the rules for details, the two details popups and the tracking request, the latter three
 * in a client that has been started to the lobby. Owners replaces the login command and the IDFA
 * model, while the fake payload records the reports and the data of a click. The tests complete
 * the promises themselves, so they can look at the screen both before and after an answer.
 */
#include <gmock/gmock.h>

#include "base/completion_source.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/crm/details/request_app_tracking_permission_command.h"
#include "client/features/crm/details/ui/user_detail_rules.h"
#include "client/features/crm/details/ui/user_details_crm_view.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/crm/testing/fake_crm_payload.h"
#include "client/features/marketing/idfa_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/testing/slow_exit.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene.h"

namespace qs::crm {

// These two are only named as template arguments of OnlyInto, so a declaration is enough.
class ConnectToFacebookCrmPresenter;
class RequestAppTrackingPermissionCommand;

namespace {

using api::crm::CrmUserDetailType;
using testing::ElementsAre;
using testing::Pair;
using views::SlowExit;
using views::ViewDefinitions;

TEST(UserDetailRules, NameTheMistake) {
  using enum CrmUserDetailType;
  constexpr const char* kEmpty = "VALIDATION:ERROR_EMPTY_INPUT";
  constexpr const char* kPhone = "VALIDATION:ERROR_INVALID_PHONE_NUMBER";
  constexpr const char* kEmail = "VALIDATION:ERROR_INVALID_EMAIL_ADDRESS";
  struct {
    CrmUserDetailType Type;
    const char* Text;
    const char* Mistake;
  } const cases[] = {
      {Name, "", kEmpty},
      {Name, "A", ""},
      {PostalAddress, "@", ""},
      {Phone, "12345678", kPhone},
      {Phone, "-12345678", kPhone},
      {Phone, "123456789", ""},
      {Phone, "123456789012345", ""},
      {Phone, "1234567890123456", kPhone},
      {Email, "ada", kEmail},
      {Email, "ada@home", kEmail},
      {Email, "ada@.uk", kEmail},
      {Email, "ada@home.", kEmail},
      {Email, "@home.uk", kEmail},
      {Email, "ada@home uk.uk", kEmail},
      {Email, "ada@home.uk", ""},
      {Email, "ada@mail.home.uk", ""},
      {Email, "@ write to ada@home.uk, please", ""},
      {Email, "zoë@köln.de", ""},
  };
  for (const auto& each : cases) EXPECT_STREQ(FindMistake(each.Type, each.Text), each.Mistake) << each.Text;
}

// The target is pasted into the delivery method as it is, so it has to be a complete JSON object.
std::shared_ptr<FakeCrmPayload> CrmWith(const std::string& target) {
  return std::make_shared<FakeCrmPayload>(std::make_shared<FakeCrmItem>(
      "offer", R"({"type": "image_popup", "show_close_button": true, "target": )" + target + "}"));
}

struct Owners final : Object, account::ILoginToSocialAccountsCommand, marketing::IIdfaModel {
  using SignIn = std::shared_ptr<const account::SignInResponse>;

  std::shared_ptr<IPromise<SignIn>> Execute(account::AccountType type) override {
    SignIns.push_back(type);
    // Stays pending, since the tests only look at which account type was asked for.
    return Make<Promise<SignIn>>();
  }
  bool ShouldRequestIdfaOnStartup() const override { return false; }
  device::AppTrackingStatus AppTrackingStatus() const override { return {}; }
  // The request ends when a test sets a result or an exception on Permission. The source must
  // therefore be renewed before the command runs, not after.
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override { return Permission.GetTask(); }

  std::vector<account::AccountType> SignIns;
  CompletionSource<device::AppTrackingStatus> Permission;
};

class CrmDetails : public testing::Test {
 protected:
  CrmDetails() {
    // The fakes have to be in the container before the client starts at the end of this
    // constructor.
    stage.Container()
        .Instance(owners)
        .As<account::ILoginToSocialAccountsCommand>()
        .OnlyInto<ConnectToFacebookCrmPresenter>();
    stage.Container().Instance(owners).As<marketing::IIdfaModel>().OnlyInto<RequestAppTrackingPermissionCommand>();
    stage.StartToLobby();
  }

  void Open(const views::CataloguedView& popup, const std::shared_ptr<FakeCrmPayload>& crm) {
    stage.Get<views::IQuellstarViewManager>().OpenView(popup,
                                                       {.Payload = views::Payload<std::shared_ptr<ICrmPayload>>(crm)});
    stage.Wait(1);
  }
  // Lets time pass before it looks, so it serves both for a popup that should have opened and for
  // one that should have gone.
  bool IsOpenLater(const views::CataloguedView& popup) {
    stage.Wait(1);
    return stage.IsOpen(*popup);
  }
  bool HasPopup() { return stage.Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Popups); }
  // Looks the view up on each call, because a test may open the popup several times. One must be
  // open.
  UserDetailsCrmView& Question() { return *stage.Engine().GetScene().FindAll<UserDetailsCrmView>().at(0); }

  // Members are destroyed in reverse order, so the client goes first, while the fakes and a
  // request still waiting on them exist.
  const std::shared_ptr<Owners> owners = Make<Owners>();
  app::ClientStage stage;
};

TEST_F(CrmDetails, AreSentOnceTheyAreValid) {
  for (const bool succeeds : {true, false}) {
    SCOPED_TRACE(succeeds);
    const auto crm = CrmWith(R"({"type": "user_provided_detail", "detail_type": "phone"})");
    // Left pending, so that the loading popup can be seen before the backend has answered.
    crm->Answer = Make<Promise<>>();
    Open(ViewDefinitions::UserDetailsCrm, crm);
    EXPECT_FALSE(stage.CanTap("SubmitButton"));
    EXPECT_TRUE(stage.Shows("VALIDATION:ERROR_EMPTY_INPUT"));
    // Eight digits are one too few, so the button stays disabled.
    stage.Type(Question().Input, "12345678");
    EXPECT_FALSE(stage.CanTap("SubmitButton"));
    // The field takes 15 characters and drops the sixteenth. What remains is a valid number, and
    // it is what the click sends.
    stage.Type(Question().Input, "1234567890123456");
    EXPECT_FALSE(stage.Shows("VALIDATION"));
    stage.Tap("SubmitButton");
    EXPECT_THAT(crm->ClickData, ElementsAre(Pair("phone", "123456789012345")));
    EXPECT_TRUE(IsOpenLater(ViewDefinitions::CrmSendingDetails));
    EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::UserDetailsCrm));

    if (succeeds) {
      crm->Answer->Dispatch();
      ASSERT_TRUE(IsOpenLater(ViewDefinitions::GenericPopup));
      EXPECT_TRUE(stage.Shows("POPUP:CRM_DETAILS_SENT_SUCCESS_TITLE"));
      stage.Tap("OkButton");
    } else {
      // The error does not remove the loading popup at once; that happens when the player taps the
      // error's button.
      crm->Answer->ReportFail(std::make_exception_ptr(Exception("refused")));
      stage.Wait(1);
      EXPECT_TRUE(stage.Shows("ERROR_CRM_DETAILS_NOT_SENT"));
      EXPECT_TRUE(stage.IsOpen(*ViewDefinitions::CrmSendingDetails));
      stage.Tap("ErrorView/_button");
    }
    stage.Wait(1);
    EXPECT_FALSE(HasPopup());
  }
}

// The question is still closing when the click fails and the player dismisses the error. The
// loading popup has not appeared by then, and it must not appear once the question has finally
// gone.
TEST_F(CrmDetails, LeaveNoLoadingPopupIfTheBackendAnswersBeforeItOpens) {
  const auto popup = GrowTemplate<UserDetailsCrmView>();
  popup->Add<SlowExit>();
  // Replaces the view's asset before the popup is opened, so that the question closes only when
  // the test lets it.
  Assets::Current().BuiltIn().Add(ViewDefinitions::UserDetailsCrm->LandscapeAssetPath, popup);
  const auto crm = CrmWith(R"({"type": "user_provided_detail", "detail_type": "name"})");
  crm->Answer = Make<Promise<>>();
  Open(ViewDefinitions::UserDetailsCrm, crm);
  stage.Type(Question().Input, "Ada");
  stage.Tap("SubmitButton");
  // The question is still on the screen, but a second tap must not send the detail again.
  EXPECT_FALSE(stage.CanTap("SubmitButton"));
  EXPECT_THAT(*crm->Reports, testing::SizeIs(1));
  crm->Answer->ReportFail(std::make_exception_ptr(Exception("refused")));
  stage.Wait(1);
  stage.Tap("ErrorView/_button");
  // Takes the callback out of the static before calling it, so that none is left there for a later
  // test.
  std::exchange(SlowExit::Finish, nullptr)();
  stage.Wait(1);
  EXPECT_FALSE(HasPopup());
}

TEST_F(CrmDetails, CanHaveSeveralLines) {
  // With 40, the anchors end up 0.4 apart and the line break is kept. With 0, the view leaves the
  // anchors alone, so the expected distance of 0 is the template's own, and the single line loses
  // the break.
  for (const int percent : {0, 40}) {
    const auto crm =
        CrmWith(R"({"type": "user_provided_detail", "text_field_height_ratio": )" + std::to_string(percent) + "}");
    Open(ViewDefinitions::UserDetailsCrm, crm);
    const RectTransform& area = *Question().TextArea;
    EXPECT_FLOAT_EQ(area.AnchorMax().Y - area.AnchorMin().Y, static_cast<float>(percent) / 100);
    Question().Input->SetText("1 High Street\nOldtown");
    EXPECT_EQ(Question().Input->GetText().find('\n') != std::string::npos, percent > 0);
    stage.Tap("CloseButton");
    EXPECT_THAT(*crm->Reports, ElementsAre("dismiss"));
  }
}

TEST_F(CrmDetails, ConnectToFacebookByATapOnThePicture) {
  const auto crm = CrmWith(R"({"type": "facebook_connect"})");
  Open(ViewDefinitions::ConnectToFacebookPopup, crm);
  stage.Tap("ImageButton");
  // Exactly one report: closing the popup after the click must not add a dismissal.
  EXPECT_THAT(*crm->Reports, ElementsAre("click"));
  EXPECT_THAT(owners->SignIns, ElementsAre(account::AccountType::Facebook));
  EXPECT_FALSE(IsOpenLater(ViewDefinitions::ConnectToFacebookPopup));

  const auto invisible = CrmWith(R"({"type": "facebook_connect"})");
  // Without a picture there is nothing to tap, so the presenter has to report the dismissal and
  // remove the popup by itself.
  invisible->Picture = nullptr;
  Open(ViewDefinitions::ConnectToFacebookPopup, invisible);
  EXPECT_FALSE(HasPopup());
  EXPECT_THAT(*invisible->Reports, ElementsAre("dismiss")) << "or the next CRM would never come";
}

TEST_F(CrmDetails, CoverTheScreenWhileThePlayerDecidesAboutTracking) {
  for (const bool succeeds : {true, false}) {
    SCOPED_TRACE(succeeds);
    // The source of the previous round is already completed, so each round needs a new one.
    owners->Permission = {};
    // The test keeps no reference to the command, yet the popup still has to close when the answer
    // comes.
    stage.Container().Resolve<IRequestAppTrackingPermissionCommand>()->Execute();
    EXPECT_TRUE(IsOpenLater(ViewDefinitions::AppTrackingPermissionPopup));
    if (succeeds) {
      owners->Permission.TrySetResult(device::AppTrackingStatus::Denied);
    } else {
      // A failed request has to uncover the screen just as an answer does, or the player would be
      // stuck behind the popup.
      owners->Permission.TrySetException(std::make_exception_ptr(Exception("no dialog")));
    }
    EXPECT_FALSE(IsOpenLater(ViewDefinitions::AppTrackingPermissionPopup));
  }
  // This request is still waiting when the fixture is destroyed. Nothing is asserted, as the point
  // is that the teardown gets through.
  owners->Permission = {};
  stage.Container().Resolve<IRequestAppTrackingPermissionCommand>()->Execute();  // the player quits without an answer
}

}  // namespace
}  // namespace qs::crm
