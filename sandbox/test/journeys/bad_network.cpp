/*
 * Disturbs answers of the scripted backend at random and later tells whether an error of the
 * client can come from that. Carry picks the mishap and notes the words of the matching exception
 * with the time, and Explains looks for these words in the error.
 */
#include "sandbox/test/journeys/bad_network.h"

#include <algorithm>

#include "base/format.h"

namespace qs::sandbox {
namespace {

// A task that nobody awaits reports its failure only when it is destroyed.
constexpr double kSecondsToAnError = 60;

constexpr const char* kTimeOut = "The operation has timed out";

// Explains searches for these words literally, so they have to follow the client's messages.
// Entries with Mishap::None fail by their status alone.
constexpr struct {
  Mishap Fault;
  int Status;
  const char* Words;  // of the client's exception
} kFailures[] = {{Mishap::Drop, 200, "The server closed the connection without an answer"},
                 {Mishap::HalfBody, 200, "The connection ended before the answer did"},
                 {Mishap::Garbage, 200, "The server's answer makes no sense"},
                 {Mishap::None, 400, "HTTP error 400"},
                 {Mishap::None, 500, "HTTP error 500"},
                 {Mishap::None, 503, "HTTP error 503"}};

}  // namespace

// The upper bound of Integer is exclusive, so about one delay in four takes 1 to 12 seconds and
// the others at most one.
double BadNetwork::RandomDelay() { return _random.Integer(0, 4) == 0 ? _random.Real(1, 12) : _random.Real(0, 1); }

ScriptedAnswer BadNetwork::Carry(const SentRequest& request, const std::function<ScriptedAnswer()>& serve) {
  if (_random.Real(0, 1) >= _badness) return serve();
  const double delay = RandomDelay();
  // A short delay must not move the end before that of a longer one.
  _badUntil = std::max(_badUntil, _now() + delay);
  // The backend may have served a request although its answer gets lost.
  const bool isServed = _random.Integer(0, 2) == 0;
  ScriptedAnswer answer = isServed ? serve() : ScriptedAnswer{.Body = "A bad answer"};
  answer.Seconds += delay;
  // About 1/3 * 1/3 = 1/9 of the disturbed answers stay intact and are just late. They are noted
  // too, in case the client stops waiting.
  if (isServed && _random.Integer(0, 2) == 0) {
    NoteFailure(kTimeOut, request.Method + ' ' + request.Path);
    return answer;
  }

  const auto& failure = kFailures[_random.Integer(0, std::size(kFailures))];
  answer.Status = failure.Status;
  answer.Fault = failure.Fault;
  NoteFailure(failure.Words, request.Method + ' ' + request.Path);
  return answer;
}

void BadNetwork::NoteFailure(std::string words, std::string where) {
  _failures.push_back({_now(), std::move(words), std::move(where)});
}

// Some features remember a failed download until the client restarts.
bool BadNetwork::Explains(const std::string& error) {
  // Forgets old failures before the search, so a call changes the list.
  std::erase_if(_failures, [&](const Failure& each) {
    return each.Time < _now() - kSecondsToAnError && !each.Where.starts_with("GET /files/");
  });
  return std::ranges::any_of(_failures,
                             [&](const Failure& each) { return error.find(each.Words) != std::string::npos; });
}

std::string BadNetwork::RecentFailures() const {
  std::string text;
  for (const Failure& each : _failures) {
    text += Format("{0:F2} seconds ago, {1}: {2}\n", _now() - each.Time, each.Where, each.Words);
  }
  return text;
}

}  // namespace qs::sandbox
