#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The rewards that wait for the player. Each is paid once, when the client collects it.
class Rewards final : public Feature {
 public:
  explicit Rewards(Backend& backend);

  // Adds a reward and returns its entry in the list, for an answer or a push event:
  //   _backend.Get<Rewards>().Grant("objective", objectiveId, JsonObject{{"type", "coins"}, {"value", 1000}});
  // The entry can have further members, such as "collection_timestamp".
  Json Grant(const std::string& source, const std::string& linkedId, const Json& reward,
             const JsonObject& members = {});
  // Pays the reward at once. Returns its entry as it would be in the list.
  Json Pay(const std::string& source, const std::string& linkedId, const Json& reward);
  JsonArray Uncollected() const;
  // Once the player has no use for boxes of cards, he gets something else, also within an orb or on a wheel.
  Json WithoutWorthlessBoxes(const Json& rewards, const JsonObject& instead) const;
  // Removes the rewards from this source, and returns their entries.
  JsonArray Take(const std::string& source);
  void RemoveAll() { _uncollected.clear(); }

  std::int64_t GemsPaid = 0;  // by all rewards

 private:
  void GrantOrbs(const std::string& source, const Json& rewards);
  Json Add(const Json& entry);
  ScriptedAnswer Collect(const Request& request);
  ScriptedAnswer Odds(const Request& request) const;
  Json OddsOf(const Json& orb) const;
  void Pay(const Json& reward);

  std::map<std::int64_t, Json> _uncollected;  // by id
  std::int64_t _lastId = 1000;                // smaller ids are for the files in pushes/
};

}  // namespace qs::sandbox
