/*
 * Checks how bundles, texts and skins reach the device, and when they are kept, refused or fetched
 * again. The fixture offers its content before the client starts. Tests then let the client load
 * it, replace single answers with damaged ones, and count the requests to tell a cached file from
 * a new download. Restarts show what outlives a run. The last tests fetch from cloud storage,
 * where a signed assertion buys a token and the token opens the download.
 */
#include "base/text.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/web_cache_decompressed_loader.h"
#include "client/core/assets/caching.h"
#include "client/core/localisation/localization_manager.h"
#include "engine/assets/bundle.h"
#include "engine/assets/text_asset.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/device/hashes.h"
#include "engine/device/preferences_file.h"
#include "engine/files/folders.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/rsa_key.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/cloud_storage.h"
#include "sandbox/backend/skins.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

constexpr const char* kWinterSkin = "loadingscreen_winter";
constexpr const char* kWinterTitle = "Quellstar Winter";

class DeliveryJourney : public Journey {
 protected:
  DeliveryJourney() {
    GetFeature<Skins>().ThemeCodes = {kWinterSkin};
    // The constructor runs before any test starts the client, so this bundle is there from the
    // first request on.
    GetFeature<AssetBundles>().Offer("paymentreceipt", "spring", [] { return PackFiles({{"Motto.txt", "Bloom"}}); });
  }

  assets::IAssetBundlesProviderModel& Provider() { return _stage.Get<assets::IAssetBundlesProviderModel>(); }
  std::string LoadMotto() {
    return Await(Provider().LoadAsset<TextAsset>("paymentreceipt", "spring", "Motto"))->Text();
  }
};

// One run of the program, for a German player, on a device whose files outlive it.
class GermanRun final : public DeliveryJourney {
 public:
  explicit GermanRun(const TemporaryFolder& device) {
    _stage.Platform().Folders->Persistent = device / "files";
    _stage.Platform().Folders->Keys = device / "keys";
    // The preferences go to a file in the device's folder as well, so the next run finds what this
    // one has saved.
    Platform::Use<IPreferences>(
        std::make_shared<PreferencesFile>(_stage.Platform().Files, device / "preferences.json"));
    GetPlayer().Set("profile_language", "de");
  }

  // The first run must fetch each item exactly once and the second not at all. Each run is a
  // fixture of its own, so the counts do not carry over.
  void Play(bool isFirst) {
    Start();
    // The skin's title can appear while loading only if the skin is already on the device, which
    // is so from the second run on.
    if (!isFirst) WaitForWords(kWinterTitle);
    ReachLobby();
    EXPECT_EQ(CountRequests("POST /install"), isFirst ? 1u : 0u);
    EXPECT_EQ(_stage.Get<localisation::ILocalizationManager>().Translate("PRELOADER:MESSAGE9"), "Viel Glück!");
    EXPECT_TRUE(Provider().IsAssetBundleLoaded("main.assetbundle"));
    EXPECT_TRUE(Provider().IsAssetBundleLoaded(kWinterSkin));
    EXPECT_EQ(LoadMotto(), "Bloom");

    const auto& bundles = GetFeature<AssetBundles>();
    const std::vector requests{
        bundles.Requests("lobbyassets", "main.assetbundle"),
        bundles.ComponentFileRequests("Resources/jackpottickers.txt"), bundles.Requests("featureskins", kWinterSkin),
        bundles.Requests("paymentreceipt", "spring"), bundles.ComponentFileRequests("Resources/main_de.txt")};
    EXPECT_THAT(requests, testing::Each(isFirst ? 1 : 0));
  }

 private:
  // The base class of GoogleTest leaves this pure virtual. The empty body lets a test create runs
  // itself, outside TEST_F.
  void TestBody() override {}
};

TEST(SecondStartJourney, DownloadsNoBundleSkinOrTextAgain) {
  const TemporaryFolder device;
  // The temporary object is destroyed at the end of the statement, so the first run is over before
  // the second begins. Only the folder remains.
  GermanRun(device).Play(true);
  GermanRun(device).Play(false);
}

