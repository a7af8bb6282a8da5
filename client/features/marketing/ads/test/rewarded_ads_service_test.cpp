/*
 * Checks when the service offers an ad, when it starts the mediation and how a request for an ad
 * ends. The mediation and the ads API are held: each keeps its promise or task open until the test
 * completes it, so a test can stop between any two steps. The usual path is a refresh, the answer
 * with the settings, a request, and then a report that a video is available.
 */
#include "client/features/marketing/rewarded_ads_service.h"

#include <gmock/gmock.h>

#include "api/ads/client.h"
#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/app/foreground_service.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/ads/impl/rewarded_ads_provider.h"
#include "client/features/marketing/ads/impl/rewarded_ads_service.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A mediation whose reports the test makes.
struct HeldMediation final : Object, IRewardedAdsProvider {
  void Initialise(const AdsProviderConfig& config) override { Calls.push_back("start for " + config.UserId); }
  void SetUserId(const std::string& userId) override { Calls.push_back("user " + userId); }
  bool IsPlacementCapped(const std::string& placement) const override { return placement == "full"; }
  std::shared_ptr<IPromise<>> ShowRewardedVideo(const std::string& placement) override {
    Calls.push_back("show " + placement);
    // Keeps only the latest promise, so a test has to end a video before it asks for the next if
    // it cares about both.
    return Video = Make<Promise<>>();
  }
  void GiveUpRewardedVideo() override { Calls.push_back("give up"); }
  std::shared_ptr<IPromise<>> ShowInterstitial(const std::string&) override { throw Exception("Nobody asks for one"); }

  std::vector<std::string> Calls;
  std::shared_ptr<Promise<>> Video;
};

struct HeldAdsApi final : Object, api::ads::IAdsApi {
  Task<std::shared_ptr<api::ads::IAdsDisplaySettings>> AdsInfo(CancellationToken) override {
    // Replaces the source, so each request gets a fresh task. An earlier request that was not
    // answered can no longer be completed from here.
    return (Asked = {}).GetTask();
  }
  Task<std::shared_ptr<api::ads::ITapjoySettings>> TapjoyInfo(CancellationToken) override {
    throw Exception("Nobody asks for it");
  }
  // To be called after the request, because a request replaces the source and with it any answer
  // given before.
  void Answer(const std::string& json) const { Asked.TrySetResult(api::Read<api::ads::AdsDisplaySettings>(json)); }
  void Fail() const { Asked.TrySetException(std::make_exception_ptr(Exception("no connection"))); }

  CompletionSource<std::shared_ptr<api::ads::IAdsDisplaySettings>> Asked;
};

class RewardedAdsServiceTest : public testing::Test {
 protected:
  // The placements are incomplete on purpose: one lacks a type and one a name. All three are still
  // expected in the list.
  static constexpr const char* kSettings = R"({"app_key": "key", "displayad_enabled": true, "user_id": 7,
      "placements": [{"placement": "shop"}, {"type": "Rewarded"}, {"placement": "start", "type": "Interstitial Placement"}]})";

  RewardedAdsServiceTest() {
    auto& container = _stage.Container();
    // The fakes have to be registered before the service is created from the container.
    container.Instance(_mediation).As<IRewardedAdsProvider>();
    container.Instance(_api).As<api::ads::IAdsApi>();
    container.Instance(_user).As<account::IUserService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_router).As<network::IDataRouterService>();
    _service = container.Create<RewardedAdsService>();
    _service->Initialize();
  }
  void Refresh(const std::string& answer = kSettings) {
    // Asks first and answers second, as the answer goes to the source that the request has just
    // made.
    _service->Refresh();
    _api->Answer(answer);
  }

  Stage _stage;
  const std::shared_ptr<HeldMediation> _mediation = Make<HeldMediation>();
  const std::shared_ptr<HeldAdsApi> _api = Make<HeldAdsApi>();
  const std::shared_ptr<account::FakeUserService> _user = Make<account::FakeUserService>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  std::shared_ptr<RewardedAdsService> _service;
};

TEST_F(RewardedAdsServiceTest, OffersAnAdUntilTheMediationHasNone) {
  // Without the init data there is no offer, whatever the mediation says.
  EXPECT_FALSE(_service->CanShowRewardedAd());
  _router->Publish<api::init::IInitData>(std::make_shared<api::init::InitData>());
  EXPECT_TRUE(_service->CanShowRewardedAd());
  EXPECT_TRUE(_service->IsPlacementCapped("full"));

  Refresh();
  _service->ShowRewardedAd("shop");
  // After a request the old handling still offers an ad. With the flag the same state gives false
  // until the mediation reports a video, and its reports then switch the answer back and forth.
  EXPECT_TRUE(_service->CanShowRewardedAd()) << "only the new handling asks the mediation";
  _flags->Enabled.insert("feature_ads_improved_handling");
  EXPECT_FALSE(_service->CanShowRewardedAd());
  _mediation->OnRewardedVideoAdAvailable();
  EXPECT_TRUE(_service->CanShowRewardedAd());
  _mediation->OnRewardedVideoAdUnavailable();
  EXPECT_FALSE(_service->CanShowRewardedAd());
}

