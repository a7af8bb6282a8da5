#include "sandbox/backend/crm.h"

#include <algorithm>

#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/game_pictures.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

// Other files name these, as in "{host}/files/crm/parade.png".
constexpr struct OfferPicture {
  const char* Name;
  const char* Emblem;
  int Game;  // whose colour it has
  int Width;
  int Height;
  const char* Title = "";
  const char* Hint = "";
  const char* Left = "";  // above the first of two buttons
  const char* Right = "";
} kPictures[] = {
    {"coins", "Coins", 1, 960, 600},
    {"coins_tile", "Coins", 1, 480, 620},
    {"orb", "Orb", 4, 960, 600},
    {"orb_tile", "Orb", 4, 480, 620},
    {"harbour", "Harbour", 1, 960, 600},
    {"orchard", "Orchard", 3, 960, 600},
    {"parade", "Parade", 4, 960, 600},
    {"lagoon", "Lagoon", 5, 960, 600},
    {"lagoon_tile", "Lagoon", 5, 480, 620},
    {"welcome", "Coins", 1, 960, 600, "250,000 COINS FOR YOU", "TAP TO COLLECT"},
    {"details", "Parade", 4, 960, 600, "TELL US YOUR MAIL ADDRESS"},
    {"video", "Coins", 1, 960, 600, "A GIFT FOR YOU", "TAP TO WATCH A VIDEO"},
    {"video_tile", "Coins", 1, 480, 620, "WATCH A VIDEO"},
    {"choice", "Lagoon", 5, 960, 600, "CHOOSE YOUR GIFT", "", "100,000 COINS", "20 GEMS"},
    {"offers", "Lagoon", 5, 960, 600, "TWO OFFERS FOR YOU", "", "700,000 COINS", "1,500,000 COINS"},
    {"golden_cases", "Coins", 3, 960, 600, "GOLDEN CASES", "TAP TO SEE THE PRIZES"},
    {"product", "Coins", 4, 960, 600, "AN OFFER FOR YOU", "TAP TO BUY"},
    {"product_tile", "Coins", 4, 480, 620, "AN OFFER"},
};
constexpr float kEmblemShare = 0.8f, kEmblemShareBelowTitle = 0.6f;

std::string DrawOfferPicture(const OfferPicture& picture) {
  const Vector2 center(picture.Width / 2.0f, picture.Height / 2.0f);
  const auto write = [&](std::string_view words, float y) {
    return Writing{std::string(words), {center.X, y}, std::min(46.0f, 0.72f * picture.Width / words.size())};
  };
  std::vector<Writing> writings;
  if (*picture.Title) writings.push_back(write(picture.Title, picture.Height - 65.0f));
  if (*picture.Hint) writings.push_back(write(picture.Hint, 50));
  writings.push_back({picture.Left, {center.X - 180, 130}, 23});
  writings.push_back({picture.Right, {center.X + 180, 130}, 23});
  const float side = (*picture.Title ? kEmblemShareBelowTitle : kEmblemShare) * std::min(picture.Width, picture.Height);
  return DrawGamePicture({.Id = picture.Game, .Name = picture.Emblem}, picture.Width, picture.Height, center, side,
                         writings);
}

// The order that takes an offer out of the lobby. Null for a popup.
Json RemovalOf(const Json& crm, const std::string& offerId) {
  const Json& method = crm["delivery_method"];
  const std::string type = method["type"].Or("");
  if (!method["tile_id_target"].IsNull()) {
    return JsonObject{{"type", "remove_tile_image"}, {"tile_action_id", offerId}};
  }
  if (type.ends_with("_offer_banner") || type == "banner_variable_crm") {
    return JsonObject{{"type", "remove_banner_action"}, {"banner_action_id", offerId}};
  }
  return {};
}

// A tile with a second picture only opens a popup, which reports a click of its own.
bool IsAccepted(const std::string& report, const Json& crm) {
  return report == "clicked" || (report == "tile_clicked" && crm["delivery_method"]["secondary_url"].IsNull());
}

}  // namespace

const FeatureOf<Crms> kCrms;

Crms::Crms(Backend& backend) : Feature(backend) {
  for (const auto& each : kPictures) {
    const std::string path = std::string("crm/") + each.Name + ".png";
    backend.Get<Downloads>().Offer(path,
                                   [&each, path] { return MadeOnce(path, [&] { return DrawOfferPicture(each); }); });
  }
  backend.AddTo("/init", [this](const Request&) {
    OfferAgain();
    const auto flag = [](const char* name, const char* parameter, int value) {
      const JsonObject number{{"name", parameter}, {"type", "int"}, {"value", value}};
      return JsonObject{{"name", name}, {"value", "enabled"}, {"parameters", JsonArray{number}}};
    };
    // The lobby's menu of offers opens once by itself, and warns when an offer is about to end.
    const JsonArray flags{flag("deals_menu_autoopen", "autoclose_time", 6),
                          flag("deal_about_to_expire", "special_expiry_threshold", 60)};
    return JsonObject{
        {"settings",
         JsonObject{{"crm", JsonObject{{"interval_time", 1}, {"max_crm_queue", 30}, {"available_for", 24 * 60 * 60}}},
                    {"feature_flags", flags}}}};
  });
  backend.OnAnnounced("show_crm", [this](const Json& crm) {
    const Json& method = crm["delivery_method"];
    if (method["type"].Or("").starts_with("remove_")) {
      _offers.erase(method["tile_action_id"].Or(method["banner_action_id"].Or("")));
      return;
    }
    const std::string offerId = crm["offer_id"].Or("");
    _unclicked[offerId] = crm;
    _offers[offerId] = {RemovalOf(crm, offerId), DateTime::UtcNow()};
  });
  backend.Route("POST /crm/log", [this](const Request& request) { return Log(request); });
  backend.Route("POST /mobile_payload", [this](const Request& request) { return OpenPayload(request); });
}

