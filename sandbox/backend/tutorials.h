#pragma once

#include <map>
#include <string>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The journeys that the tutorials follow. The player has completed all of them, so that no tutorial covers what a test
// taps. ./play --tutorials starts those of data/journeys.json anew, and ./play --new-player first-time those of
// data/first_time_journeys.json. "sample_journey" is for tests.
class Tutorials final : public Feature {
 public:
  explicit Tutorials(Backend& backend);

  // Starts the journey anew. Call it before the client loads.
  void Offer(const std::string& journey) { _completedSteps.at(journey) = 0; }
  // Switches the first-time experience on, and starts its journeys anew. Call it before the client loads.
  void OfferFirstTimeExperience();
  bool HasFirstTimeExperience() const { return _hasFirstTimeExperience; }
  // Starts the older tutorials (client/features/tutorials/legacy/), in the first game. Call it before the client loads.
  void OfferOlderTutorials() { _hasOlderTutorials = true; }
  std::size_t CompletedSteps(const std::string& journey) const { return _completedSteps.at(journey); }

 private:
  void Add(const Json& journeys, bool areCompleted);
  Json WithProgress(const Json& journey) const;
  ScriptedAnswer Advance(const Request& request);

  const Json _firstTimeJourneys = _backend.File("data/first_time_journeys.json");
  JsonArray _journeys;
  std::map<std::string, std::size_t> _completedSteps;  // by journey
  bool _hasFirstTimeExperience = false;
  bool _hasOlderTutorials = false;  // until the client says that the player has seen the main ones
};

}  // namespace qs::sandbox
