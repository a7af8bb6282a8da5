#include "sandbox/backend/backend.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "base/clock.h"
#include "base/text.h"
#include "client/core/errors/error_codes.h"
#include "client/core/network/meridial_error.h"

namespace qs::sandbox {
namespace {

using network::MeridialError;

constexpr int kAttempts = 3;  // of the client, before it gives up
constexpr double kSlowSeconds = 5;

ScriptedAnswer Success(const Json& body) {
  return {.Body = body.ToString(), .Headers = {{"Content-Type", "application/json"}}};
}

ScriptedAnswer Refusal(int code, const std::string& message) {
  return {.Status = 400, .Headers = {{"OV_ERROR_CODE", std::to_string(code)}, {"OV_ERROR_MESSAGE", message}}};
}

std::string FormField(const SentRequest& request, std::string_view name) {
  return Received(request.Method, "http://form/?" + request.Body, {}, {}).Parameter(name);
}

std::string IdOf(const Json& notice) { return notice["id"].ToString(); }

// What the client tries again by itself must fail as often as it tries.
int FaultyAnswersFor(Fault fault) {
  const bool isTriedAgain = fault == Fault::Unavailable || fault == Fault::Silence || fault == Fault::DroppedSocket;
  return isTriedAgain ? kAttempts : 1;
}

}  // namespace

Json ReadJsonFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw IoException("There is no file " + path);
  try {
    return Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
  } catch (const JsonException& failure) {
    throw JsonException(path + ": " + failure.Message());
  }
}

Backend::Backend(AnswerBook& server, PushScript& pushServer, Options options)
    : _server(server),
      _options(std::move(options)),
      _push(pushServer),
      _newPlayer(ReadJsonFile(_options.Folder + "/player.json")),
      _faultyAnswers(FaultyAnswersFor(_options.Fault)) {
  NewPlayer();
  if (_options.Fault == Fault::DroppedPush) _push.DropNextClient();
  AddFiles();
  AddRoutes();
}

void Backend::AddFiles() {
  const std::filesystem::path folder = _options.Folder + "/answers";
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (!file.is_regular_file()) continue;
    _answers['/' + file.path().lexically_relative(folder).replace_extension().string()] = ReadJsonFile(file.path());
  }
  for (const auto& each : _answers) Change(each.first, [](const SentRequest&) {});
}

void Backend::AddRoutes() {
  Open("/ping", [](const SentRequest&) { return ScriptedAnswer(); });
  Open("/install", [this](const SentRequest&) { return AnswerTo("/install"); });
  Guard("/init", [this](const SentRequest&) { return Init(); });
  for (const char* path : {"/events/log", "/mobile_payload"}) Change(path, [](const SentRequest&) {});

  Change("/tutorial", [this](const SentRequest&) { _player["tutorial"] = true; });
  Change("/user_profiles/profile_name",
         [this](const SentRequest& request) { _player["name"] = FormField(request, "name"); });
  Change("/user_profiles/profile_language",
         [this](const SentRequest& request) { _player["profile_language"] = FormField(request, "profile_language"); });
  Change("/platform_accounts/deactivate", [this](const SentRequest& request) {
    _deactivatedTokens.insert(request.Parameter("api_token"));
    NewPlayer();
  });

  Guard("/notices/list", [this](const SentRequest&) { return Success(JsonObject{{"notice", PendingNotices()}}); });
  Guard("/notices/answer", [this](const SentRequest& request) { return AnswerNotice(request); });

  _server.Answer("POST /push", [this](const SentRequest& request) -> ScriptedAnswer {
    try {
      _push.Publish(Json::Parse(request.Body));
      return {};
    } catch (const JsonException& failure) {
      return {.Status = 400, .Body = failure.Message() + '\n'};
    }
  });
}

void Backend::Open(const std::string& path, Handler handler) {
  _server.Answer("* /api" + path, [this, handler = std::move(handler)](const SentRequest& request) {
    ScriptedAnswer answer = handler(request);
    answer.Seconds += _options.Latency;
    return answer;
  });
}

