#pragma once

#include <memory>
#include <vector>

#include "engine/net/web_transport.h"
#include "engine/testing/net/answer_book.h"
#include "engine/testing/net/script_clock.h"

namespace qs {

// Answers web requests from a test's script, without a network and on the test's own thread: a response arrives in the
// frame in which it is due. File URLs read the real files.
class ScriptedBackend final : public IWebTransport, public AnswerBook {
 public:
  using AnswerBook::AnswerBook;
  ~ScriptedBackend() override;

  void Send(std::shared_ptr<WebTransfer> transfer) override;
  void Poll() override;
  // Skips the scripted delays. A request whose response would never come fails.
  void Finish(WebTransfer& transfer) override;

 private:
  class Exchange;

  ScriptClock _clock;
  std::vector<std::shared_ptr<Exchange>> _running;
};

}  // namespace qs
