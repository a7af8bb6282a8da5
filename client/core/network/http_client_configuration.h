/*
 * Holds the URL, the named keys and the access token of one backend in memory. The setters replace
 * values in place and the getters return copies, so a string that was already fetched does not
 * change with a later update.
 */
#pragma once

#include <string>
#include <unordered_map>

#include "api/runtime/http_client.h"
#include "base/object.h"

namespace qs::network {

inline constexpr const char* kApiToken = "api_token";

// One backend's URL and keys, read again for every request.
class HttpClientConfiguration final : public Object, public api::IReadableHttpClientConfiguration {
 public:
  explicit HttpClientConfiguration(std::string baseUrl = {}) : _baseUrl(std::move(baseUrl)) {}

  std::string BaseUrl() const override { return _baseUrl; }
  std::string GetApiKey(const std::string& keyName) const override {
    // Uses find because operator[] would insert an entry for an unknown name and is not available
    // in a const method.
    const auto found = _apiKeys.find(keyName);
    // A missing key and a key stored as an empty string look the same to the caller.
    return found != _apiKeys.end() ? found->second : "";
  }
  std::string AccessToken() const override { return _accessToken; }

  void SetBaseUrl(std::string baseUrl) { _baseUrl = std::move(baseUrl); }
  void AddApiKey(const std::string& keyName, std::string value) { _apiKeys[keyName] = std::move(value); }
  void SetAccessToken(std::string token) { _accessToken = std::move(token); }

 private:
  std::unordered_map<std::string, std::string> _apiKeys;
  std::string _baseUrl;
  std::string _accessToken;
};

}  // namespace qs::network
