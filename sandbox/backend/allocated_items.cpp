/*
 * Keeps the player's items by id and answers with those still valid. Items from the answer file
 * and from announced rewards both go through Add, which works out the expiry. An expired item
 * stays in _items until it is replaced or removed; Has, UseFreeSpin and Current skip it.
 */
#include "sandbox/backend/allocated_items.h"

#include <algorithm>

#include "base/time.h"

namespace qs::sandbox {
namespace {

// An item without expire_time never runs out. One whose expiry is exactly now already has.
bool HasRunOut(const Json& item) {
  const std::string expiry = item["expire_time"].Or("");
  return !expiry.empty() && DateTime::UtcNow() >= DateTime::ParseIso(expiry);
}

}  // namespace

const FeatureOf<AllocatedItems> kAllocatedItems;

AllocatedItems::AllocatedItems(Backend& backend) : Feature(backend) {
  const Json first = backend.File("answers/allocated_items/update_seen.json");
  for (const Json& each : first["allocated_items"].Items()) Add(each);

  backend.AddTo("/init", [this](const Request&) { return Current(); });
  backend.AddTo("/game_updates", [this](const Request& request) {
    return request.Text("allocated_items") == "true" ? Current() : JsonObject();
  });
  backend.Route("PUT /allocated_items/update_seen", [this](const Request& request) { return MarkSeen(request); });

  backend.OnAnnounced("event_action_triggered", [this](const Json& event) {
    for (const Json& each : event["rewards"].Items()) {
      if (each["type"] == "allocated_item") Add(each["value"]);
    }
  });
}

void AllocatedItems::Add(const Json& item) {
  if (item["item_type"] == "extra_time_bonus") return Prolong(item);
  JsonObject& stored = _items[item["allocated_item_id"].As<std::string>()];
  const DateTime now = DateTime::UtcNow();
  // Read before the next line overwrites the old item. It is empty for a new id, whose entry has
  // only just been created.
  const std::string expiry = stored["expire_time"].Or("");
  stored = item.Members();
  if (const int seconds = item["original_expiration_in_seconds"].Or(0)) {
    // If the old item has 200 seconds left and the new one brings 600, the end is 800 seconds from
    // now. If the old one has already expired, only the 600 count. The stored duration is changed
    // to match.
    const DateTime start = expiry.empty() ? now : std::max(now, DateTime::ParseIso(expiry));
    const DateTime end = start + TimeSpan::FromSeconds(seconds);
    stored["expire_time"] = end.ToIso();
    stored["original_expiration_in_seconds"] = static_cast<int>((end - now).TotalSeconds());
  }
}

void AllocatedItems::Prolong(const Json& bonus) {
  const TimeSpan time = TimeSpan::FromSeconds(bonus["value"].As<int>());
  for (const Json& each : bonus["allocated_item_affected_ids"].Items()) {
    const std::string id = each.ToString();
    // A bonus neither revives an expired item nor creates an unknown one.
    if (!Has(id)) continue;
    Json& expiry = _items[id]["expire_time"];
    expiry = (DateTime::ParseIso(expiry.As<std::string>()) + time).ToIso();
  }
}

bool AllocatedItems::Has(const std::string& id) const {
  const auto found = _items.find(id);
  return found != _items.end() && !HasRunOut(found->second);
}

std::int64_t AllocatedItems::Boosted(std::int64_t zarnel) const {
  // Starting at 1 means that a multiplier below 1 has no effect. Boosts of 1.5 and 2 turn 101 into
  // 202; 1.5 alone gives 151, because the cast drops the fraction.
  double factor = 1;
  const Json items = Current()["allocated_items"];
  for (const Json& each : items.Items()) {
    if (each["item_type"] == "zarnel_multiplier") factor = std::max(factor, each["value"].Or(1.0));
  }
  return static_cast<std::int64_t>(factor * static_cast<double>(zarnel));
}

bool AllocatedItems::UseFreeSpin(int gameId) {
  // Takes the first match in the order of the ids; a game_id of -1 fits every game. The whole item
  // is erased, so one item is one spin.
  const auto used = std::ranges::find_if(_items, [gameId](const auto& each) {
    const Json item = each.second;
    return item["item_type"] == "free_spins" && (item["game_id"] == -1 || item["game_id"] == gameId) &&
           !HasRunOut(each.second);
  });
  if (used == _items.end()) return false;
  _items.erase(used);
  return true;
}

JsonObject AllocatedItems::Current() const {
  JsonArray items;
  for (const auto& [id, members] : _items) {
    if (!HasRunOut(members)) items.push_back(members);
  }
  return JsonObject{{"allocated_items", std::move(items)}};
}

ScriptedAnswer AllocatedItems::MarkSeen(const Request& request) {
  for (const std::string& id : request.List("item_ids[]")) {
    // The check keeps operator[] from creating an empty item for an unknown id.
    if (_items.contains(id)) _items[id]["seen"] = true;
  }
  return Success(Current());
}

}  // namespace qs::sandbox
