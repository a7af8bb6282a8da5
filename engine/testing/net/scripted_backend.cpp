/*
 * Plays back scripted responses to web requests, one step for each poll. Send looks up the answer
 * and queues it with its transfer; Poll advances the clock, steps each queued exchange, publishes
 * what arrived and then drops the finished ones. Finish runs one exchange to its end at once. An
 * exchange sends its head once, then the body in chunks, until the transfer completes or fails.
 */
#include "engine/testing/net/scripted_backend.h"

#include <algorithm>

#include "engine/net/file_answer.h"
#include "engine/net/web_transfer.h"

namespace qs {

// One request and its scripted response.
class ScriptedBackend::Exchange {
 public:
  Exchange(std::shared_ptr<WebTransfer> transfer, ScriptedAnswer answer, double now)
      : Transfer(std::move(transfer)), _answer(std::move(answer)), _dueAt(now + _answer.Seconds) {}

  const std::shared_ptr<WebTransfer> Transfer;

  // Advances the response by one frame.
  void Step(double now) {
    // Both waits must pass: Frames = 2 skips two steps, and the third goes on only if the due time
    // has come.
    if (Transfer->IsOver() || _answer.Fault == Mishap::Stall || _answer.Frames-- > 0 || now < _dueAt) return;
    if (_answer.Fault == Mishap::Drop) return Fail("The server closed the connection without an answer");
    if (_answer.Fault == Mishap::Garbage) return Fail("The server's answer makes no sense");
    if (!_hasBegun) Begin();
    Continue(_answer.ChunkBytes > 0 ? _answer.ChunkBytes : _answer.Body.size());
  }

  void Finish() {
    if (_answer.Fault == Mishap::Stall) return Fail("The script never answers this request");
    // With no frames left and the due time passed in, Step cannot wait, so each round sends a
    // chunk or ends the transfer.
    _answer.Frames = 0;
    while (!Transfer->IsOver()) Step(_dueAt);
  }

 private:
  void Begin() {
    _hasBegun = true;
    HeaderList headers = _answer.Headers;
    if (!_answer.HidesLength) headers.Set("Content-Length", std::to_string(_answer.Body.size()));
    Transfer->ReceiveHead(_answer.Status, headers);
  }

  void Continue(std::size_t bytes) {
    // A body of 10 bytes in chunks of 4 takes three steps, up to 4, 8 and 10. With HalfBody it
    // stops at 5 and fails.
    const std::size_t end = _answer.Fault == Mishap::HalfBody ? _answer.Body.size() / 2 : _answer.Body.size();
    const std::size_t next = std::min(end, _sent + bytes);
    Transfer->ReceiveData(std::string_view(_answer.Body).substr(_sent, next - _sent));
    _sent = next;
    if (_sent < end) return;
    if (_answer.Fault == Mishap::HalfBody) return Fail("The connection ended before the answer did");
    Transfer->Complete();
  }

  void Fail(const char* error) { Transfer->Fail(WebRequestResult::ConnectionError, error); }

  // Must stay declared before _dueAt, whose initial value is computed from it.
  ScriptedAnswer _answer;
  const double _dueAt;
  std::size_t _sent = 0;
  bool _hasBegun = false;
};

ScriptedBackend::~ScriptedBackend() = default;

void ScriptedBackend::Send(std::shared_ptr<WebTransfer> transfer) {
  const OutgoingRequest& request = transfer->Request();
  ScriptedAnswer answer;
  if (IsFileAddress(request.Url)) {
    AnswerWithFile(*transfer);
  } else {
    answer = Take(Received(request.Method, request.Url, request.Headers, request.Body.value_or("")));
  }
  // A file's transfer is queued too, since Poll and Finish publish only queued transfers.
  _running.push_back(std::make_shared<Exchange>(std::move(transfer), std::move(answer), _clock.Seconds()));
}

void ScriptedBackend::Poll() {
  _clock.Tick();
  const auto running = _running;  // a sink may send further requests
  for (const auto& each : running) {
    each->Step(_clock.Seconds());
    each->Transfer->Publish();
  }
  std::erase_if(_running, [](const auto& each) { return each->Transfer->Answer().IsDone; });
}

void ScriptedBackend::Finish(WebTransfer& transfer) {
  const auto found = std::find_if(_running.begin(), _running.end(),
                                  [&](const auto& each) { return each->Transfer.get() == &transfer; });
  if (found == _running.end()) return;
  // An own reference, since publishing may run code that changes _running.
  const auto exchange = *found;
  exchange->Finish();
  transfer.Publish();
}

}  // namespace qs
