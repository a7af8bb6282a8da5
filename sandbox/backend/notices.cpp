#include "sandbox/backend/notices.h"

namespace qs::sandbox {

const FeatureOf<Notices> kNotices;

Notices::Notices(Backend& backend) : Feature(backend) {
  backend.Route("/notices/list", [this](const Request&) { return Success(JsonObject{{"notice", _pending}}); });
  backend.Route("/get_age_assurance_url", [this](const Request&) { return Success(AgeCheck); });
  for (const std::string& each : backend.GetOptions().Notices) Add(backend.File("notices/" + each + ".json"));
  backend.Route("/notices/answer", [this](const Request& request) { return Answer(request.Number("notice_id")); });
}

// A repeated answer succeeds too, because the client may retry.
ScriptedAnswer Notices::Answer(std::int64_t id) {
  if (std::erase_if(_pending, [id](const Json& each) { return each["id"] == id; }) > 0) _answered.insert(id);
  if (!_answered.contains(id)) return Success(JsonObject{{"status", "Failed"}});
  return Success(_backend.File("answers/notices/answer.json"));
}

}  // namespace qs::sandbox
