#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/runtime/http_response.h"
#include "base/exception.h"
#include "base/json.h"
#include "base/ordered_map.h"

// The settings and entry classes of the meta service's client library. The application does not use them: its only
// request to that service is sent by slots::AtomicCountersApi.
namespace qs::slots::meta_client {

class ApiException : public ExceptionOf<ApiException> {
 public:
  explicit ApiException(int errorCode = 0, std::string message = {}, Json errorContent = {},
                        api::HeaderMap headers = {})
      : ExceptionOf(std::move(message)),
        ErrorCode(errorCode),
        ErrorContent(std::move(errorContent)),
        Headers(std::move(headers)) {}

  const int ErrorCode;
  const Json ErrorContent;
  const api::HeaderMap Headers;
};

// Returns the error that a response stands for, or null.
using ExceptionFactory =
    std::function<std::exception_ptr(const std::string& methodName, const api::Response& response)>;

class Configuration {
 public:
  using Map = OrderedMap<std::string, std::string>;
  using ServerList = std::vector<JsonObject>;

  Configuration() = default;
  // Throws ArgumentException if the base path is blank.
  Configuration(Map defaultHeaders, Map apiKey, Map apiKeyPrefix, std::string basePath);

  // Maps each status from 400 up to an ApiException.
  static std::exception_ptr DefaultExceptionFactory(const std::string& methodName, const api::Response& response);
  // What the second one has set wins; the servers are not merged. Either may be null. If both are, returns the global
  // configuration.
  static std::shared_ptr<const Configuration> MergeConfigurations(std::shared_ptr<const Configuration> first,
                                                                  const std::shared_ptr<const Configuration>& second);

  std::optional<std::string> BasePath = "http://localhost";
  Map DefaultHeaders;
  Map ApiKey;
  Map ApiKeyPrefix;
  int Timeout = 100'000;  // in milliseconds
  std::optional<std::string> Proxy;
  std::optional<std::string> UserAgent = "MetaClient%2F0.1.7";
  std::optional<std::string> Username;
  std::optional<std::string> Password;
  std::optional<std::string> AccessToken;
  std::optional<std::vector<api::Bytes>> ClientCertificates;
  ServerList Servers{JsonObject{{"url", ""}, {"description", "No description provided"}}};
  OrderedMap<std::string, ServerList> OperationServers;

  // Ends with a separator.
  std::string TempFolderPath() const;
  // Creates the folder. An empty path selects the system's temporary folder.
  void SetTempFolderPath(const std::string& path);

  std::string DateTimeFormat() const { return _dateTimeFormat.empty() ? "o" : _dateTimeFormat; }
  void SetDateTimeFormat(std::string format) { _dateTimeFormat = std::move(format); }

 private:
  std::string _tempFolderPath;
  std::string _dateTimeFormat;
};

// The configuration that every entry class starts from. Thread-safe.
struct GlobalConfiguration {
  static std::shared_ptr<const Configuration> Instance();
  static void SetInstance(std::shared_ptr<const Configuration> configuration);
};

}  // namespace qs::slots::meta_client