TEST_F(RewardedAdsServiceTest, StartsTheMediationOnceTheSettingsAreThere) {
  // No refresh comes first: the request itself asks for the settings. Their arrival starts the
  // mediation for player 7, but the video is shown only once one is reported available.
  const auto first = _service->ShowRewardedAd("shop");
  EXPECT_THAT(_mediation->Calls, IsEmpty());
  _api->Answer(kSettings);
  EXPECT_THAT(_mediation->Calls, ElementsAre("start for 7"));
  _mediation->OnRewardedVideoAdAvailable();
  // Fulfils the held video, which ends the first request too.
  _mediation->Video->Dispatch();
  EXPECT_EQ(first->State(), PromiseState::Fulfilled);

  // The video reported before still counts and the mediation already runs, so this one is shown
  // without another start or report.
  _service->ShowRewardedAd("gift");
  EXPECT_THAT(_mediation->Calls, ElementsAre("start for 7", "show shop", "show gift"));
}

TEST_F(RewardedAdsServiceTest, ShowsQaAnAdWithoutARefreshAfterwards) {
  // Holds just the switch, so the test can see it go off while an ad is under way and come back
  // on.
  struct Foreground final : Object, app::IForegroundService {
    bool Enabled() const override { return IsEnabled; }
    void SetEnabled(bool isEnabled) override { IsEnabled = isEnabled; }
    bool IsEnabled = true;
  };
  const auto foreground = Make<Foreground>();
  _stage.Container().Instance(foreground).As<app::IForegroundService>();
  // Makes the debug commands act on this very service, whose state the test controls.
  _stage.Container().Instance(_service);
  const debug::ConsoleCommands commands(_stage.Container(), "AdsDebugCommand");
  commands.Run("ShowAds", {"shop"});
  EXPECT_TRUE(foreground->IsEnabled);
  EXPECT_THAT(_mediation->Calls, IsEmpty()) << "there is no ad yet";

  _router->Publish<api::init::IInitData>(std::make_shared<api::init::InitData>());
  Refresh();
  // Ends the video once with success and once with a failure, since the foreground service must be
  // enabled again in both cases.
  for (const bool isShown : {true, false}) {
    commands.Run("ShowAds", {"shop"});
    EXPECT_FALSE(foreground->IsEnabled);
    _mediation->OnRewardedVideoAdAvailable();
    isShown ? _mediation->Video->Dispatch() : _mediation->Video->ReportFail(std::make_exception_ptr(Exception("late")));
    EXPECT_TRUE(foreground->IsEnabled);
  }
}

TEST_F(RewardedAdsServiceTest, FailsWithoutAnAd) {
  // Makes a new request at each call, so it shows the state of that moment.
  const auto isFailing = [&] { return _service->ShowRewardedAd("shop")->State() == PromiseState::Failed; };
  Refresh();
  EXPECT_EQ(_service->Placements().ToVector().size(), 3u);
  // A refresh that fails also drops the three placements of the one before.
  _service->Refresh();
  _api->Fail();
  EXPECT_THAT(_service->Placements().ToVector(), IsEmpty());
  EXPECT_TRUE(isFailing());
  Refresh(R"({"displayad_enabled": false})");
  EXPECT_THAT(_service->Placements().ToVector(), IsEmpty());
  EXPECT_TRUE(isFailing());
  // Good settings do not undo the disabled ones.
  Refresh();
  EXPECT_TRUE(isFailing()) << "it stays so until the program starts again";
  // Holds for the first, good refresh as well: settings alone do not start the mediation, only a
  // request for an ad does.
  EXPECT_THAT(_mediation->Calls, IsEmpty());
}

TEST_F(RewardedAdsServiceTest, ShowsAnAdThatComesLater) {
  Refresh();
  const auto first = _service->ShowRewardedAd("shop");
  // Ends the request that waits, and the next one fails at once instead of waiting.
  _mediation->OnRewardedVideoAdUnavailable();
  EXPECT_EQ(first->State(), PromiseState::Failed);
  EXPECT_EQ(_service->ShowRewardedAd("shop")->State(), PromiseState::Failed);
  _mediation->OnRewardedVideoAdAvailable();
  // Goes through at once after the new report. The failed requests never reached the mediation, so
  // there is a single "show shop".
  _service->ShowRewardedAd("shop");
  EXPECT_THAT(_mediation->Calls, ElementsAre("start for 7", "show shop"));
}

TEST_F(RewardedAdsServiceTest, ForgetsTheFormerPlayer) {
  Refresh();
  // Starts the mediation for player 7, so that the change of player meets one that already runs.
  _service->ShowRewardedAd("shop");
  _mediation->OnRewardedVideoAdUnavailable();
  _user->UserChanged();
  EXPECT_THAT(_service->Placements().ToVector(), IsEmpty());
  // The mediation is told of player 8 instead of being started again. The video is then shown
  // without a new report, so the former player's "unavailable" no longer counts.
  Refresh(R"({"displayad_enabled": true, "user_id": 8})");
  _service->ShowRewardedAd("shop");
  EXPECT_THAT(_mediation->Calls, ElementsAre("start for 7", "user 8", "show shop"));
}

}  // namespace
}  // namespace qs::marketing