std::vector<std::string> Crms::ReportsOn(const std::string& offerId) const {
  const auto found = _reports.find(offerId);
  return found == _reports.end() ? std::vector<std::string>() : found->second;
}

// The client repeats a report whose answer was lost, so a click pays only once until the offer is sent again.
ScriptedAnswer Crms::Log(const Request& request) {
  const std::string offerId = request.Text("offer_id"), report = request.Text("event_type"),
                    data = request.Text("data");
  _reports[offerId].push_back(report);
  const auto offer = _offers.find(offerId);
  const auto found = _unclicked.find(offerId);
  // Without a close button, only a restart of the client has closed it.
  const bool stays = report == "shown" || (report == "closed" && found != _unclicked.end() &&
                                           !found->second["delivery_method"]["show_close_button"].Or(true));
  if (offer != _offers.end() && offer->second.IsPopup() && !stays) _offers.erase(offer);
  if (found != _unclicked.end() && IsAccepted(report, found->second) &&
      Pay(found->second, data.empty() ? "" : Json::Parse(data)["argument_change"].Or(""))) {
    _unclicked.erase(found);
    if (report == "clicked") Withdraw(offerId);
  }
  return Success(JsonObject{{"user", _player.ToJson()}});
}

// A notification or link that names an offer brings the player that offer, until he has collected it. The client also
// names the offers of earlier links.
ScriptedAnswer Crms::OpenPayload(const Request& request) {
  const std::string offerId = request.Text("payload[offer_id]");
  if (offerId.empty() || std::ranges::count(_reports[offerId], "clicked") > 0) return Success();
  const Json crm = Merged(_backend.File("data/promotion.json"), JsonObject{{"offer_id", offerId}});
  _unclicked[offerId] = crm;
  return Success(JsonObject{{"user", _player.ToJson()}, {"crm", crm}});
}

bool Crms::Pay(const Json& crm, const std::string& choice) {
  const std::string offerId = crm["offer_id"].Or("");
  const Json& target = crm["delivery_method"]["target"];
  if (target["type"] != "multiple") return PayTarget(target, offerId);
  bool isUsed = false;
  for (const Json& each : target["targets"].Items()) {
    if (target["target_to_award"] != "all" && each["target_id"].ToString() != choice) continue;
    isUsed = PayTarget(each, offerId) || isUsed;
  }
  return isUsed;
}

void Crms::Withdraw(const std::string& offerId) {
  Withdrawn(offerId);
  const auto offer = _offers.extract(offerId);
  if (!offer || offer.mapped().IsPopup()) return;
  _backend.Publish(JsonObject{{"event", "show_crm"},
                              {"offer_id", "used " + offerId},
                              {"priority", 1},
                              {"delivery_method", offer.mapped().Removal}});
}

// A client that has been started anew, or that played another account, knows nothing of its offers. One that only
// restarts by itself still listens, and keeps those in its lobby, but not the popups that wait.
void Crms::OfferAgain() {
  const bool isBack = std::exchange(_visit, _backend.Visits()) != _backend.Visits();
  const bool isListening = _backend.Push().IsHeard(PushChannel::kPlayer);
  for (const auto& [offerId, offer] : _offers) {
    const auto crm = _unclicked.find(offerId);
    if (crm == _unclicked.end() || (isListening && !isBack && !offer.IsPopup())) continue;
    const int period = crm->second["expiry_in"].Or(0);  // 0 is for ever
    const int left = period - static_cast<int>((DateTime::UtcNow() - offer.Announced).TotalSeconds());
    if (period > 0 && left <= 0) continue;
    const Json again = period > 0 ? Merged(crm->second, JsonObject{{"expiry_in", left}}) : crm->second;
    // While the client reads this answer, it forgets the other account's offers.
    _backend.After(isListening ? 1 : 0, [this, again, id = offerId] {
      if (_offers.contains(id) && _unclicked.contains(id)) _backend.Announce(again);
    });
  }
}

// Other targets only lead somewhere. A purchase can be cancelled, and there may be no video.
bool Crms::PayTarget(const Json& target, const std::string& offerId) {
  const std::string type = target["type"].Or("");
  const Json& value = target["value"];
  if (type == "coins") _player.Add(type, target["coins_amount"].Or<std::int64_t>(0));
  if (type == "gems") _player.Add(type, target["points"].Or<std::int64_t>(0));
  if (type == "zarnel_points") _player.Add("zarnel", target["points"].Or<std::int64_t>(0));
  if (type == "currency") _player.Add(value["type"].Or(""), value["value"].Or<std::int64_t>(0));
  if (type == "allocated_item") _backend.Get<AllocatedItems>().Add(target["item_info"]);
  if (type == "reward_pack")
    _backend.Get<Rewards>().Grant("crm", offerId, JsonObject{{"type", type}, {"value", value}});
  return type != "display_ad" && !type.starts_with("product");
}

}  // namespace qs::sandbox
