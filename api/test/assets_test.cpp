/*
 * Calls the assets client over a scripted HTTP client and compares the request it sent, flattened
 * into one line of method, address and query parameters in their order.
 */
#include <gtest/gtest.h>

#include "api/assets/client.h"
#include "api/test/scripted_client.h"

namespace qs::api::assets {
namespace {

TEST(AssetsClient, SendsOnlyTheArgumentsThatWereGiven) {
  const auto http = std::make_shared<ScriptedClient>();
  const std::shared_ptr<IAssetsApi> client = Make<AssetsApi>(http, std::make_shared<Configuration>());
  const auto sent = [&] {
    std::string line = http->Sent->Method + ' ' + http->Sent->Url;
    for (const auto& [name, value] : *http->Sent->QueryParameters()) line += ' ' + name + '=' + value;
    return line;
  };

  Spawn(client->AssetsGet(std::nullopt, {}, std::nullopt));
  EXPECT_EQ(sent(), "GET http://host/api/assets api_token=secret");
  // False is a given value and is sent, unlike nullopt. The list becomes one parameter per item,
  // in the caller's order: b before a.
  Spawn(client->AssetsGet(true, {"b", "a"}, false));
  EXPECT_EQ(sent(),
            "GET http://host/api/assets lobby_components=true component_type[]=b component_type[]=a themes=false "
            "api_token=secret");
}

}  // namespace
}  // namespace qs::api::assets
