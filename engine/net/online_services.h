#pragma once

#include <string>

#include "base/json.h"
#include "base/task.h"

namespace qs {

// What the engine's vendor offers online: a small configuration that can be changed while the game's own backend is
// down. Every call may fail.
class IOnlineServices {
 public:
  virtual ~IOnlineServices() = default;

  virtual Task<> Initialize() = 0;
  virtual bool IsSignedIn() const = 0;
  virtual Task<> SignInAnonymously() = 0;

  virtual void SetEnvironment(std::string id) = 0;
  // Returns a JSON object, or null if the environment has no configuration.
  virtual Task<Json> FetchConfiguration() = 0;
};

}  // namespace qs
