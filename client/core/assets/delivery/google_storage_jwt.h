#pragma once

#include <cstdint>
#include <string>

#include "base/time.h"

namespace qs {
class Json;
}

namespace qs::assets {

// What the client needs of a service account's key file. Never log it.
struct GoogleStorageAuthenticationCredentials {
  std::string PrivateKey;  // PEM, PKCS#8
  std::string ClientEmail;
  std::string TokenUri;

  // A missing member stays empty. Throws JsonException for invalid JSON.
  static GoogleStorageAuthenticationCredentials Parse(const std::string& text);
};

struct GoogleStorageAuthenticationScope {
  static constexpr const char* DevStorageReadOnly = "https://www.googleapis.com/auth/devstorage.read_only";
};

struct GoogleStorageAuthenticationJwtFactory {
  static constexpr std::int64_t OneHourInSeconds = 3600;

  // Returns a request for an access token, as a JSON Web Token signed with RS256. Throws CipherException for a bad key.
  static std::string Create(const GoogleStorageAuthenticationCredentials& credentials, DateTime issuedTime,
                            const std::string& scope, std::int64_t lifetimeSeconds);
  // The same for any claims, which keep their order.
  static std::string Sign(const Json& claims, const std::string& privateKey);
};

}  // namespace qs::assets
