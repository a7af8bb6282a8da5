/*
 * Checks the log lines that the logger writes for events of the ad mediation. A target added to
 * the process-wide Logger collects them while a fake mediation raises the events. The target is
 * removed before the expectations, so that later tests do not write to it.
 */
#include "client/features/marketing/ads/impl/iron_source_logger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/log/logger.h"
#include "client/features/marketing/ads/testing/fake_iron_source.h"

namespace qs::marketing {
namespace {

struct Lines final : ILogTarget {
  void Log(const std::string& message, LogLevel, const LogSource&, std::int64_t) override {
    // Keeps what follows the last "] ", which drops the prefix. The message must contain that
    // mark, and an expected text must not contain it.
    Messages.push_back(message.substr(message.rfind("] ") + 2));
  }
  std::vector<std::string> Messages;
};

TEST(IronSourceLoggerTest, WritesWhatTheAdMediationTells) {
  const auto lines = std::make_shared<Lines>();
  Logger::Instance().AddLogTarget(lines);
  const auto container = Make<Container>();
  const auto ads = Make<FakeIronSource>();
  container->Instance(ads).As<IIronSource>();
  const auto logger = container->Create<IronSourceLogger>();

  const auto info = std::make_shared<IronSourceAdInfo>(IronSourceAdInfo{
      .AuctionId = "7", .AdUnit = "video", .AdNetwork = "Vex", .InstanceName = "Top", .InstanceId = "3"});
  const auto error = std::make_shared<IronSourceError>(IronSourceError{509, "no fill"});
  ads->OnRewardedVideoAdReadyEvent(info);
  ads->OnInterstitialAdRewardedEvent();
  // An event may come without its ad, which is then written as "null".
  ads->OnInterstitialAdShowFailedEvent(error, nullptr);
  // Leaves no line: four events are raised and three lines are expected.
  ads->OnRewardedVideoAdLoadFailedEvent(error);

  Logger::Instance().RemoveLogTarget(lines);
  EXPECT_THAT(lines->Messages,
              testing::ElementsAre("OnVideoAdReady() ad info: video from Vex, instance Top (3), auction 7",
                                   "OnInterstitialAdRewardedEvent()",
                                   "OnInterstitialAdShowFailedEvent() error: 509 no fill, ad info: null"));
}

}  // namespace
}  // namespace qs::marketing
