#include "client/features/qa/tools/google_drive_service.h"

#include <utility>

#include "base/json.h"
#include "base/text.h"
#include "base/time.h"
#include "client/core/assets/delivery/google_storage_jwt.h"
#include "client/features/qa/tools/web_service.h"
#include "engine/device/ciphers.h"
#include "engine/files/path.h"
#include "engine/net/url.h"
#include "engine/net/web_form.h"

namespace qs::qa {
namespace {

constexpr const char* kTokenAudience = "https://oauth2.googleapis.com/token";
constexpr const char* kAllDrives = "&includeItemsFromAllDrives=true&supportsAllDrives=true";

const std::vector<std::string>& DefaultAuthScopes() {
  static const std::vector<std::string> scopes{"https://www.googleapis.com/auth/drive",
                                               "https://www.googleapis.com/auth/devstorage.full_control",
                                               "https://www.googleapis.com/auth/cloud-platform"};
  return scopes;
}

void RequirePrivateKey(const std::string& pem) {
  constexpr std::string_view kBegin = "-----BEGIN ";
  const std::size_t begin = pem.find(kBegin);
  if (begin == std::string::npos) throw CipherException("The text holds no PEM object.");
  const std::size_t name = begin + kBegin.size();
  const std::string type = pem.substr(name, pem.find("-----", name) - name);
  if (!type.ends_with("PRIVATE KEY")) throw CipherException("Unsupported PEM object type: " + type);
}

// A text within the quotes of a search query.
std::string QueryText(const std::string& text) { return ReplaceAll(ReplaceAll(text, "\\", "\\\\"), "'", "\\'"); }

}  // namespace

Task<std::optional<std::string>> GoogleAuthenticationService::GetAccessTokenAsync(
    std::string email, std::string privateKey, std::vector<std::string> scopes) const {
  RequirePrivateKey(privateKey);
  const std::int64_t now = DateTime::UtcNow().ToUnixSeconds();
  const Json claims = JsonObject{{"iss", email},
                                 {"scope", Join(scopes.empty() ? DefaultAuthScopes() : scopes, " ")},
                                 {"aud", kTokenAudience},
                                 {"exp", now + assets::GoogleStorageAuthenticationJwtFactory::OneHourInSeconds},
                                 {"iat", now}};
  WebForm form;
  form.AddField("grant_type", "urn:ietf:params:oauth:grant-type:jwt-bearer");
  form.AddField("assertion", assets::GoogleStorageAuthenticationJwtFactory::Sign(claims, privateKey));
  WebForm::Encoded encoded = form.Encode();
  const WebAnswer answer = co_await SendToService(
      {.Url = _authUrl, .Method = "POST", .Headers = std::move(encoded.Headers), .Body = std::move(encoded.Body)});
  const Json content = Json::Parse(answer.Body);
  if (!content.IsObject()) throw JsonException("The response to a token request is no JSON object");
  const Json& token = content["access_token"];
  co_return token.IsNull() ? std::nullopt : std::optional(token.As<std::string>());
}

Task<GoogleDriveService::Files> GoogleDriveService::ListFilesAsync(std::string query, std::string pageToken) const {
  std::string parameters = "fields=nextPageToken,files(id,name,mimeType,parents)";
  if (!query.empty()) parameters += "&q=" + ReplaceAll(EscapeUrl(query), "%20", "+");
  if (!pageToken.empty()) parameters += "&pageToken=" + pageToken;
  return List(std::move(parameters));
}

Task<GoogleDriveService::Files> GoogleDriveService::GetFilesInAFolder(std::string folderId) const {
  return List("q='" + EscapeName(QueryText(folderId)) + "'+in+parents&fields=nextPageToken,files(id,name,mimeType)");
}

Task<GoogleDriveService::Files> GoogleDriveService::GetFilesInFolderAndSubfolders(std::string folderId,
                                                                                  std::string path) const {
  const std::string isInFolder = "'" + QueryText(folderId) + "' in parents and mimeType ";
  const std::string folderType = std::string("'") + GoogleDriveFile::kFolderMimeType + "'";
  Files found;
  const Files folders = co_await ListFilesAsync(isInFolder + "= " + folderType);
  for (const GoogleDriveFile& each : folders) {
    const Files below = co_await GetFilesInFolderAndSubfolders(each.Id, JoinPath(path, each.Name));
    found.insert(found.end(), below.begin(), below.end());
  }
  Files files = co_await ListFilesAsync(isInFolder + "!= " + folderType);
  for (GoogleDriveFile& each : files) {
    each.Name = JoinPath(path, each.Name);
    found.push_back(std::move(each));
  }
  co_return found;
}

Task<std::string> GoogleDriveService::GetFileFromDriveAsync(std::string fileId) const {
  return Get(ReplaceAll(_configuration.DownloadUrl, "{0}", EscapeName(fileId)));
}

std::string GoogleDriveService::GetFolderIdFromUrl(const std::string& url) { return FileNameOf(url); }

Task<std::string> GoogleDriveService::Get(std::string url) const {
  const WebAnswer answer = co_await SendToService(
      {.Url = std::move(url),
       .Headers = {{"Authorization", "Bearer " + _configuration.Token}, {"Accept", "application/json"}}});
  co_return BodyOf(answer);
}

Task<GoogleDriveService::Files> GoogleDriveService::List(std::string parameters) const {
  const std::string body = co_await Get(_configuration.DriveUrl + '?' + parameters + kAllDrives);
  const Json answer = body.empty() ? Json() : Json::Parse(body);
  Files files;
  for (const Json& each : answer["files"].Items()) {
    GoogleDriveFile& file = files.emplace_back(
        GoogleDriveFile{.Id = each["id"].Or(""), .Name = each["name"].Or(""), .MimeType = each["mimeType"].Or("")});
    for (const Json& parent : each["parents"].Items()) file.Parents.push_back(parent.As<std::string>());
  }
  co_return files;
}

}  // namespace qs::qa
