/*
 * Answers which files a game needs, or which skins it offers, from the game's manifest. SetGame
 * derives the server address and cache folder that the later steps read, so it runs first in both
 * requests. GetManifest takes a stored manifest or downloads one and turns it into a JSON text;
 * FetchAvailableSkins downloads first and then reads id and name pairs from the stored file.
 * Success and failure both pass through Tidy, which destroys the owner, and then call a handler.
 */
#include "client/features/script_rendering/files/tessaline_preloader.h"

#include "base/json.h"
#include "base/parse_number.h"
#include "client/core/assets/cache/discard_file.h"
#include "client/features/script_rendering/files/game_cache.h"
#include "client/features/script_rendering/files/impl/stored_manifest.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::script_rendering {
namespace {

// A number, unless the manifest has something else there: a reader then rejects it instead of skipping the check.
Json ChecksumNode(const std::string& text) {
  const auto number = TryParseNumber<std::int64_t>(text);
  return number ? Json(*number) : Json(text);
}

}  // namespace

std::string TessalinePreloader::GetPlatformString(MaterialsFactory::Platform platform) {
  switch (platform) {
    case MaterialsFactory::Platform::Android:
      return "android";
    case MaterialsFactory::Platform::IPhone:
      return "ios";
    // Other platforms share one folder, so a new enum value needs a case here only if it has files
    // of its own.
    default:
      return "desktop";
  }
}

void TessalinePreloader::OnCreated() {
  // A folder that is already set is kept; only an empty one gets this default.
  if (GameAssetBasePath.empty()) GameAssetBasePath = JoinPath(Platform::Get<Folders>().Persistent, "game_cache");
}

void TessalinePreloader::SetGame(const std::string& frontendUrl) {
  _serverUrl = GameCache::SanitizeServerUrlForPublicFolder(frontendUrl);
  // The folder is hashed from the sanitized address, not the raw one, so addresses that sanitize
  // to the same text share a cache.
  _gameFolder = GameAssetBasePath + "/" + GameCache::GetHashedFolderName(_serverUrl);
}

void TessalinePreloader::GetManifest(const std::string& frontendUrl, MaterialsFactory::Platform platform,
                                     Callback<const std::string&> completed, ErrorHandler failed) {
  SetGame(frontendUrl);
  _platform = GetPlatformString(platform);
  _completionHandler = std::move(completed);
  _onDownloadErrorHandler = std::move(failed);
  // The fields above must be set by now: with a stored manifest the answer is given inside this
  // call, before GetManifest returns.
  if (Platform::Get<IFiles>().IsFile(StoredManifestPath(_gameFolder))) return AnswerWithDescription();

  const ErrorHandler fail(this, [this](const std::string& message) {
    Tidy();
    _onDownloadErrorHandler(message);
  });
  // The list holds the manifest alone. Its completion is the method used for a stored manifest, so
  // both cases are read and reported alike.
  _tessalineDownloader->Initialize({ManifestDownload(_serverUrl)}, _gameFolder,
                                   {this, &TessalinePreloader::AnswerWithDescription}, fail, {});
}

void TessalinePreloader::AnswerWithDescription() {
  Tidy();
  std::string description;
  try {
    description = ProcessManifest(*LoadStoredManifest(_gameFolder, _serverUrl, _platform));
  } catch (const Exception& unreadable) {
    return _onDownloadErrorHandler(unreadable.Message());
  }
  // Called outside the try block, so an exception from the caller's handler is not reported as an
  // unreadable manifest.
  _completionHandler(description);
}

std::string TessalinePreloader::ProcessManifest(const TessalineManifestRoot& root) const {
  const IFiles& files = Platform::Get<IFiles>();
  const std::string folder = _gameFolder + "/" + _platform;
  JsonArray entries;
  for (const DownloadInfo& each : root.GetPlatformFiles()) {
    // "local" is the platform's folder without the file name. "downloaded" tells only that a file
    // of that name exists there; its checksum is not compared.
    entries.push_back(JsonObject{{"remote", each.RemotePath},
                                 {"local", folder},
                                 {"downloaded", files.IsFile(folder + "/" + each.LocalName)},
                                 {"compressed", each.Compressed},
                                 {"crc", ChecksumNode(each.Crc)},
                                 {"crc_compressed", ChecksumNode(each.CrcCompressed)}});
  }
  const TessalinePlatform* platform = root.GetPlatform();
  const Json orientation = platform ? platform->Orientation : "unknown";
  // Json quotes and escapes both values, so joining the text by hand keeps it valid: an empty list
  // without a platform gives {"entries":[],"orientation": "unknown"}.
  return "{\"entries\":" + Json(std::move(entries)).ToString() + ",\"orientation\": " + orientation.ToString() + "}";
}

void TessalinePreloader::FetchAvailableSkins(const std::string& frontendUrl, Callback<const SkinNames&> completed) {
  SetGame(frontendUrl);
  // Also serves as the error handler: after a failed download, the skins come from an earlier
  // manifest if one is still stored, and the caller gets an answer either way.
  const auto answer = [this, completed] {
    Tidy();
    completed(ReadSkinNames());
  };
  _tessalineDownloader->Initialize({ManifestDownload(_serverUrl)}, _gameFolder, {this, answer},
                                   {this, [answer](const std::string&) { answer(); }}, {});
}

TessalinePreloader::SkinNames TessalinePreloader::ReadSkinNames() const {
  const std::string path = StoredManifestPath(_gameFolder);
  // Declared outside the try block, so pairs read before a bad entry are still returned.
  SkinNames names;
  try {
    const Json manifest = Json::Parse(Platform::Get<IFiles>().ReadText(path));
    for (const Json& each : manifest["skins"]["available"].Items()) {
      names.emplace_back(TextOf(each["id"]), TextOf(each["name"]));
    }
  } catch (const Exception&) {
    // GetManifest skips the download whenever this path is a file, so an unreadable one must not
    // stay.
    assets::DiscardFile(path);  // it may also be missing
  }
  return names;
}

// The object exists until the end of the frame.
void TessalinePreloader::Tidy() { Destroy(Owner()); }

}  // namespace qs::script_rendering
