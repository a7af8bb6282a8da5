#include "base/time.h"
#include "client/core/network/meridial_error.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/phone/social_sign_in.h"

namespace qs::sandbox {
namespace {

constexpr const char* kOwners = "social_network_owners";
constexpr int kSocialNetworkValidationFailed = 71;

// Links accounts of social networks to game accounts. Ada's Google account belongs to her other game account, so that
// connecting it here makes a conflict.
class SocialNetworks final : public Feature {
 public:
  explicit SocialNetworks(Backend& backend) : Feature(backend) {
    backend.SharedByAccounts.emplace(kOwners, _data["owners"]);
    backend.Route("GET /social_networks/configs", [this](const Request&) { return Success(_data["configs"]); });
    backend.Route("GET /social_networks/list", [this](const Request&) { return Success(List()); });
    backend.Route("POST /social_networks/connect", [this](const Request& request) { return Connect(request); });
    backend.Route("POST /social_networks/migrate", [this](const Request& request) { return Migrate(request); });
    backend.Route("POST /social_networks/logout", [this](const Request& request) {
      _linked[request.Text("network")]["enabled"] = false;
      return Success(List());
    });
  }

 private:
  Json Owner(const std::string& socialId) const { return _backend.SharedByAccounts.at(kOwners)[socialId]; }

  ScriptedAnswer Connect(const Request& request) {
    const std::string network = request.Text("network");
    const Json details = request.JsonBody()[network];
    if (!IsGenuine(network, details)) return Refusal(kSocialNetworkValidationFailed, "The sign-in is not genuine");

    const std::string own = _player.Get("game_account_id").As<std::string>();
    const std::string owner = Owner(details["id"].Or("")).Or(own);
    if (owner != own) {
      return Success(JsonObject{{"connection_status", "conflict"},
                                {"user", _player.ToJson()},
                                {"current_account_info", Summary(own)},
                                {"other_account_info", Summary(owner)}});
    }
    Link(network, details, own);
    return Success(JsonObject{
        {"connection_status", "added"}, {"user", _player.ToJson()}, {"bonus", JsonObject{{"amount", OfferBonus()}}}});
  }

  // Keeps one of the two game accounts for this person. The other one stays, without the network's account.
  ScriptedAnswer Migrate(const Request& request) {
    const std::string network = request.Text("network");
    const std::string kept = request.Text("game_account_id");
    const Json details = request.JsonBody()[network];
    if (!IsGenuine(network, details)) return Refusal(kSocialNetworkValidationFailed, "The sign-in is not genuine");

    if (kept == _player.Get("game_account_id").As<std::string>()) {
      Link(network, details, kept);
    } else {
      _backend.PlayAs(kept);
    }
    return Success(JsonObject{{"connection_status", "added"}, {"user", _backend.PlayerOf(kept).ToJson()}});
  }

  static bool IsGenuine(const std::string& network, const Json& details) {
    return network != "google" || details["id_token"] == SocialSignIn::Sign(details["id"].Or(""));
  }

  void Link(const std::string& network, const Json& details, const std::string& gameAccount) {
    _backend.SharedByAccounts[kOwners] =
        Merged(_backend.SharedByAccounts[kOwners], JsonObject{{details["id"].Or(""), gameAccount}});
    _linked[network] = {{"network", network},
                        {"name", details["name"]},
                        {"image", _backend.Get<Downloads>().Url("profile/Photo.png")},
                        {"enabled", true}};
  }

  std::int64_t OfferBonus() {
    auto& bonuses = _backend.Get<Bonuses>();
    const Json bonus = bonuses.Bonus("social_connect_bonus");
    if (bonus["collected"] == true) return 0;
    bonuses.Offer("social_connect_bonus", {{"amount", bonus["display_amount"]}});
    return bonus["display_amount"].As<std::int64_t>();
  }

  Json Summary(const std::string& gameAccount) const {
    const Player& player = _backend.PlayerOf(gameAccount);
    return JsonObject{{"game_account_id", std::stoll(gameAccount)},
                      {"user_summary", JsonObject{{"experience", player.Get("experience")},
                                                  {"created_at", "2026-03-14T10:00:00Z"},
                                                  {"last_visit_at", DateTime::UtcNow().ToIso()},
                                                  {"currencies", player.Get("currencies")}}},
                      {"starscapes", JsonObject{{"star_level", player.Get("level")}}}};
  }

  JsonObject List() const {
    JsonArray networks;
    for (const auto& each : _linked) networks.push_back(each.second);
    return {{"networks", std::move(networks)}};
  }

  const Json _data = _backend.File("data/social_networks.json");
  std::map<std::string, JsonObject> _linked;  // by network
};

const FeatureOf<SocialNetworks> kSocialNetworks;

}  // namespace
}  // namespace qs::sandbox
