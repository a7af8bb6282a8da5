#pragma once

#include <optional>
#include <string>

#include "base/json.h"

namespace qs::monitoring {

// A traced method. Each instance gets a unique hash, even if the names are equal.
struct NewRelicMethodInfo {
  NewRelicMethodInfo(std::string methodName, std::string className);

  std::string MethodName;
  std::string ClassName;
  std::string Hash;
};

// Tracks the player's current interaction in crash monitoring.
class INewRelicInteractions {
 public:
  virtual ~INewRelicInteractions() = default;

  virtual bool AreInteractionsEnabled() const = 0;
  virtual void SetInteractionsEnabled(bool areEnabled) = 0;

  virtual void StartInteraction(const std::string& name, const std::optional<NewRelicMethodInfo>& method = {},
                                JsonObject payload = {}) = 0;
  virtual void StopCurrentInteraction(JsonObject payload = {}) = 0;

  // Starts or ends the trace of a method within the current interaction.
  virtual void TraceMethod(const NewRelicMethodInfo& method, bool startTrace, JsonObject payload = {}) = 0;
  virtual void RecordInteractionEvent(const std::string& actionName, JsonObject payload = {}) = 0;
};

}  // namespace qs::monitoring
