#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/object.h"
#include "client/core/device/keychain_manager.h"

namespace qs::device {

// The platform's keychain. This base class represents a platform without one: it stores nothing.
class NativeKeychain {
 public:
  virtual ~NativeKeychain() = default;

  virtual std::string TeamId() { return {}; }
  // Applications of one group see the same entries.
  virtual void SetAccessGroup(const std::string& group) {}
  virtual std::string Get(const std::string& key) { return {}; }
  virtual void Insert(const std::string& value, const std::string& key) {}
  virtual void Reset(const std::string& key) {}
  virtual void DeleteAll() {}
  virtual std::string Dump() { return {}; }
};

// Keeps one token per environment, so that a test build never signs in with a player's production token.
class KeychainManager final : public Object, public IKeychainManager {
 public:
  // Used when the keychain reports no developer team. Replace it with the id of the team that signs the application.
  static constexpr const char* kDefaultTeamId = "0000000000";

  explicit KeychainManager(std::string environment,
                           std::shared_ptr<NativeKeychain> keychain = std::make_shared<NativeKeychain>());

  const std::string ApplicationIdentifier;

  std::string TeamId() const;
  // Only the first call has an effect.
  void SetTeamId(const std::string& teamId);

  std::string ApiToken() override { return GetStringWithKey(ApiTokenName(_environment)); }
  void SetApiToken(const std::optional<std::string>& token) override;
  void ResetApiTokenForAllEnvironments();

  std::string GetStringWithKey(const std::string& key) override { return _keychain->Get(key); }
  void InsertStringWithKey(const std::string& value, const std::string& key) override { _keychain->Insert(value, key); }
  void ResetKeychain(const std::string& key) override { _keychain->Reset(key); }
  void DeleteEntireKeychain() { _keychain->DeleteAll(); }
  // The dump contains secrets; do not log it.
  std::string GetKeychainDump() { return _keychain->Dump(); }

 private:
  static std::string ApiTokenName(const std::string& environment) { return environment + "_api_token"; }

  const std::string _environment;
  const std::shared_ptr<NativeKeychain> _keychain;
  std::optional<std::string> _teamId;
};

// No platform that the client is built for has a keychain.
class KeychainManagerFactory final : public Object, public IKeychainManagerFactory {
 public:
  std::shared_ptr<IKeychainManager> Create(const std::string&) override { return nullptr; }
};

}  // namespace qs::device
