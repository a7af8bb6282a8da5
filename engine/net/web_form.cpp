/*
 * Turns the collected fields and files into a request body and the Content-Type that describes it.
 * Without files the body is a list of name=value pairs joined by "&"; otherwise each field and
 * file gets a section of its own. The sections need a separator that occurs in none of the
 * contents, so it is chosen before the body is built.
 */
#include "engine/net/web_form.h"

#include <algorithm>

#include "base/text.h"
#include "engine/net/url.h"

namespace qs {
namespace {

// A real plus has become %2B by then, so a "+" in the result stands for a space: "a b+c" gives
// "a+b%2Bc".
std::string FormText(std::string_view text) { return ReplaceAll(EscapeUrl(text), "%20", "+"); }

// The name is quoted in a header line, so escape the characters that would end the quote or the line.
std::string QuotedName(const std::string& name) {
  return '"' + ReplaceAll(ReplaceAll(ReplaceAll(name, "\"", "%22"), "\r", "%0D"), "\n", "%0A") + '"';
}

}  // namespace

WebForm::Encoded WebForm::Encode() const {
  if (_files.empty()) return {UrlEncoded(), {{"Content-Type", "application/x-www-form-urlencoded"}}};
  const std::string boundary = UnusedBoundary();
  return {Multipart(boundary), {{"Content-Type", "multipart/form-data; boundary=" + boundary}}};
}

std::string WebForm::UrlEncoded() const {
  std::string body;
  for (const auto& [name, value] : _fields) {
    if (!body.empty()) body += '&';
    body += FormText(name) + '=' + FormText(value);
  }
  return body;
}

std::string WebForm::Multipart(const std::string& boundary) const {
  std::string body;
  const auto add = [&](const std::string& headers, const std::string& content) {
    body += "--" + boundary + "\r\n" + headers + "\r\n\r\n" + content + "\r\n";
  };
  for (const auto& [name, value] : _fields) add("Content-Disposition: form-data; name=" + QuotedName(name), value);
  for (const auto& [name, bytes] : _files) {
    add("Content-Disposition: form-data; name=" + QuotedName(name) + "; filename=" + QuotedName(name) +
            "\r\nContent-Type: application/octet-stream",
        bytes);
  }
  return body + "--" + boundary + "--\r\n";
}

std::string WebForm::UnusedBoundary() const {
  const auto isUsed = [this](const std::string& boundary) {
    const auto holds = [&](const Part& part) { return part.second.find(boundary) != std::string::npos; };
    return std::any_of(_fields.begin(), _fields.end(), holds) || std::any_of(_files.begin(), _files.end(), holds);
  };
  std::string boundary;
  // The empty boundary forces a first round, which tries "form-part-1-end". While some content
  // holds the candidate, the next number is tried.
  for (int number = 1; boundary.empty() || isUsed(boundary); ++number) {
    boundary = "form-part-" + std::to_string(number) + "-end";
  }
  return boundary;
}

}  // namespace qs
