/*
 * Splits absolute URLs with libcurl's parser, and percent-encodes or decodes single pieces of text
 * byte by byte without it. Parse copies each part out of the curl handle and fills in the scheme's
 * usual port when the URL names none; HostAndPort leaves that same port out again.
 */
#include "engine/net/url.h"

#include <curl/curl.h>

#include <charconv>
#include <memory>

namespace qs {
namespace {

struct FreeUrl {
  void operator()(CURLU* url) const { curl_url_cleanup(url); }
};

// A part that the URL lacks comes back as an empty string. The text is curl's allocation, so it is
// copied and then released with curl_free.
std::string PartOf(CURLU* url, CURLUPart part) {
  char* text = nullptr;
  if (curl_url_get(url, part, &text, 0) != CURLUE_OK) return {};
  std::string copy = text;
  curl_free(text);
  return copy;
}

std::uint16_t UsualPort(const Url& url) { return url.IsEncrypted() ? 443 : 80; }

std::uint16_t PortOf(const Url& url, const std::string& text) {
  // from_chars leaves the number alone when it finds none, so an empty text yields 443 or 80.
  std::uint16_t port = UsualPort(url);
  std::from_chars(text.data(), text.data() + text.size(), port);
  return port;
}

bool StaysPlain(char letter) {
  return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') ||
         std::string_view("-._~").find(letter) != std::string_view::npos;
}

}  // namespace

std::optional<Url> Url::Parse(const std::string& text) {
  const std::unique_ptr<CURLU, FreeUrl> parsed(curl_url());
  if (curl_url_set(parsed.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME | CURLU_ALLOW_SPACE) !=
      CURLUE_OK) {
    return {};
  }
  Url url;
  url.Scheme = PartOf(parsed.get(), CURLUPART_SCHEME);
  url.Host = PartOf(parsed.get(), CURLUPART_HOST);
  if (url.Host.starts_with('[')) url.Host = url.Host.substr(1, url.Host.size() - 2);
  // Needs the scheme set above, which decides the usual port.
  url.Port = PortOf(url, PartOf(parsed.get(), CURLUPART_PORT));
  url.Path = PartOf(parsed.get(), CURLUPART_PATH);
  url.Query = PartOf(parsed.get(), CURLUPART_QUERY);
  url.Fragment = PartOf(parsed.get(), CURLUPART_FRAGMENT);
  return url;
}

std::string Url::HostAndPort() const {
  const std::string host = Host.find(':') == std::string::npos ? Host : '[' + Host + ']';
  return Port == UsualPort(*this) ? host : host + ':' + std::to_string(Port);
}

std::string EscapeUrl(std::string_view text) {
  constexpr char kDigits[] = "0123456789ABCDEF";
  std::string escaped;
  for (const char letter : text) {
    if (StaysPlain(letter)) {
      escaped += letter;
    } else {
      // Unsigned, because a negative char would give a negative index. The byte C3 becomes "%C3":
      // 12 picks the C and 3 picks the 3.
      const auto byte = static_cast<unsigned char>(letter);
      escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
    }
  }
  return escaped;
}

std::string UnescapeUrl(std::string_view text) {
  std::string plain;
  for (std::size_t at = 0; at < text.size(); ++at) {
    unsigned char byte = 0;
    const std::string_view digits = text.substr(at + 1, 2);
    // Both digits must parse: in "%4G" the parser stops after the 4, so the text is kept as it
    // stands.
    const bool isEscape = text[at] == '%' && digits.size() == 2 &&
                          std::from_chars(digits.data(), digits.data() + 2, byte, 16).ptr == digits.data() + 2;
    plain += isEscape ? static_cast<char>(byte) : text[at];
    if (isEscape) at += 2;
  }
  return plain;
}

}  // namespace qs
