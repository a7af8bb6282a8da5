#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace qs {

// Header lines in their order. Names are compared without regard to case.
class HeaderList {
 public:
  using Header = std::pair<std::string, std::string>;

  HeaderList() = default;
  HeaderList(std::initializer_list<Header> headers) : _headers(headers) {}

  // Adds a line, even if one with that name exists.
  void Add(std::string name, std::string value);
  // Replaces all lines of that name.
  void Set(std::string name, std::string value);

  // Returns the value of the first line of that name, or null.
  const std::string* Find(std::string_view name) const;

  bool IsEmpty() const { return _headers.empty(); }
  auto begin() const { return _headers.begin(); }
  auto end() const { return _headers.end(); }

 private:
  std::vector<Header> _headers;
};

}  // namespace qs
