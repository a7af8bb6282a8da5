#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/testing/net/answer_book.h"
#include "engine/testing/net/push_script.h"
#include "engine/testing/net/test_authority.h"

namespace qs {

// A real server for requests and websockets on this machine, with a thread of its own. It follows the same scripts as
// the stand-ins without a network; delays are real time, and a frame lasts a sixtieth of a second.
class LoopbackServer final : public AnswerBook, public PushScript {
 public:
  // The server is plain, or uses TLS if it is given an identity. Port 0 picks a free port; a port in use throws.
  explicit LoopbackServer(std::string folder = ".", std::uint16_t port = 0);
  explicit LoopbackServer(const TestAuthority::Identity& identity, std::string folder = ".");
  ~LoopbackServer();

  // "http://127.0.0.1:40123" and the path; "https" where it is encrypted.
  std::string Url(const std::string& path = "") const { return _scheme + _address + path; }
  std::string SocketUrl(const std::string& path = "/") const { return _socketScheme + _address + path; }

 private:
  class Network;

  std::shared_ptr<Network> _network;
  std::string _scheme = "http://";
  std::string _socketScheme = "ws://";
  std::string _address;
};

}  // namespace qs
