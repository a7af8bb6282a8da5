/*
 * Checks the provider that stands in for real ads: it answers a mock video after a delay and
 * throws for real shows.
 */
#include "client/features/marketing/ads/impl/mock_rewarded_ad_provider.h"

#include <gmock/gmock.h>

#include "base/not_implemented_exception.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

TEST(MockRewardedAdProviderTest, AnswersAfterFiveSecondsWhetherAdsAreEnabled) {
  Stage stage;
  for (const bool isEnabled : {true, false}) {
    const auto provider = Make<MockRewardedAdProvider>();
    int availabilities = 0;
    // Adds only the true reports. Two are expected even when ads are disabled, so that setting
    // changes the answer alone.
    provider->OnRewardedVideoAvailabilityChanged += [&](bool isAvailable) { availabilities += isAvailable; };
    provider->Initialise({.DisplayAdEnabled = isEnabled});

    std::optional<bool> answer;
    provider->ShowMockRewardedVideo("shop")->Then([&](bool value) { answer = value; });
    EXPECT_EQ(availabilities, 2);
    // Waits for 4.9 and then 5.1 seconds in all, to enclose the five without depending on an exact
    // frame.
    stage.Wait(4.9f);
    EXPECT_EQ(answer, std::nullopt);
    stage.Wait(0.2f);
    EXPECT_EQ(answer, isEnabled);

    EXPECT_THROW(provider->ShowRewardedVideo("shop"), NotImplementedException);
    EXPECT_THROW(provider->ShowInterstitial("shop"), NotImplementedException);
  }
}

}  // namespace
}  // namespace qs::marketing
