#pragma once

#include <set>
#include <string>

namespace qs::account {

// The languages that the client can be in.
class ILanguageConstraint {
 public:
  virtual ~ILanguageConstraint() = default;
  virtual std::string Default() const = 0;  // for whoever wants another
  virtual std::set<std::string> SupportedLanguages() const = 0;
};

}  // namespace qs::account
