#pragma once

#include <memory>
#include <optional>
#include <string>

#include "api/runtime/http_client.h"
#include "base/container.h"
#include "client/features/slots/meta/library/configuration.h"

namespace qs::slots::meta_client {

// An HTTP client with the service's address. It shares the HTTP client and never closes it, so it needs no disposal.
class ApiClient {
 public:
  // Throws ArgumentException if the client is null or the path is empty.
  explicit ApiClient(std::shared_ptr<api::IHttpClient> client = InjectShared<api::IHttpClient>(),
                     std::string basePath = GlobalConfiguration::Instance()->BasePath.value_or(""));

  const std::shared_ptr<api::IHttpClient> HttpClient;
  const std::string BaseUrl;
};

// Requests are described as for the generated clients.
using RequestOptions = api::HttpRequest;

// What the entry classes share. They offer no requests. A null argument throws ArgumentException with its name.
class ApiEntry {
 public:
  // These two merge the global configuration with the base path, or with the given configuration.
  explicit ApiEntry(std::optional<std::string> basePath = {},
                    std::shared_ptr<api::IHttpClient> client = InjectShared<api::IHttpClient>());
  explicit ApiEntry(const std::shared_ptr<const meta_client::Configuration>& configuration,
                    std::shared_ptr<api::IHttpClient> client = InjectShared<api::IHttpClient>());
  // Stores its arguments unchanged, and leaves ApiClient null.
  ApiEntry(std::shared_ptr<meta_client::ApiClient> client, std::shared_ptr<meta_client::ApiClient> asyncClient,
           std::shared_ptr<const meta_client::Configuration> configuration);

  std::shared_ptr<meta_client::ApiClient> ApiClient;
  std::shared_ptr<meta_client::ApiClient> Client;
  std::shared_ptr<meta_client::ApiClient> AsynchronousClient;
  std::shared_ptr<const meta_client::Configuration> Configuration;
  meta_client::ExceptionFactory ExceptionFactory = &meta_client::Configuration::DefaultExceptionFactory;
};

struct AtomicCountersApi final : ApiEntry {
  using ApiEntry::ApiEntry;
};
struct DataHiveApi final : ApiEntry {
  using ApiEntry::ApiEntry;
};
struct HealthApi final : ApiEntry {
  using ApiEntry::ApiEntry;
};
struct XPApi final : ApiEntry {
  using ApiEntry::ApiEntry;
};

}  // namespace qs::slots::meta_client
