/*
 * Answers the sandbox client's requests about the account: bearer tokens, the user, tutorial
 * flags, profiles and deactivation. The constructor registers a handler for each route, and the
 * handlers capture `this`, so the object must outlive their use. Flags and the token count live in
 * this object, while the name, language and deeds belong to `_player`. The profile is put together
 * again on each request, so it shows what the player has done up to then.
 */
#include "base/time.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

constexpr int kBearerTokenSeconds = 3600;

class Account final : public Feature {
 public:
  explicit Account(Backend& backend) : Feature(backend) {
    backend.Route("GET /auth", [this](const Request&) {
      // The counter makes each token different: sandbox-bearer-1, then sandbox-bearer-2. The
      // expiry is a point in Unix time, not a duration.
      return Success(JsonObject{{"jwt", "sandbox-bearer-" + std::to_string(++_bearerTokens)},
                                {"expiry", DateTime::UtcNow().ToUnixSeconds() + kBearerTokenSeconds}});
    });
    backend.Route("GET /user", [this](const Request&) { return Success(_player.ToJson()); });
    backend.Route("/user_flags", [this](const Request&) { return Success(_flags); });
    backend.Route("POST /user_flags/update", [this](const Request& request) {
      _flags = Merged(_flags, request.JsonBody());
      return Success();
    });
    if (backend.GetOptions().HasTutorials) {
      // Of these, the client takes a flag that the backend doesn't know as set.
      _flags = Json::Parse(R"({"flags": {"hard_currency_tutorial_seen": false, "zarnel_strikes_seen": false,
                                         "zarnel_strikes_introduction_seen": false}})");
    }
    if (backend.GetOptions().NewPlayer == NewPlayerMeets::OlderTutorials) {
      // Must follow the block above, whose assignment replaces all the flags and would drop these.
      _flags = Merged(_flags, Json::Parse(R"({"flags": {"collectables_trade_tutorial_seen": false,
                                                        "piggy_stamps_introduction_seen": false}})"));
    }
    // For tools/kill_client, as if the player had signed in to his other game account on another device.
    backend.OpenRoute("POST {host}/play_as/{game_account}", [this](const Request& request) {
      _backend.PlayAs(request.Text("game_account"));
      return Success();
    });
    // The files are read here, while the backend is set up, and not when a download is requested.
    for (const FileInfo& each : LocalFiles().ListFiles("sandbox/backend/data/profile")) {
      backend.Get<Downloads>().Offer("profile/" + FileNameOf(each.Path), LocalFiles().Read(each.Path));
    }
    backend.AddTo("/user_profiles", [this](const Request&) { return Profile(); });
    backend.Route("/user_profiles/profile_name", [this](const Request& request) {
      _player.Set("name", request.Text("name"));
      return Success();
    });
    backend.Route("/user_profiles/profile_language", [this](const Request& request) {
      _player.Set("profile_language", request.Text("profile_language"));
      return Success();
    });
    backend.Route("/platform_accounts/deactivate", [this](const Request& request) {
      _backend.Deactivate(request.Text("api_token"));
      return Success(_backend.File("answers/platform_accounts/deactivate.json"));
    });
  }

 private:
  // What the player has done since the start is added to the numbers in the file, unless their season has ended.
  JsonObject Profile() const {
    JsonObject stats;
    for (const auto& [period, each] : _profile["stats"].Members()) {
      const bool isNewSeason = period == "current_season" && _player.EarlierDeeds;
      JsonObject counts;
      for (const auto& [deed, before] : each.Members()) {
        // If the file says 120 and the player has 5 deeds, the sum is 125. In a new season the
        // file's number is ignored: with 3 earlier deeds the sum is -3 + 5 = 2, just those done
        // since the season began. Only deeds that the file lists are counted.
        const std::int64_t earlier = isNewSeason ? -(*_player.EarlierDeeds)[deed] : before.As<std::int64_t>();
        counts[deed] = earlier + _player.Deeds[deed];
      }
      stats[period] = std::move(counts);
    }
    return Merged(_profile, JsonObject{{"stats", std::move(stats)}}).Members();
  }

  // These initialisers run before the constructor's body, which may replace or extend the flags.
  // The profile is picked once, by the player's platform account id at that time.
  const Json _profile = _backend.File("data/profiles.json")[_player.Get("platform_account_id").As<std::string>()];
  Json _flags = _backend.File("answers/user_flags.json");
  int _bearerTokens = 0;
};

const FeatureOf<Account> kAccount;

}  // namespace
}  // namespace qs::sandbox
