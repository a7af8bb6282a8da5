/*
 * Builds the entry objects of the client library and rejects null or empty arguments on the way. A
 * base path is first wrapped in a configuration, which is merged over the global one, and the
 * merged path then goes into a new client.
 */
#include "client/features/slots/meta/library/api_client.h"

#include <utility>

namespace qs::slots::meta_client {
namespace {

template <class T>
std::shared_ptr<T> Required(std::shared_ptr<T> argument, const std::string& name) {
  if (!argument) throw ArgumentException("Value cannot be null. (Parameter '" + name + "')");
  return argument;
}

std::shared_ptr<const Configuration> WithBasePath(std::optional<std::string> basePath) {
  const auto configuration = std::make_shared<Configuration>();
  // An absent path replaces the default address here, so the merge falls back to the global path.
  // An empty string counts as set, wins the merge and is then refused by ApiClient.
  configuration->BasePath = std::move(basePath);
  return configuration;
}

}  // namespace

ApiClient::ApiClient(std::shared_ptr<api::IHttpClient> client, std::string basePath)
    : HttpClient(std::move(client)), BaseUrl(std::move(basePath)) {
  // The members are tested because the parameters have already been moved from.
  if (!HttpClient) throw ArgumentException("client cannot be null");
  if (BaseUrl.empty()) throw ArgumentException("basePath cannot be empty");
}

ApiEntry::ApiEntry(std::optional<std::string> basePath, std::shared_ptr<api::IHttpClient> client)
    : ApiEntry(WithBasePath(std::move(basePath)), std::move(client)) {}

ApiEntry::ApiEntry(const std::shared_ptr<const meta_client::Configuration>& configuration,
                   std::shared_ptr<api::IHttpClient> client)
    : Configuration(meta_client::Configuration::MergeConfigurations(GlobalConfiguration::Instance(),
                                                                    Required(configuration, "configuration"))) {
  // All three names share one client. The configuration was checked in the initialiser list, so
  // its error comes before one about a null client.
  Client = AsynchronousClient = ApiClient = std::make_shared<meta_client::ApiClient>(
      Required(std::move(client), "client"), Configuration->BasePath.value_or(""));
}

ApiEntry::ApiEntry(std::shared_ptr<meta_client::ApiClient> client, std::shared_ptr<meta_client::ApiClient> asyncClient,
                   std::shared_ptr<const meta_client::Configuration> configuration)
    : Client(Required(std::move(client), "client")),
      AsynchronousClient(Required(std::move(asyncClient), "asyncClient")),
      Configuration(Required(std::move(configuration), "configuration")) {}

}  // namespace qs::slots::meta_client
