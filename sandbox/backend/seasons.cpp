#include "sandbox/backend/seasons.h"

#include <algorithm>
#include <cmath>

#include "client/core/assets/asset_groups.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

constexpr double kSeasonSeconds = 60 * 24 * 60 * 60;
constexpr double kSecondsToAsk = 120;

const FeatureOf<Seasons> kSeasons;

}  // namespace

Seasons::Seasons(Backend& backend) : Feature(backend), _secondsLeft(kSeasonSeconds) {
  for (const std::string& folder : LocalFiles().ListFolders("sandbox/backend/data/seasons")) {
    const std::string name = FileNameOf(folder);
    backend.Get<AssetBundles>().Offer(assets::AssetGroups::Seasons, name + "/seasonassetbundle",
                                      [name] { return PackFolder("backend/data/seasons/" + name); });
  }
  backend.AddTo("/init", [this](const Request&) { return JsonObject{{"season", Current()}}; });
  backend.Route("POST /season", [this](const Request&) {
    if (_secondsLeft <= 0 && _lockedSeconds <= 0) StartNext();
    return Success(JsonObject{{"season", Current()},
                              {"user", _player.ToJson()},
                              {"zarnel_reward_set", _backend.File("data/zarnel_reward_set.json")}});
  });
  backend.Route("POST /user_profiles/season_info_seen", [this](const Request& request) {
    _isInfoSeen = request.Text("season_info_popup_seen") == "true";
    return Success();
  });
}

void Seasons::Step(float seconds) {
  _secondsLeft -= seconds;
  if (_secondsLeft + _lockedSeconds <= 0) _lockedSeconds = 0;
  // A client that runs when the season ends asks for the next one. This player was away.
  if (_secondsLeft + _lockedSeconds < -kSecondsToAsk) StartNext();
}

JsonObject Seasons::Current() const {
  JsonObject season = _seasons[_started % _seasons.Items().size()].Members();
  season["time_left"] = static_cast<std::int64_t>(std::ceil(std::max(_secondsLeft, 0.0)));
  season["locked"] = _lockedSeconds > 0;
  season["spin_locked_time"] = _lockedSeconds;
  season["season_info_popup_seen"] = _isInfoSeen;
  return season;
}

void Seasons::EndIn(double seconds, double lockedSeconds) {
  _secondsLeft = seconds;
  _lockedSeconds = lockedSeconds;
}

// The players begin again at the first tier.
void Seasons::StartNext() {
  ++_started;
  _secondsLeft = kSeasonSeconds;
  _player.Add("zarnel", -_player.Balance("zarnel"));
  _player.Set("zarnel", JsonObject{{"tier_id", 1}});
}

}  // namespace qs::sandbox
