#pragma once

#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/object.h"

namespace qs {
class Stage;
struct LogMessage;
struct SentRequest;
}  // namespace qs

namespace qs::sandbox {

// Learns from the client's requests what only the player and the servers may know, such as tokens, receipts and e-mail
// addresses, and searches the client's log and all that it has stored for them.
class SecretWatch final : public Object {
 public:
  explicit SecretWatch(Stage& stage) : _stage(stage) {}

  void Learn(const std::string& name, const std::string& secret);

  // A test needs these two only if it takes requests, lines or errors out of the stage's records.
  void LearnFrom(const std::vector<SentRequest>& requests);
  void FollowLog();

  // Where the client has left secrets, in the clear or only encoded, a line each.
  std::string Search();

 private:
  void Hear(const LogMessage& message);
  void LearnFrom(const std::string& name, const Json& value);
  void LearnFromText(const std::string& name, const std::string& text);
  std::string SearchIn(const std::string& place, const std::string& text) const;

  Stage& _stage;
  std::mutex _lock;
  std::string _followed;
  std::map<std::string, std::string> _secrets;  // the names, by value
};

}  // namespace qs::sandbox