TEST_F(DeliveryJourney, RefusesACorruptBundleAndDownloadsItAgain) {
  StartToLobby();
  // The backend gives no checksum for a bundle, but the zip format has one for each file.
  const std::string intact = PackFiles({{"Motto.txt", "Bloom"}});
  // Gives the bytes as a zip file stores them, lowest first: 0x01020304 becomes 04 03 02 01.
  const auto littleEndian = [](std::uint32_t n) {
    return std::string{char(n), char(n >> 8), char(n >> 16), char(n >> 24)};
  };
  // The result is a well-formed zip file whose text does not match its checksum. All occurrences
  // are replaced, because the format holds the checksum both before the file's data and in the
  // directory at the end.
  const std::string altered =
      ReplaceAll(PackFiles({{"Motto.txt", "Gloom"}}), littleEndian(Crc32("Gloom")), littleEndian(Crc32("Bloom")));
  // The three bodies fail in different ways: no zip file at all, one cut to a quarter, and one
  // that only the checksum betrays.
  for (const std::string& body : {std::string("no zip file"), intact.substr(0, intact.size() / 4), altered}) {
    _stage.Backend().AnswerOnce("GET " + Provider().GetPathForBundle("paymentreceipt", "spring"), {.Body = body});
    _stage.ExpectError("Failed to read data for the AssetBundle");
    EXPECT_ANY_THROW(LoadMotto());
    // A bad bundle must not stay in the cache, or the next load would read it again instead of
    // downloading.
    EXPECT_FALSE(Provider().IsBundleCached("paymentreceipt", "spring"));
  }
  EXPECT_EQ(LoadMotto(), "Bloom");
}

TEST_F(DeliveryJourney, DownloadsCorruptTextsAgainAfterTheErrorPopup) {
  GetPlayer().Set("profile_language", "de");
  // The answer is replaced once, so the download after the popup gets the real texts.
  _stage.Backend().AnswerOnce("GET /files/*/main_de.txt", {.Body = "<html>Please sign in to the hotel's network"});
  Start();
  WaitForWords("Some content could not be loaded");
  Tap("ErrorView/_button");
  ReachLobby();
  EXPECT_EQ(_stage.Get<localisation::ILocalizationManager>().Translate("PRELOADER:MESSAGE9"), "Viel Glück!");
}

// Only the script games pass a checksum, so this calls the client's loaders directly.
TEST_F(DeliveryJourney, KeepsAFileOnlyIfItsChecksumMatches) {
  using assets::CacheEntry;
  StartToLobby();
  auto& loader = _stage.Get<assets::IWebCacheLoader>();
  auto& unzipper = _stage.Get<assets::IWebCacheDecompressedLoader>();
  const std::string zip = PackFiles({{"Motto.txt", "Bloom"}});
  const TemporaryFolder target;
  // Texts and zip files are checked with CRC-32C, but bundles with CRC-32. The two give different
  // values for the same bytes, so each row must use its own.
  const struct {
    std::string Name;
    std::string Bytes;
    std::uint32_t Crc;
    std::function<void(const CacheEntry&)> Load;
  } cases[] = {
      {"text", "Bloom", Crc32c("Bloom"), [&](auto& entry) { Await(loader.DownloadAndLoad<std::string>(entry)); }},
      {"zip", zip, Crc32c(zip), [&](auto& entry) { Await(unzipper.DownloadAndDecompress(entry, target / "game")); }},
      {"bundle", zip, Crc32(zip), [&](auto& entry) { Await(loader.DownloadAndLoad<std::shared_ptr<Bundle>>(entry)); }},
  };
  _stage.ExpectError("its checksum is");
  for (const auto& each : cases) {
    const std::string url = GetFeature<Downloads>().Offer(each.Name, each.Bytes);
    // The wrong and the right entry differ only in the checksum. Adding one always gives another
    // value, even where it wraps to zero.
    const CacheEntry wrong(url, Hash128::Of(url), each.Crc + 1);
    EXPECT_ANY_THROW(each.Load(wrong)) << each.Name;
    EXPECT_FALSE(_stage.Get<assets::ICaching>().IsCached(wrong)) << each.Name;
    each.Load(CacheEntry(url, Hash128::Of(url), each.Crc));
    // One request was refused and one kept. A count of 1 would mean that the refused bytes had
    // been used again.
    EXPECT_EQ(GetFeature<Downloads>().Requests(each.Name), 2) << each.Name;
  }
}

TEST_F(DeliveryJourney, ShowsTheDefaultLoadingScreenIfTheSkinsTemplateIsBroken) {
  // The bundle itself is intact and only the JSON in it is broken, so no checksum can catch it.
  // The client must cache it first and drop it when it tries to show the skin.
  GetFeature<AssetBundles>().Offer("featureskins", kWinterSkin,
                                   [] { return PackFiles({{"Winter/PreloaderView.json", "{"}}); });
  StartToLobby();
  EXPECT_TRUE(Provider().IsBundleCached("featureskins", kWinterSkin));
  SoftRestart();
  EXPECT_FALSE(Provider().IsBundleCached("featureskins", kWinterSkin));
}

