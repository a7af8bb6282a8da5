/*
 * Plays the part of the ad mediation SDK: the client's requests come in as plain calls, and the
 * results go back as events posted to the main thread. ShowRewardedVideo stores a placement, and
 * as long as it is stored an ad covers the client. Decide takes it out, either at once with the
 * preset or later through Answer, and reports how the ad ended. Under the Silent preset no ad
 * opens and no event is posted.
 */
#include "sandbox/phone/ad_network.h"

#include <utility>

#include "base/exception.h"
#include "base/main_thread.h"

namespace qs::sandbox {
namespace {

using marketing::IronSourceAdInfo;
using marketing::IronSourceError;
using marketing::IronSourcePlacement;

constexpr int kNoAdToShow = 509;
constexpr int kNoInternet = 520;

std::shared_ptr<const IronSourceAdInfo> TheAd() {
  return std::make_shared<const IronSourceAdInfo>(IronSourceAdInfo{.AuctionId = "auction-1",
                                                                   .AdUnit = "rewardedvideo",
                                                                   .Country = "SE",
                                                                   .Ab = "A",
                                                                   .SegmentName = "",
                                                                   .AdNetwork = "Sandbox",
                                                                   .InstanceName = "Bidding",
                                                                   .InstanceId = "1",
                                                                   .Revenue = 0.01,
                                                                   .Precision = "BID",
                                                                   .LifetimeRevenue = 0.05,
                                                                   .EncryptedCpm = ""});
}

std::shared_ptr<const IronSourceError> TheError(int code, const char* description) {
  return std::make_shared<const IronSourceError>(code, description);
}

}  // namespace

// The real one also waits for the client to be back in front.
void AdNetwork::TellLater(Action action) {
  // The preset counts at the time of posting, so a later change does not hold back an event that
  // is already posted.
  if (Preset != Outcome::Silent) MainThread::Post(std::move(action));
}

void AdNetwork::Init(const std::string&, const std::vector<std::string>&) {
  TellLater({this, &AdNetwork::TellAvailability});
}

void AdNetwork::TellAvailability() {
  // Only None makes videos unavailable. Under Capped they are still reported as ready, and the cap
  // shows in IsRewardedVideoPlacementCapped alone.
  if (!IsRewardedVideoAvailable()) return OnRewardedVideoAdUnavailableEvent();
  OnRewardedVideoAdReadyEvent(TheAd());
  OnRewardedVideoAdAvailableEvent(TheAd());
}

void AdNetwork::LoadInterstitial() {
  TellLater({this, [this] { OnInterstitialAdLoadFailedEvent(TheError(kNoAdToShow, "The sandbox has only videos")); }});
}

void AdNetwork::ShowRewardedVideo(const std::string& placement) {
  if (Preset == Outcome::Silent) return;
  // Must come before Decide, which throws without a placement. With no preset it stays set, and
  // IsAsked holds until the player answers.
  _placement = placement;
  if (Preset) Decide(*Preset);
}

std::string AdNetwork::Question() const { return "A video advertises another game.\nIt has a reward at its end."; }

std::vector<std::string> AdNetwork::Answers() const { return {"Watch it to the end", "Let it fail", "Leave it"}; }

void AdNetwork::Answer(std::size_t index) {
  // In the order of Answers, so index 1, "Let it fail", gives Outcome::Fail. The index must be
  // below 3.
  constexpr Outcome kOutcomes[] = {Outcome::Watch, Outcome::Fail, Outcome::Leave};
  Decide(kOutcomes[index]);
}

void AdNetwork::Decide(Outcome outcome) {
  if (!_placement) throw InvalidOperationException("No ad is shown");
  // Empties the field before any event goes out, so a handler already finds the question ended and
  // can show the next ad. The actions below carry their own copy.
  const std::string placement = *std::exchange(_placement, std::nullopt);
  if (outcome == Outcome::Fail) {
    return TellLater(
        {this, [this] { OnRewardedVideoAdShowFailedEvent(TheError(kNoInternet, "The video has stopped"), TheAd()); }});
  }
  const bool isWatched = outcome == Outcome::Watch;
  // Raised here, ahead of the posted events, so the backend's side hears of the reward before the
  // client does.
  if (isWatched) Watched(_userId, placement);
  // One action for all the events keeps their order: opened, rewarded if watched, closed, and then
  // whether there is another ad.
  TellLater({this, [this, placement, isWatched] {
               OnRewardedVideoAdOpenedEvent(TheAd());
               if (isWatched) {
                 OnRewardedVideoAdRewardedEvent(std::make_shared<const IronSourcePlacement>(placement, "reward", 1),
                                                TheAd());
               }
               OnRewardedVideoAdClosedEvent(TheAd());
               TellAvailability();
             }});
}

}  // namespace qs::sandbox
