/*
 * Makes downloads from cloud storage depend on a signed token exchange. The client finds a key
 * file in a bundle, signs a JWT with it and posts that to the token route. IssueToken has the
 * assertion checked and records a random token with its expiry in _tokens, which IsAuthorised
 * consults for each protected download. PackKeyFile and IsValidAssertion must use the same key,
 * account name and token address, or no assertion passes.
 */
#include "sandbox/backend/cloud_storage.h"

#include "base/text.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/testing/device/rsa_key.h"
#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

constexpr const char* kServiceAccount = "bundles@quellstar.example";
constexpr int kStorageTokenSeconds = 3600;
constexpr int kClockSkewSeconds = 60;

const FeatureOf<CloudStorage> kCloudStorage;

std::string FromBase64Url(const std::string& text) {
  // JWTs leave out the padding, so it is restored up to a multiple of four: 22 characters get two
  // "=", 43 get one. The outer % 4 keeps 44 characters from getting four.
  return FromBase64(ReplaceAll(ReplaceAll(text, "-", "+"), "_", "/") + std::string((4 - text.size() % 4) % 4, '='));
}

}  // namespace

CloudStorage::CloudStorage(Backend& backend) : Feature(backend) {
  backend.Get<AssetBundles>().OfferComponentFile("google_storage_authentication", "storage_key.bundle",
                                                 [this] { return PackKeyFile(); });
  backend.Get<Downloads>().Protect(AssetBundles::kStorageRoot,
                                   [this](const Request& request) { return IsAuthorised(request); });
  backend.OpenRoute("POST {host}/oauth/token", [this](const Request& request) { return IssueToken(request); });
  backend.AddTo("/init", [this](const Request&) {
    // Read at each request, so a later change of SourceVariant shows in the next answer.
    if (SourceVariant.empty()) return JsonObject();
    const JsonObject experiment{{"experiment_name", "asset_bundle_source"}, {"value", SourceVariant}};
    return JsonObject{{"ab_testing", JsonArray{experiment}}};
  });
}

std::string CloudStorage::PackKeyFile() const {
  const Json file = JsonObject{{"type", "service_account"},
                               {"private_key", TestRsaKey()},
                               {"client_email", kServiceAccount},
                               {"token_uri", TokenUrl()}};
  return PackFiles({{"Credentials.txt", file.ToString()}});
}

bool CloudStorage::IsValidAssertion(const std::string& assertion) const try {
  const auto parts = Split(assertion, '.');
  // The signature covers the first two parts as they were sent, still encoded and with the dot
  // between them. It is checked before any claim is parsed.
  if (parts.size() != 3 || !VerifyRsaSha256(parts[0] + '.' + parts[1], FromBase64Url(parts[2]), TestRsaKey()))
    return false;
  const Json claims = Json::Parse(FromBase64Url(parts[1]));
  const auto issued = claims["iat"].As<std::int64_t>();
  const auto expires = claims["exp"].As<std::int64_t>();
  const std::int64_t now = DateTime::UtcNow().ToUnixSeconds();
  // Only "iat" gets an allowance for a clock that runs ahead. With "iat" at 1000, "exp" can be
  // 4600 at most.
  return Json::Parse(FromBase64Url(parts[0]))["alg"].Or("") == "RS256" && claims["iss"].Or("") == kServiceAccount &&
         claims["aud"].Or("") == TokenUrl() && claims["scope"].Or("").ends_with("/auth/devstorage.read_only") &&
         issued <= now + kClockSkewSeconds && now < expires && expires <= issued + kStorageTokenSeconds;
} catch (const Exception&) {
  return false;  // not Base64, or not JSON
}

ScriptedAnswer CloudStorage::IssueToken(const Request& request) {
  if (request.Text("grant_type") != "urn:ietf:params:oauth:grant-type:jwt-bearer" ||
      !IsValidAssertion(request.Text("assertion"))) {
    return {.Status = 400, .Body = R"({"error": "invalid_grant"})"};
  }
  const std::string token = ToHex(SecureRandomBytes(16));
  // Expired entries stay in the map, so IsAuthorised has to compare the time as well as find the
  // token.
  _tokens[token] = DateTime::UtcNow() + TimeSpan::FromSeconds(kStorageTokenSeconds);
  return Success(JsonObject{{"access_token", token}, {"token_type", "Bearer"}, {"expires_in", kStorageTokenSeconds}});
}

bool CloudStorage::IsAuthorised(const Request& request) const {
  constexpr std::string_view kScheme = "Bearer ";
  const std::string* header = request.Sent.Headers.Find("Authorization");
  if (!header || !header->starts_with(kScheme)) return false;
  const auto token = _tokens.find(header->substr(kScheme.size()));
  return token != _tokens.end() && DateTime::UtcNow() < token->second;
}

}  // namespace qs::sandbox
