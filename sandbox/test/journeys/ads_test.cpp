#include "api/ads/client.h"
#include "api/ads/records.h"
#include "client/features/marketing/ads/rewarded_ads_provider.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class AdsJourney : public Journey {};

TEST_F(AdsJourney, RewardThePlayerWhoWatchesThemToTheirEnd) {
  using Outcome = AdNetwork::Outcome;
  const std::string placement = "urv_placement";
  StartToLobby();
  const auto fetch = [&] { return Await(_stage.Get<api::ads::IAdsApi>().AdsInfo()); };
  const auto settings = fetch();
  EXPECT_EQ(settings->Placements.front()->NextAdTs, std::nullopt);
  auto& provider = _stage.Get<marketing::IRewardedAdsProvider>();
  provider.Initialise({.UserId = std::to_string(settings->UserId), .AppKey = settings->AppKey});

  const std::tuple<Outcome, PromiseState, std::size_t> cases[] = {{Outcome::Leave, PromiseState::Fulfilled, 0},
                                                                  {Outcome::Fail, PromiseState::Failed, 0},
                                                                  {Outcome::Watch, PromiseState::Fulfilled, 1}};
  for (const auto& [outcome, state, rewards] : cases) {
    const auto show = provider.ShowRewardedVideo(placement);
    _stage.Wait(1);
    EXPECT_EQ(show->State(), PromiseState::Pending);
    ASSERT_TRUE(GetAds().IsAsked());
    GetAds().Decide(outcome);
    _stage.Wait(1);
    EXPECT_EQ(show->State(), state);
    EXPECT_EQ(GetFeature<Rewards>().Take("ads").size(), rewards);
  }
  EXPECT_GT(fetch()->Placements.front()->NextAdTs, DateTime::UtcNow());

  provider.SetUserId("2002");  // another game account
  provider.ShowRewardedVideo(placement);
  GetAds().Decide(Outcome::Watch);
  EXPECT_EQ(GetFeature<Rewards>().Take("ads").size(), 0u);
}

}  // namespace
}  // namespace qs::sandbox
