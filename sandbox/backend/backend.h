#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "base/json.h"
#include "engine/testing/net/answer_book.h"
#include "sandbox/backend/fault.h"
#include "sandbox/backend/push_channel.h"

namespace qs::sandbox {

// Stands in for the backend, on a real server or a test's. The file answers/gdpr/status.json answers /api/gdpr/status.
// In its texts "{host}", "{socket}", "{now}" and "{name}" stand for their values, and "{player}" for player.json as the
// player has changed it. He is forgotten when the program ends.
//
// It must outlive the server's last request.
class Backend {
 public:
  struct Options {
    std::string Host;    // "http://127.0.0.1:8080"
    std::string Socket;  // "ws://127.0.0.1:8080/"
    sandbox::Fault Fault = Fault::None;
    double Latency = 0;  // of every answer, in seconds
    std::string Folder = "sandbox/backend";
  };

  // Throws for a file that is no JSON, and names it.
  Backend(AnswerBook& server, PushScript& pushServer, Options options);
  Backend(const Backend&) = delete;

  PushChannel& Push() { return _push; }

 private:
  using Handler = std::function<ScriptedAnswer(const SentRequest&)>;

  void AddFiles();
  void AddRoutes();
  // Below /api: for everybody, or for the player alone.
  void Open(const std::string& path, Handler handler);
  void Guard(const std::string& path, Handler handler);
  // Lets the request change the player before it is answered as usual.
  void Change(const std::string& path, std::function<void(const SentRequest&)> change);

  ScriptedAnswer Init();
  JsonArray PendingNotices() const;
  ScriptedAnswer AnswerNotice(const SentRequest& request);
  ScriptedAnswer AnswerTo(const std::string& path) const;
  ScriptedAnswer WithPartsOf(const std::string& faultFile) const;
  Json Filled(const Json& value) const;
  void NewPlayer();

  AnswerBook& _server;
  const Options _options;
  PushChannel _push;
  std::map<std::string, Json> _answers;  // by their paths
  const Json _newPlayer;

  // Only the server's thread touches these.
  JsonObject _player;
  JsonArray _ownNotices;                              // beside those that everybody gets
  std::map<std::string, std::string> _noticeAnswers;  // by the notices' ids
  std::set<std::string> _deactivatedTokens;
  int _faultyAnswers;
};

// Throws where it cannot be read, and names the file.
Json ReadJsonFile(const std::string& path);

}  // namespace qs::sandbox
