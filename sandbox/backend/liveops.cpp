#include "sandbox/backend/liveops.h"

#include "sandbox/backend/downloads.h"
#include "sandbox/backend/game_pictures.h"

namespace qs::sandbox {
namespace {

constexpr int kNoCurrentEvent = 422;
const TimeSpan kDuration = TimeSpan::FromDays(2);

const FeatureOf<LiveOps> kLiveOps;

}  // namespace

LiveOps::LiveOps(Backend& backend) : Feature(backend) {
  const Json events = backend.File("data/live_ops_events.json");
  for (const auto& [index, emblem] : {std::pair{0, "Parade"}, {1, "Lagoon"}}) {
    const std::string picture = backend.Get<Downloads>().Offer(std::string("live_ops/") + emblem + ".png",
                                                               [emblem] { return EmblemFile(emblem); });
    _events.push_back(Merged(events[index], JsonObject{{"event_button_url", picture},
                                                       {"event_notification_url", picture},
                                                       {"event_reward_url", picture},
                                                       {"end_date", (DateTime::UtcNow() + kDuration).ToIso()}}));
  }

  backend.AddTo("/init", [](const Request&) {
    const JsonObject liveOps{{"liveops_server_url", "{host}/live_ops"}};
    return JsonObject{{"settings", JsonObject{{"liveops", liveOps}}}};
  });
  backend.OpenRoute("GET {host}/live_ops/events/current", [this](const Request& request) { return List(request); });
  for (const char* each : {"liveops_event_update", "liveops_event_progress"}) {
    backend.UseChannel(each, kChannel);
    backend.OnAnnounced(each, [this](const Json& event) { Change(event["liveops_event"]); });
  }
}

ScriptedAnswer LiveOps::List(const Request& request) const {
  if (request.Text("token").empty() || request.Text("game_account_id").empty()) return {.Status = 401};
  JsonArray running;
  for (const Json& each : _events) {
    if (DateTime::ParseIso(each["end_date"].As<std::string>()) > DateTime::UtcNow()) running.push_back(each);
  }
  if (running.empty()) return {.Status = kNoCurrentEvent};
  return Success(JsonObject{
      {"events", JsonObject{{"active_events", std::move(running)}}},
      {"ws_channel", JsonObject{{"url", _backend.GetOptions().Socket + "live_ops"}, {"channel", kChannel}}}});
}

void LiveOps::EndAt(const std::string& internalName, DateTime end) {
  Change(JsonObject{{"internal_name", internalName}, {"end_date", end.ToIso()}});
}

void LiveOps::Change(const Json& changes) {
  for (Json& each : _events) {
    if (each["internal_name"] != changes["internal_name"]) continue;
    each = Merged(Merged(each, changes), JsonObject{{"id", each["id"]}});  // which is a text in push events
  }
}

}  // namespace qs::sandbox
