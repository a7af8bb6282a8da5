#pragma once

#include <string>

#include "base/object.h"
#include "base/ordered_map.h"
#include "base/task.h"

namespace qs::qa {

enum class ServerSuccessAction { None = 1, PrintUrl, PrintUrlAndStatusCode, PrintUrlAndResponse };
enum class ServerWriteState { NoChange = 1, InProgress, Success, Failure };
enum class ServerCallStatus { Ready = 1, InProgress, Success, Failure };

// Posts texts to QA's logging server, one at a time. Its address is a preference, and has to be tested in each run.
class ServerOutputService final : public Object {
 public:
  static constexpr const char* kDefaultServerUrl = "http://localhost:8081/logger/logger.php";
  static constexpr const char* kServerUrlPlayerPrefsKey = "AppHealthCanary_ServerUrl";

  struct ServerCallLog {
    std::string Url;
    ServerCallStatus Status = ServerCallStatus::Ready;
  };

  std::string ServerUrl() const;
  void SetServerUrl(const std::string& url);
  void ResetServerUrl() { SetServerUrl(kDefaultServerUrl); }

  void TestConnection() { Spawn(Test(ServerUrl())); }
  bool IsTested() const { return _isTested; }  // whether the last test of this address succeeded

  // Dropped before a successful test, and while another message is on its way.
  void SendMessage(const std::string& title, const std::string& content,
                   ServerSuccessAction action = ServerSuccessAction::None);

  // The last message of each title.
  const OrderedMap<std::string, ServerCallLog>& ServiceCallLogs() const { return _serviceCallLogs; }
  void Reset() { _serviceCallLogs.clear(); }

  // A message's end is returned once, and NoChange afterwards.
  ServerWriteState TakeLastWriteState();
  // Each status is returned once, and Ready afterwards.
  ServerCallStatus TakeStatus(const std::string& title);

 private:
  Task<> Test(std::string url);
  Task<> Send(std::string title, std::string url, std::string content, ServerSuccessAction action);
  void SetState(const std::string& title, ServerCallStatus status, ServerWriteState state);

  OrderedMap<std::string, ServerCallLog> _serviceCallLogs;
  ServerWriteState _lastWriteState = ServerWriteState::NoChange;
  bool _isTested = false;
  bool _isSending = false;
  int _messageNumber = 0;
};

}  // namespace qs::qa
