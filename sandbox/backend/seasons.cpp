/*
 * Runs the seasons on a countdown that Step lowers. A season that has run out stays until LeadOn
 * is called, as POST /season does; that settles its rewards, records it in _previous and starts
 * the next one. Introduce then marks the season's info as unseen and offers the head start for the
 * tier in _previousTier. Current describes the running season together with the one before it, and
 * EndIn moves the end and the lock that follows.
 */
#include "sandbox/backend/seasons.h"

#include <algorithm>
#include <cmath>

#include "client/core/assets/asset_groups.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/tournaments.h"

namespace qs::sandbox {
namespace {

// 60 days, or 5,184,000 seconds.
constexpr long kSeasonSeconds = 60 * 24 * 60 * 60;
constexpr const char* kHeadStart = "zarnel_headstart_bonus";

const FeatureOf<Seasons> kSeasons;

}  // namespace

Seasons::Seasons(Backend& backend)
    : Feature(backend), _secondsLeft(static_cast<double>(backend.GetOptions().SeasonSeconds.value_or(kSeasonSeconds))) {
  for (const std::string& folder : LocalFiles().ListFolders("sandbox/backend/data/seasons")) {
    const std::string name = FileNameOf(folder);
    // The function holds its own copy of the name, since the loop's variable does not outlive its
    // turn.
    backend.Get<AssetBundles>().Offer(assets::AssetGroups::Seasons, name + "/seasonassetbundle",
                                      [name] { return PackFolder("backend/data/seasons/" + name); });
  }
  backend.AddTo("/init", [this](const Request&) { return JsonObject{{"season", Current()}}; });
  backend.Route("POST /season", [this](const Request&) {
    // Has to come before Current(), so that the answer already shows the new season.
    LeadOn();
    return Success(JsonObject{{"season", Current()},
                              {"user", _player.ToJson()},
                              {"zarnel_reward_set", _backend.File("data/zarnel_reward_set.json")}});
  });
  backend.Route("POST /user_profiles/season_info_seen", [this](const Request& request) {
    _isInfoSeen = request.Text("season_info_popup_seen") == "true";
    return Success();
  });
  // The client may collect the head start again, if it could not tell that the player has seen the screen.
  backend.Get<Bonuses>().PayWith(
      kHeadStart,
      [this](const Json& bonus) -> std::optional<JsonObject> {
        // A bonus without the member "collected" counts as collected. It pays nothing, yet still
        // gets an answer.
        if (!bonus["collected"].Or(true)) _player.Add("zarnel", bonus["amount"].As<std::int64_t>());
        return JsonObject();
      },
      true);
  if (backend.GetOptions().IsSeasonNew) Introduce();
}

void Seasons::Step(float seconds) {
  // Goes on below zero to measure the lock as well: after EndIn(10, 30) the season ends in 10
  // seconds and the lock in 40.
  _secondsLeft -= seconds;
  if (_secondsLeft + _lockedSeconds <= 0) _lockedSeconds = 0;
}

JsonObject Seasons::Current() const {
  JsonObject season = Season(_started).Members();
  season["headstart_configuration"] = _data["headstart_configuration"];
  season["previous_season_info"] = Merged(_previous, JsonObject{{"season", Season(_started - 1)}});
  // Rounded up, so that 0.2 seconds still show as 1, and 0 appears only when the season is over.
  season["time_left"] = static_cast<std::int64_t>(std::ceil(std::max(_secondsLeft, 0.0)));
  season["locked"] = _lockedSeconds > 0;
  season["spin_locked_time"] = _lockedSeconds;
  // Replaces the value that Season() sets, which is true for whichever season it describes.
  season["season_info_popup_seen"] = _isInfoSeen;
  return season;
}

void Seasons::EndIn(double seconds, double lockedSeconds) {
  _secondsLeft = seconds;
  _lockedSeconds = lockedSeconds;
}

DateTime Seasons::End() const { return DateTime::UtcNow() + TimeSpan::FromSeconds(_secondsLeft); }

Json Seasons::Season(std::size_t number) const {
  const auto& all = _data["seasons"].Items();
  // Earlier seasons lie whole season lengths back, so the one before ends exactly when this one
  // starts. The number must not exceed _started, because the difference is unsigned.
  const DateTime end = End() - TimeSpan::FromSeconds(static_cast<double>(_started - number) * kSeasonSeconds);
  // The list repeats. With four seasons in the file _started begins at 4, which gives entry 0, and
  // the one before is entry 3.
  return Merged(all[number % all.size()],
                JsonObject{{"image", _backend.Host() + "/files/profile/Explorer.png"},
                           {"start_time", (end - TimeSpan::FromSeconds(kSeasonSeconds)).ToIso()},
                           {"end_time", end.ToIso()},
                           {"season_info_popup_seen", true}});
}

void Seasons::Introduce() {
  _isInfoSeen = false;
  for (const Json& tier : _data["headstart_configuration"].Items()) {
    // If no tier matches, there is no head start to collect.
    if (tier["tier_id"] != _previousTier) continue;
    _backend.Get<Bonuses>().Offer(kHeadStart, {{"amount", tier["zarnel_amount"]}, {"collected", false}});
  }
}

// The players begin again at the first tier.
void Seasons::LeadOn() {
  if (_secondsLeft > 0 || _lockedSeconds > 0) return;
  _backend.Get<Tournaments>().EndWithSeason();
  // Read before the rewards are settled and the balance is reset below, so that the summary tells
  // what the season itself brought.
  const std::int64_t points = _player.Balance("zarnel");
  std::int64_t milestones = 0;
  for (const Json& tier : _backend.File("data/zarnel_reward_set.json")["zarnel_tiers"].Items()) {
    // Counts over all tiers: 250 points reach the milestones at 100 and 200, but not the one at
    // 300.
    milestones += std::ranges::count_if(
        tier["milestones"].Items(), [points](const Json& each) { return each["amount"].As<std::int64_t>() <= points; });
  }
  _previous = {{"zarnel_collected", points},
               {"biggest_win", _player.BiggestWin},
               {"zarnel_rewards_count", milestones},
               {"objectives_completed", _player.CompletedObjectives},
               {"autocollected_rewards", SettleRewards()}};
  // Must be kept before the player is set back to tier 1, since Introduce() picks the head start
  // by it.
  _previousTier = _player.Get("zarnel")["tier_id"];
  ++_started;
  // The new season gets its full length, however late the client asks for it.
  _secondsLeft = kSeasonSeconds;
  _player.StartSeason();
  _player.Set("zarnel", JsonObject{{"tier_id", 1}});
  _backend.Get<Missions>().RestartSeasonalChallenges();
  Introduce();
}

JsonArray Seasons::SettleRewards() {
  const auto& flags = _backend.GetOptions().Flags;
  const bool keeps = std::ranges::count(flags, "uncollected_season_reward") > 0;
  auto& rewards = _backend.Get<Rewards>();
  JsonArray paid;
  for (const std::string source :
       {"zarnel_milestone", "zarnel_milestone_boost", "seasonal_challenge_mission_objective"}) {
    for (const Json& each : rewards.Take(source)) {
      const auto linkedId = each["linked_id"].Or("");
      // The prefix also covers the boosted milestones, so both kinds move to the one source for
      // the season before. Challenge rewards are paid even with the flag, and kept rewards are
      // missing from the returned list.
      if (keeps && source.starts_with("zarnel_milestone")) {
        rewards.Grant("zarnel_milestone_prev_season", linkedId, each["item"]);
      } else {
        paid.push_back(rewards.Pay(source, linkedId, each["item"])["item"]);
      }
    }
  }
  return paid;
}

}  // namespace qs::sandbox
