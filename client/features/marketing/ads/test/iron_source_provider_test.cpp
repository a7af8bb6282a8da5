/*
 * Checks how the provider drives the mediation SDK and turns its events into promises, in-game
 * events and availability reports. The fixture creates it from a container with fakes, and Start
 * initialises it where a test needs that. The fake SDK lists the calls it gets, so most tests
 * raise its events and then compare that list and the outcome of a show.
 */
#include "client/features/marketing/ads/impl/iron_source_provider.h"

#include <gmock/gmock.h>

#include <optional>

#include "base/promise_utils.h"
#include "client/core/analytics/kit/events.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/features/marketing/ads/testing/fake_iron_source.h"
#include "client/features/notices/gdpr/gdpr_service.h"

namespace qs::marketing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Does nothing by itself. The tests raise the inherited ConsentUpdated to play the player's
// answer.
struct Consent final : Object, notices::gdpr::IGdprService {
  std::shared_ptr<IPromise<>> RequestConsent(Popup) override { return FulfilledPromise(); }
  void CheckConsent() override {}
  bool CanReviewConsent() const override { return false; }
  std::shared_ptr<IPromise<>> ReviewConsent() override { return FulfilledPromise(); }
  void ToggleRedirectToReviewUrl(bool) override {}
};

struct AppInFront final : Object, utils::IEngineLifecycle {};

// Writes each event as one line of its values, without their keys. Strings keep their JSON quotes,
// which is why the expected lines contain them.
struct InGameEvents final : kit::IEventTarget {
  std::shared_ptr<IPromise<>> SendEvent(const JsonObject& event, const kit::EventChannel&) override {
    std::string line;
    for (const auto& each : event) line += (line.empty() ? "" : " ") + each.second.ToString();
    Sent.push_back(line);
    return FulfilledPromise();
  }
  std::vector<std::string> Sent;
};

class IronSourceProviderTest : public testing::Test {
 protected:
  IronSourceProviderTest() {
    _container->Instance(_sdk).As<IIronSource>();
    _container->Instance(_consent).As<notices::gdpr::IGdprService>();
    _container->Instance(_engine).As<utils::IEngineLifecycle>();
    _provider = _container->Create<IronSourceProvider>();
    // The publisher is shared by the whole process. The destructor resets it, or later tests would
    // still send their events to this target.
    kit::Events::Publisher().AddInGameTarget(_events);
  }
  ~IronSourceProviderTest() override { kit::Events::Publisher() = {}; }

  // Clears the calls of the start, so a test lists only its own. The interstitial that the start
  // began to load is still on its way afterwards.
  void Start() {
    _provider->Initialise({.UserId = "7", .AppKey = "key"});
    _sdk->Calls.clear();
  }

