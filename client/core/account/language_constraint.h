#pragma once

#include <set>
#include <string>

namespace qs::account {

// The languages that the client supports.
class ILanguageConstraint {
 public:
  virtual ~ILanguageConstraint() = default;
  virtual std::string Default() const = 0;  // replaces an unsupported language
  virtual std::set<std::string> SupportedLanguages() const = 0;
};

}  // namespace qs::account
