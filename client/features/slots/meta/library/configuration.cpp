/*
 * Holds the client library's settings, merges two sets of them and turns error responses into
 * exceptions. One global configuration sits behind a mutex, is created on first use and serves as
 * the fallback when a merge gets two nulls. Configurations are handed out as pointers to const, so
 * a change means installing another object through SetInstance.
 */
#include "client/features/slots/meta/library/configuration.h"

#include <mutex>

#include "base/format.h"
#include "base/text.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"

namespace qs::slots::meta_client {
namespace {

std::mutex globalLock;
std::shared_ptr<const Configuration> globalConfiguration;

// Takes the lower map by value and changes only that copy. With {a: 1, b: 1} below and {b: 2}
// above, the result is {a: 1, b: 2}.
Configuration::Map Overlaid(Configuration::Map below, const Configuration::Map& above) {
  for (const auto& [name, value] : above) below.insert_or_assign(name, value);
  return below;
}

}  // namespace

Configuration::Configuration(Map defaultHeaders, Map apiKey, Map apiKeyPrefix, std::string basePath)
    : BasePath(std::move(basePath)),
      DefaultHeaders(std::move(defaultHeaders)),
      ApiKey(std::move(apiKey)),
      ApiKeyPrefix(std::move(apiKeyPrefix)) {
  if (Trim(*BasePath).empty()) throw ArgumentException("The provided basePath is invalid. (Parameter 'basePath')");
}

std::exception_ptr Configuration::DefaultExceptionFactory(const std::string& methodName,
                                                          const api::Response& response) {
  // The null pointer means no error, so 399 passes and 400 is the first status to give an
  // exception.
  if (response.StatusCode < 400) return nullptr;
  const std::string content = response.TextBody.value_or("");
  return std::make_exception_ptr(ApiException(static_cast<int>(response.StatusCode),
                                              Format("Error calling {0}: {1}", methodName, content), content,
                                              response.Headers));
}

std::shared_ptr<const Configuration> Configuration::MergeConfigurations(
    std::shared_ptr<const Configuration> first, const std::shared_ptr<const Configuration>& second) {
  if (!second) return first ? first : GlobalConfiguration::Instance();
  if (!first) return second;

  const auto merged = std::make_shared<Configuration>();
  for (const auto map : {&Configuration::ApiKey, &Configuration::ApiKeyPrefix, &Configuration::DefaultHeaders}) {
    (*merged).*map = Overlaid((*first).*map, (*second).*map);
  }
  // Only an unset optional falls back to the first configuration. A default counts as set, so the
  // second one's default BasePath hides the first one's unless it was reset.
  for (const auto text : {&Configuration::BasePath, &Configuration::Proxy, &Configuration::UserAgent,
                          &Configuration::Username, &Configuration::Password, &Configuration::AccessToken}) {
    (*merged).*text = (*second).*text ? (*second).*text : (*first).*text;
  }
  merged->ClientCertificates = second->ClientCertificates ? second->ClientCertificates : first->ClientCertificates;
  // These three always have a value, if only the default.
  merged->Timeout = second->Timeout;
  // Copied directly, because the setter would also create the folder. An empty path here overrides
  // a folder set in the first configuration.
  merged->_tempFolderPath = second->_tempFolderPath;
  merged->_dateTimeFormat = second->_dateTimeFormat;
  return merged;
}

std::string Configuration::TempFolderPath() const {
  const std::string path = _tempFolderPath.empty() ? Platform::Get<Folders>().TemporaryCache : _tempFolderPath;
  return path.ends_with('/') ? path : path + '/';
}

void Configuration::SetTempFolderPath(const std::string& path) {
  // The folder is created before the path is stored, so the old path stays in place if this
  // throws.
  if (!path.empty()) Platform::Get<IFiles>().CreateFolder(path);
  _tempFolderPath = path;
}

std::shared_ptr<const Configuration> GlobalConfiguration::Instance() {
  const std::lock_guard lock(globalLock);
  if (!globalConfiguration) globalConfiguration = std::make_shared<Configuration>();
  return globalConfiguration;
}

void GlobalConfiguration::SetInstance(std::shared_ptr<const Configuration> configuration) {
  const std::lock_guard lock(globalLock);
  // Storing null makes the next Instance call create a default configuration. Holders of the
  // previous object keep it alive and unchanged.
  globalConfiguration = std::move(configuration);
}

}  // namespace qs::slots::meta_client
