#pragma once

#include <map>
#include <string>

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Guards the bundles in cloud storage. It offers the key file of a service account, exchanges a request signed with
// that key for an access token, and refuses downloads without a valid token.
class CloudStorage final : public Feature {
 public:
  explicit CloudStorage(Backend& backend);

  // The variant of the experiment that selects the source of the bundles. Empty keeps the one in config.json.
  std::string SourceVariant = _backend.GetOptions().BundleSource;

  // Every access token that was issued, with its expiry.
  const std::map<std::string, DateTime>& Tokens() const { return _tokens; }

 private:
  std::string TokenUrl() const { return _backend.Host() + "/oauth/token"; }
  std::string PackKeyFile() const;
  bool IsValidAssertion(const std::string& assertion) const;
  ScriptedAnswer IssueToken(const Request& request);
  bool IsAuthorised(const Request& request) const;

  std::map<std::string, DateTime> _tokens;
};

}  // namespace qs::sandbox
