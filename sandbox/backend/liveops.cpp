/*
 * Answers the client's live-ops calls. A call needs a sign-in, is matched by its id to a running
 * event and goes to a function in kCalls, which works on that event's game. Rounds and
 * announcements change the same events from outside these calls. Summary combines the game's own
 * state, the pictures and what was last announced into the entry that List and the published
 * updates share. An event that is over drops out of the list, but its rewards can still be
 * collected or handed out.
 */
#include "sandbox/backend/liveops.h"

#include <algorithm>

#include "engine/device/base64.h"
#include "engine/device/hashes.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/game_pictures.h"
#include "sandbox/backend/rewards.h"

namespace qs::sandbox {
namespace {

constexpr int kNoCurrentEvent = 422;
constexpr int kRefused = 409;
const TimeSpan kDuration = TimeSpan::FromDays(2);

const FeatureOf<LiveOps> kLiveOps;

// A value of the request, which is in its query, form or JSON.
std::string ValueIn(const Request& request, const char* name) {
  const std::string text = request.Text(name);
  if (!text.empty() || !request.Sent.Body.starts_with('{')) return text;
  const Json value = request.JsonBody()[name];
  // A number is taken by its digits, so 17 in JSON gives the same text as 17 in a form. Anything
  // that is neither a number nor a text gives an empty one.
  return value.IsNumber() ? std::string(value.NumberDigits()) : value.Or("");
}

// Plays and saved data must come from the event's game.
void CheckSignature(const LiveOpsGame& game, const Request& request) {
  const Json body = request.JsonBody();
  std::string text;
  // The order of these names is part of the signed text, so it must match the client's. A play and
  // a save send different ones, and those missing are skipped.
  for (const char* name :
       {"data", "event_id", "game_account_id", "minigame_id", "collection_id", "results", "timestamp", "token"}) {
    if (body[name].IsNull()) continue;
    text += name;
    text += body[name].IsArray() ? "" : ValueIn(request, name);
    for (const Json& list : body[name].Items()) {
      // A list adds the type and value of its entries instead of its own text. One result of type
      // action and value Wheel adds resultstypeactionvalueWheel.
      for (const Json& each : list.Items()) text += "type" + each["type"].Or("") + "value" + each["value"].Or("");
    }
  }
  // Each event names its own key, so the same text is signed differently for another event.
  const Json keys = ReadJsonFile("sandbox/content/streaming_assets/config.json");
  if (body["signature"] != ToHex(HmacMd5(keys[game.SigningKeyName].As<std::string>(), text))) {
    throw InvalidOperationException("Not signed: " + text);
  }
}

Json Play(LiveOpsGame& game, const Request& request) {
  CheckSignature(game, request);
  const Json body = request.JsonBody();
  // The first entry of the first list tells what the player did.
  const std::string action = body["results"][0][0]["value"].As<std::string>();
  const Json rewards = game.Play(body["minigame_id"].As<std::int64_t>(), action, body["data"].Or(""));
  if (rewards.IsNull()) return {};
  // Read after the play, so the hammer or candy it took is already gone from the number.
  return JsonArray{JsonObject{{"rewards", rewards}, {"attempts_left", game.Quantity()}}};
}

Json Save(LiveOpsGame& game, const Request& request) {
  CheckSignature(game, request);
  const Json body = request.JsonBody();
  game.Save(body["collection_id"].As<std::int64_t>(), body["data"].As<std::string>());
  // An empty object, since null would be answered with kRefused.
  return JsonObject();
}

Json Sell(LiveOpsGame& game, const Request& request) {
  for (const Json& each : Json::Parse(request.Text("collectibles")).Items()) {
    if (!game.Sell(each["id"].As<std::int64_t>(), each["quantity"].As<std::int64_t>())) return {};
  }
  return JsonObject();
}

// The caller's argument has run by now, so the record shows the game after the change. A refused
// call does not ask for the event, which would mark the player's winnings as seen.
Json EventIf(bool isDone, LiveOpsGame& game) { return isDone ? game.Event() : Json(); }

// What the player does in an event. A null answer refuses it.
constexpr struct {
  const char* Route;
  Json (*Answer)(LiveOpsGame& game, const Request& request);
} kCalls[] = {
    {"GET {host}/live_ops/events/instance", [](auto& game, auto&) { return game.Event(); }},
    {"POST {host}/live_ops/events/replay", [](auto& game, auto&) { return EventIf(game.Replay(), game); }},
    {"POST {host}/live_ops/events/item_generator/collect", [](auto& game, auto&) { return game.CollectGift(); }},
    {"POST {host}/live_ops/activities/reset",
     [](auto& game, auto& request) { return EventIf(game.ResetStage(request.Number("activity_id")), game); }},
    {"POST {host}/live_ops/collectibles/trade",
     [](auto& game, auto& request) {
       return EventIf(game.Trade(request.Number("collectible_id"), request.Number("quantity")), game);
     }},
    {"POST {host}/live_ops/collectibles/sell", Sell},
    {"POST {host}/live_ops/minigames/play", Play},
    {"POST {host}/live_ops/save_data", Save},
};

// The screens of the event's game. A test can offer another bundle in place of one of these.
void OfferPackage(Backend& backend, const std::string& event) {
  auto& downloads = backend.Get<Downloads>();
  const std::string folder = "events/" + event;
  const std::string path = "live_ops/" + event;
  downloads.Offer(path + "/event_config.json", backend.File(folder + "/event_config.json").ToString());
  for (const char* bundle : {"preloader", "main", "style"}) {
    // The lambda copies the folder and the bundle's name, so it can run after this function has
    // returned.
    downloads.Offer(path + "/Android/" + bundle, [=] { return PackFolder("backend/" + folder + "/" + bundle); });
  }
}

}  // namespace

LiveOps::LiveOps(Backend& backend) : Feature(backend) {
  AddEvent("lantern_parade", "Parade");
  AddEvent("lagoon_dive", "Lagoon");
  OpenRoutes();
  backend.AddTo("/init", [](const Request&) {
    const JsonObject liveOps{{"liveops_server_url", "{host}/live_ops"}};
    return JsonObject{{"settings", JsonObject{{"liveops", liveOps}}}};
  });
  for (const char* each : {"liveops_event_update", "liveops_event_progress"}) {
    backend.UseChannel(each, kChannel);
    backend.OnAnnounced(each, [this](const Json& event) { Change(event["liveops_event"]); });
  }
}

void LiveOps::AddEvent(const std::string& name, const char* emblem) {
  const std::string picture = _backend.Get<Downloads>().Offer(std::string("live_ops/") + emblem + ".png",
                                                              [emblem] { return EmblemFile(emblem); });
  auto game = LiveOpsGame::Make(_backend.File("data/live_ops/" + name + ".json"), _player);
  // Counted from when the event is added, not from when the player first opens it.
  game->End = DateTime::UtcNow() + kDuration;
  OfferPackage(_backend, name);
  _events.push_back(
      {std::move(game),
       {{"event_button_url", picture}, {"event_notification_url", picture}, {"event_reward_url", picture}}});
}

void LiveOps::OpenRoutes() {
  const auto route = [&](const char* path, std::function<ScriptedAnswer(const Request&)> answer) {
    _backend.OpenRoute(path, [answer = std::move(answer)](const Request& request) {
      // Checked here for every route of this function, so the answers below can rely on both
      // values being present. In a JSON request they may also be numbers.
      const bool isSignedIn = !ValueIn(request, "token").empty() && !ValueIn(request, "game_account_id").empty();
      return isSignedIn ? answer(request) : ScriptedAnswer{.Status = 401};
    });
  };
  route("GET {host}/live_ops/events/current", [this](const Request&) { return List(); });
  route("POST {host}/live_ops/rewards/collect", [this](const Request& request) { return CollectRewards(request); });
  route("POST {host}/live_ops/client_events/log", [](const Request& request) {
    // The result is not needed, but text that is not JSON throws here instead of being answered
    // with success.
    Json::Parse(request.Text("events"));
    return Success();
  });
  for (const auto& call : kCalls) {
    route(call.Route, [this, answer = call.Answer](const Request& request) -> ScriptedAnswer {
      const std::string id = ValueIn(request, "event_id");
      for (Event& each : _events) {
        if (each.Game->Summary()["id"].ToString() != id || each.Game->IsOver()) continue;
        // From here on the game's own state counts again. Otherwise an announced status or
        // progress would go on covering what the player does now.
        each.Announced = JsonObject();
        const Json body = answer(*each.Game, request);
        // A null body means that the event was found but the game refused; kNoCurrentEvent below
        // means that no running event has this id.
        return body.IsNull() ? ScriptedAnswer{.Status = kRefused} : Success(body);
      }
      return {.Status = kNoCurrentEvent};
    });
  }
}

LiveOpsGame& LiveOps::Game(const std::string& internalName) {
  for (const Event& each : _events) {
    if (each.Game->InternalName == internalName) return *each.Game;
  }
  throw KeyNotFoundException("There is no event " + internalName);
}

Json LiveOps::Summary(const Event& event) const {
  // Later layers win: pictures over the game's summary, then the announcement over both. The
  // game's id is put back at the end.
  const Json summary = Merged(event.Game->Summary(), event.Pictures);
  return Merged(Merged(summary, event.Announced), JsonObject{{"id", summary["id"]}});  // which is a text in push events
}

ScriptedAnswer LiveOps::List() const {
  JsonArray running;
  for (const Event& each : _events) {
    if (!each.Game->IsOver()) running.push_back(Summary(each));
  }
  if (running.empty()) return {.Status = kNoCurrentEvent};
  return Success(JsonObject{
      {"events", JsonObject{{"active_events", std::move(running)}}},
      {"ws_channel", JsonObject{{"url", _backend.GetOptions().Socket + "live_ops"}, {"channel", kChannel}}}});
}

// Also after the event has ended. A reward is paid once, however often it is collected.
ScriptedAnswer LiveOps::CollectRewards(const Request& request) {
  JsonArray paid;
  for (const std::string& id : request.List("uncollected_reward_id[]")) {
    for (const Event& each : _events) {
      // Each game is asked, as the request does not tell the event. Ids start at a different
      // number for each event, and a game that does not know one returns null and changes nothing.
      if (const Json reward = each.Game->Collect(std::stoll(id)); !reward.IsNull()) paid.push_back(reward);
    }
  }
  return Success(JsonObject{{"rewards", std::move(paid)}});
}

void LiveOps::CountRound() {
  for (Event& each : _events) {
    if (each.Game->IsOver()) continue;
    each.Game->CountRound();
    // Must come before Summary, so that the update carries the game's own numbers and not an
    // earlier announcement.
    each.Announced = JsonObject();
    _backend.Publish(JsonObject{{"event", "liveops_event_update"}, {"liveops_event", Summary(each)}});
  }
}

void LiveOps::HandOutLeftRewards() {
  for (const Event& each : _events) {
    if (!each.Game->IsOver()) continue;
    // TakeUncollected marks what it returns, so calling this again grants nothing twice.
    for (const Json& item : each.Game->TakeUncollected()) _backend.Get<Rewards>().Grant("crm", "", item);
  }
}

void LiveOps::Change(const Json& announced) {
  for (Event& each : _events) {
    if (announced["internal_name"] != each.Game->InternalName) continue;
    // Without an amount in the announcement, the quantity stays as it is.
    each.Game->SetQuantity(announced["balance"]["amount"].Or(each.Game->Quantity()));
    JsonObject others = announced.Members();
    // The game holds the balance now. If it stayed in Announced, it would cover later changes,
    // such as currency won through CollectRewards, which does not clear Announced.
    others.erase("balance");
    // Merged, not replaced, so successive announcements add up until a call or a round clears
    // them.
    each.Announced = Merged(each.Announced, others);
  }
}

}  // namespace qs::sandbox
