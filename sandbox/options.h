#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "base/json.h"
#include "sandbox/backend/fault.h"
#include "sandbox/backend/new_player.h"
#include "sandbox/phone/ad_network.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/phone/social_sign_in.h"

namespace qs::sandbox {

// The command-line options. Usage describes each of them.
struct Options {
  bool IsHeadless = false;
  bool IsPortrait = false;
  int Width = 1680;
  int Height = 1050;
  long Frames = 0;  // 0 means no limit
  std::string Screenshot;
  bool ExpectsLobby = false;
  bool EndsAtLobby = false;
  long GameId = 0;  // 0 means none
  std::vector<std::string> Taps;
  std::string Link;  // its parameters, as in a URL
  bool WantsDailySpin = false;
  bool WantsTutorials = false;
  NewPlayerMeets NewPlayer = NewPlayerMeets::Nothing;
  std::optional<long> Coins;
  std::optional<long> CardSeasonSeconds;
  std::optional<long> OverdriveSeconds;
  std::optional<long> StrikesSeconds;
  std::optional<long> SeasonSeconds;
  bool IsSeasonNew = false;
  bool Walks = false;
  long Rounds = 0;
  std::optional<long> Spree;
  long Speed = 1;
  bool IsFresh = false;
  bool IsVerbose = false;
  std::optional<PlayStore::Outcome> Payments;
  std::vector<std::string> Redeemed;
  std::optional<SocialSignIn::Outcome> SignIns;
  std::optional<JsonObject> TappedPush;
  std::optional<AdNetwork::Outcome> Ads;
  std::string Content = "sandbox/content";

  bool HasClient = true;
  bool HasBackend = true;
  sandbox::Fault Fault = Fault::None;
  long LatencyMilliseconds = 0;
  std::vector<std::string> Pushes;
  std::string Language;
  std::string BundleSource;
  std::vector<std::string> Skins;
  std::vector<std::string> Flags;
  std::vector<std::string> Experiments;
  std::vector<std::string> Notices;
  bool WantsHelp = false;

  // Throws ArgumentException for an invalid command line.
  static Options Read(std::span<const std::string> arguments);
  static std::string Usage();

  // A free spin of the daily wheel would cover what is to be tapped and what a new player is shown. A link to another
  // place would wait for it.
  bool IsDailySpinDue() const {
    return WantsDailySpin || (IsLobbyLeftAlone() && (Link.empty() || Link.ends_with("daily_wheel")));
  }
  // So would a popup with an offer. It would also stop the client that plays by itself.
  bool GetsOffers() const {
    return IsLobbyLeftAlone() && Link.empty() && !Walks && Rounds == 0 && !Spree && !EndsAtLobby;
  }

 private:
  bool IsLobbyLeftAlone() const { return Taps.empty() && GameId == 0 && NewPlayer == NewPlayerMeets::Nothing; }
};

}  // namespace qs::sandbox
