/*
 * Checks that the model records the events of a rewarded video with their details as JSON, keeps
 * the name of the last one as an attribute, and counts restarts. The fixture registers fakes in a
 * container, creates the model from it and calls Initialize. After that the tests only raise
 * events on the fakes and read what the recording service holds.
 */
#include "client/features/marketing/ads/impl/ad_event_analytics_model.h"

#include <gmock/gmock.h>

#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/features/marketing/ads/testing/fake_iron_source.h"

namespace qs::marketing {
namespace {

class AdEventAnalyticsModelTest : public testing::Test {
 protected:
  AdEventAnalyticsModelTest() {
    _container->Instance(_sdk).As<IIronSource>();
    _container->Instance(_monitoring).As<monitoring::INewRelicFunnelService>();
    _container->Instance(_restarts).As<app::IRestartManager>();
    _model = _container->Create<AdEventAnalyticsModel>();
    _model->Initialize();
  }

  // Members are destroyed in reverse order, so the model, declared last, lets go before the fakes
  // and the container do.
  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<FakeIronSource> _sdk = Make<FakeIronSource>();
  const std::shared_ptr<monitoring::RecordingFunnelService> _monitoring = Make<monitoring::RecordingFunnelService>();
  const std::shared_ptr<app::FakeRestartManager> _restarts = Make<app::FakeRestartManager>();
  std::shared_ptr<AdEventAnalyticsModel> _model;
};

TEST_F(AdEventAnalyticsModelTest, RecordsWhatHappensToAnAd) {
  // LifetimeRevenue is empty on purpose: the expected payload has no key for it, so an absent
  // value is left out and not written as null.
  const auto ad = std::make_shared<const IronSourceAdInfo>(IronSourceAdInfo{.AuctionId = "a7",
                                                                            .AdUnit = "rewardedvideo",
                                                                            .Country = "SE",
                                                                            .Ab = "B",
                                                                            .SegmentName = "new",
                                                                            .AdNetwork = "Vex",
                                                                            .InstanceName = "Top",
                                                                            .InstanceId = "3",
                                                                            .Revenue = 0.25,
                                                                            .Precision = "BID",
                                                                            .LifetimeRevenue = {},
                                                                            .EncryptedCpm = "x"});
  const auto placement = std::make_shared<const IronSourcePlacement>("lobby", "coins", 1);
  const auto error = std::make_shared<const IronSourceError>(520, "no network");
  // The payload is compared as text, so the order of the keys matters as well as their values.
  const std::string info =
      R"("ad_ab":"B","ad_network":"Vex","ad_unit":"rewardedvideo","auction_id":"a7","country":"SE",)"
      R"("encrypted_cpm":"x","instance_name":"Top","instance_id":"3","precision":"BID","revenue":0.25,)"
      R"("segment_name":"new")";
  // The trailing comma lets this text stand directly before info. The reward's amount, 1, is not
  // part of the payload.
  const std::string place = R"("ad_placement":"lobby","ad_reward":"coins",)";
  // Payload is what stands between the braces, so an empty one means "{}", as for the closed event
  // that comes without an ad. Name is not always the event's own: OnRewardedVideoAdReadyEvent is
  // recorded as OnVideoAdReady.
  const struct {
    std::function<void()> Raise;
    const char* Name;
    std::string Payload;
  } cases[] = {
      {[&] { _sdk->OnRewardedVideoAdAvailableEvent(ad); }, "OnRewardedVideoAdAvailable", info},
      {[&] { _sdk->OnRewardedVideoAdReadyEvent(ad); }, "OnVideoAdReady", info},
      {[&] { _sdk->OnRewardedVideoAdUnavailableEvent(); }, "OnRewardedVideoAdUnavailable", ""},
      {[&] { _sdk->OnRewardedVideoAdOpenedEvent(ad); }, "OnRewardedVideoAdOpened", info},
      {[&] { _sdk->OnRewardedVideoAdRewardedEvent(placement, ad); }, "OnRewardedVideoAdRewarded", place + info},
      {[&] { _sdk->OnRewardedVideoAdClickedEvent(placement, ad); }, "OnRewardedVideoAdClicked", place + info},
      {[&] { _sdk->OnRewardedVideoAdClosedEvent(nullptr); }, "OnRewardedVideoAdClosed", ""},
      {[&] { _sdk->OnRewardedVideoAdShowFailedEvent(error, ad); }, "OnRewardedVideoAdShowFailed",
       info + R"(,"ad_error":"no network")"},
  };
  for (const auto& each : cases) {
    each.Raise();
    // Has to stop the test here, because back() on an empty vector is undefined.
    ASSERT_FALSE(_monitoring->Events.empty());
    EXPECT_EQ(_monitoring->Events.back().Name, each.Name);
    EXPECT_EQ(Json(_monitoring->Events.back().Payload).ToString(), "{" + each.Payload + "}");
    EXPECT_EQ(_monitoring->GameAttributes["last_rewarded_ad_event"], each.Name);
  }
  // The loop looks only at the last record, so this total is what catches an event that was
  // recorded twice.
  EXPECT_EQ(_monitoring->Events.size(), std::size(cases));
}

TEST_F(AdEventAnalyticsModelTest, CountsTheRestarts) {
  // The same model lives through both restarts, so the second one must raise the count to 2 and
  // not begin at 1 again.
  for (const char* count : {"1", "2"}) {
    _restarts->Restart();
    EXPECT_EQ(_monitoring->GameAttributes["restart_due_to_error"], count);
  }
}

}  // namespace
}  // namespace qs::marketing
