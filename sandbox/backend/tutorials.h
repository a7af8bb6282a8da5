#pragma once

#include <map>
#include <string>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The journeys of data/journeys.json, which the tutorials follow. The player has completed all of them, so that no
// tutorial covers what a test taps. ./play --tutorials starts them all anew. "sample_journey" is for tests.
class Tutorials final : public Feature {
 public:
  explicit Tutorials(Backend& backend);

  // Starts the journey anew. Call it before the client loads.
  void Offer(const std::string& journey) { _completedSteps.at(journey) = 0; }

 private:
  Json WithProgress(const Json& journey) const;
  ScriptedAnswer Advance(const Request& request);

  const Json _journeys = _backend.File("data/journeys.json");
  std::map<std::string, std::size_t> _completedSteps;  // by journey
};

}  // namespace qs::sandbox
