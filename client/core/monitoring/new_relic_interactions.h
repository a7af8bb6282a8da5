#pragma once

#include <optional>
#include <string>

#include "base/json.h"

namespace qs::monitoring {

// A method that is traced. Each one made is another, whatever its names.
struct NewRelicMethodInfo {
  NewRelicMethodInfo(std::string methodName, std::string className);

  std::string MethodName;
  std::string ClassName;
  std::string Hash;
};

// What the player does at the moment, as the crash monitoring sees it.
class INewRelicInteractions {
 public:
  virtual ~INewRelicInteractions() = default;

  virtual bool AreInteractionsEnabled() const = 0;
  virtual void SetInteractionsEnabled(bool areEnabled) = 0;

  // Ends the current one.
  virtual void StartInteraction(const std::string& name, const std::optional<NewRelicMethodInfo>& method = {},
                                JsonObject payload = {}) = 0;
  virtual void StopCurrentInteraction(JsonObject payload = {}) = 0;

  // Starts or ends the trace of a method within the current interaction.
  virtual void TraceMethod(const NewRelicMethodInfo& method, bool startTrace, JsonObject payload = {}) = 0;
  virtual void RecordInteractionEvent(const std::string& actionName, JsonObject payload = {}) = 0;
};

}  // namespace qs::monitoring
