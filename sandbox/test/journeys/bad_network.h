#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "engine/device/random.h"
#include "engine/testing/net/answer_book.h"

namespace qs::sandbox {

// Delays, garbles, refuses and loses answers while it is bad. It remembers its failures, since only these excuse an
// error of the client.
class BadNetwork {
 public:
  BadNetwork(IRandom& random, std::function<double()> now) : _random(random), _now(std::move(now)) {}

  // The share of the answers that are disturbed from now on.
  void SetBadness(float share) { _badness = share; }
  bool IsBad() const { return _badness > 0; }
  // When the last disturbed answer arrives or has arrived. While the network is bad, that is now at the earliest.
  double BadUntil() const { return IsBad() ? std::max(_now(), _badUntil) : _badUntil; }

  // An interceptor for the backend.
  ScriptedAnswer Carry(const SentRequest& request, const std::function<ScriptedAnswer()>& serve);

  // For a failure that the test itself causes. An error that it explains contains the words.
  void NoteFailure(std::string words, std::string where);
  // True if the error repeats the words of a failure in the last minute. Only failures of this network have such words.
  bool Explains(const std::string& error);
  // A line each, for the report of a test.
  std::string RecentFailures() const;

 private:
  struct Failure {
    double Time;
    std::string Words;
    std::string Where;
  };

  double RandomDelay();

  IRandom& _random;
  const std::function<double()> _now;
  float _badness = 0;
  double _badUntil = 0;
  std::vector<Failure> _failures;
};

}  // namespace qs::sandbox
