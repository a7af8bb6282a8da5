/*
 * Turns the key file of a service account into a signed request for an access token. Parse reads
 * the three members, Create puts them into claims, and Sign encodes, signs and joins the parts
 * with dots.
 */
#include "client/core/assets/delivery/google_storage_jwt.h"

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
  // With an issue time of 1000 and a lifetime of 3600, `iat` is 1000 and `exp` is 4600.
  return Sign(JsonObject{{"iss", credentials.ClientEmail},
                         {"scope", scope},
                         {"aud", credentials.TokenUri},
                         {"iat", issuedTime.ToUnixSeconds()},
                         {"exp", issuedTime.ToUnixSeconds() + lifetimeSeconds}},
              credentials.PrivateKey);
}

std::string GoogleStorageAuthenticationJwtFactory::Sign(const Json& claims, const std::string& privateKey) {
  const Json header = JsonObject{{"alg", "RS256"}, {"typ", "JWT"}};
  // The signature covers this encoded text, so the same string must be signed and returned.
  const std::string signingInput = ToBase64Url(header.ToString()) + '.' + ToBase64Url(claims.ToString());
  const std::string signature = SignRsaSha256(signingInput, privateKey);
  // Checks the new signature with the same key, so a mismatch fails here and not at the server.
  if (!VerifyRsaSha256(signingInput, signature, privateKey)) {
    throw CipherException("The signature of the token request does not verify.");
  }
  return signingInput + '.' + ToBase64Url(signature);
}

}  // namespace qs::assets
