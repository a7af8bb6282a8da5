/*
 * Answers the first requests of a client and can spoil its init on demand. SetFault() stores a
 * fault and how many answers it is to spoil; Init() counts them down and then answers normally
 * again. The init answer itself is gathered from what the features have added to "/init", among
 * them the experiments and flags set here.
 */
#include "sandbox/backend/startup.h"

#include "base/text.h"
#include "client/core/errors/error_codes.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/backend/notices.h"
#include "sandbox/backend/seasons.h"

namespace qs::sandbox {
namespace {

constexpr int kClientInitAttempts = 3;
constexpr double kSlowInitSeconds = 5;

const FeatureOf<Startup> kStartup;

}  // namespace

Startup::Startup(Backend& backend) : Feature(backend) {
  backend.OpenRoute("/ping", [](const Request&) { return ScriptedAnswer(); });
  backend.OpenRoute("/install", [this](const Request&) { return Success(_backend.File("answers/install.json")); });
  // An experiment is given as "name=value", and the name also picks its parameters from the file.
  // Without the "=" there is no second part, and at(1) throws.
  backend.AddTo("/init", [this](const Request&) {
    const Json settings = _backend.File("data/experiment_parameters.json");
    JsonArray experiments;
    for (const std::string& each : _backend.GetOptions().Experiments) {
      const std::vector<std::string> parts = Split(each, '=');
      experiments.push_back(
          JsonObject{{"experiment_name", parts.at(0)}, {"value", parts.at(1)}, {"parameters", settings[parts.at(0)]}});
    }
    const Json parameters = _backend.File("data/flag_parameters.json");
    JsonArray flags;
    for (const std::string& each : _backend.GetOptions().Flags) {
      flags.push_back(JsonObject{{"name", each}, {"value", "enabled"}, {"parameters", parameters[each]}});
    }
    return JsonObject{{"ab_testing", std::move(experiments)},
                      {"settings", JsonObject{{"feature_flags", std::move(flags)}}}};
  });
  backend.Route("/init", [this](const Request& request) { return Init(request); });
}

void Startup::SetFault(Fault fault) {
  _fault = fault;
  // The client retries these by itself, so every attempt must fail.
  const bool isRetried = fault == Fault::Unavailable || fault == Fault::Silence || fault == Fault::DroppedSocket;
  // With Unavailable, the first three inits get a 503 and the fourth succeeds. Other faults spoil
  // a single answer.
  _faultyAnswers = isRetried ? kClientInitAttempts : 1;
  // This fault acts on the push connection at once, and Init() lets it pass without a change.
  if (fault == Fault::DroppedPush) _backend.Push().DropNextClient();
}

ScriptedAnswer Startup::Init(const Request& request) {
  // Both calls come before the answer is gathered, so that it can show what they changed. They run
  // for spoiled attempts too.
  _backend.Get<Seasons>().LeadOn();
  _backend.Get<LiveOps>().HandOutLeftRewards();
  const Json data = _backend.AnswerFor("/init", request);
  ScriptedAnswer answer = Success(data);
  if (_faultyAnswers == 0) return answer;
  --_faultyAnswers;
  switch (_fault) {
    case Fault::Maintenance:
      return Refusal(errors::ErrorCodes::MaintenanceModeResponseErrorCode,
                     "We are polishing the reels. Please come back in a moment.");
    case Fault::UpdateRequired:
      return Success(Merged(data, _backend.File("faults/update_required.json")));
    case Fault::Blocked:
      // The data was gathered above, before this notice was added.
      _backend.Get<Notices>().Add(_backend.File("faults/blocked_notice.json"));
      return Success(Merged(data, _backend.File("faults/blocked.json")));
    case Fault::Unavailable:
      return {.Status = 503};
    case Fault::Silence:
      return {.Fault = Mishap::Stall};
    case Fault::DroppedSocket:
      return {.Fault = Mishap::Drop};
    case Fault::BrokenJson:
      // Half of a JSON object lacks its closing brace, so it can't be parsed, while the status
      // still reports success.
      answer.Body.resize(answer.Body.size() / 2);
      break;
    case Fault::Slow:
      answer.Seconds = kSlowInitSeconds;
      break;
    case Fault::None:
    case Fault::DroppedPush:
      break;
  }
  return answer;
}

}  // namespace qs::sandbox
