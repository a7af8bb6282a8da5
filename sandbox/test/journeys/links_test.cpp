#include "client/core/network/data_router.h"
#include "client/features/marketing/deep_link_info.h"
#include "client/features/marketing/deep_link_redirect_handler.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using marketing::DeepLinkInfo;
using views::ViewDefinitions;

// The player's profile as a target of links.
class ProfileTarget final : public Object, public marketing::IDeepLinkRedirectHandler {
 public:
  std::string RedirectionUnavailabilityReason() const override { return ""; }
  void SetRedirectionSubtype(std::string) override {}
  bool IsCorrectHandler(const std::string& value) override { return value == "profile"; }
  bool CanRedirect() override { return true; }
  void Redirect() override { ++Visits; }

  int Visits = 0;
};

class LinksJourney : public Journey {
 protected:
  LinksJourney() { _stage.Container().Instance(_target).As<marketing::IDeepLinkRedirectHandler>(); }

  void OpenLink() {
    _stage.Get<network::IDataRouterService>().Publish<DeepLinkInfo>(
        std::make_shared<DeepLinkInfo>(DeepLinkInfo{{{"deep_link_value", "profile"}, {"campaign", "winter"}}}));
  }

  const std::shared_ptr<ProfileTarget> _target = Make<ProfileTarget>();
};

TEST_F(LinksJourney, RestartsToFollowALinkThatArrivesInTheLobby) {
  StartToLobby();
  OpenLink();
  EXPECT_EQ(_target->Visits, 0);
  ReachLobby();
  EXPECT_EQ(_target->Visits, 1);
  EXPECT_EQ(_stage.Restarts(), 1);
  EXPECT_THAT(_stage.Backend().Sent("POST */mobile_payload"),
              testing::Contains(testing::Field(&SentRequest::Body, testing::HasSubstr("winter"))));
}

TEST_F(LinksJourney, FollowsALinkThatArrivesDuringTheLoadingAfterIt) {
  Start();
  OpenLink();
  _stage.Wait(1);
  EXPECT_EQ(_target->Visits, 0);
  ReachLobby();
  EXPECT_EQ(_target->Visits, 1);
  EXPECT_EQ(_stage.Restarts(), 0);
}

TEST_F(LinksJourney, WaitsUntilThePlayerHasLeftTheDailyWheel) {
  GetFeature<DailyWheel>().EndWait();
  Start();
  OpenLink();
  _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  EXPECT_EQ(_target->Visits, 0);
  Tap("DailySupremeSpinWheelSubview/_spinButton");
  Tap("DailySupremeSpinWheelPurchaseSubView/_continueButton");
  Tap("DailySpin_RewardsPopup/_collectButton");
  Tap("DailySpin_View/Close");
  _stage.WaitUntil([&] { return _target->Visits == 1; });
  EXPECT_EQ(_stage.Restarts(), 0);
}

}  // namespace
}  // namespace qs::sandbox
