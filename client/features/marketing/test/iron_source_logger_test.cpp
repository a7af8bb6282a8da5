/*
 * Checks the text that IronSourceLogger writes for the events of an ad mediation. The events are
 * raised by hand on an empty handler, and a log target collects the resulting lines.
 */
#include "client/features/marketing/impl/iron_source_logger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/log/logger.h"

namespace qs::marketing {
namespace {

struct Lines final : ILogTarget {
  void Log(const std::string& message, LogLevel, const LogSource&, std::int64_t) override {
    // Keeps what follows the last "] ", so "[x] OnReady()" would become "OnReady()". The
    // expectations then do not depend on the prefix.
    Messages.push_back(message.substr(message.rfind("] ") + 2));
  }
  std::vector<std::string> Messages;
};

class AdMediation final : public Object, public IIronSourceEventHandler {};

TEST(IronSourceLoggerTest, WritesWhatTheAdMediationTells) {
  const auto lines = std::make_shared<Lines>();
  Logger::Instance().AddLogTarget(lines);
  const auto container = Make<Container>();
  const auto ads = Make<AdMediation>();
  container->Instance(ads).As<IIronSourceEventHandler>();
  const auto logger = container->Create<IronSourceLogger>();

  const auto info = std::make_shared<IronSourceAdInfo>(IronSourceAdInfo{{"ad 7"}});
  const auto error = std::make_shared<IronSourceError>(IronSourceError{{"no fill"}});
  ads->OnRewardedVideoAdReadyEvent(info);
  ads->OnInterstitialAdRewardedEvent();
  ads->OnInterstitialAdShowFailedEvent(error, nullptr);
  ads->OnRewardedVideoAdLoadFailedEvent(error);

  // The logger is shared by the whole process, so the target is removed before the check. Four
  // events were raised but three lines are expected: the failed load of a rewarded video is not
  // logged.
  Logger::Instance().RemoveLogTarget(lines);
  EXPECT_THAT(lines->Messages, testing::ElementsAre("OnVideoAdReady() ad info: ad 7", "OnInterstitialAdRewardedEvent()",
                                                    "OnInterstitialAdShowFailedEvent() error: no fill, ad info: null"));
}

}  // namespace
}  // namespace qs::marketing
