#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace qs {

// How a server ends a websocket.
enum class Parting {
  Close,      // cleanly, with a close frame
  Drop,       // without a close frame
  HalfFrame,  // in the middle of a frame
  Garbage,    // with bytes that are not a valid frame
};

// The server's end of one websocket. Thread-safe; calls do nothing once the client has disconnected.
class PushClient : public std::enable_shared_from_this<PushClient> {
 public:
  explicit PushClient(std::string url) : Url(std::move(url)) {}
  virtual ~PushClient() = default;

  const std::string Url;  // the address that was opened, for a real server without scheme and host

  virtual void Push(std::string text) = 0;
  virtual void End(Parting how) = 0;
  // Stops responding to the client, even to its close frame.
  virtual void Stall() = 0;
};

// Scripts a test's push server and records what it receives.
class PushScript {
 public:
  enum class Opening { Accept, Refuse, Stall };

  // Sets how the server responds to later connection attempts.
  void SetOpening(Opening opening);

  // Called for each text of a client; a real server calls it on its own thread.
  void OnText(std::function<void(PushClient&, const std::string&)> listener);

  // The open websockets, in the order of their opening.
  std::vector<std::shared_ptr<PushClient>> Clients() const;

  // To all open websockets.
  void Push(const std::string& text);
  void End(Parting how);
  void Stall();

  // What all clients have sent.
  std::vector<std::string> Texts() const;
  void ForgetTexts();

 protected:
  Opening GetOpening() const;
  void Join(std::shared_ptr<PushClient> client);
  void Leave(const PushClient& client);
  void Hear(PushClient& client, const std::string& text);

 private:
  mutable std::mutex _lock;
  Opening _opening = Opening::Accept;
  std::function<void(PushClient&, const std::string&)> _listener;
  std::vector<std::shared_ptr<PushClient>> _clients;
  std::vector<std::string> _texts;
};

}  // namespace qs