  // "pending", "fulfilled", or the type, message and placement of the failure.
  static std::string OutcomeOf(const std::shared_ptr<IPromise<>>& show) {
    if (show->State() != PromiseState::Failed) {
      return show->State() == PromiseState::Pending ? "pending" : "fulfilled";
    }
    std::string outcome;
    // The promise has failed already, so the handler runs at once and fills the outcome before it
    // is returned.
    show->Fail([&](const std::exception_ptr& failure) {
      try {
        std::rethrow_exception(failure);
      } catch (const AdsProviderException& ads) {
        // The leading number is the value of the failure's type. The tests need it because
        // different types can share one message.
        outcome = Format("{0}: {1} ({2})", static_cast<int>(ads.Type), ads.Message(), ads.Placement);
      }
    });
    return outcome;
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<FakeIronSource> _sdk = Make<FakeIronSource>();
  const std::shared_ptr<Consent> _consent = Make<Consent>();
  const std::shared_ptr<AppInFront> _engine = Make<AppInFront>();
  const std::shared_ptr<InGameEvents> _events = Make<InGameEvents>();
  std::shared_ptr<IronSourceProvider> _provider;
};

TEST_F(IronSourceProviderTest, StartsTheMediationOnceAndFollowsThePlayer) {
  // Before Initialise neither a pause nor a player reaches the SDK, and player 6 is not sent later
  // either: the first call is "user 7".
  _engine->OnPause(true);
  _provider->SetUserId("6");
  EXPECT_THAT(_sdk->Calls, IsEmpty());
  // The second round must add no calls, since the mediation may be started only once.
  for (int i = 0; i < 2; ++i) _provider->Initialise({.UserId = "7", .AppKey = "key"});
  EXPECT_THAT(_sdk->Calls, ElementsAre("user 7", "is_test_suite disabled", "init key interstitial rewardedvideo",
                                       "load interstitial"));
  _sdk->Calls.clear();
  // 7 is the current player and the second 8 repeats the first, so of three calls only one reaches
  // the SDK.
  for (const char* each : {"7", "8", "8"}) _provider->SetUserId(each);
  _engine->OnPause(true);
  _engine->OnPause(false);
  EXPECT_THAT(_sdk->Calls, ElementsAre("user 8", "pause", "resume"));
}

TEST_F(IronSourceProviderTest, LetsNobodySellTheDataOfAPlayerWhoRefuses) {
  // There is no Start here: the consent is passed on even before the mediation is initialised. A
  // refusal sets do_not_sell to true, the opposite of the consent.
  _consent->ConsentUpdated(false);
  EXPECT_THAT(_sdk->Calls, ElementsAre("do_not_sell true", "consent False"));
  _sdk->Calls.clear();
  _consent->ConsentUpdated(true);
  EXPECT_THAT(_sdk->Calls, ElementsAre("do_not_sell false", "consent True"));
}

TEST_F(IronSourceProviderTest, FailsAtOnceWithoutAVideo) {
  EXPECT_EQ(OutcomeOf(_provider->ShowRewardedVideo("lobby")),
            "4: Attempted to show video when IronSource agent is not initialised (placement: lobby) (lobby)");
  EXPECT_EQ(OutcomeOf(_provider->ShowInterstitial("lobby")),
            "4: Attempted to show interstitial ad when IronSource agent is not initialised (placement: lobby) (lobby)");
  Start();
  // The cap is checked before the availability: with "lobby" capped the type is 1 whether there is
  // a video or not, and 2 only when another placement is capped. With an empty name the fake's cap
  // matches too, but it is not applied, so the result depends on the video alone.
  const struct {
    const char* Placement;
    const char* Capped;
    bool HasVideo;
    const char* Outcome;
  } cases[] = {{"lobby", "lobby", true, "1: Video is unavailable (lobby)"},
               {"lobby", "lobby", false, "1: Video is unavailable (lobby)"},
               {"lobby", "other", false, "2: Video is unavailable (lobby)"},
               {"", "", false, "2: Video is unavailable ()"},
               {"", "", true, "pending"}};  // the default placement has no cap
  for (const auto& each : cases) {
    _sdk->CappedPlacement = each.Capped;
    _sdk->HasVideo = each.HasVideo;
    EXPECT_EQ(OutcomeOf(_provider->ShowRewardedVideo(each.Placement)), each.Outcome);
  }
  // Of the five cases only the last gets as far as the SDK, with an empty placement name.
  EXPECT_THAT(_sdk->Calls, ElementsAre("show "));
}

TEST_F(IronSourceProviderTest, EndsAShowWhenTheVideoClosesOrFails) {
  Start();
  int rewards = 0;
  _provider->OnVideoAdRewarded += [&] { ++rewards; };
  const auto placement = std::make_shared<const IronSourcePlacement>("lobby", "coins", 1);
  const auto error = std::make_shared<const IronSourceError>(520, "no network");

  const auto watched = _provider->ShowRewardedVideo("lobby");
  // While a show runs, a second request joins it and gets the same promise. Its own placement is
  // dropped, so "show shop" is not called at this point.
  EXPECT_EQ(_provider->ShowRewardedVideo("shop"), watched);
  // Must not fail the running show, because the report is about the video after it.
  _sdk->OnRewardedVideoAdUnavailableEvent();  // the next one
  _sdk->OnRewardedVideoAdRewardedEvent(placement, nullptr);
  // A reward alone does not end the show; only closing or failing does.
  EXPECT_EQ(OutcomeOf(watched), "pending");
  std::shared_ptr<IPromise<>> next;
  // Asks for the next show from within the end of the first. The provider must have let go of the
  // first show before it fulfils the promise, or this call would join the finished one and never
  // reach the SDK.
  watched->Then([&] { next = _provider->ShowRewardedVideo("shop"); });
  _sdk->OnRewardedVideoAdClosedEvent(nullptr);
  EXPECT_EQ(OutcomeOf(watched), "fulfilled");

  _sdk->OnRewardedVideoAdShowFailedEvent(error, nullptr);
  EXPECT_EQ(OutcomeOf(next), "3: Failed to show video (shop)");
  // Closing without a reward fulfils the promise as well, so a caller learns of a reward only
  // through OnVideoAdRewarded.
  const auto leftEarly = _provider->ShowRewardedVideo("lobby");
  _sdk->OnRewardedVideoAdClosedEvent(nullptr);
  EXPECT_EQ(OutcomeOf(leftEarly), "fulfilled");
  // These belong to no show.
  _sdk->OnRewardedVideoAdClosedEvent(nullptr);
  _sdk->OnRewardedVideoAdRewardedEvent(nullptr, nullptr);
  _sdk->OnRewardedVideoAdShowFailedEvent(nullptr, nullptr);
  // Two rewarded events were raised, but the one without a placement, after all shows had ended,
  // is not counted.
  EXPECT_EQ(rewards, 1);
  EXPECT_THAT(_sdk->Calls, ElementsAre("show lobby", "show shop", "show lobby"));
}

TEST_F(IronSourceProviderTest, TellsTheGameOfEachStep) {
  Start();
  const auto placement = std::make_shared<const IronSourcePlacement>("lobby", "coins", 1);
  _sdk->OnRewardedVideoAdAvailableEvent(nullptr);
  _sdk->OnRewardedVideoAdReadyEvent(nullptr);
  _provider->ShowRewardedVideo("lobby");
  _sdk->OnRewardedVideoAdOpenedEvent(nullptr);
  _sdk->OnRewardedVideoAdUnavailableEvent();
  _sdk->OnRewardedVideoAdClickedEvent(placement, nullptr);
  // A click without a placement is not passed on: eleven steps are made here and ten events are
  // expected.
  _sdk->OnRewardedVideoAdClickedEvent(nullptr, nullptr);
  _sdk->OnRewardedVideoAdRewardedEvent(placement, nullptr);
  _sdk->OnRewardedVideoAdClosedEvent(nullptr);
  // The error may be missing. The event is then sent all the same, with its name only.
  _sdk->OnRewardedVideoAdLoadFailedEvent(nullptr);
  // The show has ended already, yet the failure is still reported, with the code and the
  // description in one text.
  _sdk->OnRewardedVideoAdShowFailedEvent(std::make_shared<const IronSourceError>(520, "no network"), nullptr);
  EXPECT_THAT(_events->Sent,
              ElementsAre(R"("ironsource_video_ad_available" true)", R"("ironsource_video_ad_ready")",
                          R"("ironsource_video_ad_show" "lobby")", R"("ironsource_video_ad_opened")",
                          R"("ironsource_video_ad_available" false)", R"("ironsource_video_ad_clicked" "lobby")",
                          R"("ironsource_video_ad_rewarded" "lobby")", R"("ironsource_video_ad_closed")",
                          R"("ironsource_video_ad_load_failed")",
                          R"("ironsource_video_ad_failed" "IronSource: showVideoError code=520 no network")"));
}

TEST_F(IronSourceProviderTest, ShowsAnInterstitialOnceItIsLoaded) {
  Start();
  const auto error = std::make_shared<const IronSourceError>(509, "no fill");
  std::vector<bool> availability;
  _provider->OnInterstitialAvailabilityChanged += [&](bool isAvailable) { availability.push_back(isAvailable); };

  const auto show = _provider->ShowInterstitial("lobby");
  // Asking again while the first request waits for its ad gives the same promise, so the ad is
  // shown once.
  EXPECT_EQ(_provider->ShowInterstitial("lobby"), show);
  EXPECT_THAT(_sdk->Calls, IsEmpty());  // the load at the start still runs
  // The show was waiting for the load, so the ready event is what starts it.
  _sdk->OnInterstitialAdReadyEvent(nullptr);
  EXPECT_THAT(_sdk->Calls, ElementsAre("show interstitial lobby"));
  EXPECT_EQ(OutcomeOf(show), "pending");
  _sdk->OnInterstitialAdShowSucceededEvent(nullptr);
  // Closing ends the show and at once loads the next interstitial, since the SDK loads them one by
  // one.
  _sdk->OnInterstitialAdClosedEvent(nullptr);
  EXPECT_EQ(OutcomeOf(show), "fulfilled");
  EXPECT_THAT(_sdk->Calls, ElementsAre("show interstitial lobby", "load interstitial"));

  // The load after the last close is still running, so this show waits and fails together with it,
  // as type 5.
  const auto withoutAd = _provider->ShowInterstitial("lobby");
  _sdk->OnInterstitialAdLoadFailedEvent(error);
  EXPECT_EQ(OutcomeOf(withoutAd), "5: Error failed to load with error: no fill (lobby)");
  // Now an ad is ready, so the show begins without waiting. Its failure has the same text as a
  // failed load and differs only in the type, 6 instead of 5.
  _sdk->HasInterstitial = true;
  const auto failed = _provider->ShowInterstitial("lobby");
  _sdk->OnInterstitialAdShowFailedEvent(error, nullptr);
  EXPECT_EQ(OutcomeOf(failed), "6: Error failed to load with error: no fill (lobby)");
  _sdk->CappedPlacement = "lobby";
  EXPECT_EQ(OutcomeOf(_provider->ShowInterstitial("lobby")),
            "1: Interstitial is unavailable due to placement cap reached (lobby)");
  // Reports are not compared with the one before, so a listener can be told false twice in a row.
  EXPECT_THAT(availability, ElementsAre(true, false, false));
}

}  // namespace
}  // namespace qs::marketing
