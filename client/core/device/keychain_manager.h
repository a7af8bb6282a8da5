#pragma once

#include <memory>
#include <optional>
#include <string>

namespace qs::device {

// The store for secrets that some platforms offer in addition to the preferences.
class IKeychainManager {
 public:
  virtual ~IKeychainManager() = default;

  // The player's API token. Empty when there is none.
  virtual std::string ApiToken() = 0;
  virtual void SetApiToken(const std::optional<std::string>& token) = 0;

  // Empty when there is nothing under the key.
  virtual std::string GetStringWithKey(const std::string& key) = 0;
  virtual void InsertStringWithKey(const std::string& value, const std::string& key) = 0;
  virtual void ResetKeychain(const std::string& key) = 0;
};

class IKeychainManagerFactory {
 public:
  virtual ~IKeychainManagerFactory() = default;
  // Returns null if the platform has no keychain.
  virtual std::shared_ptr<IKeychainManager> Create(const std::string& environment) = 0;
};

}  // namespace qs::device
