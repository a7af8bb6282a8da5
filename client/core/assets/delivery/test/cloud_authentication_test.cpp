#include "client/core/assets/asset_groups.h"
#include "client/core/assets/delivery/impl/google_storage_authentication_manager.h"
#include "client/core/assets/delivery/test/delivery_test.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/testing/device/rsa_key.h"
#include "engine/testing/packed.h"
#include "engine/testing/test_clock.h"

namespace qs::assets {
namespace {

TEST(JwtTest, SignsTheClaimsInTheirOrder) {
  const std::string jwt = GoogleStorageAuthenticationJwtFactory::Create(
      {TestRsaKey(), "me@a.test", "https://a.test/token"}, DateTime::FromUnixSeconds(1000), "read", 3600);
  const std::string input =
      ToBase64Url(R"({"alg":"RS256","typ":"JWT"})") + '.' +
      ToBase64Url(R"({"iss":"me@a.test","scope":"read","aud":"https://a.test/token","iat":1000,"exp":4600})");
  EXPECT_EQ(jwt, input + '.' + ToBase64Url(SignRsaSha256(input, TestRsaKey())));
}

class CloudAuthenticationTest : public DeliveryTest {
 protected:
  CloudAuthenticationTest() {
    stage.SetExperiment("asset_bundle_source", "google_cloud_storage");
    stage.InitData["lobby_components_json"] = JsonArray{
        stage.Component("charms", stage.kCdn), stage.Component("Google_Storage_Authentication", stage.kCdn,
                                                               {JsonObject{{"name", "key"}, {"type", "bundle"}}})};
    stage.Backend().Answer("GET */Android/*", {.Body = Packed({{"A.txt", "a"}})});
    OfferKeyBundle("Credentials.txt", KeyFile(TestRsaKey()));
    stage.Backend().Answer("POST /token", [this](const SentRequest&) {
      const Json token =
          JsonObject{{"access_token", "T" + std::to_string(++_tokens)}, {"token_type", "Bearer"}, {"expires_in", 3600}};
      return ScriptedAnswer{.Body = token.ToString()};
    });
    StartWithInitData();
  }

  static std::string KeyFile(const std::string& key) {
    return Json(JsonObject{{"private_key", key}, {"token_uri", "https://auth.test/token"}}).ToString();
  }
  void OfferKeyBundle(const std::string& file, const std::string& content) {
    stage.Backend().Answer("GET /key.bundle", {.Body = Packed({{file, content}})});
  }
  void Authenticate() { stage.Await(stage.Container().Get<GoogleStorageAuthenticationManager>().Authenticate()); }
  Task<> Download(const std::string& group) {
    return stage.Provider().DownloadAssetBundle(group, "bundle" + std::to_string(++_bundles));
  }
  std::string HeaderOfNextDownload(const std::string& group = "charms") {
    stage.Await(Download(group));
    const SentRequest request = stage.Backend().Sent("GET */Android/*").back();
    const std::string* header = request.Headers.Find("Authorization");
    return header ? *header : "none";
  }

 private:
  int _tokens = 0;
  int _bundles = 0;
};

TEST_F(CloudAuthenticationTest, SendsTheNewestTokenForAllRemoteGroupsAndOnlyToCloudStorage) {
  Authenticate();
  EXPECT_THAT(stage.CachedFolders(), IsEmpty());
  EXPECT_EQ(TextAt("credentials"), "none");
  Authenticate();
  for (const char* group : AssetGroups::Remote) EXPECT_EQ(HeaderOfNextDownload(group), "Bearer T2") << group;
  EXPECT_EQ(HeaderOfNextDownload("other"), "none");

  stage.SetExperiment("asset_bundle_source", "cdn");
  stage.PublishInitData();
  Authenticate();
  EXPECT_EQ(stage.Backend().Sent("POST /token").size(), 2u);
  EXPECT_EQ(HeaderOfNextDownload(), "none");
}

TEST_F(CloudAuthenticationTest, RenewsTheTokenOnceForAllDownloadsAndAgainAfterAFailure) {
  Authenticate();
  stage.Clock().Advance(TimeSpan::FromMinutes(50));
  EXPECT_EQ(HeaderOfNextDownload(), "Bearer T1");
  stage.Clock().Advance(TimeSpan::FromMinutes(9));
  stage.Backend().AnswerOnce("POST /token", {.Status = 400});
  EXPECT_ANY_THROW(HeaderOfNextDownload());
  const Task<> parallel = Download("seasons");
  EXPECT_EQ(HeaderOfNextDownload(), "Bearer T2");
  stage.Await(parallel);
  EXPECT_EQ(HeaderOfNextDownload(), "Bearer T2");
}

TEST_F(CloudAuthenticationTest, LeavesNeitherKeyNorHeaderAfterAFailure) {
  const auto expectFailure = [&](const char* words) {
    EXPECT_THAT([&] { Authenticate(); }, testing::ThrowsMessage<Exception>(HasSubstr(words)));
    EXPECT_THAT(stage.CachedFolders(), testing::Not(Contains(HasSubstr("GoogleStorageAuthentication")))) << words;
    EXPECT_FALSE(stage.Provider().IsAssetBundleLoaded("key")) << words;
    EXPECT_EQ(HeaderOfNextDownload(), "none") << words;
  };
  stage.Backend().AnswerOnce("POST /token", {.Status = 400});
  expectFailure("400");
  OfferKeyBundle("Other.txt", KeyFile(TestRsaKey()));
  expectFailure("GoogleStorageAuthenticationCredentials is missing");
  OfferKeyBundle("Credentials.txt", KeyFile("no key"));
  expectFailure("no RSA private key");
  stage.ResetModels();
  expectFailure("Unable to find google_storage_authentication lobby component");
}

TEST_F(CloudAuthenticationTest, DoesNotQuoteABrokenKeyFile) {
  OfferKeyBundle("Credentials.txt", R"({"private_key": SECRET"SECRET)");
  EXPECT_THAT([&] { Authenticate(); }, testing::ThrowsMessage<JsonException>(testing::Not(HasSubstr("SECRET"))));
}

}  // namespace
}  // namespace qs::assets
