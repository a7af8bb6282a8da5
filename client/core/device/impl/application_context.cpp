#include "client/core/device/impl/application_context.h"

#include "client/core/device/keychain_manager.h"
#include "client/core/device/persistent_store_manager.h"
#include "engine/device/protected_text.h"

namespace qs::device {
namespace {

constexpr const char* kStoreName = "Kernwell-PlatformData";
constexpr const char* kApiTokenKey = "api_token";

}  // namespace

ApplicationContext::ApplicationContext() {
  if (_keychain) _isApiTokenKnownOnStartup = !ApiToken().value_or("").empty();
}

std::shared_ptr<IPersistentStore> ApplicationContext::PersistentStore() {
  _stores.OpenSettingStore(kStoreName);
  return _stores.CreatePersistentStore(kStoreName);
}

std::optional<std::string> ApplicationContext::ApiToken() {
  if (!_apiToken) _apiToken = StoredToken();
  if (!_apiToken && _keychain) _apiToken = _keychain->ApiToken();
  return _apiToken;
}

std::optional<std::string> ApplicationContext::StoredToken() {
  const auto store = PersistentStore();
  const auto entry = store->Strings.find(kApiTokenKey);
  if (entry == store->Strings.end() || !entry->second) return std::nullopt;
  return RevealAndProtect(*entry->second);  // the next commit saves it
}

void ApplicationContext::SetApiToken(const std::optional<std::string>& token) {
  _apiToken = token;
  const auto store = PersistentStore();
  store->Strings[kApiTokenKey] = token ? std::optional(Protect(*token)) : std::nullopt;
  if (_keychain) _keychain->SetApiToken(token);
  store->Commit();
}

bool ApplicationContext::HasInstallCookie() { return PersistentStore()->Strings.contains(kApiTokenKey); }

}  // namespace qs::device
