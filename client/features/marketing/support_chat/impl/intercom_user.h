#pragma once

#include <string>

namespace qs::marketing {

// The user of the support chat, unless the backend provides another id. The container holds one for the whole process.
struct IntercomUser {
  std::string UserId;
  std::string EmailAddress;
};

}  // namespace qs::marketing
