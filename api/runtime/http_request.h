#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qs::api {

struct NameValue {
  std::string Name;
  std::string Value;
  friend bool operator==(const NameValue&, const NameValue&) = default;
};
using NameValues = std::vector<NameValue>;

using Bytes = std::vector<std::uint8_t>;
struct FileParameter {
  std::string Name;
  std::optional<Bytes> Content;
  friend bool operator==(const FileParameter&, const FileParameter&) = default;
};
using FileParameters = std::vector<FileParameter>;

// A request to a backend. Empty values are never sent, so adding one does nothing. A list is absent until something is
// added to it, and absent differs from empty: see HasFormParameters.
class HttpRequest {
 public:
  HttpRequest() = default;
  virtual ~HttpRequest() = default;

  std::string Url;          // absolute, without the query parameters
  std::string RelativeUrl;  // with "{name}" placeholders for AddPathParameter; also names the operation in errors
  std::string Method = "GET";
  std::string Body;
  std::optional<Bytes> RawBody;
  bool IsRepeated = false;  // it was sent again: the backend may have acted on an attempt whose response was lost

  const std::optional<NameValues>& Headers() const { return _headers; }
  const std::optional<NameValues>& FormParameters() const { return _formParameters; }
  const std::optional<FileParameters>& FileParameters() const { return _fileParameters; }
  const std::optional<NameValues>& QueryParameters() const { return _queryParameters; }

  void AddHeader(std::string name, std::string value) { Add(_headers, std::move(name), std::move(value)); }
  void AddFormParameter(std::string name, std::string value) {
    Add(_formParameters, std::move(name), std::move(value));
  }
  void AddQueryParameter(std::string name, std::string value) {
    Add(_queryParameters, std::move(name), std::move(value));
  }
  void AddFileParameter(std::string name, std::optional<Bytes> content);

  // Unlike the methods above, these create the list even if all values are empty.
  void AddHeaders(const NameValues& headers) { AddAll(_headers, headers); }
  void AddFormParameters(const NameValues& parameters) { AddAll(_formParameters, parameters); }
  void AddQueryParameters(const NameValues& parameters) { AddAll(_queryParameters, parameters); }
  void AddFileParameters(const api::FileParameters& files);

  bool HasRawBody() const { return RawBody.has_value(); }
  bool HasBody() const { return !Body.empty(); }
  bool HasFormParameters() const { return _formParameters || _fileParameters; }
  bool HasData() const { return HasFormParameters() || HasBody(); }

  // Replaces every "{name}" in RelativeUrl with the value.
  void AddPathParameter(std::string_view name, std::string_view value);

 private:
  static void Add(std::optional<NameValues>& list, std::string name, std::string value);
  static void AddAll(std::optional<NameValues>& list, const NameValues& added);

  std::optional<NameValues> _headers;
  std::optional<NameValues> _formParameters;
  std::optional<api::FileParameters> _fileParameters;
  std::optional<NameValues> _queryParameters;
};

// A request whose response is saved to a file.
class DownloadRequest final : public HttpRequest {
 public:
  DownloadRequest(std::string url, std::string pathOnDisk) : PathOnDisk(std::move(pathOnDisk)) { Url = std::move(url); }

  std::string PathOnDisk;
};

struct UrlHelper {
  // Appends the parameters to the URL, after any query that it already has.
  static std::string ConvertToUrlWithQueryParameters(const std::string& url,
                                                     const std::optional<NameValues>& parameters);
};

// The temporary file that a download is written to until it is complete.
struct TempDownload {
  static constexpr std::string_view TempDownloadExtension = "download";
  static std::string GetTempPath(const std::string& destination);
};

struct HttpMethod {
  static constexpr const char* Get = "GET";
  static constexpr const char* Post = "POST";
  static constexpr const char* Head = "HEAD";
  static constexpr const char* Delete = "DELETE";
  static constexpr const char* Create = "CREATE";
  static constexpr const char* Fetch = "FETCH";
  static constexpr const char* Patch = "PATCH";
  static constexpr const char* Put = "PUT";
  static constexpr const char* Connect = "CONNECT";
  static constexpr const char* Options = "OPTIONS";
  static constexpr const char* Trace = "TRACE";
};

}  // namespace qs::api
