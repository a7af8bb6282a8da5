/*
 * Keeps the player's inbox items by id and lets the client list, count, mark, click and delete
 * them. Items come from the data file at the start and from announced events later. An item leaves
 * the list when its time is over or when it is used up by a click, a withdrawn offer or a watched
 * ad. A click on a known item is answered directly and also published, with a flag that tells
 * whether the item goes away.
 */
#include <algorithm>
#include <limits>
#include <map>
#include <optional>
#include <string>

#include "base/time.h"
#include "sandbox/backend/ads.h"
#include "sandbox/backend/crm.h"

namespace qs::sandbox {
namespace {

constexpr const char* kStatusUpdate = "inbox_status_update";
constexpr const char* kItemProcessed = "item_processed";

// The CRMs in the player's inbox. A click is answered on the inbox's own push channel.
class Inbox final : public Feature {
 public:
  explicit Inbox(Backend& backend) : Feature(backend) {
    for (const Json& each : backend.File("data/inbox.json").Items()) Add(each);
    backend.AddTo("/init", [](const Request&) {
      return JsonObject{{"ab_testing", JsonArray{JsonObject{{"experiment_name", "crm_hub"}, {"value", "enabled"}}}}};
    });

    const std::string inbox = "/inbox/external/v1/inbox";
    backend.BearerRoute("GET " + inbox, [this](const Request&) { return Success(JsonObject{{"items", List()}}); });
    backend.BearerRoute("GET " + inbox + "/overview", [this](const Request&) { return Success(Overview()); });
    backend.BearerRoute("GET " + inbox + "/settings", [this](const Request&) {
      const JsonObject socket{{"url", _backend.GetOptions().Socket + "inbox"}, {"channel", _channel}};
      return Success(JsonObject{{"websocket", socket}});
    });
    backend.BearerRoute("PUT " + inbox + "/seen", [this](const Request& request) { return MarkSeen(request); });
    backend.BearerRoute("POST " + inbox + "/item/{id}", [this](const Request& request) { return Click(request); });
    backend.BearerRoute("DELETE " + inbox + "/{id}", [this](const Request& request) {
      // extract removes the item and hands it over in one step, so its content can still be sent.
      // An empty handle means that the id is unknown.
      const auto removed = _items.extract(request.Number("id"));
      return removed.empty() ? ScriptedAnswer{.Status = 404} : Success(removed.mapped().Content);
    });

    // Both events must go out on the channel that the settings route names, because that is the
    // one the client is told about.
    for (const char* each : {kStatusUpdate, kItemProcessed}) backend.UseChannel(each, _channel);
    backend.OnAnnounced(kStatusUpdate, [this](const Json& event) {
      if (event["data"]["show_item"].IsObject()) Add(event["data"]["show_item"]);
    });
    backend.Get<Crms>().Withdrawn += [this](const std::string& offerId) {
      // An item that is already used stays so, whichever offer is withdrawn.
      for (auto& [id, each] : _items) each.IsUsed = each.IsUsed || each.Content["data"]["offer_id"] == offerId;
    };
    backend.Get<Ads>().Watched += [this](const std::string& placement) {
      // Several items may name the same placement, so only the one clicked last counts. It may
      // have been deleted since, hence the search by id.
      const auto clicked = _items.find(_lastClicked);
      if (clicked != _items.end() && clicked->second.Target()["placement_name"] == placement)
        clicked->second.IsUsed = true;
    };
  }

 private:
  struct Item {
    Json Content;
    std::optional<DateTime> End;
    bool IsUsed = false;

    const Json& Target() const { return Content["data"]["delivery_method"]["target"]; }
    bool IsListed() const { return !IsUsed && (!End || DateTime::UtcNow() < *End); }
    Json Current() const {
      if (!End) return Content;
      // Counted anew on each call, because the stored expires_in dates from Add. Fractions are
      // cut, so 59.9 seconds give 59, and a past end gives 0.
      const int left = static_cast<int>((*End - DateTime::UtcNow()).TotalSeconds());
      return Merged(Content, JsonObject{{"expires_in", std::max(left, 0)}});
    }
  };

  void Add(const Json& content) {
    // An item with a known id is replaced as a whole, so it loses its used mark and its old end.
    Item& item = _items[content["id"].As<std::int64_t>()] = {.Content = content};
    // A missing or zero expires_in leaves End empty, and the item then stays until it is used or
    // deleted.
    if (const int seconds = content["expires_in"].Or(0); seconds > 0)
      item.End = DateTime::UtcNow() + TimeSpan::FromSeconds(seconds);
  }

  JsonArray List() const {
    JsonArray items;
    for (const auto& [id, each] : _items) {
      if (each.IsListed()) items.push_back(each.Current());
    }
    return items;
  }

  Json Overview() const {
    const JsonArray items = List();
    int next = std::numeric_limits<int>::max();
    // An item without an end leaves the minimum as it is: 300, none and 120 give 120. If no item
    // has an end, the largest int remains and the member is left out below.
    for (const Json& each : items) next = std::min(next, each["expires_in"].Or(next));
    JsonObject overview{
        {"item_count", items.size()},
        {"unseen_item_count", std::ranges::count_if(items, [](const Json& each) { return each["seen"] != true; })}};
    if (next != std::numeric_limits<int>::max()) overview["next_item_expires_in"] = next;
    return overview;
  }

  ScriptedAnswer MarkSeen(const Request& request) {
    JsonArray seen;
    for (const std::string& id : request.List("ids[]")) {
      const auto item = _items.find(std::stoll(id));
      // Unknown ids are skipped, so the answer can have fewer items than the request.
      if (item == _items.end()) continue;
      item->second.Content = Merged(item->second.Content, JsonObject{{"seen", true}});
      seen.push_back(item->second.Current());
    }
    return Success(JsonObject{{"items", std::move(seen)}});
  }

  // The client may repeat a click whose answer was lost. It is confirmed again, but pays nothing. What the player must
  // pay for or watch stays until he has done so.
  ScriptedAnswer Click(const Request& request) {
    const auto found = _items.find(request.Number("id"));
    if (found == _items.end()) return {.Status = 404};
    Item& item = found->second;
    _lastClicked = found->first;
    // The result of Pay decides whether the item is used up, and false keeps it listed for another
    // click. A used or expired item does not reach Pay.
    if (item.IsListed()) item.IsUsed = _backend.Get<Crms>().Pay(item.Content["data"], request.Text("target_id"));
    // Published after the payment, so that the remove flag reflects its outcome. It is also true
    // for an item whose time is over.
    _backend.Publish(JsonObject{{"event_name", kItemProcessed},
                                {"data", Merged(item.Current(), JsonObject{{"remove", !item.IsListed()}})}});
    return Success(item.Current());
  }

  const std::string _channel = "inbox-" + _player.Get("game_account_id").As<std::string>();
  std::map<std::int64_t, Item> _items;  // by id
  std::int64_t _lastClicked = 0;
};

const FeatureOf<Inbox> kInbox;

}  // namespace
}  // namespace qs::sandbox
