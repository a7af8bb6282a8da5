#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/time.h"
#include "sandbox/backend/feature.h"
#include "sandbox/backend/live_ops_games.h"

namespace qs::sandbox {

// The live-ops server, with the player's events and a push channel of its own.
class LiveOps final : public Feature {
 public:
  static constexpr const char* kChannel = "live_ops_player";

  explicit LiveOps(Backend& backend);

  // Throws KeyNotFoundException if there is no such event.
  LiveOpsGame& Game(const std::string& internalName);
  // The server lists the event until then.
  void EndAt(const std::string& internalName, DateTime end) { Game(internalName).End = end; }
  // The player has played a round in a slot game.
  void CountRound();
  // A client that starts no longer hears of an event that is over. What was left there waits in the lobby.
  void HandOutLeftRewards();

 private:
  struct Event {
    std::unique_ptr<LiveOpsGame> Game;
    JsonObject Pictures;
    Json Announced = JsonObject();  // what a person or a test has made up
  };

  void AddEvent(const std::string& name, const char* emblem);
  void OpenRoutes();
  ScriptedAnswer List() const;
  ScriptedAnswer CollectRewards(const Request& request);
  Json Summary(const Event& event) const;
  void Change(const Json& announced);

  std::vector<Event> _events;
};

}  // namespace qs::sandbox
