#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/task.h"

namespace qs {
class Json;
}

namespace qs::qa {

struct GoogleDriveConfiguration {
  std::string DriveUrl;     // lists files
  std::string DownloadUrl;  // with "{0}" for the file's id
  std::string Token;        // from GoogleAuthenticationService; never log it
};

struct GoogleDriveFile {
  static constexpr const char* kFolderMimeType = "application/vnd.google-apps.folder";

  std::string Id;
  std::string Name;
  std::string MimeType;
  std::vector<std::string> Parents;

  bool IsFolder() const { return MimeType == kFolderMimeType; }
};

// Exchanges a service account's key for an access token.
class GoogleAuthenticationService final : public Object {
 public:
  explicit GoogleAuthenticationService(std::string authUrl) : _authUrl(std::move(authUrl)) {}

  // Without scopes, the token is for all files and for cloud storage. Returns nothing if the response has no token.
  // Throws CipherException if the PEM text holds no RSA private key.
  Task<std::optional<std::string>> GetAccessTokenAsync(std::string email, std::string privateKey,
                                                       std::vector<std::string> scopes = {}) const;

 private:
  const std::string _authUrl;
};

// Reads files from a cloud drive. Lists have only their first page. Every HTTP error is a
// network::WebRequestProtocolException.
class GoogleDriveService final : public Object {
 public:
  using Files = std::vector<GoogleDriveFile>;

  explicit GoogleDriveService(GoogleDriveConfiguration configuration) : _configuration(std::move(configuration)) {}

  Task<Files> ListFilesAsync(std::string query = {}, std::string pageToken = {}) const;
  Task<Files> GetFilesInAFolder(std::string folderId) const;
  // The names begin with `path` and the folders below this one. Deeper files come first.
  Task<Files> GetFilesInFolderAndSubfolders(std::string folderId, std::string path = {}) const;
  Task<std::string> GetFileFromDriveAsync(std::string fileId) const;

  // The last part of a folder's web address.
  static std::string GetFolderIdFromUrl(const std::string& url);

 private:
  Task<std::string> Get(std::string url) const;
  Task<Files> List(std::string parameters) const;

  const GoogleDriveConfiguration _configuration;
};

}  // namespace qs::qa