TEST_F(DeliveryJourney, DownloadsFromCloudStorageWithoutLeavingKeyOrToken) {
  auto& storage = GetFeature<CloudStorage>();
  storage.SourceVariant = "google_cloud_storage";
  StartToLobby();
  _stage.Restart();
  WaitForWords(kWinterTitle);
  ReachLobby();
  // Each of the two starts has obtained one token.
  EXPECT_EQ(storage.Tokens().size(), 2u);
  // After 61 minutes the earlier token no longer serves, so loading the motto needs a third one.
  _stage.Clock().Advance(TimeSpan::FromMinutes(61));
  EXPECT_EQ(LoadMotto(), "Bloom");
  EXPECT_EQ(storage.Tokens().size(), 3u);
  EXPECT_EQ(_stage.Backend().Sent("GET /files/storage/*/spring").size(), 1u);

  std::vector<std::string> traces;
  for (const LogMessage& each : _stage.Platform().Log->Messages()) traces.push_back(each.Text);
  for (const SentRequest& each : _stage.Backend().Sent("* /api/*")) traces.push_back(each.Body);
  // Without this the search below could pass merely because nothing had been recorded.
  EXPECT_THAT(traces, testing::Contains(testing::HasSubstr("access_token"))) << "requests are not logged";
  for (const auto& [key, value] : _stage.Platform().Preferences->All()) {
    if (const auto* text = std::get_if<std::string>(&value)) traces.push_back(*text);
  }
  const IFiles& files = *_stage.Platform().Files;
  for (const FileInfo& each : files.ListFiles(_stage.Platform().Root.Path(), "*", IFiles::Depth::Recursive)) {
    traces.push_back(files.Read(each.Path));
    // The key's bundle is compressed, so a search for the key would not find it.
    EXPECT_THAT(each.Path, testing::Not(testing::HasSubstr("GoogleStorageAuthentication")));
  }
  // A single line of the key is searched for, since a trace might hold the key with other line
  // breaks.
  std::vector<std::string> secrets{Split(TestRsaKey(), '\n').at(5)};
  for (const auto& [token, expiry] : storage.Tokens()) secrets.push_back(token);
  for (const SentRequest& each : _stage.Backend().Sent("POST /oauth/token"))
    secrets.push_back(Request(each).Text("assertion"));
  const std::string everything = Join(traces, "\n");
  for (const std::string& secret : secrets) EXPECT_EQ(everything.find(secret), std::string::npos) << secret;
}

TEST_F(DeliveryJourney, CloudStorageRefusesAForgedAssertionAndADownloadWithoutItsToken) {
  GetFeature<CloudStorage>().SourceVariant = "google_cloud_storage";
  StartToLobby();
  const auto statusOf = [&](WebRequest& request) {
    request.Send();
    _stage.WaitUntil([&] { return request.IsDone(); });
    return request.Answer().Status;
  };
  const SentRequest genuine = _stage.Backend().Sent("POST /oauth/token").at(0);
  const auto exchange = [&](const std::string& body) {
    WebRequest request(genuine.Url, "POST");
    request.Headers = genuine.Headers;
    request.Body = body;
    return statusOf(request);
  };
  // The unchanged request is accepted when sent again, so the refusal below is due to the
  // signature alone.
  EXPECT_EQ(exchange(genuine.Body), 200);
  // The assertion's parts are separated by dots and the signature comes last. This relies on the
  // assertion being the end of the body.
  const std::string signature = genuine.Body.substr(genuine.Body.rfind('.') + 1);
  // The signature is made with the right key but over other claims, so the backend has to compare
  // it with the content.
  EXPECT_EQ(exchange(ReplaceAll(genuine.Body, signature, ToBase64Url(SignRsaSha256("other claims", TestRsaKey())))),
            400);

  for (const char* header : {"", "Bearer guessed"}) {
    // This is the path the client itself loads from, so the 401 comes from the authorization and
    // not from a wrong address.
    WebRequest request(Provider().GetPathForBundle("paymentreceipt", "spring"), "GET");
    if (*header) request.Headers.Set("Authorization", header);
    EXPECT_EQ(statusOf(request), 401);
  }
}

}  // namespace
}  // namespace qs::sandbox
