#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/net/header_list.h"

namespace qs {

// The body of a form: text fields, then binary parts. Without binary parts it is url-encoded, else multipart.
class WebForm {
 public:
  void AddField(std::string name, std::string value) { _fields.emplace_back(std::move(name), std::move(value)); }
  void AddFile(std::string name, std::string bytes) { _files.emplace_back(std::move(name), std::move(bytes)); }

  struct Encoded {
    std::string Body;
    HeaderList Headers;  // set these on the request, replacing those of the same name
  };
  Encoded Encode() const;

 private:
  using Part = std::pair<std::string, std::string>;

  std::string UrlEncoded() const;
  std::string Multipart(const std::string& boundary) const;
  std::string UnusedBoundary() const;

  std::vector<Part> _fields;
  std::vector<Part> _files;
};

}  // namespace qs
