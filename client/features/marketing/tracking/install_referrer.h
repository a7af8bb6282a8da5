#pragma once

#include <string>

#include "base/ordered_map.h"

namespace qs::marketing {

// What Meta's application on this phone knows of the advertisement that led to the installation: "timestamp",
// "installReferrer" and "isCT". Empty if it knows nothing.
OrderedMap<std::string, std::string> GetInstallAttributes(const std::string& facebookAppId);

}  // namespace qs::marketing
