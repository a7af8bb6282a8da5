#pragma once

#include <map>
#include <string>

namespace qs::marketing {

// What a page tells the client by opening an address such as "quellstar://shop?tab=2".
struct WebViewMessage {
  std::string Scheme;  // empty if the address has none
  std::string Path;
  std::map<std::string, std::string> Arguments;  // the values of a repeated name are joined with commas

  static WebViewMessage Read(const std::string& address);
  bool operator==(const WebViewMessage&) const = default;
};

}  // namespace qs::marketing