// The client keeps its token longer than this backend lives, so every token counts that was not given up.
void Backend::Guard(const std::string& path, Handler handler) {
  Open(path, [this, handler = std::move(handler)](const SentRequest& request) {
    const std::string token = request.Parameter("api_token");
    if (token.empty()) return Refusal(MeridialError::ParamApiTokenIsRequired, "The request has no token");
    if (_deactivatedTokens.contains(token)) return Refusal(MeridialError::UserWithGivenTokenNotFound, "No such player");
    return handler(request);
  });
}

void Backend::Change(const std::string& path, std::function<void(const SentRequest&)> change) {
  Guard(path, [this, path, change = std::move(change)](const SentRequest& request) {
    change(request);
    return AnswerTo(path);
  });
}

ScriptedAnswer Backend::Init() {
  ScriptedAnswer answer = AnswerTo("/init");
  if (_faultyAnswers == 0) return answer;
  --_faultyAnswers;
  switch (_options.Fault) {
    case Fault::Maintenance:
      return Refusal(errors::ErrorCodes::MaintenanceModeResponseErrorCode,
                     "We are polishing the reels. Please come back in a moment.");
    case Fault::UpdateRequired:
      return WithPartsOf("update_required.json");
    case Fault::Blocked:
      _ownNotices.push_back(ReadJsonFile(_options.Folder + "/faults/blocked_notice.json"));
      return WithPartsOf("blocked.json");
    case Fault::Unavailable:
      return {.Status = 503};
    case Fault::Silence:
      return {.Fault = Mishap::Stall};
    case Fault::DroppedSocket:
      return {.Fault = Mishap::Drop};
    case Fault::BrokenJson:
      answer.Body.resize(answer.Body.size() / 2);
      break;
    case Fault::Slow:
      answer.Seconds = kSlowSeconds;
      break;
    case Fault::None:
    case Fault::DroppedPush:
      break;
  }
  return answer;
}

JsonArray Backend::PendingNotices() const {
  JsonArray notices = Filled(_answers.at("/notices/list")["notice"]).Items();
  notices.insert(notices.end(), _ownNotices.begin(), _ownNotices.end());
  std::erase_if(notices, [this](const Json& each) { return _noticeAnswers.contains(IdOf(each)); });
  return notices;
}

ScriptedAnswer Backend::AnswerNotice(const SentRequest& request) {
  const std::string id = request.Parameter("notice_id");
  const bool isKnown = _noticeAnswers.contains(id) || std::ranges::count(PendingNotices(), id, IdOf) > 0;
  if (!isKnown) return Success(JsonObject{{"status", "Failed"}});
  _noticeAnswers[id] = request.Parameter("player_answer");
  return AnswerTo("/notices/answer");
}

// A path without a file only takes note.
ScriptedAnswer Backend::AnswerTo(const std::string& path) const {
  const auto found = _answers.find(path);
  return Success(found == _answers.end() ? JsonObject() : Filled(found->second));
}

ScriptedAnswer Backend::WithPartsOf(const std::string& faultFile) const {
  JsonObject answer = Filled(_answers.at("/init")).Members();
  for (const auto& [name, part] : ReadJsonFile(_options.Folder + "/faults/" + faultFile).Members()) answer[name] = part;
  return Success(std::move(answer));
}

Json Backend::Filled(const Json& value) const {
  if (value.IsObject()) {
    JsonObject members;
    for (const auto& [name, each] : value.Members()) members[name] = Filled(each);
    return members;
  }
  if (value.IsArray()) {
    JsonArray items;
    for (const Json& each : value.Items()) items.push_back(Filled(each));
    return items;
  }
  if (!value.IsText()) return value;
  const auto text = value.As<std::string>();
  if (text == "{player}") return _player;
  if (text == "{name}") return _player.at("name");
  if (text == "{now}") return Clock::Current()->UtcNow().ToIso();
  return ReplaceAll(ReplaceAll(text, "{host}", _options.Host), "{socket}", _options.Socket);
}

void Backend::NewPlayer() {
  _player = _newPlayer.Members();
  _ownNotices.clear();
  _noticeAnswers.clear();
  _player["api_token"] = "sandbox-player-" + std::to_string(_deactivatedTokens.size() + 1);
}

}  // namespace qs::sandbox
