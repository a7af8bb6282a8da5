/*
 * Fills the parameter lists of a request and builds the final URL from them. Names and values are
 * stored as given and are encoded only when they are appended to the URL as a query.
 */
#include "api/runtime/http_request.h"

#include "base/text.h"

namespace qs::api {
namespace {

// Form encoding: a space becomes a plus.
std::string Encode(std::string_view text) {
  constexpr std::string_view kPlain = "-_.!*()";
  constexpr char kHex[] = "0123456789ABCDEF";
  std::string encoded;
  for (const char character : text) {
    // Without the cast, a signed char above 0x7F would give a negative index into kHex.
    const auto byte = static_cast<unsigned char>(character);
    // Setting bit 0x20 turns A to Z into a to z, so one range check covers both cases.
    const bool isLetter = (byte | 0x20) >= 'a' && (byte | 0x20) <= 'z';
    const bool isDigit = byte >= '0' && byte <= '9';
    if (isLetter || isDigit || kPlain.find(character) != std::string_view::npos) {
      encoded += character;
    } else if (character == ' ') {
      encoded += '+';
    } else {
      // The two bytes C3 A9 of a UTF-8 é become "%C3%A9".
      encoded += {'%', kHex[byte >> 4], kHex[byte & 0xF]};
    }
  }
  return encoded;
}

}  // namespace

// Unlike the other parameters, a file without content is still added.
void HttpRequest::AddFileParameter(std::string name, std::optional<Bytes> content) {
  if (!_fileParameters) _fileParameters.emplace();
  _fileParameters->push_back({std::move(name), std::move(content)});
}

void HttpRequest::AddFileParameters(const api::FileParameters& files) {
  if (!_fileParameters) _fileParameters.emplace();
  _fileParameters->insert(_fileParameters->end(), files.begin(), files.end());
}

void HttpRequest::Add(std::optional<NameValues>& list, std::string name, std::string value) {
  // Returns before the list is created, so an empty value leaves an absent list absent.
  if (value.empty()) return;
  if (!list) list.emplace();
  list->push_back({std::move(name), std::move(value)});
}

void HttpRequest::AddAll(std::optional<NameValues>& list, const NameValues& added) {
  if (!list) list.emplace();
  for (const NameValue& each : added) Add(list, each.Name, each.Value);
}

void HttpRequest::AddPathParameter(std::string_view name, std::string_view value) {
  // With an empty value the placeholder stays in RelativeUrl.
  if (name.empty() || value.empty()) return;
  RelativeUrl = ReplaceAll(RelativeUrl, "{" + std::string(name) + "}", value);
}

// The parameters go before the fragment: "/a?x=1#top" with b=2 becomes "/a?x=1&b=2#top".
std::string UrlHelper::ConvertToUrlWithQueryParameters(const std::string& url,
                                                       const std::optional<NameValues>& parameters) {
  if (!parameters || parameters->empty()) return url;
  // Without a '#', find returns npos and the minimum is the URL's length, so the fragment is
  // empty.
  const auto fragment = std::min(url.find('#'), url.size());
  std::string address = url.substr(0, fragment);
  char separator = address.find('?') == std::string::npos ? '?' : '&';
  for (const NameValue& each : *parameters) {
    address += separator + Encode(each.Name) + "=" + Encode(each.Value);
    separator = '&';
  }
  return address + url.substr(fragment);
}

std::string TempDownload::GetTempPath(const std::string& destination) {
  return destination + "." + std::string(TempDownloadExtension);
}

}  // namespace qs::api
