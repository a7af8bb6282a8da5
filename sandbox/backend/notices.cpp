/*
 * Lists the notices that are pending and takes the player's answers to them. Answer asks
 * LetsPlayerIn whether an answer settles the notice, and if so moves its id from the pending list
 * to the answered ones. An answer that settles nothing leaves the notice in the list, so the next
 * listing shows it again.
 */
#include "sandbox/backend/notices.h"

#include <algorithm>

#include "base/time.h"

namespace qs::sandbox {
namespace {

constexpr int kAdultAge = 18;

}  // namespace

const FeatureOf<Notices> kNotices;

Notices::Notices(Backend& backend) : Feature(backend) {
  backend.Route("/notices/list", [this](const Request&) { return Success(JsonObject{{"notice", _pending}}); });
  backend.Route("/get_age_assurance_url", [this](const Request&) { return Success(AgeCheck); });
  for (const std::string& each : backend.GetOptions().Notices) Add(backend.File("notices/" + each + ".json"));
  backend.Route("/notices/answer", [this](const Request& request) { return Answer(request); });
}

// A repeated answer succeeds too, because the client may retry.
ScriptedAnswer Notices::Answer(const Request& request) {
  const std::int64_t id = request.Number("notice_id");
  const auto notice = std::ranges::find_if(_pending, [id](const Json& each) { return each["id"] == id; });
  const bool isKnown = notice != _pending.end() || _answered.contains(id);
  // Once the vendor has judged the player a minor, an answer without text fails for known notices
  // too.
  const bool hasFailedCheck = _isMinor && request.Text("player_answer").empty();
  if (!isKnown || hasFailedCheck) return Success(JsonObject{{"status", "Failed"}});
  if (notice != _pending.end() && LetsPlayerIn(request)) {
    _answered.insert(id);
    _pending.erase(notice);
  }
  return Success(_backend.File("answers/notices/answer.json"));
}

bool Notices::LetsPlayerIn(const Request& answer) const {
  const Json minors = _backend.File("data/experiment_parameters.json")["age_gate_experiment"][0]["value"];
  if (answer.Text("player_answer") == "decline" || minors == answer.Text("age")) return false;
  // Compares calendar years, not birthdays: in 2030 the year 2012 passes from January on. An
  // answer without a year passes.
  return answer.Text("year").empty() || answer.Number("year") + kAdultAge <= DateTime::UtcNow().Year();
}

}  // namespace qs::sandbox
