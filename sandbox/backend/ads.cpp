/*
 * Tells the client where it can offer ads, and pays out when the ad network reports a watched one.
 * Reward starts the placement's cooldown in _nextAds, and Settings adds its end to that placement
 * the next time the client asks for /adsinfo.
 */
#include "sandbox/backend/ads.h"

#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

const FeatureOf<Ads> kAds;

}  // namespace

Ads::Ads(Backend& backend) : Feature(backend) {
  backend.AddTo("/init", [](const Request&) {
    const JsonObject wait{{"name", "waitDuration"}, {"type", "float"}, {"value", 30}};
    const JsonObject flag{{"name", "rewarded_ads_wait_timeout"}, {"value", "enabled"}, {"parameters", JsonArray{wait}}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  backend.Route("GET /adsinfo", [this](const Request&) { return Success(Settings()); });
}

// A placement without an entry in _nextAds goes out as the data file has it. The account id must
// be numeric, because std::stoi throws otherwise.
Json Ads::Settings() const {
  JsonArray placements;
  for (const Json& each : _data["placements"].Items()) {
    const auto next = _nextAds.find(each["placement"].Or(""));
    placements.push_back(next == _nextAds.end() ? each
                                                : Merged(each, JsonObject{{"next_ad_ts", next->second.ToIso()}}));
  }
  return JsonObject{{"app_key", "sandbox"},
                    {"displayad_enabled", true},
                    {"custom_segment_name", ""},
                    {"user_id", std::stoi(_player.Get("game_account_id").As<std::string>())},
                    {"placements", std::move(placements)}};
}

void Ads::Reward(const std::string& userId, const std::string& placement) {
  if (userId != _player.Get("game_account_id")) return;
  for (const Json& each : _data["placements"].Items()) {
    if (each["placement"] != placement) continue;
    // Without a cooldown_period the next ad is due at once. Rewarding a placement again restarts
    // its cooldown from now.
    _nextAds[placement] = DateTime::UtcNow() + TimeSpan::FromSeconds(each["cooldown_period"].Or(0));
  }
  _backend.Get<Missions>().Advance({{"watch_ads", 1}});
  for (const Json& each : _data["rewards"][placement].Items()) _backend.Get<Rewards>().Grant("ads", placement, each);
  // Raised last, after the calls that start the cooldown, advance the mission and grant the
  // rewards.
  Watched(placement);
}

}  // namespace qs::sandbox
