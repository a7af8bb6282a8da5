#include "client/core/assets/delivery/impl/google_storage_jwt.h"

#include "base/json.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"

namespace qs::assets {

GoogleStorageAuthenticationCredentials GoogleStorageAuthenticationCredentials::Parse(const std::string& text) {
  const Json file = Json::Parse(text);
  return {.PrivateKey = file["private_key"].Or(""),
          .ClientEmail = file["client_email"].Or(""),
          .TokenUri = file["token_uri"].Or("")};
}

std::string GoogleStorageAuthenticationJwtFactory::Create(const GoogleStorageAuthenticationCredentials& credentials,
                                                          DateTime issuedTime, const std::string& scope,
                                                          std::int64_t lifetimeSeconds) {
  const Json header = JsonObject{{"alg", "RS256"}, {"typ", "JWT"}};
  const Json payload = JsonObject{{"iss", credentials.ClientEmail},
                                  {"scope", scope},
                                  {"aud", credentials.TokenUri},
                                  {"iat", issuedTime.ToUnixSeconds()},
                                  {"exp", issuedTime.ToUnixSeconds() + lifetimeSeconds}};
  const std::string signingInput = ToBase64Url(header.ToString()) + '.' + ToBase64Url(payload.ToString());
  const std::string signature = SignRsaSha256(signingInput, credentials.PrivateKey);
  if (!VerifyRsaSha256(signingInput, signature, credentials.PrivateKey)) {
    throw CipherException("The signature of the token request does not verify.");
  }
  return signingInput + '.' + ToBase64Url(signature);
}

}  // namespace qs::assets
