#include "client/core/device/impl/keychain_manager.h"

#include <utility>

#include "client/core/device/platform.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::device {

KeychainManager::KeychainManager(std::string environment, std::shared_ptr<NativeKeychain> keychain)
    : ApplicationIdentifier(qs::Platform::Get<IDevice>().Facts.ApplicationId),
      _environment(std::move(environment)),
      _keychain(std::move(keychain)) {
  _keychain->SetAccessGroup(TeamId() + "." + ApplicationIdentifier);
}

std::string KeychainManager::TeamId() const {
  if (_teamId) return *_teamId;
  const std::string reported = _keychain->TeamId();
  return reported.empty() ? kDefaultTeamId : reported;
}

void KeychainManager::SetTeamId(const std::string& teamId) {
  if (!_teamId) _teamId = teamId;
}

void KeychainManager::SetApiToken(const std::optional<std::string>& token) {
  ResetKeychain(ApiTokenName(_environment));
  if (token) InsertStringWithKey(*token, ApiTokenName(_environment));
}

void KeychainManager::ResetApiTokenForAllEnvironments() {
  using enum EnvironmentType;
  for (const EnvironmentType each : {Staging, Uat, Production}) ResetKeychain(ApiTokenName(AsString(each)));
}

}  // namespace qs::device
