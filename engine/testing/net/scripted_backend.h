#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/net/web_transport.h"
#include "engine/testing/net/answer_book.h"

namespace qs {

// Answers web requests from a test's script, without a network and on the test's own thread: an answer arrives with
// the frame it is due in. Files, on the disk and in the package, are read as they are.
class ScriptedBackend final : public IWebTransport, public AnswerBook {
 public:
  using AnswerBook::AnswerBook;
  ~ScriptedBackend() override;

  // The game time in seconds that delays follow; unless it is set, each frame counts as a sixtieth.
  std::function<double()> Clock;

  void Send(std::shared_ptr<WebTransfer> transfer) override;
  void Poll() override;
  // Blocking waits skip the delays; one for an answer that never comes fails.
  void Finish(WebTransfer& transfer) override;

 private:
  class Exchange;

  double Now() const { return Clock ? Clock() : static_cast<double>(_frames) / 60; }

  long _frames = 0;
  std::vector<std::shared_ptr<Exchange>> _running;
};

}  // namespace qs
