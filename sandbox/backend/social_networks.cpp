/*
 * Decides which game account a person's social network account belongs to. The links are kept in
 * SharedByAccounts, by the network's id of the person, and not in the player. Connect links an
 * account that is new or already the player's own, and otherwise reports a conflict with a summary
 * of both sides. Migrate settles it by linking to the current game account or by playing the other
 * one, and marks a bonus as due, which Step then offers.
 */
#include "base/time.h"
#include "client/core/network/meridial_error.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/phone/social_sign_in.h"

namespace qs::sandbox {
namespace {

constexpr const char* kAccounts = "social_accounts";
constexpr const char* kSocialBonus = "social_bonus";  // "due" or "paid" once the person has chosen a game account
constexpr int kSocialNetworkValidationFailed = 71;

// Links accounts of social networks to game accounts. Ada's Google account belongs to her other game account, so that
// connecting it here makes a conflict.
class SocialNetworks final : public Feature {
 public:
  explicit SocialNetworks(Backend& backend) : Feature(backend) {
    // Leaves links that are already there as they are, since emplace does not replace an entry.
    // _data is ready here because members are initialised before the constructor's body.
    backend.SharedByAccounts.emplace(kAccounts, _data["accounts"]);
    backend.Route("GET /social_networks/configs", [this](const Request&) { return Success(_data["configs"]); });
    backend.Route("GET /social_networks/list", [this](const Request&) { return Success(List()); });
    backend.Route("POST /social_networks/connect", [this](const Request& request) { return Connect(request); });
    backend.Route("POST /social_networks/migrate", [this](const Request& request) { return Migrate(request); });
    // Logging out only disables the link. The account keeps its owner and stays in the list, and
    // connecting it again enables it.
    backend.Route("POST /social_networks/logout", [this](const Request& request) {
      for (const auto& [id, each] : Accounts().Members()) {
        if (IsLinked(each) && each["network"] == request.Text("network")) Change(id, {{"enabled", false}});
      }
      return Success(List());
    });
  }

  // The chosen game account gets the bonus once it is the one that is played.
  void Step(float) override {
    const auto bonus = _backend.SharedByAccounts.find(kSocialBonus);
    if (bonus == _backend.SharedByAccounts.end() || bonus->second != "due") return;
    // Marked before the offer, so that later steps return early and the bonus is offered once.
    _backend.SharedByAccounts[kSocialBonus] = "paid";
    OfferBonus();
  }

 private:
  // By the network's id of the person.
  Json Accounts() const { return _backend.SharedByAccounts.at(kAccounts); }
  // Merges into the stored entry, so callers name only the members that change.
  void Change(const std::string& id, const JsonObject& members) {
    _backend.SharedByAccounts[kAccounts] = Merged(Accounts(), JsonObject{{id, members}});
  }
  std::string OwnAccount() const { return _player.Get("game_account_id").As<std::string>(); }
  // Ids are compared as text, the form in which Link stores them.
  bool IsLinked(const Json& account) const { return account["game_account_id"] == OwnAccount(); }

  ScriptedAnswer Connect(const Request& request) {
    const std::string network = request.Text("network");
    const Json details = request.JsonBody()[network];
    if (!IsGenuine(network, details)) return Refusal(kSocialNetworkValidationFailed, "The sign-in is not genuine");

    // An id that nobody has linked yet falls back to the player's own account, and so is no
    // conflict.
    const std::string owner = Accounts()[details["id"].Or("")]["game_account_id"].Or(OwnAccount());
    // On a conflict nothing is linked and no bonus offered. The client gets both summaries to
    // choose from.
    if (owner != OwnAccount()) {
      return Success(JsonObject{{"connection_status", "conflict"},
                                {"user", _player.ToJson()},
                                {"current_account_info", Summary(OwnAccount())},
                                {"other_account_info", Summary(owner)}});
    }
    Link(network, details);
    return Success(JsonObject{
        {"connection_status", "added"}, {"user", _player.ToJson()}, {"bonus", JsonObject{{"amount", OfferBonus()}}}});
  }

  // Keeps one of the two game accounts for this person. The other one stays, without the network's account.
  ScriptedAnswer Migrate(const Request& request) {
    const std::string network = request.Text("network");
    const std::string kept = request.Text("game_account_id");
    const Json details = request.JsonBody()[network];
    if (!IsGenuine(network, details)) return Refusal(kSocialNetworkValidationFailed, "The sign-in is not genuine");

    // Linking to the current account overwrites the former owner, which loses the network's
    // account. If the other one is kept, the links stay untouched and only the played account
    // changes.
    if (kept == OwnAccount()) {
      Link(network, details);
    } else {
      _backend.PlayAs(kept);
    }
    // Has no effect once the entry exists, so a second migration does not turn "paid" back into
    // "due".
    _backend.SharedByAccounts.emplace(kSocialBonus, "due");
    // Describes the kept account, which need not be the one that sent the request.
    return Success(JsonObject{{"connection_status", "added"}, {"user", _backend.PlayerOf(kept).ToJson()}});
  }

  // Google's id_token must equal what Sign makes of the person's id. Details from other networks
  // are not compared with anything.
  static bool IsGenuine(const std::string& network, const Json& details) {
    return network != "google" || details["id_token"] == SocialSignIn::Sign(details["id"].Or(""));
  }

  void Link(const std::string& network, const Json& details) {
    Change(details["id"].Or(""),
           {{"network", network}, {"name", details["name"]}, {"enabled", true}, {"game_account_id", OwnAccount()}});
  }

  // Returns the amount for the answer, or 0 if the bonus was collected before, in which case it is
  // not offered again.
  std::int64_t OfferBonus() {
    auto& bonuses = _backend.Get<Bonuses>();
    const Json bonus = bonuses.Bonus("social_connect_bonus");
    if (bonus["collected"] == true) return 0;
    bonuses.Offer("social_connect_bonus", {{"amount", bonus["display_amount"]}});
    return bonus["display_amount"].As<std::int64_t>();
  }

  Json Summary(const std::string& gameAccount) const {
    const std::string today = DateTime::UtcNow().ToIso();
    const Player& player = _backend.PlayerOf(gameAccount);
    // The lookup adds an entry if the account has none, and its level is then reported as 1.
    const Json& starLevel = _backend.SharedByAccounts["star_level_of_" + gameAccount];
    // The id must be numeric, or stoll throws.
    return JsonObject{{"game_account_id", std::stoll(gameAccount)},
                      {"user_summary", JsonObject{{"experience", player.Get("experience")},
                                                  {"created_at", _data["first_visits"][gameAccount].Or(today)},
                                                  {"last_visit_at", today},
                                                  {"currencies", player.Get("currencies")}}},
                      {"starscapes", JsonObject{{"star_level", starLevel.Or(1)}}}};
  }

  JsonObject List() const {
    const std::string photo = _backend.Get<Downloads>().Url("profile/Photo.png");
    JsonArray networks;
    for (const auto& [id, each] : Accounts().Members()) {
      // Skips the links of other game accounts, which share the same store.
      if (!IsLinked(each)) continue;
      networks.push_back(JsonObject{
          {"network", each["network"]}, {"name", each["name"]}, {"image", photo}, {"enabled", each["enabled"]}});
    }
    return {{"networks", std::move(networks)}};
  }

  const Json _data = _backend.File("data/social_networks.json");
};

const FeatureOf<SocialNetworks> kSocialNetworks;

}  // namespace
}  // namespace qs::sandbox
